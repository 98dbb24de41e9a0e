/*
 * Makes up saved games for tests and tools, as the keys and values of the store. Save picks one by
 * name; Far builds a plausible state from a stage number alone, and Damaged spoils such a state at
 * random. The same name and seed give the same save, so a failure can be repeated.
 */
using AshenBloom.Game;

namespace AshenBloom.Tools;

/// <summary>Saves of players who have come this far, and some that have suffered.</summary>
internal static class Ages
{
    /// <summary>
    /// The names that are numbers are stages, though Save takes other stage numbers as well.
    /// </summary>
    public static readonly string[] All = ["new", "village", "30", "360", "1100", "3000", "old", "damaged"];

    /// <summary>
    /// The seed matters for "damaged" only. "old" keeps eight keys of stage 360, so the game must
    /// fill in the others: SWORD_NOW_NUM is 59 there, but only swords 0 and 4 bring a level. A name
    /// that is neither listed nor a number makes int.Parse throw.
    /// </summary>
    public static Dictionary<string, object> Save(string age, int seed) => age switch
    {
        "new" => [],
        "village" => new() { ["INTRO_CHK"] = 100 },
        "old" => Far(360).Where(row => row.Key is "INTRO_CHK" or "STAGE_NUM" or "PLAYER_LEVEL" or "GOLD_TOTAL" or "GEM_TOTAL" or "SWORD_0_LEVEL" or "SWORD_4_LEVEL" or "SWORD_NOW_NUM").ToDictionary(),
        "damaged" => Damaged(new Random(seed)),
        _ => Far(int.Parse(age)),
    };

    /// <summary>
    /// Everything grows with the stage. For 360 that is level 1440, 72000 gems, 12 rebirths and
    /// gold of 1 with 4 + 12 = 16 zeros. Gold and iron are strings because they outgrow the integer
    /// types; the limit of 27 zeros keeps them within a decimal.
    /// </summary>
    private static Dictionary<string, object> Far(int stage)
    {
        var save = new Dictionary<string, object>
        {
            ["INTRO_CHK"] = 100, ["STAGE_NUM"] = stage, ["STAGE_SUB_NUM"] = 1, ["EVENT_OK_COUNT"] = stage - 1, ["PLAYER_LEVEL"] = stage * 4, ["STAT_TOTAL"] = stage,
            ["GOLD_TOTAL"] = "1" + new string('0', Math.Min(27, 4 + stage / 30)), ["IRON_TOTAL"] = "1" + new string('0', Math.Min(27, 3 + stage / 30)),
            ["KEY_TOTAL"] = stage * 40, ["GEM_TOTAL"] = stage * 200, ["RED_GEM_TOTAL"] = stage * 10, ["dollar"] = 20, ["REVIVAL_COUNT"] = stage / 30,
            ["ARMOR_SAVE_STRING"] = "abc", ["ARMOR_NOW_NUM"] = 2, ["TREASURE_SAVE_STRING"] = "abcdef", ["DARK_ITEM_GET_STRING"] = stage > 351 ? "abc" : "",
            ["SUMMON_SAVE_STRING"] = "abc", ["SUMMON_NOW_STRING"] = "a", ["SUMMON_ENT_LV"] = 3, ["SUMMON_WOLF_LV"] = 1, ["SUMMON_WHITE_WOLF_LV"] = 1,
            ["FRIEND_1_GET_BOOL"] = 1, ["FRIEND_3_GET_BOOL"] = 1, ["PET_1_LEVEL"] = 1, ["PET_2_LEVEL"] = 1, ["DUNGEON_WIN"] = 1,
        };
        // Stage 30 gives 3 + 5 = 8 swords, all of level 30 / 4 = 7; from stage 342 on there are
        // 60. The lower bound of 1 keeps the swords usable at the first stages.
        int swords = Math.Min(60, 3 + stage / 6);
        for (int i = 0; i < swords; i++) save[$"SWORD_{i}_LEVEL"] = Math.Max(1, stage / 4);
        // Swords count from 0, so this is the last of them.
        save["SWORD_NOW_NUM"] = swords - 1;
        for (int i = 1; i <= 6; i++) save[$"ARTIFACT_{i}_LEVEL"] = 2;
        return save;
    }

    // Whatever a slip of the pen, a full disk or another program can leave in a value
    private static Dictionary<string, object> Damaged(Random random)
    {
        // Integers and strings are mixed regardless of what a key expects: negative, too large,
        // not a number, or with a decimal comma.
        object[] rubbish = [-1, int.MaxValue, int.MinValue, 0, 99, "", "x", "-5", "1e400", "zzz", "NaN", "12,5", "99999999999999999999999999999999"];
        var save = Far(360);
        // INTRO_CHK is left alone, so a damaged save still starts behind the intro.
        string[] names = [.. SavedKeys.All.SelectMany(key => key.Names).Where(name => name != "INTRO_CHK")];
        // Draws with repetition, so at most 40 keys are spoilt. Some of them may be keys that Far
        // doesn't set, which are then added.
        for (int i = 0; i < 40; i++) save[names[random.Next(names.Length)]] = rubbish[random.Next(rubbish.Length)];
        return save;
    }
}
