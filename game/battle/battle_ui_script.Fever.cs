namespace AshenBloom.Game;

public sealed partial class battle_ui_script
{
    private const float fever_full = 100, fever_loss = 15, fever_bar_speed = 5;
    private const float fever_slow_motion = 0.02f, skill_dark = 0.7f;

    private const float fever_burst = 1, fever_glow = 0.7f, fever_light_speed = 1.5f;

    [Node] private Node fever_light_obj;
    [Node] private Picture fever_edge;

    private float fever_light;

    /// <summary>Darkens what lies behind the fighters; it fades by itself.</summary>
    [Node] private Cover bg_black_skill;

    /// <summary>What one attack adds to the gauge; it also pushes the monster's blow back.</summary>
    public void fever_plus()
    {
        if (!fever_bool && !game_manager.auto_play) fever_num++;
        if (fever_num == fever_full)
        {
            sound_script.instance.fever_start_play();
            fever_bool = true;
            fever_start();
        }
        timer_push_back(attack_push_back);
    }

    /// <summary>Every tap matches, as long as the gauge lasts.</summary>
    public void fever_start()
    {
        command_script.either_set_all();
        Run(fever_begin());
        set_command_line_up();
    }

    private IEnumerator fever_begin()
    {
        Time.Scale = fever_slow_motion;
        effect_script.instance.fever_text_show();
        fever_light = fever_burst;
        yield return wait_monster_bar_die_sec;
        effect_script.instance.FX_item_get_play();
        Time.Scale = 1;
        effect_script.fever_bool = false;
    }

    public void set_command_line_up() => game_manager.instance.command_re_set();

    private void fever_frame()
    {
        fever_light_frame();
        if (fever_num < 0)
        {
            fever_bool = false;
            fever_num = 0;
        }
        if (fever_bool)
        {
            command_script.either_set_all();
            command_script.fever_end_delay = 6;
            if (player_act.player_go_right_bool || !game_manager.command_start) return;
            fever_num -= Time.Delta * fever_full / (game_manager.fever_time + game_manager.fever_time_bonus);
            fever_bar.Fill = Math.Clamp(fever_num / fever_full, 0, 1);
        }
        else if (game_manager.intro_chk >= 2)
            fever_bar.Fill += (fever_num / fever_full - fever_bar.Fill) * MathF.Min(1, fever_bar_speed * Time.Delta);
    }

    // The world behind the fighters stands in gold as long as the fever lasts, and glimmers at the edges. The story has its own light, and so has the village.
    private void fever_light_frame()
    {
        bool glows = fever_bool && !player_act.instance.event_pop_obj.Shown;
        if (player_act.battle_ready == 5) fever_light = 0;
        else fever_light += ((glows ? fever_glow : 0) - fever_light) * MathF.Min(1, fever_light_speed * Time.Delta);
        fever_light_obj.Alpha = fever_light < 0.01f ? 0 : fever_light;
        fever_edge.Alpha = MathF.Min(1, fever_light_obj.Alpha * (0.6f + 0.15f * MathF.Sin((float)(Time.Real % 60) * 2 * MathF.PI)));
    }

    /// <summary>The monster's blow has landed: it costs fever and hit points.</summary>
    public void fever_minus()
    {
        if (game_manager.intro_chk == 4 && ++intro_player_hp_0_count == 2) hp_player_now = 0;
        if (!fever_bool) fever_num -= fever_loss;
        hp_player_now = Big.Sub(hp_player_now, damage_num_script.damage_ran);
        if (hp_player_now <= 0)
        {
            player_act.instance.player_die_ani();
            player_hp_percent = 0;
            game_manager.command_start = false;
        }
        else
        {
            monstart_attack_x_pos = MathF.Max(timer_start, monstart_attack_x_pos - hurt_push_back);
            player_act.instance.player_damage_ani();
        }
        hp_player_set();
    }

    /// <summary>The stage darkens for the summon that comes.</summary>
    public void summon_start_effect()
    {
        bg_black_skill.Alpha = skill_dark;
        effect_script.instance.summon_effect_show();
    }
}
