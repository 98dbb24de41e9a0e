/*
 * Begins a game with a saved place on the road and in the abyss, starts one kind of fight, leaves
 * it and checks that both places are unchanged. Leavings combines each entry of modes with the
 * ways of leaving, and the test looks the action up by its name. A last ordinary fight shows that
 * the road really goes on from there.
 */
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game.Tests;

/// <summary>The game is closed in the middle of a special fight, or the hero goes home from it: the road is where it was.</summary>
public class LeavingTests : FightTest
{
    /// <summary>
    /// The instance is looked up when the action runs, so it belongs to the game that is being
    /// played then.
    /// </summary>
    private static readonly Dictionary<string, Action> modes = new()
    {
        ["stage"] = () => player_act.instance.battle_start(),
        ["world boss"] = () => player_act.instance.world_boss_start_nomal(),
        ["abyss"] = () => player_act.instance.abyss_battle_start(0),
        ["known abyss"] = () => player_act.instance.abyss_battle_start(1),
        ["dungeon"] = () => player_act.instance.dungeon_start_nomal(),
        ["runner"] = () => player_act.instance.dungeon_start_adven(),
    };

    /// <summary>
    /// Six modes with three leavings make 18 cases. Going home is tried only from within the fight.
    /// </summary>
    public static TheoryData<string, double, bool> Leavings()
    {
        var data = new TheoryData<string, double, bool>();
        foreach (string mode in modes.Keys)
            // While he is on his way, and in the fight
            foreach (var (after, closed) in ((double, bool)[])[(1.5, true), (9, true), (9, false)])
                data.Add(mode, after, closed);
        return data;
    }

    [Theory]
    [MemberData(nameof(Leavings))]
    public void The_road_goes_on_where_it_was(string mode, double after, bool closed)
    {
        // The road and the abyss get different stages, 510 and 40, so that one written over the
        // other is noticed.
        Begin(("STAGE_NUM", 510), ("STAGE_SUB_NUM", 2), ("EVENT_OK_COUNT", 510), ("ABYSS_STAGE_NUM", 40), ("ABYSS_STAGE_SUB_NUM", 2),
            ("KEY_TOTAL", 5000), ("GEM_TOTAL", 5000), ("PLAYER_LEVEL", 1500));
        hero.dungeon_no_cost_chk();
        modes[mode]();
        Run(after);
        if (closed)
        {
            PlayAgain(after: 10);
            Run(1);
        }
        else
        {
            hero.battle_out();
            // The way home takes its time, so this waits for its end instead of a set number of
            // seconds.
            Until(() => player_act.battle_ready == 5 && !home_ui_script.home_ui_close);
        }
        Assert.Equal((510, 40, 1f), (normal_stage_num, abyss_stage_num, world.Time.Scale));
        Assert.Equal((false, false, false, false), (is_abyss, player_act.world_boss_start_bool, player_act.dungeon_start_normal_bool, player_act.adven_bool));
        Fight();
        Assert.Equal((510, 2), (stage_num, stage_sub_num));
    }
}
