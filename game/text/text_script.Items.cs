using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

// Names and effects of all things, in the player's language. What there is no text for leaves the last one in place.
public sealed partial class text_script
{
    private const int most_rebirth_bonus = 10000;
    internal const int madness_gloves = 13;

    // What a level of each artifact gives, in its two lines
    internal static readonly (int First, int Second)[] artifacts =
    [
        (0, 0), (100, 0), (100, 0), (100, 0), (100, 0), (70, 30), (70, 30), (70, 1), (50, 2), (50, 30), (30, 3), (30, 3), (70, 30), (50, 0), (50, 2), (50, 50), (30, 50),
        (30, 50), (30, 5), (30, 3), (50, 50), (20, 20), (20, 2), (20, 20), (20, 2), (0, 0), (0, 0), (100, 50), (100, 50), (50, 100), (200, 200), (200, 0), (100, 100), (100, 100),
    ];

    private static readonly string[][] achievements =
    [
        ["10", "50", "100", "250", "500"], ["30", "100", "250", "500", "1000"], ["300", "1000", "20000(20K)", "1000000(1M)", "1000000000(1G)"],
        ["1000", "5000", "20K", "50K", "100k"], ["20", "100", "300", "600", "1000"], ["50", "100", "200", "500", "1000"], ["10", "20", "30", "40", "50"],
        ["300", "500", "700", "1000", "1500"], ["5", "10", "25", "50", "100"], ["50", "100", "150", "200", "300"], ["50", "100", "150", "200", "300"], ["2", "5", "10", "20", "40"],
    ];

    private static readonly Dictionary<string, (string Text, string Number, string Own)> goals = achievements
        .SelectMany((steps, group) => steps.Select((number, step) => (Group: group + 1, Step: step + 1, number)))
        .ToDictionary(g => $"{g.Group}_{g.Step}", g => ($"achievement.{g.Group}", g.number, $"achievement.{g.Group}.{g.Step}"));

    public static string sword_name_string = "", sword_make_name_string = "";
    public static int blacksmith_no_cost_what;
    public string name_string = "", armor_name_string = "", armor_skill_string = "";
    public string summon_string = "", summon_name_string = "", summon_skill_string = "", summon_atk_2_string = "";
    public int rebirth_bonus;

    [Node] private Label blacksmith_no_cost;

    /// <summary>Who speaks. The great villains are taller than the panel's usual place.</summary>
    public void name_string_set(string name)
    {
        event_script.instance.pop_right_down();
        if (name is "king_boss" or "lilith" or "mammon" or "ares" or "ent" or "demon") event_script.instance.pop_right_up();
        write(ref name_string, "speaker." + name);
    }

    public void set_text_summon_name(int num)
    {
        summon_atk_2_string = dark_summon_atk_bool ? "% X2" : "%";
        write(ref summon_string, "summon.word");
        if (num < 0 || num >= summon_script.kinds.Length) return;
        var kind = summon_script.kinds[num];
        write(ref summon_name_string, $"summon.{num}");
        write(ref summon_skill_string, "summon.skill", kind.Combo, kind.Attack * (kind.Level + 10), summon_atk_2_string, kind.Speed);
    }

    /// <summary>The suits 1 to 20, the plain clothes before and the companions' two behind them.</summary>
    public void set_text_armor_name(int num)
    {
        write(ref armor_name_string, $"armour.{num}");
        // CHINA's texts show today's values, the others those of the first level.
        object?[] values = num < SuitBonus.All.Length ? Array.ConvertAll(SuitBonus.All[num], part => (object)Plain.Text(part.At(armor_level[num]))) : [];
        write(ref armor_skill_string, $"armour.{num}.bonus", values);
    }

    public void sword_name_chk(int num)
    {
        if (num == Sword.King) sword_name_string = king_sword_name;
        else write(ref sword_name_string, $"sword.{num}");
    }

    /// <summary>The sword's name before it is forged anew.</summary>
    public void sword_make_name_chk(int num)
    {
        if (!Sword.Forged(num)) return;
        write(ref sword_make_name_string, "sword.broken", Texts.Find($"sword.{num}"));
        write(ref sword_make_name_string, $"sword.{num}.broken"); // where the rule makes bad grammar
    }

    /// <summary>Tells what the forge lacks: 1 iron, 2 gems.</summary>
    public void blacksmith_no_cost_text_view()
    {
        if (blacksmith_no_cost_what is 1 or 2) blacksmith_no_cost.Key = $"shortage.{blacksmith_no_cost_what}";
    }

    public void treasure_name_string(int num)
    {
        if (num == 0) rebirth_bonus = Math.Min(revival_count * 10, most_rebirth_bonus) * (dark_revival_bonus_bool ? 2 : 1);
        if (num < 0 || num >= artifacts.Length) return;
        var (first, second) = artifacts[num];
        int level = artifact_level[num];
        string seconds = Plain.Text(level * (language_string == Texts.First ? 0.5f : 0.2f));
        write(ref treasure_script.treasure_name_string, $"artifact.{num}");
        write(ref treasure_script.treasure_skill_1_string, $"artifact.{num}.1", level * first);
        write(ref treasure_script.treasure_skill_2_string, $"artifact.{num}.2", num switch { 0 => rebirth_bonus, madness_gloves => seconds, _ => level * second });
    }

    public void treasure_top_total_text_string_set()
    {
        write(ref treasure_script.top_d_text, "totals.atk");
        write(ref treasure_script.top_hp_text, "totals.hp");
    }

    /// <summary>Why there is no artifact: 1 too few gems, 2 more come after stage 500, 3 all are found.</summary>
    public void treasure_no_text_string_set(int num) => write(ref treasure_script.treasure_no_text_string, $"refusal.{num}");

    /// <summary>The goal of an achievement's step, such as "3_1"; "100" when all are reached.</summary>
    public void archive_info_text_set(string name)
    {
        if (name == "100") write(ref archive_script.archive_info_text, "achievement.100");
        if (!goals.TryGetValue(name, out var goal)) return;
        write(ref archive_script.archive_info_text, goal.Text, goal.Number);
        write(ref archive_script.archive_info_text, goal.Own);
    }
}
