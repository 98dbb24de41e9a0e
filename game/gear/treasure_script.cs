/*
 * Keeps the owned artifacts as a string of letters beside their levels in artifact_level, and
 * draws them. number_of turns a letter into the number that indexes levels, boxes and buttons.
 * treasure_get_set is the full redraw: it cleans the string, refreshes state, texts and prices,
 * and places the rows in the string's order. artifact_fix rebuilds the string from the levels and
 * ends in that redraw. Names and skills pass through static strings that hold one artifact at a
 * time, so they must be read before the next one is asked for.
 */
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

/// <summary>
/// The artifacts: a to x and A to D are drawn, 1 to 3 found on the run. Three more have no letter: what every rebirth
/// leaves (0), and the gifts of Mammon (25) and Lilith (26).
/// </summary>
public sealed partial class treasure_script : Single<treasure_script>
{
    private const string early_letters = "abcdefghijklmnopqrstuvwx", late_letters = "ABCD", found_letters = "123";
    /// <summary>
    /// The letters a to x are 1 to 24, the found ones 27 to 29 and the late ones 30 to 33; the
    /// gifts 25 and 26 lie between.
    /// </summary>
    private const int late_stage = 500, first_found = 27, first_late = 30;
    internal const int mammon = 25, lilith = 26, last_artifact = 33;
    private const int most_revivals_shown = 999;
    /// <summary>
    /// 24 early, 3 found and 4 late letters; it has to change with the letter strings above.
    /// </summary>
    internal const int all_letters = 31;

    /// <summary>Added to the next upgrade's chance.</summary>
    public static int artifact_level_up_bottom;

    /// <summary>Letters of the owned artifacts, the newest first.</summary>
    public static string treasure_save_string = "";

    /// <summary>The artifact gained last, until it was seen; 0 is none.</summary>
    public static int get_treasure_num;

    public static string treasure_name_string = "", treasure_skill_1_string = "", treasure_skill_2_string = "", treasure_no_text_string = "";
    public static string top_hp_text = "", top_d_text = "";

    [Node] private Rows treasure_rows, treasure_none;
    /// <summary>
    /// One place more than the highest number, so that an artifact's number is its index, 0
    /// included.
    /// </summary>
    [Node] private ItemRow[] treasure_box = new ItemRow[last_artifact + 1];
    [Node] private PriceButton[] treasure_up = new PriceButton[last_artifact + 1];
    [Node] private Label treaser_total_text, text_treasure_progress;
    [Node] private Picture[] treasure_float = new Picture[6];

    protected override void Start()
    {
        treasure_upgrade_pop.Pity = artifact_level_up_bottom;
        progress_set();
    }

    /// <summary>The artifact of a letter, or -1.</summary>
    internal static int number_of(char letter) => letter switch
    {
        >= 'a' and <= 'x' => Letter.Number(letter),
        >= '1' and <= '3' => letter - '1' + first_found,
        >= 'A' and <= 'D' => letter - 'A' + first_late,
        _ => -1,
    };

    /// <summary>
    /// Leaves out 0, the two gifts and the -1 of an unknown letter.
    /// </summary>
    private static bool upgradable(int num) => num is >= 1 and <= 24 or >= first_found and <= last_artifact;

    /// <summary>
    /// The gifts have flags of their own instead of levels. For the others the level decides, not
    /// the letter in the string.
    /// </summary>
    internal static bool is_owned(int num) => num switch
    {
        mammon => artifact_mammon == 1,
        lilith => artifact_lilith == 1,
        _ => artifact_level[num] > 0,
    };

    private static string owned => treasure_save_string.Replace("0", "");

    internal static string icon(int num) => $"icons/artifact-{num:00}";

