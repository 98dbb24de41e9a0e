/*
 * Carries a battle from one opponent to the next and from stage to stage. battle_next leads
 * through the sub-stages up to the boss; stage_clear slows time, lets the party cheer and calls
 * event_chk, and next_stage_corou then raises the stage and brings the first monsters. After a
 * fall in auto-play, battle_restart rebuilds the same stage behind a dark curtain. The routines
 * share command_start, battle_ready and player_go_right_bool, and switch the fight back on only
 * when the new opponent is in place.
 */
namespace AshenBloom.Game;

// The course of a stage: sub-stages, boss, clear, and the next one.
public sealed partial class player_act
{
    /// <summary>
    /// Sub-stages count from 1 and the fifth is the boss; battle_restart_corou goes back to this
    /// number less one.
    /// </summary>
    public const int boss_sub_stage = 5;
    private const int abyss_from_stage = 21, abyss_price = 300, continues = 5;
    private const float arrival_view = 400;
    private const float run_out_time = 0.9f, arrive_time = 0.7f, ready_time = 0.7f;

    private static readonly SkiaSharp.SKColor start_gold = new(255, 214, 79);

    /// <summary>The abyss stage chosen for a replay.</summary>
    public int abyss_auto_now = 1;

    [Node] public Node abyss_pop_panel;
    [Node] private Node abyss_not_level_pop_panel, abyss_no_gem_pop;
    [Node] private Label text_battle_start;
    [Node] private Picture btn_left_Image, btn_right_Image;

    private static monster_script monster => monster_script.instance;
    private static battle_ui_script bars => battle_ui_script.instance;

    // The king bosses of the story have music and a clear of their own.
    private static bool king_stage => game_manager.stage_num is 250 or 350 or 400 or 500 && game_manager.event_ok_count < game_manager.stage_num;

    /// <summary>The sub-stage is done: on to the next, or to the boss.</summary>
    public void battle_next()
    {
        // The kill count is cleared even when the hero is down, but the next opponent is only sent
        // for while he has health left.
        game_manager.stage_monster_kill = 0;
        if (battle_ui_script.hp_player_now > 0) RunBattle(battle_next_coroutine());
    }

    private IEnumerator battle_next_coroutine()
    {
        // Nobody is there to be hit until the next opponent comes.
        game_manager.command_start = false;
        monster.monster_await();
        bool boss = game_manager.stage_sub_num == boss_sub_stage;
        // In a rush the party keeps running up to the boss, which adds about 0.25 seconds.
        // Otherwise it waits where it is: 0.8 seconds before a boss, 1.5 before common monsters,
        // and no pause at all between common monsters in a rush.
        if (monster_script.rush_atk_bool && boss)
        {
            yield return wait_01;
            player_go_right_bool = true;
            monster.monster_face_empty();
            bars.monster_unknown();
            yield return new Wait(0.05f);
            party_run();
            summon_walk();
            yield return wait_01;
            text_script.instance.stage_text_view();
        }
        text_script.instance.stage_num_set();
        World.Log.Write("game_manager.stage_sub_num:" + game_manager.stage_sub_num);
        World.Log.Write(boss ? "BOSS!!!" : "NEXT!!!");
        bars.monster_unknown();
        if (boss)
        {
            Run(king_stage ? boss_king_music_on() : boss_music_on());
            yield return new Wait(0.8f);
        }
        else if (!monster_script.rush_atk_bool) yield return new Wait(1.5f);

        player_go_right_bool = false;
        player_skeleton_ani.Queue("idle", loop: true);
        friends_play("idle");
        summon_idle();
        monster.monster_set_1_obj.Active = !boss;
        // Bosses use monster number 0 and have the common monsters' object hidden;
        // next_stage_corou sets the number back to 1.
        if (boss) monster_script.now_monster_num = 0;
        if (game_manager.stage_sub_num == 1) monster.monster_first_set();
        else monster.monster_set();
        bars.hp_monster_set();
        if (boss)
        {
            // The boss gets another half second before commands count, and the health bar is set
            // again at its end.
            game_manager.command_start = false;
            yield return new Wait(0.5f);
            bars.hp_monster_set();
        }
        game_manager.command_start = true;
        exit_again();
    }

    /// <summary>The boss has fallen.</summary>
    public void stage_clear() => RunBattle(king_stage && !dungeon_start_normal_bool ? stage_clear_king() : stage_clear_normal());

    private IEnumerator stage_clear_normal()
    {
        // Read once, so that the slow motion and the speed after it belong to the same setting
        // even if it changes in between.
        bool fast = OffLineReward.auto_speed_add;
        // While this is true summon_act holds its strikes back. It stays set through the story and
        // is cleared in next_stage_corou.
        event_chk_bool = true;
        Run(boss_music_off());
        yield return new Wait(0.2f);
        Time.Scale = fast ? 0.46f : 0.25f;
        game_manager.command_start = false;
        yield return new Wait(0.15f);
        game_manager.instance.lunhui_stage_plus();
        Time.Scale = fast ? 1.5f : 1;
        party_cheer();
        yield return new Wait(drop_wait_time);
        // The cheer may run at 1.5, so the scale must return to 1 here before the party walks on.
        Time.Scale = 1;
        player_go_right_bool = true;
        party_run();
        summon_walk();
        yield return new Wait(0.8f);
        monster.monster_face_empty();
        event_script.instance.event_chk();
        boss_die = false;
    }

