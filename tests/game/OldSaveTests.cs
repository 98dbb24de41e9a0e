using System.Collections;
using System.Reflection;
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game.Tests;

/// <summary>
/// old-save.xml is the save of a player who has come far. It is never changed, since what was saved once opens for ever;
/// new keys needn't be added to it.
/// </summary>
public class OldSaveTests : GameTest
{
    [Fact]
    public void An_old_save_opens_whole()
    {
        store.Import(File.ReadAllText(Path.Combine(GameWorld.FindFolder(), "tests", "game", "old-save.xml")));
        var saved = store.Keys.ToDictionary(key => key, key => store.Get(key)!);
        var game = Play();
        game.record_load(); // once more: its timers run already

        var rows = SavedKeys.All.SelectMany(row => row.Names.Select(name => (name, row))).ToDictionary();
        var again = new PreferenceStore();
        foreach (var row in SavedKeys.All) row.Save(again);
        var fields = Fields();
        var faults = new List<string>();
        foreach (var (key, value) in saved)
        {
            if (!rows.TryGetValue(key, out var row) || row.Kind != value.GetType()) faults.Add($"{key} is known as {row?.Kind.Name ?? "nothing"}");
            else if (row is OwnKey) continue;
            else if (!value.Equals(again.Get(key))) faults.Add($"{key}: {value} is saved as {again.Get(key)}");
            else if (fields.Contains(Letters(key)) && !fields[Letters(key)].Contains(Plain(value))) faults.Add($"{key}: {value} went into another field");
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults));

        // Fields that aren't named as their keys
        Assert.Equal([0, 3, 5, 2, 3, 1, 2, 5, 1, 4, 0, 3], archive_script.archive_step[1..]);
        Assert.Equal([501, 502, 503, 504, 505, 506, 507, 508], shenxiang_level[1..]);
        Assert.Equal((10, "fg"), (game.strengthen_sword_level_list[2], game.get_now_sword_enchant(50)));
        Assert.Equal((15, 20), (treasure_script.artifact_level_up_bottom, better_artifact_script.artifact_level_up_bottom));
        Assert.Equal(("213DCBAxwvutsrqponmlkjihgfedcba", "fbadcegmhijkl"), (treasure_script.treasure_save_string, better_artifact_script.treasure_save_string));
        Assert.Equal((false, false, true), (dark_shop_script.dark_auto_sword, better_artifact_script.better_skill_heal, better_artifact_script.better_skill_thuder));
        // What its feature reads itself
        Assert.Equal((431, 1, 30, true), (shop_script.jelly, option_script.jiliang_int, world.FrameRate, OffLineReward.auto_speed_add));
        Assert.Equal((false, false, false), (option_script.attack_font_bool, option_script.res_show_bool, option_script.skill_effect_show));
        Assert.Equal([1, 0, 1, 0, 0], OffLineReward.online_reward[1..]);
    }

    /// <summary>What stands in the game's fields, by their names' letters and numbers alone: "SWORD_3_LEVEL" is sword_level[3].</summary>
    private static ILookup<string, string> Fields() =>
        typeof(game_manager).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Component)) && !type.ContainsGenericParameters)
            .SelectMany(type => type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.DeclaredOnly))
            .SelectMany(field => field.GetValue(null) is Array { Rank: 1 } many
                ? many.Cast<object?>().Select((value, i) => (Name: field.Name + i, Value: value)) : [(field.Name, field.GetValue(null))])
            .ToLookup(field => Letters(field.Name), field => Plain(field.Value));

    private static string Letters(string name) => string.Concat(name.ToLowerInvariant().Where(char.IsLetter).Concat(name.Where(char.IsDigit)));

    private static string Plain(object? value) => value is bool on ? on ? "1" : "0" : Convert.ToString(value, System.Globalization.CultureInfo.InvariantCulture)!;
}
