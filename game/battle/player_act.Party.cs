namespace AshenBloom.Game;

// What all of the party do together, and what ends with a battle.
public sealed partial class player_act
{
    private int battles;

    /// <summary>Nobody has fallen or gone home, and there is time left.</summary>
    public bool fights_on => battle_ready == 1 && !boss_die && battle_ui_script.player_hp_percent > 0 && !(world_boss_start_bool && boss_time <= 0);

    /// <summary>Runs steps that end when the battle is left.</summary>
    private void RunBattle(IEnumerator steps) => Run(WhileInBattle(steps, battles));

    private IEnumerator WhileInBattle(IEnumerator steps, int battle)
    {
        for (steps = Routine.Flat(steps); battle == battles && steps.MoveNext();) yield return steps.Current;
    }

    // One who isn't of the party may be on the stage, with a part of his own.
    private void friends_play(string move)
    {
        for (int i = 1; i < friend_moves.Length; i++)
            if (game_manager.friend_get_bool[i] == 1) friend_skeleton_ani[i].Set(friend_moves[i] + move, loop: true);
    }

    private void party_run()
    {
        player_skeleton_ani.Set("run", loop: true);
        friends_play("run");
    }

    /// <summary>Everybody runs for a second and then rests.</summary>
    public void party_run_a_way()
    {
        party_run();
        player_skeleton_ani.Queue("idle", loop: true, delay: 1);
        for (int i = 1; i < friend_moves.Length; i++) friend_skeleton_ani[i].Queue(friend_moves[i] + "idle", loop: true, delay: 1);
    }

    private void party_idle()
    {
        player_skeleton_ani.Set("idle", loop: true);
        friends_play("idle");
    }

    /// <summary>Everybody stands still, for the story.</summary>
    public void all_idle()
    {
        party_idle();
        summon_idle();
    }

    /// <summary>The followers' loops have ended, and may start again.</summary>
    private void followers_free()
    {
        Array.Clear(friend_activate_bool);
        pet_dragon_activate_bool = false;
    }
}
