/*
 * Slides two rows of arrows past a marker and judges each tap by the arrow that lies there. Frame
 * reads the keys and moves the rows; left_tab and right_tab both go through tab, which leads to
 * command_match, miss_func or, in a boss's big attack, command_attack_tab. A match only moves the
 * targets in command_now_x_pos by one spacing, and rows_slide brings the nodes after them.
 * first_command_roll runs the rows in before a battle and ends in command_re_set.
 */
namespace AshenBloom.Game;

// The tap commands: two streams of arrows run into a marker, and each tap must match the arrow there.
public sealed partial class game_manager
{
    private const float row_speed = 15;

    // After this way the streams are counted from the start again, before a long fight makes their places inexact.
    private const float longest_way = 1000 * command_script.spacing;

    private static readonly Wait wait_0015 = new(0.015f), wait_0033 = new(0.033f);

    /// <summary>The arrow at the marker: 0 left, 1 right, 2 either.</summary>
    public static int command_now_num;

    /// <summary>Where the two rows of arrows slide to.</summary>
    public static float[] command_now_x_pos = new float[3];

    [Node] private Node command_set_1_obj, command_set_2_obj;
    [Node] private Node command_hide_1_obj, command_hide_2_obj, command_hide_3_obj;
    [Node] private Picture command_now_image;
    [Node] private tap_button btn_left, btn_right;
    [Node] private tap_button[] btn_jump = new tap_button[3];

    /// <summary>
    /// True for 0.015 s after a counted match. A matching tap in that time is dropped: it neither
    /// moves the rows nor counts as a miss.
    /// </summary>
    private bool command_input_delay;

    /// <summary>The combo label.</summary>
    public Label text_Text => player_act.instance.combo_text_text;

    protected override void Frame()
    {
        if (!battle_start || auto_play) return;
        if (!player_act.instance.event_pop_obj.Shown) keys_read();
        rows_slide();
    }

    private void keys_read()
    {
        if (battle_ui_script.hp_player_now > 0)
        {
            if (World.Keys.Pressed(Key.Left)) left_tab();
            if (World.Keys.Pressed(Key.Right)) right_tab();
        }
        if (auto_play) return;
        if (World.Keys.Pressed(Key.Up) && pet_level[1] == 1) player_act.instance.skill_heal(0);
        if (World.Keys.Pressed(Key.Down) && pet_level[2] == 1) player_act.instance.skill_attack(0);
    }

    private void rows_slide()
    {
        // The share of the remaining way covered in this frame: 1/60 s gives 0.25. Capped at 1,
        // since a frame longer than 1/15 s would otherwise carry the rows past their targets.
        float part = MathF.Min(1, Time.Delta * row_speed);
        command_set_1_obj.X = float.Lerp(command_set_1_obj.X, command_now_x_pos[1], part);
        command_set_2_obj.X = float.Lerp(command_set_2_obj.X, command_now_x_pos[2], part);
        command_script.streams_move();
        command_now_image.Index = command_now_num;
        if (command_now_x_pos[2] < longest_way) return;

        // Target and node move by the same amount, so a node 5 short of its target is still 5
        // short. Testing row 2 is enough, because rows_shift moves both rows equally in opposite
        // directions.
        command_now_x_pos[1] += longest_way;
        command_now_x_pos[2] -= longest_way;
        command_set_1_obj.X += longest_way;
        command_set_2_obj.X -= longest_way;
        command_script.streams_shift(longest_way);
    }

    protected override void Step()
    {
        // The same two conditions make tab turn ordinary taps down; keep them in step.
        bool closed = !command_start || monster_script.boss_big_attack;
        command_hide_1_obj.Active = command_hide_2_obj.Active = command_hide_3_obj.Active = closed;
    }

    public void left_tab() => tab(0, btn_left);
    public void right_tab() => tab(1, btn_right);

    private void tab(int side, tap_button button)
    {
        button.Hit();
        // btn_jump is used from 1: left is 1, right is 2.
        btn_jump[side + 1].Hit();
        if (player_act.adven_bool) player_act.instance.player_jump();

        if (command_start && Time.Scale == 1 && !monster_script.boss_big_attack)
        {
            // 2 takes either side. A wrong side costs nothing during fever, nor until
            // fever_end_delay is back at 0.
            if (command_now_num == side || command_now_num == 2) command_match();
            else if (!battle_ui_script.fever_bool && command_script.fever_end_delay == 0) miss_func();
        }
        // A tap ends auto-play, even one that was turned down above.
        auto_play = false;
        if (monster_script.boss_big_attack) command_attack_tab(side);
    }

    public void command_match()
    {
        if (command_input_delay) return;
        rows_shift();
        combo_count++;
        combo_show();
        combo_max_chk();
        player_act.instance.player_act_ani();
        Run(input_delay());
    }

    private static void rows_shift()
    {
        command_now_x_pos[1] -= command_script.spacing;
        command_now_x_pos[2] += command_script.spacing;
    }

    private void combo_show() => text_Text.Text = "Combo " + combo_count;

    private IEnumerator input_delay()
    {
        command_input_delay = true;
        yield return wait_0015;
        command_input_delay = false;
    }

    public void combo_max_chk() => archive_script.combo_max = Math.Max(archive_script.combo_max, combo_count);

    /// <summary>The monster strikes the hero.</summary>
    public void miss_func()
    {
        player_act.instance.camera_miss();
        if (battle_ui_script.player_hp_percent > 0 && !is_abyss) text_Text.Text = "Miss !";
    }

    /// <summary>Lets the streams run in before a battle.</summary>
    public void first_command_roll()
    {
        // These are full taps: they turn auto-play off and may raise the combo, whose label START!
        // then replaces.
        left_tab();
        right_tab();
        combo_max_chk();
        battle_ui_script.hp_monster_now = 1;
        player_act.instance.pet_combo_set();
        player_act.instance.monster_kill_chk();
        text_Text.Text = "START!";
        Run(command_roll());
    }

    private IEnumerator command_roll()
    {
        const int shifts = 10;
        for (int i = 1; i <= shifts; i++)
        {
            rows_shift();
            // No pause after the tenth shift: the reset follows at once. Nine double waits make
            // about 0.27 s.
            if (i == shifts) break;
            yield return wait_0015;
            yield return wait_0015;
        }
        command_re_set();
    }

    /// <summary>The tip's pop animation.</summary>
    public IEnumerator combo_text_2_ani()
    {
        yield return new Wait(0.3f);
        yield return player_act.PopAndGo(stage_skip_text.Node, hold: 2, wait_0033);
    }

    /// <summary>Puts both streams back to where they begin.</summary>
    public void command_re_set()
    {
        // Targets and nodes go to 0 together, or the rows would be seen sliding back.
        command_now_x_pos[1] = command_now_x_pos[2] = 0;
        command_set_1_obj.X = command_set_2_obj.X = 0;
        command_script.home_set_all();
    }
}
