using static AshenBloom.Game.game_manager;

namespace AshenBloom.Game.Tests;

/// <summary>A test that begins with a save and goes into a fight.</summary>
public abstract class FightTest : GameTest
{
    protected player_act hero => player_act.instance;

    protected void Begin(params (string Key, int Value)[] save)
    {
        foreach (var (key, value) in save) store.Set(key, value);
        Play();
        Run(1);
    }

    /// <summary>In a fight, and nobody is hurt before the test wants it.</summary>
    protected void Fight()
    {
        hero.battle_start();
        Until(() => command_start);
        player_max_hp = battle_ui_script.hp_player_now = 1_000_000;
    }

    protected void Until(Func<bool> done, double longest = 20)
    {
        for (double end = world.Time.Real + longest; !done(); world.Tick(1 / 60.0)) Assert.True(world.Time.Real < end, "it never came to this");
    }

    protected void Kill()
    {
        battle_ui_script.hp_monster_now = 0;
        hero.monster_kill_chk();
    }

    protected void Boss()
    {
        Begin(("STAGE_NUM", 12), ("EVENT_OK_COUNT", 12), ("STAGE_SUB_NUM", 4));
        Fight();
        while (stage_sub_num == 4) Kill();
        Until(() => command_start);
        monster_power = 1;
    }
}
