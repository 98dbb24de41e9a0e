/*
 * Sends the hero alone along a road of traps until he touches one or reaches the goal.
 * dungeon_start_adven pays and starts adven_start_corou, which ends in run_begin; from then on
 * runner_frame checks his position and player_jump answers the taps. A trap leads to adven_failed,
 * which spends a revival and goes on to adven_re_start, or leaves when none is left; the goal
 * leads to adven_win_corou. runner_frame acts only while adven_bool is set and battle_ready equals
 * runner_phase.
 */
namespace AshenBloom.Game;

// The hero's side of the runner: alone through the thorns, and every tap is a jump.
public sealed partial class player_act
{
    public const int runner_phase = 100;
    public const float jump_up = 2300, jump_forward = 70;

    private const float jump_rest = 0.3f, win_time = 10, artifact_time = 3;

    public static bool jump_ready;

    private adven_ground_chk hero_ground => field ??= player_obj.Get<adven_ground_chk>()!;

    private bool jump_ready_chk_2;

    [Node] public Node jump_deck_obj;

    /// <summary>Revivals left: one always, another with the shop's artifact.</summary>
    private bool adven_revival_normal, adven_revival;

    public void dungeon_start_adven()
    {
        if (dungeon_no_cost_obj[1].Active) return;
        // False by default, and player_jump refuses while it is false, so it must be set before
        // the first run.
        jump_ready_chk_2 = true;
        dungeon_pay(1);
        adven_bool = true;
        special_begin(dungeon_pop_obj);
        if (!home_ui_script.home_ui_close) RunBattle(adven_start_corou());
    }

    public IEnumerator adven_start_corou()
    {
        adven_revival = game_manager.artifact_shop[1] == 1;
        adven_revival_normal = true;
        gate_leave();
        music_start(dungeon_music_AudioSource);
        friends_play("idle");
        yield return new Wait(run_out_time);

        hero_turn(right: true);
        road_enter();
        companions_hide();
        jump_deck_show(true);
        adven_script.instance.adven_start();
        yield return new Wait(arrive_time);

        run_begin();
        yield return new Wait(0.5f);
        buttons_rest(false);
    }

    /// <summary>
    /// One assignment drives both objects: with on true the deck shows and the tap marker hides,
    /// with false the other way round.
    /// </summary>
    private void jump_deck_show(bool on) => command_now_obj.Active = !(jump_deck_obj.Active = on);

    private void run_begin()
    {
        battle_ready = runner_phase;
        player_skeleton_ani.Set("run", loop: true);
        player_go_right_bool = true;
    }

    // The company waits at home.
    private void companions_hide()
    {
        // Companions are numbered from 1, so slot 0 is skipped in all three arrays.
        foreach (var friend in friend_obj.AsSpan(1)) friend.Active = false;
        foreach (var pet in pet_obj.AsSpan(1)) pet.Active = false;
        foreach (var button in pet_btn.AsSpan(1)) button.Node.Active = false;
    }

    private void runner_frame()
    {
        if (!adven_bool || battle_ready != runner_phase) return;
        // The trap is tested before the goal, so touching both in one frame counts as a fall.
        if (adven_script.instance.trap_touched(player_obj.X, player_obj.Y))
        {
            World.Log.Write("!!!!!!!!! TRAP");
            // Cleared at once, so that the next frame cannot take the same trap for another fall.
            adven_bool = false;
            player_skeleton_ani.Set("die", loop: false);
            RunBattle(adven_failed());
        }
        else if (adven_script.instance.goal_reached(player_obj.X)) RunBattle(adven_win_corou());
    }

    public void player_jump()
    {
        // Two locks must be open: jump_ready, which the takeoff clears, and jump_ready_chk_2,
        // which stays false for 0.3 seconds after a jump.
        if (!jump_ready || !jump_ready_chk_2 || battle_ready != runner_phase) return;
        jump_ready = false;
        Run(jump_ready_chk_2_corou());
        player_skeleton_ani.Set("jump", loop: false);
        player_skeleton_ani.Queue("run", loop: true);
        hero_ground.Jump(jump_up);
        sound_script.instance.score_up_play();
    }

    public IEnumerator jump_ready_chk_2_corou()
    {
        jump_ready_chk_2 = false;
        yield return new Wait(jump_rest);
        jump_ready_chk_2 = true;
    }

    public IEnumerator adven_failed()
    {
        // Reached with both revivals gone, this is the last fall: the third with the shop's
        // artifact, the second without it.
        if (!adven_revival_normal && !adven_revival) fee_spent();
        battle_ui_script.hp_player_now = 0;
        bars.hp_player_set();
        effect_script.instance.player_damage_FX_show();
        sound_script.instance.player_hit_play();
        yield return new Wait(1);
        if (adven_revival_normal) adven_revival_normal = false;
        else if (adven_revival) adven_revival = false;
        else
        {
            battle_out();
            yield break;
        }
        RunBattle(adven_re_start());
    }

    public IEnumerator adven_re_start()
    {
        revival_light_start();
        // This sets battle_ready to 4, so traps and taps are ignored for about 1.6 seconds until
        // run_begin sets it to 100, even though adven_bool is true again after 0.9.
        curtain_fall();
        yield return new Wait(run_out_time);

        adven_bool = true;
        player_skeleton_ani.Set("run", loop: true);
        battle_ui_script.hp_player_now = game_manager.player_max_hp;
        bars.hp_player_set();
        monster.monster_face_empty();
        hero_turn(right: true);
        road_enter();
        adven_script.instance.adven_start();
        yield return new Wait(arrive_time);
        run_begin();
    }

    public IEnumerator adven_win_corou()
    {
        buttons_rest(true);
        adven_bool = false;
        player_go_right_bool = false;
        player_skeleton_ani.Set("swing", loop: true);
        player_skeleton_ani.Queue("idle", loop: true);
        gold_get_script.instance.adven_drop();
        // Stored before the wait of 10 seconds or more, so the win does not depend on the
        // celebration running to its end.
        World.Store.Set("DUNGEON_WIN", 1);
        World.Store.Flush();
        player_obj.Z = -9;
        yield return new Wait(win_time);
        if (gold_get_script.adven_item_get_bool) yield return new Wait(artifact_time);
        home_ui_script.ui_select_pos_x = 0;
        Run(battle_out_coroutine());
    }

    private void runner_end()
    {
        adven_bool = false;
        hero_ground.Land();
    }
}