    /// <summary>Lays the artifacts out anew.</summary>
    public void treasure_get_set()
    {
        treasure_save_string = owned;
        game_manager.instance.player_state_set();
        treasure_name_set();
        treasure_top_total_text_set();
        draw_price_set();
        // Unknown characters give -1 and are dropped here, before their number can serve as an
        // index.
        var found = treasure_save_string.Select(number_of).Where(num => num > 0).ToList();
        // Owned artifacts in the string's order, then what the rebirths leave, which has a row
        // even without a rebirth, then the gifts whose flag is set.
        treasure_rows.Place([.. found, 0, .. artifact_mammon == 1 ? [mammon] : Array.Empty<int>(), .. artifact_lilith == 1 ? [lilith] : Array.Empty<int>()]);
        // Judged by the letters alone, since the rows themselves are never empty.
        treasure_none.Node.Active = found.Count == 0;
        for (int i = 1; i < treasure_float.Length; i++)
        {
            // Places count from 1, the list from 0: with two artifacts owned, places 1 and 2 show
            // found[0] and found[1], and 3 to 5 are hidden with their parents.
            treasure_float[i].Node.Parent!.Active = i <= found.Count;
            if (i <= found.Count) treasure_float[i].Sprite = icon(found[i - 1]);
        }
        progress_set();
    }

    public void treasure_name_set()
    {
        // Goes through all numbers, owned or not; the choice of rows is made in treasure_get_set.
        for (int num = 0; num <= last_artifact; num++)
        {
            if (num is mammon or lilith) gift_show(num);
            else artifact_show(num);
            treasure_up[num].Node.Active = upgradable(num);
        }
    }

    private void artifact_show(int num)
    {
        text_script.instance.treasure_name_string(num);
        // Artifact 0 has no level of its own and shows the count of rebirths: 0 gives "lv -", 12
        // gives "lv.12", 1000 gives "Max".
        string level = num > 0 ? $"lv.{artifact_level[num]}" : revival_count switch
        {
            0 => "lv -",
            > most_revivals_shown => "Max",
            _ => $"lv.{revival_count}",
        };
        // An artifact with only one skill text would otherwise show an empty line.
        treasure_box[num].Show(icon(num), treasure_name_string, $"{treasure_skill_1_string}\n{treasure_skill_2_string}".Trim('\n'), level);
        if (artifact_level[num] < most(num)) treasure_up[num].Show(price(num));
        else treasure_up[num].ShowMaximum();
    }

    private void gift_show(int num)
    {
        string whose = num == mammon ? "mammon" : "lilith";
        treasure_box[num].Show(icon(num), Texts.Get($"{whose}_artifact_name"), $"{Texts.Find($"{whose}_artifact_info_1")}\n{Texts.Find($"{whose}_artifact_info_2")}");
    }

    public void treasure_text_set() => treasure_name_set();

    public void treasure_top_total_text_set()
    {
        // Fills top_hp_text and top_d_text, which the next line reads.
        text_script.instance.treasure_top_total_text_string_set();
        treaser_total_text.Text = $"{top_hp_text}<color=#43B02F> +{Plain.Text(hp_bonus)}%</color>   |   {top_d_text}<color=#43B02F> +{Plain.Text(damage_bonus)}%</color>";
    }

    private void progress_set() => text_treasure_progress.Text = Upgrading.Share(treasure_save_string.Length, all_letters);

    public void detail_view_click()
    {
        home_ui_script.instance.pop_close();
        home_ui_script.instance.state_pop_click();
        home_ui_script.instance.pop_stat_point_close();
    }

    /// <summary>Puts the letters right: one for each artifact with a level, none for the others.</summary>
    public void artifact_fix()
    {
        foreach (char letter in early_letters + found_letters + late_letters)
        {
            // Taking the letter out first removes duplicates as well. Each letter with a level
            // then goes to the front, so the order of gaining is lost: levels for a, c and 2 give
            // "2ca", whatever stood there before.
            treasure_save_string = treasure_save_string.Replace(letter.ToString(), "");
            if (artifact_level[number_of(letter)] != 0) treasure_save_string = letter + treasure_save_string;
        }
        World.Store.Flush();
        treasure_get_set();
    }
}
