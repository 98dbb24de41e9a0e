/*
 * Takes the party from the village into a normal or an abyss fight. Both starts load their own
 * stage numbers into the current ones, set is_abyss and meet in battle_begin, which launches
 * battle_first. That coroutine moves battle_ready from 2 (leaving) over 3 (coming in) to 1
 * (standing), and then battle_open lets blows count. The prologue leaves this path early and hands
 * over to event_script. The helpers for renewing, entering, standing and opening also serve the
 * way through the gate.
 */
namespace AshenBloom.Game;

// Out of the village and into a fight.
public sealed partial class player_act
{
    public void battle_start()
    {
        world_boss_btn_obj.Active = new_battle_home_obj.Active = false;
        game_manager.is_abyss = false;
        // While intro_chk is 0 the current stage numbers are left as they are.
        if (game_manager.intro_chk != 0)
        {
            game_manager.stage_num = game_manager.normal_stage_num;
            // Progress that stopped at the boss resumes one sub-stage before it. The stored value
            // is changed too, not just the current one.
            if (game_manager.normal_stage_sub_num == boss_sub_stage) game_manager.normal_stage_sub_num = boss_sub_stage - 1;
            game_manager.stage_sub_num = game_manager.normal_stage_sub_num;
        }
        battle_begin();
    }

    public void abyss_pop_open()
    {
        sound_script.instance.pop_open_play();
        abyss_pop_panel.Active = true;
    }

    public void abyss_pop_close()
    {
        sound_script.instance.pop_open_play();
        abyss_pop_panel.Active = abyss_not_level_pop_panel.Active = abyss_no_gem_pop.Active = false;
    }

    /// <summary>1 plays the chosen stage of the abyss again, anything else goes on in it.</summary>
    public void abyss_battle_start(int num)
    {
        // Both checks come before anything is paid or changed. The level is asked first, so a
        // player who lacks level and gems sees only the level panel.
        if (game_manager.normal_stage_num < abyss_from_stage)
        {
            abyss_not_level_pop_panel.Active = true;
            return;
        }
        if (game_manager.gem_total < abyss_price)
        {
            abyss_no_gem_pop.Active = true;
            return;
        }
        is_target_abyss = num == 1;
        world_boss_btn_obj.Active = abyss_pop_panel.Active = false;
        // The price is noted in fee_gem as it is taken, so fee_return can give it back.
        game_manager.gem_total -= fee_gem = abyss_price;
        game_manager.instance.get_total_set();

        new_battle_home_obj.Active = false;
        game_manager.is_abyss = true;
        // A replay takes its stage from abyss_auto_now, but the sub-stage comes from the saved
        // progress either way. stage_keep reads is_target_abyss later and doesn't save a replayed
        // stage as progress.
        game_manager.stage_num = is_target_abyss ? abyss_auto_now : game_manager.abyss_stage_num;
        game_manager.stage_sub_num = game_manager.abyss_stage_sub_num;
        battle_begin();
    }

    private void battle_begin()
    {
        friend_show_chk();
        text_script.instance.stage_text_view();
        text_script.instance.stage_num_set();
        combo_text_text.Text = "";
        game_manager.combo_count = heal_combo_count = summon_combo_count = magic_combo_count = 0;
        // battle_first sets home_ui_close, so a second start during a battle launches no second
        // coroutine.
        if (!home_ui_script.home_ui_close) RunBattle(battle_first());
        if (!game_manager.in_prologue) Run(start_text_ani_corou());
    }

    /// <summary>Out of the village and onto the road.</summary>
    public IEnumerator battle_first()
    {
        // Read once and kept, so that the steps on both sides of the waits follow the same branch.
        bool prologue = game_manager.in_prologue;
        bg_repeat_script.instance.bg_set();
        if (!prologue) battle_renew();
        hero_turn(right: true);
        home_ui_script.home_ui_close = true;
        // With both flags off no follower can strike; road_enter sets battle_start again, and
        // battle_open sets command_start last.
        game_manager.command_start = game_manager.battle_start = false;
        music_start(battle_music_AudioSource);
        if (!prologue) Run(house_music_off());
        party_leave(phase: 2);
        yield return new Wait(run_out_time);

        damage_num_script.instance.first_load_resource();
        summon_first_set();
        monster.monster_face_empty();
        road_enter();
        game_manager.instance.first_command_roll();
        if (!prologue) main_camera.HalfHeight = arrival_view;
        // Stays set from here until the party has arrived, so it covers the call of player_act_ani
        // and the wait after it.
        player_act_load_first = true;
        player_act_ani();
        if (game_manager.pet_level[1] > 0) Run(pet_heal_count_start());
        if (game_manager.pet_level[2] > 0) Run(pet_magic_count_start());
        yield return new Wait(arrive_time);

        player_act_load_first = false;
        bg_black_bg_obj.Alpha = 0;
        if (prologue)
        {
            // The prologue goes straight to the boss. It ends before battle_open, so command_start
            // stays off here and no companion's attack loop is started.
            monster.king_boss_set();
            bars.hp_monster_set();
            battle_ready = 1;
            player_skeleton_ani.Queue("idle", loop: true);
            game_manager.stage_sub_num = boss_sub_stage;
            yield return new Wait(ready_time);
            marks_show();
            event_script.instance.intro_2_start();
            yield break;
        }
        first_monster_meet();
        yield return new Wait(ready_time);
        marks_show();
        battle_open();
        // If the player asked to leave during the walk, the question was put off; now that
        // command_start is set it can open.
        exit_again();
    }

