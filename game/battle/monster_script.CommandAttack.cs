namespace AshenBloom.Game;

// A boss's command attack: time nearly stands, and six arrows must be tapped before the bar is empty.
public sealed partial class monster_script
{
    private const int panel_away = 360, panel_here = 0;
    private const float panel_speed = 10, panel_there = 10;
    public const float first_bar_speed = 2.5f;
    private const float bar_speed_step = 0.5f, top_bar_speed = 6.5f;
    private const float slow_motion = 0.1f;

    private static readonly Wait wait_05 = new(0.5f);

    [Node] public Node command_attack_set_obj, command_attack_time_bar;

    /// <summary>Darkens what lies behind the fighters.</summary>
    [Node] public Cover bg_black_skill;

    /// <summary>The taps are awaited.</summary>
    public bool command_attack_active_bool;

    /// <summary>Where the panel slides to: 0 shown, 360 hidden.</summary>
    public int command_attack_y_pos;

    private void command_attack_frame()
    {
        var panel = command_attack_set_obj;
        // A notice that slow motion holds up would cover the arrows.
        if (command_attack_active_bool) game_manager.instance.stage_skip_text.Text = "";
        if (boss_big_attack) panel.Active = true;
        if (!panel.Active) return;
        // On the player's clock, so that it comes and goes at one speed whatever the game's time does.
        panel.Place = new(0, float.Lerp(panel.Y, command_attack_y_pos, MathF.Min(1, panel_speed * Time.RealDelta)), 0);
        if (!boss_big_attack && panel.Y > panel_away - 1) panel.Active = false;
        if (boss_big_attack && panel.Y < panel_there)
            command_attack_time_bar.Scale = new(MathF.Max(0, command_attack_time_bar.Scale.X - Time.Delta * command_attack_time_bar_speed), 1);
    }

    private void command_attack_step()
    {
        if (Time.Scale == 1) command_attack_time_bar.Scale = System.Numerics.Vector2.One;
        if (game_manager.intro_chk != 2 && command_attack_active_bool && command_attack_time_bar.Scale.X == 0
            && command_attack_y_pos == panel_here && monster_hp > 0) command_failed();
    }

    public IEnumerator command_attack_start()
    {
        command_attack_time_bar_speed = MathF.Min(top_bar_speed, command_attack_time_bar_speed + bar_speed_step);
        if (game_manager.intro_chk == 2)
        {
            yield return wait_05;
            event_script.instance.big_attack_info();
            command_attack_show();
            yield break;
        }
        if (command_attack_y_pos == panel_here) yield break;
        game_manager.command_start = false;
        yield return wait_05;
        if (!player.fights_on) yield break;
        game_manager.command_start = true;
        command_attack_show();
        Time.Scale = slow_motion;
    }

    private void command_attack_show()
    {
        game_manager.instance.command_attack_command_set();
        boss_big_attack = command_attack_active_bool = true;
        bg_black_skill.Alpha = 1;
        command_attack_y_pos = panel_here;
    }

    /// <summary>A wrong tap, or no time left: the boss's blow lands.</summary>
    public void command_failed()
    {
        effect_script.instance.FX_command_failed_play();
        command_attack_end("FAILED!");
        player.camera_miss();
        player.combo_text_text.Text = "MISS!";
    }

    public void command_success()
    {
        effect_script.instance.FX_item_get_play();
        command_attack_end("PERFECT!");
        game_manager.command_start = true;
    }

    private void command_attack_end(string result)
    {
        player.combo_text_3_text.Text = result;
        player.combo_text_3_ani_start();
        command_attack_close();
        Time.Scale = 1;
    }

    private void command_attack_close()
    {
        game_manager.command_attack_step = 0;
        command_attack_active_bool = false;
        command_attack_y_pos = panel_away;
    }

    /// <summary>The boss is slain in the middle of it, or the fight is left: no taps are awaited any more.</summary>
    public void command_attack_break()
    {
        if (command_attack_active_bool) Time.Scale = 1;
        command_attack_close();
        boss_big_attack = false;
    }
}
