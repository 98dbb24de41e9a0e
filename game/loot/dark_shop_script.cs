namespace AshenBloom.Game;

/// <summary>The dark merchant's shop.</summary>
public sealed partial class dark_shop_script : Single<dark_shop_script>
{
    /// <summary>Letters of the owned dark items.</summary>
    public static string dark_item_get_string = "";
    public static bool dark_auto_sword;

    public void dark_item_buy() { }
}