    /// <summary>What every battle begins with: full strength, empty gauges, all continues.</summary>
    private void battle_renew()
    {
        revival_ad_count_int = continues + 1;
        game_auto_revival_count = 0;
        continue_video_wait = home_pop_wait_obj.Active = false;
        sword_script.instance.damage_total_set();
        // The health has to be full before hp_player_set draws the bar a few lines below.
        battle_ui_script.hp_player_now = game_manager.player_max_hp;
        game_manager.stage_monster_kill = 0;
        bars.hp_player_set();
        bars.hp_monster_first_set();
        bars.player_exp_set();
        battle_ui_script.fever_num = command_script.fever_end_delay = 0;
        battle_ui_script.fever_bool = false;
        btn_left_Image.Index = btn_right_Image.Index = 0;
        monster.monster_reset();
    }

    /// <summary>
    /// A negative horizontal scale mirrors the figure, so the sign alone turns the hero.
    /// </summary>
    internal void hero_turn(bool right) => player_obj.Scale = new(right ? hero_scale : -hero_scale, hero_scale);

    // The screen darkens behind the party while it leaves.
    private void party_leave(int phase)
    {
        (bg_black_bg_obj.Node.X, bg_black_bg_obj.Alpha) = (player_obj.X, 0);
        battle_ready = phase;
        party_run();
    }

    // In the dark: everything to where a battle begins.
    private void road_enter()
    {
        effect_script.instance.effect_show_first();
        // The hero is placed at -400 with his target at -100, so he comes into the picture over
        // 300 units.
        player_taget_x = -100;
        bg_repeat_script.instance.command_reset();
        village_show(false);
        player_obj.Place = new(-400, player_obj.Y, -7);
        // Has to follow the placing: the formation is worked out from the hero's position, and
        // would otherwise gather around his old one.
        party_join();
        battle_ready = 3;
        game_manager.battle_start = true;
        npc_script.instance.npc_all_hide();
        text_script.instance.stage_num_set();
    }

    /// <summary>The village, or the road with what grows before it.</summary>
    private void village_show(bool show)
    {
        // Village and road exclude each other. The camera and the dark screen go back to 0 with
        // either, since both may have moved along with the party.
        home_obj.Active = show;
        wood_set.Active = !show;
        camera_obj.X = bg_black_bg_obj.Node.X = 0;
        bg_repeat_script.instance.bg_reset_position();
    }

    private void stand_ready()
    {
        // 1 is the phase in which the attack loops keep running and can_strike may be true, so it
        // has to be set before battle_open starts them.
        battle_ready = 1;
        // The swing plays once and the queued idle loops after it, until something else is set.
        player_skeleton_ani.Queue("swing", loop: false);
        player_skeleton_ani.Queue("idle", loop: true);
        friends_play("idle");
    }

    private void first_monster_meet()
    {
        monster.monster_first_set();
        // The bar is set after the monster, because it has to show the new one.
        bars.hp_monster_set();
        stand_ready();
        Run(combo_text_ani());
    }

    private void marks_show()
    {
        command_shake();
        command_shake_2();
        damage_num_script.instance.hit_effect_show();
        damage_num_script.instance.command_effect_show();
    }

    /// <summary>The fight is on: taps count, and the companions strike.</summary>
    private void battle_open()
    {
        // Set before the loops start, because can_strike asks for it. A loop that still has its
        // activate flag set returns at once, so a companion doesn't get two.
        game_manager.command_start = true;
        for (int i = 1; i < friend_obj.Length; i++)
            if (game_manager.friend_get_bool[i] == 1) Run(friend_attack_corou(i));
        if (game_manager.pet_level[3] == 1) Run(pet_dragon_attack_corou());
    }

    public IEnumerator start_text_ani_corou()
    {
        sound_script.instance.level_up_play();
        for (int i = 0; i < 40; i++)
        {
            // Even steps are white and odd ones gold; the last step is 39, so the text ends in
            // gold.
            text_battle_start.Colour = i % 2 == 0 ? SkiaSharp.SKColors.White : start_gold;
            yield return wait_003;
        }
    }
}
