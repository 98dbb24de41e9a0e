using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

// What the hero wears.
public sealed partial class armor_script
{
    private const int prologue_over = 100, prologue_suit = 2;

    /// <summary>The hero's skins by suit; the first is what he always owned.</summary>
    public static readonly string[] skins =
    [
        "mdefault", "guard", "soldier", "viking", "suit", "duncan", "leather", "devil", "berserk", "assassin", "deathknight", "rabbit",
        "magician", "reddragon", "parrot", "engineer", "royal", "valkyrie", "paladin", "gladiator", "golden",
    ];

    protected override void Start()
    {
        if (World.Store.GetInt("INTRO_CHK") == prologue_over) armor_equip_set();
        else armor_equip_first_set();
    }

    /// <summary>Dresses the hero in the suit that he wears now.</summary>
    public void armor_equip_set()
    {
        dress(armor_now_num);
        sword_script.instance.sword_now_set();
        World.Store.Set("ARMOR_NOW_NUM", armor_now_num);
    }

    /// <summary>The prologue shows the hero as he will be one day.</summary>
    public void armor_equip_first_set() => dress(prologue_suit);

    private static void dress(int suit)
    {
        var hero = player_act.instance.player_skeleton_ani;
        hero.Skin = skins[suit];
        hero.ToSetupPose();
    }
}
