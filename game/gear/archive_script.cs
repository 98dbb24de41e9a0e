/*
 * Measures running counters against stepped goals and pays gems for each step that the player
 * claims. archive_step holds how many steps of a trophy are claimed, and that number is also the
 * index of its next goal and its next reward. archive_set redraws the rows from this state;
 * archive_btn_click pays one step, stores the steps and redraws. gems_wait asks the same question
 * as the rows do, through waits, but draws nothing.
 */
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

/// <summary>The trophies: twelve goals of five steps, and what they count.</summary>
public sealed partial class archive_script : Single<archive_script>
{
    private const int steps = 5, attack_trophy = 3;
    private const decimal most_attack_counted = 1e16m;

    /// <summary>
    /// Indexed by the steps claimed so far: the first claim reads index 0 for 50 gems, the fifth
    /// index 4 for 500.
    /// </summary>
    private static readonly int[] gem_get = [50, 100, 200, 350, 500];

    /// <summary>
    /// Entry 0 is empty so that an index is also the trophy's number; loops start at 1 because
    /// entry 0 has no goal to read. Reached is a function, so each call sees the counter as it is
    /// now.
    /// </summary>
    private static readonly (string Key, decimal[] Goals, Func<decimal> Reached)[] trophies =
    [
        ("", [], () => 0),
        ("ARCHIVE_STEP_1_STAGE", [11, 51, 101, 251, 501], () => stage_num),
        ("ARCHIVE_STEP_2_LEVEL", [30, 100, 250, 500, 1000], () => player_level),
        ("ARCHIVE_STEP_3_ATK", [300, 1000, 20_000, 1_000_000, 1_000_000_000], () => damage_total),
        ("ARCHIVE_STEP_4_KILL_1", [1000, 5000, 20_000, 50_000, 100_000], () => monster_kill_count),
        ("ARCHIVE_STEP_5_KILL_2", [20, 100, 300, 600, 1000], () => monster_kill_count_2),
        ("ARCHIVE_STEP_6_UPGRADE", [50, 100, 200, 500, 1000], () => upgrade_count),
        ("ARCHIVE_STEP_7_MAKE", [10, 20, 30, 40, 50], () => blacksmith_make_count),
        ("ARCHIVE_STEP_8_COMBO", [300, 500, 700, 1000, 1500], () => combo_max),
        ("ARCHIVE_STEP_9_DUNGEON", [5, 10, 25, 50, 100], () => dungeon_count),
        ("ARCHIVE_STEP_10_HEAL", [50, 100, 150, 200, 300], () => heal_count),
        ("ARCHIVE_STEP_11_MAGIC", [50, 100, 150, 200, 300], () => magic_count),
        ("ARCHIVE_STEP_12_REVIVAL", [2, 5, 10, 20, 40], () => revival_count),
    ];

    internal static IEnumerable<string> keys => trophies.Skip(1).Select(trophy => trophy.Key);

    /// <summary>Ordinary kills, and bosses.</summary>
    public static long monster_kill_count, monster_kill_count_2;
    public static string archive_info_text = "";
    public static int upgrade_count, blacksmith_make_count, combo_max, dungeon_count, heal_count, magic_count;

    /// <summary>Steps claimed of each trophy.</summary>
    public static int[] archive_step = new int[trophies.Length];

    [Node] private ItemRow[] archive = new ItemRow[trophies.Length];
    [Node] private Picture[] archive_bar = new Picture[trophies.Length], archive_cup = new Picture[trophies.Length];
    [Node] private PriceButton[] archive_btn = new PriceButton[trophies.Length];
    [Node] private Node[] archive_gem_set = new Node[trophies.Length], archive_done = new Node[trophies.Length];
    [Node] private Label[] archive_gem_text = new Label[trophies.Length];
    [Node] private Particles archive_get_effect;

    /// <summary>
    /// The range is tested first, since with five steps claimed there is no goal left to index.
    /// With one step of trophy 1 claimed, it waits from stage_num 51 on.
    /// </summary>
    private static bool waits(int num) => archive_step[num] is >= 0 and < steps && trophies[num].Reached() >= trophies[num].Goals[archive_step[num]];

    public void archive_set()
    {
        attack_guard();
        for (int num = 1; num < trophies.Length; num++) show(num);
    }

    // Such an attack is beyond every goal.
    private static void attack_guard()
    {
        if (damage_total > most_attack_counted) archive_step[attack_trophy] = steps;
    }

    private void show(int num)
    {
        // A step outside 0 to 5 is corrected in the array itself, because it picks the goal, the
        // gems and the text.
        int step = archive_step[num] = Math.Clamp(archive_step[num], 0, steps);
        bool done = step == steps, ready = waits(num);
        // Has to come before archive_info_text is read for the row. Trophy 3 with one step claimed
        // asks for "3_2".
        text_script.instance.archive_info_text_set(done ? "100" : $"{num}_{step + 1}");
        archive[num].Show($"icons/trophy-{step:00}", Texts.Get($"archive_{num}_text"), archive_info_text);
        archive[num].Lit = ready;
        archive_cup[num].Sprite = $"icons/trophy-{step:00}";
        archive_bar[num].Fill = done ? 1 : share(num);
        archive_btn[num].Node.Active = ready;
        archive_gem_set[num].Active = !ready && !done;
        archive_done[num].Active = done;
        // gem_get ends at index 4, so a finished trophy must not reach the lines below.
        if (done) return;
        archive_btn[num].ShowGain(Currency.Gem, gem_get[step]);
        archive_gem_text[num].Text = Plain.Text(gem_get[step]);
    }

    // In whole percents; a goal just begun shows already.
    private static float share(int num)
    {
        // With nothing done, a goal of 5 dungeons gives 0.1 / 5, shown as 2%. The smaller start
        // leaves 0 of 2 revivals at 0.05%, which rounds to 0.
        float begun = num == 12 ? 0.001f : 0.1f;
        return MathF.Min(100, MathF.Round(((float)trophies[num].Reached() + begun) / (float)trophies[num].Goals[archive_step[num]] * 100)) / 100;
    }

    public void archive_btn_click(int num)
    {
        if (!waits(num)) return;
        // Paid before the step is raised: afterwards the index would name the next reward, or none
        // after the fifth.
        game_manager.instance.add_res_reward(0, 0, gem_get[archive_step[num]], 0, 0);
        archive_step[num]++;
        // Stores the other trophies too, so steps that show or attack_guard corrected are kept as
        // well.
        for (int n = 1; n < trophies.Length; n++) World.Store.Set(trophies[n].Key, archive_step[n]);
        World.Store.Flush();
        archive_set();
        get_effect(num);
    }

    private void get_effect(int num)
    {
        sound_script.instance.reward_play();
        var row = World.OnCanvas(archive_btn[num].Node);
        archive_get_effect.Node.Y = row.Y;
        archive_get_effect.Play();
    }

    /// <summary>A step is reached, and its gems are not yet taken.</summary>
    internal static bool gems_wait()
    {
        // Needed before the loop, or an attack beyond the limit could still count as waiting. So
        // this question may change archive_step.
        attack_guard();
        for (int num = 1; num < trophies.Length; num++)
            if (waits(num)) return true;
        return false;
    }
}
