/*
 * Brings the party home from any kind of fight. battle_out_pop_open stops time and asks; a refusal
 * resumes the fight, while battle_out settles the stage numbers and starts battle_out_coroutine.
 * That one runs the party off, waits, and then swaps the road for the village and brings the party
 * in from the right side. If the question can't be asked yet, home_pop_wait_obj stays visible as a
 * reminder, and exit_again asks once more after the walk in or after a hit.
 */
namespace AshenBloom.Game;

// Leaving a battle.
public sealed partial class player_act
{
    private const float hurt_time = 0.7f, way_home = 700;

    [Node] public Node home_back_pop_obj;
    [Node] private Button home_btn_Button, auto_btn_Button;

    /// <summary>Asks whether to leave; in the middle of a change the question waits until the change is over.</summary>
    public void battle_out_pop_open()
    {
        // These cases drop the request entirely. A time scale other than 1 means that a pause or a
        // result is already showing.
        if (game_manager.in_prologue || battle_ui_script.hp_player_now <= 0 || Time.Scale != 1 || event_shown) return;
        bool can_stop = game_manager.command_start || battle_ui_script.player_hp_percent <= 0 || player_skeleton_ani.Animation == "damage" || adven_bool;
        // The visible node doubles as the memory of the request: exit_again does nothing unless it
        // is active.
        home_pop_wait_obj.Active = !can_stop;
        if (!can_stop) return;
        sound_script.instance.pop_open_play();
        home_ui_script.pop_open_name = "home_back";
        home_back_pop_obj.Active = true;
        // Both answers have to undo this: pop_hide and battle_out set the scale back to 1.
        Time.Scale = 0;
    }

    private void exit_again()
    {
        if (home_pop_wait_obj.Active) battle_out_pop_open();
    }

    public void battle_out_pop_close() => pop_hide(home_back_pop_obj);

    // The fight goes on.
    private void pop_hide(Node pop)
    {
        sound_script.instance.pop_open_play();
        Time.Scale = 1;
        pop.Active = false;
        home_ui_script.pop_open_name = "";
    }

    public void battle_out()
    {
        // The exit is ignored only when all three hold: commands are off, the hero still has
        // health, and a continue is being waited for.
        if (!game_manager.command_start && battle_ui_script.player_hp_percent > 0 && continue_video_wait) return;
        Time.Scale = 1;
        home_back_pop_obj.Active = continue_pop_obj.Active = false;
        game_manager.auto_play = monster_script.auto_play_true_chk = continue_video_wait = false;
        // Must come before is_abyss is cleared, because stage_keep chooses the mode by it.
        stage_keep();
        game_manager.is_abyss = false;
        monster.command_attack_break();
        auto_panel_show(false);
        world_boss_btn_obj.Active = true;
        home_ui_script.ui_select_pos_x = 0;
        battles++;
        Run(battle_out_coroutine());
    }

    // Each mode keeps its own progress; the village shows the normal one.
    private void stage_keep()
    {
        // Comes before live is read, so progress that reached the boss is saved as the sub-stage
        // before it.
        if (game_manager.stage_sub_num >= boss_sub_stage) game_manager.stage_sub_num = boss_sub_stage - 1;
        var live = (game_manager.stage_num, game_manager.stage_sub_num);
        var normal = (game_manager.normal_stage_num, game_manager.normal_stage_sub_num);
        // Suppose the normal stage is 30 and the abyss fight ends on 12: 12 goes to the abyss
        // progress and the current stage becomes 30 again. The world boss saves no stage, and the
        // key dungeon passes through all branches without a change.
        if (world_boss_start_bool)
        {
            world_boss_start_bool = false;
            // Without this the countdown would go on in the village and open the result panel
            // there.
            world_boss_time_cor?.Stop();
            boss_time_text.Text = "";
            (game_manager.stage_num, game_manager.stage_sub_num) = normal;
        }
        else if (game_manager.is_abyss)
        {
            if (is_target_abyss) is_target_abyss = false;
            else (game_manager.abyss_stage_num, game_manager.abyss_stage_sub_num) = live;
            (game_manager.stage_num, game_manager.stage_sub_num) = normal;
            // The slider may reach as far as the abyss progress, which may just have grown.
            slider_auto_abyss.Max = game_manager.abyss_stage_num;
            slider_auto_abyss.Place();
            text_abyss_tip_num_now.Text = text_abyss_max_now.Text = Plain.Text(game_manager.abyss_stage_num);
        }
        else if (!dungeon_start_normal_bool) (game_manager.normal_stage_num, game_manager.normal_stage_sub_num) = live;
    }

