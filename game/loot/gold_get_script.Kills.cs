/*
 * Decides what falls when a monster, a boss or a dungeon foe dies. item_drop sends ordinary
 * monsters through roll, which matches one number against a table of bands, and bosses through
 * boss_loot, which picks one of three coroutines. Those set player_act.drop_wait_time before their
 * first pause, throw their loot and may end with a chest, which the chest code then opens.
 * friend_armor_num carries the companion's number from friend_aromr_drop to that chest.
 */
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game;

// What falls with a monster, and the shower after a boss.
public sealed partial class gold_get_script
{
    private const int mimic = 13, stranger_stage = 1000;

    /// <summary>What follows the loot of one roll; bands overlap, and all that hold the roll count.</summary>
    private readonly record struct Band(int From, int To, string Loot, Func<gold_get_script, IEnumerator>? Then = null);

    /// <summary>
    /// Both ends of a band count. A roll of 1 launches g, R and g and starts the delayed iron; a
    /// roll of 45 fits only the last band, which guarantees a g for every roll.
    /// </summary>
    private static readonly Band[] kill_bands =
    [
        new(0, 0, "gg", static s => s.iron_drop_delay()),
        new(1, 1, "g", static s => s.iron_drop_delay()),
        new(1, 6, "R"),
        new(2, 20, "ig"),
        new(10, 40, "", static s => s.iron_drop_delay()),
        new(50, 70, "", static s => s.gold_drop_delay()),
        new(90, 99, "", static s => s.gold_drop_delay_2()),
        new(0, 99, "g"),
    ];

    /// <summary>
    /// Read like kill_bands: a roll of 15 launches g, ig and g and starts the delayed iron.
    /// </summary>
    private static readonly Band[] dungeon_bands =
    [
        new(0, 0, "e"),
        new(1, 1, "gg"),
        new(2, 20, "g", static s => s.iron_drop_delay()),
        new(10, 40, "ig"),
        new(50, 70, "", static s => s.gold_drop_delay()),
        new(90, 99, "", static s => s.gold_drop_delay_2()),
        new(0, 99, "g"),
    ];

    // A boss's shower begins with the first bursts, goes on with one of three, and ends with one that grows with the stage.
    private static readonly string[] boss_first = ["eki", "ig", "ig", "igE"];
    private static readonly string[][] boss_then = [["kg", "ig", "ig"], ["kk", "ig", "iig"], ["eRk", "igg", "igg"]];
    /// <summary>
    /// The first row that fits wins, so the highest stage stands first: stage 150 gets ki, stage
    /// 401 gets kiiig.
    /// </summary>
    private static readonly (int From, string Loot)[] boss_last = [(401, "kiiig"), (301, "kiig"), (201, "kii"), (101, "ki"), (0, "i")];
    private static readonly string[] king_bursts = ["Reki", "gg", "gg", "ig", "Reee", "ggg", "iii", "ggg", "Rekiggg"];

    // The more swords are found, the rarer are the chests that hold them.
    private static readonly (int From, int Chance)[] sword_chest_chances =
        [(70, 12), (60, 11), (50, 10), (40, 9), (30, 8), (25, 7), (20, 6), (15, 5), (10, 4), (5, 3), (0, 2)];
    /// <summary>
    /// Each step takes one side off the die for a golden chest: 1 in 8 below a luck of 100, 1 in 3
    /// from 1000.
    /// </summary>
    private static readonly (int From, int Step)[] luck_steps = [(1000, 5), (700, 4), (500, 3), (300, 2), (100, 1), (int.MinValue, 0)];

    /// <summary>How long the party waits for a boss's loot; twice as long for a chest.</summary>
    public static float drop_wait_time_normal = 2;

    /// <summary>Companion armour in the chest that falls now.</summary>
    private int friend_armor_num;

    /// <summary>Somebody fell.</summary>
    public void item_drop()
    {
        gold_delay_time = wait_1;
        bool boss = monster_script.now_monster_num == 0;
        // Holds stage and face for a boss only; any other death resets it to null.
        fallen = boss ? (stage_num, monster_script.monster_face_num) : null;
        if (boss)
        {
            Run(boss_loot());
            return;
        }
        roll(kill_bands);
        // One more gold from stage 501, two from 601, three from 801.
        for (int more = stage_num switch { > 800 => 3, > 600 => 2, > 500 => 1, _ => 0 }; more > 0; more--) gold_drop();
        if (monster_script.monster_face_num == mimic) Run(mimic_drop_delay());
    }

    public void dungeon_drop()
    {
        gold_delay_time = wait_1;
        roll(dungeon_bands);
    }

    private void roll(Band[] bands)
    {
        // One number serves the whole table, and the loop doesn't stop at the first fit, so the
        // loot of overlapping bands adds up.
        int ran_drop = Random.Whole(0, 100);
        foreach (var band in bands)
        {
            if (ran_drop < band.From || ran_drop > band.To) continue;
            launch(band.Loot);
            if (band.Then != null) Run(band.Then(this));
        }
    }

    private IEnumerator iron_drop_delay()
    {
        yield return wait_01;
        iron_drop();
    }

    private IEnumerator gold_drop_delay()
    {
        yield return wait_01;
        if (stage_num > 100) gold_drop();
        if (stage_num > 200) gold_drop();
    }

