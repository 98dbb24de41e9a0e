namespace AshenBloom.Game;

// The hero fights by himself. auto_play means that he does now; auto_play_true_chk that he will again after an interruption.
public sealed partial class player_act
{
    private const float hurt_pause = 1.01f;

    [Node] private Node auto_play_pop, auto_play_no_pop, auto_play_bottom_obj, auto_play_text_1, auto_play_text_2, auto_play_boss_icon;

    private bool special_mode => adven_bool || dungeon_start_normal_bool || world_boss_start_bool;

    public void auto_play_pop_open()
    {
        // Closing the answer would end a slow motion.
        if (game_manager.in_prologue || Time.Scale != 1) return;
        if (special_mode) pop_show(auto_play_no_pop, "auto_no");
        else if (!game_manager.auto_play && game_manager.command_start) pop_show(auto_play_pop, "auto");
    }

    // The fight stands still behind it.
    private void pop_show(Node pop, string name)
    {
        sound_script.instance.pop_open_play();
        home_ui_script.pop_open_name = name;
        pop.Active = true;
        Time.Scale = 0;
    }

    public void auto_play_pop_close() => pop_hide(auto_play_pop);
    public void auto_play_no_pop_close() => pop_hide(auto_play_no_pop);

    public void auto_play_btn()
    {
        pop_hide(auto_play_pop);
        game_manager.auto_play_boss_die = false;
        game_manager.auto_play = true;
        auto_caption_set(boss_avoided: false);
        Run(auto_play_overlab_chk());
    }

    private void auto_caption_set(bool boss_avoided)
    {
        auto_play_text_1.Active = !boss_avoided;
        auto_play_text_2.Active = auto_play_boss_icon.Active = boss_avoided;
    }

    /// <summary>Starts the loop once an older one has had time to end.</summary>
    public IEnumerator auto_play_overlab_chk()
    {
        auto_play_overlab_bool = true;
        yield return new Wait(game_manager.auto_play_sec);
        auto_play_overlab_bool = false;
        Run(auto_play_start());
    }

    public IEnumerator auto_play_start()
    {
        if (auto_play_overlab_bool || !game_manager.auto_play) yield break;
        auto_panel_show(true);
        game_manager.instance.set_active_skip_toggle();
        monster_script.auto_play_true_chk = false;
        game_manager.combo_count = 0;
        combo_text_text.Text = "";
        var pace = new Wait(game_manager.auto_play_sec);
        while (!auto_play_overlab_bool && game_manager.auto_play)
        {
            if (!player_go_right_bool && game_manager.command_start) player_act_ani();
            if (pace.Seconds != game_manager.auto_play_sec) pace = new Wait(game_manager.auto_play_sec);
            yield return pace;
        }
    }

    /// <summary>A hit interrupts; whoever pressed stop meanwhile stays in command.</summary>
    public IEnumerator auto_play_damage_delay()
    {
        game_manager.auto_play = false;
        monster_script.auto_play_true_chk = true;
        yield return new Wait(hurt_pause);
        // A fall or a clear meanwhile ends with a resumption of its own.
        if (battle_ui_script.player_hp_percent > 0 && !event_chk_bool) auto_play_resume();
    }

    private void auto_play_resume()
    {
        if (!monster_script.auto_play_true_chk) return;
        monster_script.auto_play_true_chk = false;
        game_manager.auto_play = true;
        Run(auto_play_start());
    }

    public void auto_play_end()
    {
        if (player_skeleton_ani.Animation == "die") return;
        sound_script.instance.score_up_play();
        monster_script.auto_play_true_chk = game_manager.auto_play = false;
        auto_panel_show(false);
        pet_count_again(1, pet_heal_count_start);
        pet_count_again(2, pet_magic_count_start);
    }

    private void pet_count_again(int pet, Func<IEnumerator> count)
    {
        if (game_manager.pet_level[pet] <= 0) return;
        if (pet_count[pet] <= 0) Run(count());
        else pet_count[pet] = 10;
    }

    /// <summary>The story takes over.</summary>
    public void auto_play_end_event()
    {
        game_manager.auto_play = false;
        auto_panel_show(false);
    }

    public void auto_play_event_end_re_show() => auto_panel_show(true);

    // The command marker is higher than its row and would look out above the panel.
    private void auto_panel_show(bool on)
    {
        auto_play_bottom_obj.Active = on;
        command_now_obj.Active = !on;
    }
}