    private void buttons_rest(bool rest) => home_btn_Button.Interactable = auto_btn_Button.Interactable = !rest;

    private IEnumerator battle_out_coroutine()
    {
        bool prologue = game_manager.in_prologue;
        buttons_rest(true);
        if (gold_get_script.instance.prize_opens) gold_get_script.instance.drops_pay();
        // Leaving counts as having used the fight: from here on fee_return has nothing to give
        // back.
        fee_spent();
        runner_end();
        player_go_right_bool = event_chk_bool = boss_die = player_act_load_first = false;
        new_battle_home_obj.Active = home_pop_wait_obj.Active = false;
        bg_repeat_script.instance.bg_dark();
        World.Recall(home_obj);
        followers_free();
        summon_hp -= 100;
        summon_hide();
        monster_script.now_monster_num = 0;
        // A blow already on its way fails its second can_strike check. Phase 4 below ends the
        // attack loops after their current wait.
        game_manager.command_start = game_manager.battle_start = false;
        if (!prologue)
        {
            music_start(house_music_AudioSource);
            Run(battle_music_off());
        }
        player_obj.Z = -9;
        (bg_black_bg_obj.Node.X, bg_black_bg_obj.Alpha) = (player_obj.X, 0);
        battle_ready = 4;
        // A living hero turns and runs off to the left; a fallen one stays where he lies and only
        // changes his depth.
        if (battle_ui_script.player_hp_percent > 0)
        {
            party_run();
            hero_turn(right: false);
        }
        else player_obj.Z = -1;
        yield return new Wait(run_out_time);

        adven_script.instance.adven_end();
        jump_deck_show(false);
        npc_script.instance.npc_set_void();
        home_ui_script.home_ui_close = false;
        player_taget_x = -100;
        village_show(true);
        home_come(prologue);
        battle_ready = 5;
        home_ui_script.pop_open_name = "";
        monster.monster_reset();
        home_ui_script.instance.home_set(0);
        text_script.instance.stage_num_set();
        monster.monster_face_empty();
        main_camera.HalfHeight = home_view;
        friend_show_chk();
        adven_script.instance.adven_trap_hide();
        buttons_rest(false);
    }

    // From the road on the right, or from the dungeon's gate on the left.
    private void home_come(bool prologue)
    {
        bool from_gate = remember_sub_stage_bool;
        if (from_gate)
        {
            remember_sub_stage_bool = false;
            // Undoes what the special fight did to the sub-stage, after stage_keep has already
            // run.
            game_manager.stage_sub_num = remember_sub_stage;
        }
        // From the gate the hero starts at -700 and faces right, otherwise at 700 and faces left.
        // The prologue starts at 700 too, but faces right.
        float side = from_gate ? -1 : 1;
        player_obj.Place = new(side * way_home, ground, -8.8f);
        hero_turn(right: from_gate || prologue);
        // The turn comes first, since the formation places followers behind him according to his
        // facing.
        party_join();
        party_run_a_way();
    }

    /// <summary>After a hit the waiting question may come.</summary>
    public IEnumerator chk_home_pop()
    {
        yield return new Wait(hurt_time);
        exit_again();
    }
}