    /// <summary>
    /// Used for a king boss outside the normal dungeon. Unlike stage_clear_normal it slows time
    /// further, to 0.1, does not call lunhui_stage_plus, and keeps the party standing for 1.5 more
    /// seconds, so that the story begins where the king fell.
    /// </summary>
    private IEnumerator stage_clear_king()
    {
        event_chk_bool = true;
        Run(boss_music_off());
        yield return new Wait(0.2f);
        Time.Scale = 0.1f;
        game_manager.command_start = false;
        yield return new Wait(0.3f);
        Time.Scale = 1;
        party_cheer();
        yield return new Wait(drop_wait_time);
        yield return new Wait(1.5f);
        event_script.instance.event_chk();
        boss_die = false;
    }

    private void party_cheer()
    {
        player_skeleton_ani.Set("swing", loop: true);
        player_skeleton_ani.Queue("idle", loop: true);
        friends_play("idle");
        summon_idle();
    }

    /// <summary>The story has nothing to tell, or has told it.</summary>
    public void next_stage_corou_start() => RunBattle(next_stage_corou());

    public IEnumerator next_stage_corou()
    {
        game_auto_revival_count = 0;
        // One more than the continues on offer, because continue_pop_open takes one before it
        // shows the number.
        revival_ad_count_int = continues + 1;
        event_chk_bool = false;
        battle_music_on();
        monster_script.now_monster_num = 1;
        monster.monster_await();
        // The stage rises first and the record follows only if it is passed: from stage 20 with
        // record 20 both become 21, with record 30 the record stays. A chosen abyss stage changes
        // neither.
        if (!is_target_abyss) game_manager.stage_num_max = Math.Max(game_manager.stage_num_max, ++game_manager.stage_num);
        game_manager.stage_sub_num = 1;
        game_manager.stage_monster_kill = 0;
        player_go_right_bool = true;
        party_run();
        text_script.instance.stage_text_view();
        text_script.instance.stage_num_set();
        bg_repeat_script.instance.bg_set();
        home_ui_script.instance.auto_stat_up();
        sword_script.instance.auto_sword_set();
        yield return new Wait(1.5f);

        party_idle();
        // The totals come after auto_stat_up and auto_sword_set above, so that they count what
        // those have changed.
        sword_script.instance.item_total_set();
        sword_script.instance.player_hp_total_set();
        sword_script.instance.damage_total_set();
        summon_idle();
        monster.monster_first_set();
        bars.hp_monster_set();
        player_go_right_bool = false;
        battle_open();
        // Brings back a summon that the story had sent away. The flag is cleared first, so it
        // returns once and not at every later stage.
        if (!game_manager.summon_active_bool && event_script.event_sommon_hide_bool)
        {
            event_script.event_sommon_hide_bool = false;
            summon_show();
        }
        yield return new Wait(0.5f);
        exit_again();
        auto_play_resume();
    }

    /// <summary>After a fall in auto-play: the same stage again, from before its boss.</summary>
    public void battle_restart() => RunBattle(battle_restart_corou());

    // Behind it everything is put back to the start.
    private void curtain_fall()
    {
        // Shared by battle_restart_corou and the runner's adven_re_start. Both wait run_out_time
        // after it before they move anything, and both must set battle_ready onward themselves.
        game_manager.command_start = game_manager.battle_start = false;
        player_obj.Z = -1;
        (bg_black_bg_obj.Node.X, bg_black_bg_obj.Alpha) = (player_obj.X, 0);
        battle_ready = 4;
    }

    private IEnumerator battle_restart_corou()
    {
        auto_caption_set(boss_avoided: true);
        combo_text_text.Text = "Auto Play";
        // An ordinary stage resumes at sub-stage 4, just before the boss; an abyss starts over
        // from 1.
        game_manager.stage_sub_num = game_manager.is_abyss ? 1 : boss_sub_stage - 1;
        game_manager.auto_play_boss_die = true;
        Run(boss_music_off());
        bg_repeat_script.instance.bg_dark();
        followers_free();
        curtain_fall();
        yield return new Wait(run_out_time);

        // Health, monsters, road and summon are put back here, between the running out and the
        // arrival, while battle_ready still says leaving.
        party_run();
        battle_ui_script.hp_player_now = game_manager.player_max_hp;
        bars.hp_player_set();
        monster.monster_reset();
        monster_script.now_monster_num = 1;
        monster.monster_face_empty();
        road_enter();
        summon_obj.Place = new(-800, summon_obj.Y, player_obj.Z + 0.011f);
        game_manager.instance.first_command_roll();
        main_camera.HalfHeight = arrival_view;
        // True only for the 0.7 seconds of the arrival; it has to be false again before
        // first_monster_meet.
        player_act_load_first = true;
        yield return new Wait(arrive_time);

        player_act_load_first = false;
        battle_music_on();
        bg_black_bg_obj.Alpha = 0;
        first_monster_meet();
        yield return new Wait(ready_time);
        marks_show();
        battle_open();
        exit_again();
        auto_play_resume();
    }
}
