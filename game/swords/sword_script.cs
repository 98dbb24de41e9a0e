using AshenBloom.Engine;

namespace AshenBloom.Game;

/// <summary>The swords' screen, and the sums that turn all gear into the hero's numbers.</summary>
public sealed partial class sword_script : Single<sword_script>
{
    /// <summary>Added to the next chance of strengthening.</summary>
    public static int sword_strengthen_up_bottom;

    /// <summary>Shown once strengthening is unlocked.</summary>
    [Node] public Node sword_strengthen_btn;

    public void sword_now_set() { }
    public void auto_sword_set() { }
    public void sword_use_click() { }
    public void set_sword_enchant() { }
}
