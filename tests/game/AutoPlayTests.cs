/*
 * Plays the game by itself for 720 rounds of one second each, from five starting points between
 * stage 1 and stage 620. The test fills the store before Play, arms the hero, starts a battle and
 * switches auto-play on. Each round then advances the world, restarts the battle after a fall,
 * improves the sword every 120 rounds and checks that the fight still moves. Errors are collected
 * from the log the whole time, while routines and memory are compared at the end with a measure
 * taken at round 120.
 */
namespace AshenBloom.Game.Tests;

/// <summary>A long time of auto-play, in which nothing may fail, stop or pile up.</summary>
public class AutoPlayTests(ITestOutputHelper output) : GameTest
{
    private const int minutes = 12, longest_pause = 20;

    /// <summary>A sword that fells the stage's ordinary monsters with so many blows.</summary>
    private static void Arm(int hits)
    {
        // All divisions here are whole-number ones: stage 1 gives 2 + 0 + 5 = 7, stage 95 gives
        // 237 + 63 + 5 = 305. plus_method_set has to run before plus_method is read below.
        int level = game_manager.stage_num * 5 / 2 + game_manager.stage_num * game_manager.stage_num / 143 + 5;
        monster_script.instance.plus_method_set();
        decimal hp = (decimal)(Math.Pow(level, 4) * 0.005 + level * 15) * monster_script.instance.plus_method;
        do
        {
            // Raised at least once per call, so each visit leaves a better sword than before. The
            // step is 1 below level 10 and then about a tenth of the level, which keeps the loop
            // short at high stages.
            game_manager.sword_level[0] += 1 + game_manager.sword_level[0] / 10;
            sword_script.instance.damage_total_set();
        }
        while (game_manager.damage_total * hits < hp);
    }

    private static void AutoPlay(player_act hero)
    {
        hero.auto_play_pop_open();
        hero.auto_play_btn();
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(12, 60)]
    [InlineData(95, 700)]
    [InlineData(249, 9000)]
    [InlineData(620, 90000)]
    public void The_fight_goes_on_by_itself(int stage, int level)
    {
        foreach (var (key, value) in new Dictionary<string, int>
        {
            ["INTRO_CHK"] = 100, ["STAGE_NUM"] = stage, ["STAGE_SUB_NUM"] = 1, ["EVENT_OK_COUNT"] = stage, ["PLAYER_LEVEL"] = level,
            ["FRIEND_1_GET_BOOL"] = 1, ["FRIEND_3_GET_BOOL"] = stage > 10 ? 1 : 0, ["PET_1_LEVEL"] = 1, ["PET_2_LEVEL"] = stage > 10 ? 1 : 0,
        }) store.Set(key, value);
        var errors = new List<string>();
        world.Log.Written += line =>
        {
            if (line.StartsWith("Error", StringComparison.Ordinal)) errors.Add(line);
        };
        Play();
        Arm(hits: 5);
        var hero = player_act.instance;
        Run(1);
        hero.battle_start();
        Run(4);
        AutoPlay(hero);

        (decimal, int) moment = default;
        long memory = 0;
        int falls = 0, routines = 0;
        double since = world.Time.Real;
        for (int second = 1; second <= minutes * 60; second++)
        {
            Run(1);
            // A player who looks in now and then: begins anew after a fall, and comes back with a better sword.
            if (hero.continue_pop_obj.Active)
            {
                falls++;
                hero.battle_out();
                Run(3);
                hero.battle_start();
                Run(4);
                AutoPlay(hero);
            }
            if (second % 120 == 0 && !hero.event_pop_obj.Shown)
            {
                Arm(hits: 2);
                hero.auto_play_end();
                Run(5);
                // The boss may have fallen meanwhile: who fights by hand also reads by hand.
                for (var story = event_script.instance; hero.event_chk_bool; Run(1))
                    if (story.event_next_btn.Shown) story.event_ok_btn_click();
                AutoPlay(hero);
            }
            var now = (battle_ui_script.hp_monster_now, event_script.instance.talk_step);
            // A change in either the monster's health or the step of the talk counts as progress
            // and restarts the pause, which is measured in real time.
            if (now != moment) (moment, since) = (now, world.Time.Real);
            Assert.True(world.Time.Real - since < longest_pause,
                $"nothing happens at {game_manager.stage_num}-{game_manager.stage_sub_num}, phase {player_act.battle_ready}, commands {game_manager.command_start}, "
                + $"auto {game_manager.auto_play}/{monster_script.auto_play_true_chk}, speed {world.Time.Scale}, hero {battle_ui_script.hp_player_now}, monster {moment}");
            // The base is taken after two minutes, when what is loaded once should be there. From
            // then on 20 more routines and 8 MB more memory are allowed; less is fine too.
            if (second == 120) (memory, routines) = (GC.GetTotalMemory(true), world.Routines.Count);
        }
        long kills = archive_script.monster_kill_count + archive_script.monster_kill_count_2;
        Assert.Empty(errors);
        output.WriteLine($"from {stage} to {game_manager.stage_num}, level {game_manager.player_level}, {kills} kills, {falls} falls, routines {routines} to {world.Routines.Count}, memory {(GC.GetTotalMemory(true) - memory) / 1024} KB more");
        Assert.InRange(world.Routines.Count, 0, routines + 20);
        Assert.InRange(GC.GetTotalMemory(true) - memory, long.MinValue, 8 << 20);
    }
}
