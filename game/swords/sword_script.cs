using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

/// <summary>The swords' panel, and the sums that turn all gear into the hero's numbers.</summary>
public sealed partial class sword_script : Single<sword_script>
{
    private static int stars_of(int num) => game_manager.instance.strengthen_sword_level_list is { } stars && num < stars.Count ? stars[num] : 0;

    internal static string name_of(int num)
    {
        text_script.instance.sword_name_chk(num);
        return text_script.sword_name_string;
    }

    /// <summary>What a sword has at its level, in short.</summary>
    internal static string attack_short(int num) => short_text(attack_of(num));

    /// <summary>An attack with what the sword's stars add to it.</summary>
    private static string attack_text(decimal attack, int stars) =>
        stars > 0 ? $"{short_text(attack)}<color=#67D3EB>+{short_text(Big.Mul(attack, star_share(stars)))}</color>" : short_text(attack);

    protected override void Frame()
    {
        attack_now.Frame();
        attack_selected.Frame();
        // What is earned meanwhile may be enough.
        if (weapon_upgrade_pop.Active) enchant_price_look();
        if (sword_strengthen_pop.Active) strengthen_price_look();
    }
}
