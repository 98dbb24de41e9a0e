/*
 * Times the monster's blows and moves the marker that announces them. Step calls
 * attack_timer_step, which advances the shared monstart_attack_x_pos from 68 to 185, strikes and
 * starts over; at factor 1 that takes (185 - 68) / 25 = 4.68 s. fever_plus and fever_minus push
 * the position back. While intro_chk is below 2, intro_step moves it instead, and reaching the end
 * strikes nobody.
 */
namespace AshenBloom.Game;

// The monster's attack timer: a marker creeps along its track, and at the end the monster strikes.
public sealed partial class battle_ui_script
{
    public const float timer_start = 68;

    private const float timer_end = 185, timer_speed = 25, warning_from = 150;
    private const float abyss_speed = 2.5f, abyss_boss_speed = 3.5f, late_boss_speed = 1.5f;
    private const int late_stage = 1200;
    private const float attack_push_back = 3, hurt_push_back = 30;
    private const float warning_step = 0.08f, warning_top = 0.5f;

    // The track on the screen, against the timer's own numbers
    private const float marker_scale = 1.75f, marker_shift = 6;

    [Node] private Picture damage_warning_Image, red_alert_Image;

    /// <summary>Hits taken in the prologue's lost fight.</summary>
    public int intro_player_hp_0_count;

    private void attack_timer_step(float time)
    {
        if (timer_stands()) { }
        else if (monstart_attack_x_pos >= timer_end)
        {
            // Reset before the blow, because monster_attack draws the marker from this field.
            monstart_attack_x_pos = timer_start;
            monster_attack();
            return;
        }
        else if (player_act.player_go_right_bool || !game_manager.command_start) return;
        else monstart_attack_x_pos += timer_speed * time * timer_factor();
        marker_set(monstart_attack_x_pos);
    }

    // By itself the hero is attacked only by bosses, and in the abyss.
    private bool timer_stands()
    {
        if (game_manager.auto_play) return player_act.player_go_right_bool || game_manager.stage_sub_num != player_act.boss_sub_stage && !game_manager.is_abyss;
        return !game_manager.command_start || player_hp_percent <= 0 || monster_hp_percent <= 0 || monster_script.boss_big_attack
            || player_act.battle_ready == 5;
    }

    private static float timer_factor()
    {
        if (!game_manager.auto_play) return game_manager.is_abyss ? abyss_speed : 1;
        if (game_manager.is_abyss) return game_manager.stage_sub_num == player_act.boss_sub_stage ? abyss_boss_speed : abyss_speed;
        // With auto_play outside the abyss, timer_stands lets the timer run only in the boss
        // sub-stage, so this choice concerns bosses alone: 25 a second, and 37.5 from stage 1200
        // on.
        return game_manager.stage_num < late_stage ? 1 : late_boss_speed;
    }

    private void timer_push_back(float way)
    {
        monstart_attack_x_pos = monstart_attack_x_pos < timer_start ? timer_start : monstart_attack_x_pos - way;
        marker_set(monstart_attack_x_pos);
    }

    /// <summary>
    /// The cap keeps the marker on its track while the prologue counts on past 185; 68 is drawn at
    /// 125, and 185 at 329.75.
    /// </summary>
    private void marker_set(float at) => damage_bar_obj.X = MathF.Min(at, timer_end) * marker_scale + marker_shift;

    /// <summary>The monster strikes, unless the hero dodges.</summary>
    public void monster_attack()
    {
        int dodge = game_manager.better_artifact_level[2];
        // Level 1 dodges 15 times in 100, level 10 33 times; level 0 skips the roll. The call to
        // monster_script below runs either way.
        if (dodge >= 1 && Random.Whole(0, 100) < 2 * dodge + 13)
            game_manager.instance.set_tip_anim(Texts.Find("battle.dodged") ?? "Dodged!");
        else game_manager.instance.miss_func();
        monster_script.instance.monster_attack();
        marker_set(monstart_attack_x_pos);
    }

    private void intro_step(float time)
    {
        if (intro_monster_damage_bar_minus)
        {
            monstart_attack_x_pos += timer_speed * time;
            if (monstart_attack_x_pos > 300) intro_monster_damage_bar_minus = false;
        }
        marker_set(monstart_attack_x_pos);
        if (intro_fever_bar_plus) fever_num += 0.3f;
        else fever_num = 0;
        fever_bar.Fill = Math.Clamp(fever_num / fever_full, 0, 1);
    }

    // Red light that swells and fades while the blow is near
    private IEnumerator warning_pulse()
    {
        for (bool swelling = true; ;)
        {
            float light = damage_warning_Image.Alpha;
            if (!swelling) light -= warning_step;
            else light = monstart_attack_x_pos >= warning_from && hp_monster_now > 0 ? light + warning_step : 0;
            damage_warning_Image.Alpha = red_alert_Image.Alpha = MathF.Max(0, light);
            if (swelling ? light >= warning_top : light <= 0.01f) swelling = !swelling;
            yield return wait_monster_bar_die_sec;
        }
    }
}
