using AshenBloom.Engine;

namespace AshenBloom.Game;

/// <summary>The gem shop.</summary>
public sealed partial class shop_script : Single<shop_script>
{
    /// <summary>The count of jelly.</summary>
    [Node] public Label text_dollar;

    public void shop_set() { }
    public void shop_item_get_set(int num) { }
    public void buy_gem_refresh() { }
    public void buy_gem_ok(int num) { }
}
