/*
 * Checks that entry fee and reward of a fight are saved together, by reopening the game from
 * states written along the way. Begin opens a rich save, notes its state and enters a fight;
 * RunAndSave then lets it run and flushes to a Disk, which keeps every state written. The tests
 * open those states anew and compare them with the one before the fight through Disk.Differences
 * and Disk.Torn.
 */
using AshenBloom.Tools;
using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game.Tests;

/// <summary>A game that ends in a fight that costs something has the fee again when it opens, or what the fight brought.</summary>
public class FeeTests : GameTest
{
    /// <summary>
    /// Looked up at each use: the actions in the static table below outlive a single game and must
    /// reach the player_act of the one now open.
    /// </summary>
    private static player_act hero => player_act.instance;

    /// <summary>How each fight begins, how it is won where that takes more than companions, and its fee.</summary>
    private static readonly Dictionary<string, (Action Begin, Action? Win, string Fee)> fights = new()
    {
        ["abyss"] = (() => hero.abyss_battle_start(0), null, "GEM_TOTAL"),
        ["dungeon"] = (() => hero.dungeon_start_nomal(), null, "KEY_TOTAL"),
        ["world boss"] = (() => hero.world_boss_start_nomal(), () => hero.world_boss_game_end(), "WORLD_BOSS_LIMIT"),
        ["runner"] = (() => hero.dungeon_start_adven(), () => hero.Run(hero.adven_win_corou()), "KEY_TOTAL"),
    };

    public static TheoryData<string> Fights => [.. fights.Keys];

    private static Dictionary<string, object> Rich() => new(Ages.Save("360", seed: 0))
    {
        ["GEM_TOTAL"] = 5000, ["KEY_TOTAL"] = 5000, ["WORLD_BOSS_LIMIT"] = 3, ["WORLD_BOSS_DAMAGE_TOTAL"] = "", ["DUNGEON_WIN"] = 0, ["LAST_LOGIN"] = "20260314",
    };

    private Disk Begin(string fight, out Dictionary<string, object> before)
    {
        // The state is noted after opening, so whatever opening itself changes does not count as a
        // difference made by the fight.
        var disk = Open(Rich());
        before = disk.Now;
        hero.dungeon_no_cost_chk();
        fights[fight].Begin();
        RunAndSave(2);
        return disk;
    }

    private void RunAndSave(double seconds)
    {
        for (double t = 0; t < seconds; t += 0.5)
        {
            Run(0.5);
            // A flush every half second yields states from the middle of the fight, not just from
            // its end.
            store.Flush();
        }
    }

    [Theory]
    [MemberData(nameof(Fights))]
    public void A_fight_is_paid_with_what_it_brings(string fight)
    {
        var disk = Begin(fight, out var before);
        Assert.NotEqual(before[fights[fight].Fee], disk.Now[fights[fight].Fee]);
        // On disk the fee is already gone, yet opening that same state in mid-fight must give back
        // everything as it was.
        Assert.Equal([], Disk.Differences(before, Open(disk.Now).Now));

        disk = Begin(fight, out before);
        fights[fight].Win?.Invoke();
        RunAndSave(16);
        var after = Open(disk.Now).Now;
        string[] changed = Disk.Differences(before, after);
        Assert.Contains(fights[fight].Fee, changed);
        Assert.True(changed.Length > 1);
        // States that agree in all changed keys are opened once.
        foreach (var save in disk.States.DistinctBy(state => string.Join('|', changed.Select(key => state.GetValueOrDefault(key)))))
        {
            var opened = Open(save).Now;
            // The runner's outcome must be there entirely or not at all. Other fights may have
            // brought a part, but then the fee must be gone, and it may not be gone without
            // anything else being weighed against it in this comparison.
            if (fight == "runner") Assert.Null(Disk.Torn(before, opened, after));
            else Assert.Equal(Disk.Differences(before, opened).Length > 0, !before[fights[fight].Fee].Equals(opened[fights[fight].Fee]));
        }
    }

    [Fact]
    public void A_run_is_paid_with_its_last_fall()
    {
        var disk = Begin("runner", out var before);
        // A fall shows as adven_bool turning false during the runner phase. After the first the
        // loop waits until the run goes on, so one fall is not counted twice; the second ends the
        // run.
        for (int falls = 0; falls < 2; Run(0.1))
            if (player_act.battle_ready == player_act.runner_phase && !player_act.adven_bool)
            {
                if (++falls < 2) while (!player_act.adven_bool) Run(0.1);
            }
        world.Quit();
        Assert.NotEqual(before["KEY_TOTAL"], Open(disk.Now).Now["KEY_TOTAL"]);
    }

    [Fact]
    public void Whoever_goes_home_has_paid()
    {
        var disk = Begin("abyss", out _);
        hero.battle_out();
        RunAndSave(1);
        Open(disk.Now);
        // Leaving by battle_out keeps the fee of 300 from the 5000 gems, unlike a game closed in
        // mid-fight.
        Assert.Equal(4700, gem_total);
    }
}
