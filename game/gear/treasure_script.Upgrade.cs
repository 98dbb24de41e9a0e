/*
 * Sells artifact levels for gems through one shared pop-up. A click on an artifact stores its
 * number in select_upgrade_treasure; the drawing of the pop-up and its OK button both read that
 * number, so the click has to come first. The OK handler checks limit and price again and lets the
 * window try the purchase on the level itself.
 */
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

// Artifacts are improved with gems.
public sealed partial class treasure_script
{
    private const int gem_upgrade_cost = 200, gem_upgrade_cost_2 = 400;

    [Node] private UpgradeWindow treasure_upgrade_pop;

    private int select_upgrade_treasure;

    /// <summary>
    /// Grows with the level: at level 3 artifact 5 costs 3 * 200 = 600 gems, artifact 30 costs 3 *
    /// 400 = 1200. Level 0 gives a price of 0, so upgrade_waits also asks for a level above 0.
    /// </summary>
    private static Price price(int num) => new(Currency.Gem, artifact_level[num] * (num < first_late ? gem_upgrade_cost : gem_upgrade_cost_2));

    /// <summary>There are gems for one of the artifacts.</summary>
    internal static bool upgrade_waits() =>
        treasure_save_string.Select(number_of).Any(num => num > 0 && artifact_level[num] > 0 && artifact_level[num] < most(num) && price(num).Affordable);

    // One super artifact lets three of them rise further.
    private static int most(int num) => Upgrading.Most + (num is 6 or 12 or 20 ? better_artifact_level[11] : 0);

    public void treasure_upgrade_click(int num)
    {
        if (!upgradable(num)) return;
        if (!price(num).Affordable)
        {
            treasure_set_no_pop_open(too_few_gems);
            return;
        }
        select_upgrade_treasure = num;
        upgrade_pop_open_set();
    }

    public void upgrade_pop_open_set()
    {
        int num = select_upgrade_treasure;
        // Fills the shared static texts for this number; Show reads them below.
        text_script.instance.treasure_name_string(num);
        bool improves = artifact_level[num] < most(num);
        // What a level more adds to each line. In most languages the second one of the first late artifact is empty.
        var (first, second) = text_script.artifacts[num];
        treasure_upgrade_pop.Show(icon(num), $"lv.{artifact_level[num]}", treasure_name_string, treasure_skill_1_string + gain(first, "%"),
            treasure_skill_2_string + (num == text_script.madness_gloves ? gain(0.5f, "sec") : num == first_late ? "" : gain(second, "%")), improves ? price(num) : null);

        string gain(float more, string unit) => improves && more > 0 ? Texts.Get("gain", Plain.Text(more) + unit) : "";
    }

    public void treasure_upgrade_pop_close() => treasure_upgrade_pop.close();

    public void treasure_upgrade_btn_ok_click()
    {
        int num = select_upgrade_treasure;
        if (!upgradable(num) || artifact_level[num] >= most(num)) return;
        if (!price(num).Affordable) treasure_set_no_pop_open(too_few_gems);
        else if (treasure_upgrade_pop.Try(price(num), ref artifact_level[num], ref artifact_level_up_bottom, 2))
        {
            // The list comes first: drawing it overwrites the shared texts, which the pop-up then
            // fills again for its own artifact.
            treasure_get_set();
            upgrade_pop_open_set();
        }
    }
}