    /// <summary>
    /// Waits for gold_drop_delay to finish before it goes on. Altogether 2 gold drops up to stage
    /// 100, 4 at stage 250, 5 at 350 and 6 above 400.
    /// </summary>
    private IEnumerator gold_drop_delay_2()
    {
        gold_drop();
        yield return gold_drop_delay();
        yield return wait_01;
        for (int stage = 300; stage <= 400 && stage_num > stage; stage += 100)
        {
            gold_drop();
            yield return wait_01;
        }
        gold_drop();
    }

    /// <summary>
    /// At stage 450 this launches ggi twice, then gigi, then gi twice, and ends with a gold drop.
    /// </summary>
    private IEnumerator mimic_drop_delay()
    {
        launch("ggi");
        yield return wait_01;
        launch("ggi");
        yield return wait_01;
        if (stage_num > 100) launch(stage_num > 200 ? "gigi" : "gi");
        for (int stage = 300; stage <= 400 && stage_num > stage; stage += 100)
        {
            yield return wait_01;
            launch("gi");
        }
        gold_drop();
    }

    // Some bosses leave something of their own, until the player has it.
    private IEnumerator boss_loot()
    {
        // Not an iterator itself, so the choice falls at the moment of death, before any wait. The
        // cases mirror those of stage_reward, which fills the golden chest at the end; a stage
        // added to one needs its case in the other.
        switch (stage_num)
        {
            case 250 or 350 or 400 or 500 when event_ok_count < stage_num:
            case stranger_stage when better_artifact_level[stranger_artifact] == 0:
            case 1200 or 1400 or 1600 or 1800 or 2000 when better_artifact_level[super_artifact_of(stage_num)] == 0:
                return boss_king_drop();
            case 600 when friend_up_bool[1] == 0: return friend_aromr_drop(1);
            case 700 when friend_up_bool[2] == 0: return friend_aromr_drop(2);
            case 800 when !armor_save_string.Contains('t'): return friend_aromr_drop(3);
            default: return boss_drop();
        }
    }

    /// <summary>8 to 12, from the bosses of stages 1200 to 2000.</summary>
    private static int super_artifact_of(int stage) => stage / 200 + 2;

    /// <summary>
    /// Pauses after the last burst too, so whatever the caller launches next stays apart from it.
    /// </summary>
    private IEnumerator bursts(string[] loot, Wait between)
    {
        foreach (string burst in loot)
        {
            launch(burst);
            yield return between;
        }
    }

    public IEnumerator boss_drop()
    {
        int ran_get_basic = Random.Whole(0, boss_then.Length);
        // The party asks soon how long it has to wait, so the chest is drawn first.
        var chest = chest_draw();
        // 2 seconds without a chest and 4 with one, which is why the draw can't wait until the
        // loot has fallen.
        player_act.drop_wait_time = chest == null ? drop_wait_time_normal : 2 * drop_wait_time_normal;

        yield return get_num_ani_delay_time;
        yield return bursts([.. boss_first, .. boss_then[ran_get_basic], "ggg"], get_num_ani_delay_time);
        // The stage's burst and the closing ggg leave together, with no pause between them.
        launch(Array.Find(boss_last, row => stage_num >= row.From).Loot);
        launch("ggg");
        if (chest == null) yield break;
        yield return wait_03;
        chest();
    }

    public void boss_drop_test() => Run(boss_drop());

    /// <summary>
    /// Returns the method that will throw the chest, or null for none, so that boss_drop can know
    /// the outcome early and act on it late.
    /// </summary>
    private Action? chest_draw()
    {
        sword_script.instance.get_sword_total_count();
        int found = sword_script.sword_get_total_int;
        World.Log.Write($"sword_get_total_int = {found}");
        // No dice for the first boss of a new game; sword_get_void makes the same exception, so
        // its chest is never empty for want of luck.
        if (first_boss) return treasure_chest_show;
        // With 12 swords found the row from 10 applies, 1 in 4. Only when this fails is the golden
        // chest drawn: a luck of 300 makes that 1 in 6, or 1 in 8 over both draws.
        int ran_treasure_chest_show = Random.Whole(0, Array.Find(sword_chest_chances, row => found >= row.From).Chance);
        World.Log.Write($"ran_treasure_chest_show = {ran_treasure_chest_show}");
        if (ran_treasure_chest_show == 0) return treasure_chest_show;

        int gold_ran_lucky = Array.Find(luck_steps, row => stat_lucky >= row.From).Step;
        World.Log.Write($"gold_ran_lucky = {gold_ran_lucky}");
        return Random.Whole(0, 8 - gold_ran_lucky) == 0 ? treasure_chest_gold_show : null;
    }

    /// <summary>
    /// Takes no draw: the golden chest is certain, so the doubled wait is too.
    /// </summary>
    public IEnumerator boss_king_drop()
    {
        player_act.drop_wait_time = 2 * drop_wait_time_normal;
        yield return get_num_ani_delay_time;
        yield return bursts(king_bursts, get_num_ani_delay_time);
        yield return wait_03;
        treasure_chest_gold_show();
    }

    public IEnumerator friend_aromr_drop(int num)
    {
        player_act.drop_wait_time = 2.5f * drop_wait_time_normal;
        // Has to be set before the chest bursts, since stage_reward reads it then;
        // treasure_chest_open clears it. There is no shower here, only the chest after wait_1.
        friend_armor_num = num;
        yield return wait_1;
        treasure_chest_gold_show();
    }
}
