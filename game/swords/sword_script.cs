using AshenBloom.Engine;

namespace AshenBloom.Game;

/// <summary>The swords' screen, and the sums that turn all gear into the hero's numbers.</summary>
public sealed partial class sword_script : Single<sword_script>
{
    /// <summary>Added to the next chance of strengthening.</summary>
    public static int sword_strengthen_up_bottom;

    /// <summary>Shown once strengthening is unlocked.</summary>
    [Node] public Node sword_strengthen_btn;

    /// <summary>What the hero wears and holds, on the village's menu.</summary>
    [Node] public Picture armor_now_main_Image, weapon_now_main_Image;

    /// <summary>Writes the equipped sword's attack on its panel, once it is computed.</summary>
    public void sword_atk_show() { }
    public void auto_sword_set() { }
    public void sword_use_click() { }
    public void set_sword_enchant() { }
}
