using System.Collections;
using AshenBloom.Engine;

namespace AshenBloom.Game;

// The two speech panels, "Next", and the countdown that presses it.
public sealed partial class event_script
{
    private const float left_x = -130, centre_x = -30, low = 250, high = 320;
    private const int skip_seconds = 3;

    [Node] public Node event_pop_obj, event_bottom_black_bg_obj, event_next_btn, event_pop_left, event_pop_right;
    [Node] private Typewriter event_text_left, event_text_right;
    [Node] private Label event_text_left_name_text, event_text_right_name_text, skip_text;
    [Node] private Node skip_stop_btn, counters, battle_top_obj, state_area, event_tail_left, event_tail_right;

    private const float tail_reach = 160;

    private Routine? skip;
    private string speaker = "";

    private Typewriter line_of(StorySide side) => side == StorySide.Left ? event_text_left : event_text_right;
    private Label name_of(StorySide side) => side == StorySide.Left ? event_text_left_name_text : event_text_right_name_text;

    // Counters and stage would look out behind the notices, and mean nothing while somebody speaks. The first fight can't be left.
    private void top_show()
    {
        counters.Active = battle_top_obj.Active = !event_pop_obj.Active && event_info_y_pos != banner_shown;
        state_area.Active = !event_pop_obj.Active;
        home_btn.Active = auto_btn.Active = game_manager.intro_chk == prologue_over;
    }

    private void overlay_show(bool on)
    {
        event_pop_obj.Active = on;
        if (on) return;
        panels_show(left: false, right: false);
        event_next_btn.Active = false;
    }

    private void panels_show(bool left, bool right) => (event_pop_left.Active, event_pop_right.Active) = (left, right);

    private void texts_empty() => event_text_left.Text = event_text_right.Text = "";

    public void pop_left_on()
    {
        overlay_show(true);
        panels_show(left: true, right: false);
        texts_empty();
    }

    public void pop_right_on()
    {
        overlay_show(true);
        panels_show(left: false, right: true);
        texts_empty();
    }

    public void pop_left_pos_x_center() => event_pop_left.X = centre_x;
    public void pop_left_up() => event_pop_left.Y = high;
    public void pop_left_down() => event_pop_left.Y = low;
    public void pop_right_up() => event_pop_right.Y = high;
    public void pop_right_down() => event_pop_right.Y = low;

    /// <summary>Everything that is said stands there.</summary>
    public bool silent => !(event_pop_left.Active && !event_text_left.Done) && !(event_pop_right.Active && !event_text_right.Done);

    // The bubble points at who speaks, wherever he stands.
    private void tail_point(Node panel, Node tail)
    {
        if (panel.Active && npc_script.instance.TryFind(speaker) is { Node.Shown: true } actor)
            tail.X = Math.Clamp(World.OnCanvas(actor.Node).X - panel.X, -tail_reach, tail_reach);
    }

    private void bar_place(float y) => (event_bottom_black_bg_obj.X, event_bottom_black_bg_obj.Y) = (0, y);

    /// <summary>Types a line. Without a text in the player's language the panel stays as it is.</summary>
    private void say(StorySide side, string? text)
    {
        if (text == null) return;
        line_of(side).Text = text;
        line_of(side).Restart();
    }

    public void event_next_btn_open()
    {
        event_next_btn.Active = true;
        if (!auto_skip_bool) return;
        skip_end();
        skip = Run(skip_time_go_corou());
    }

    // The countdown belongs to one showing of the button, and ends with any press.
    private void skip_end()
    {
        skip?.Stop();
        skip_text.Text = "";
        skip_stop_btn.Active = false;
    }

    public IEnumerator skip_time_go_corou()
    {
        skip_stop_btn.Active = true;
        for (int seconds = skip_seconds; seconds > 0; seconds--)
        {
            skip_text.Text = "Skip : " + Plain.Text(seconds);
            yield return wait_1;
            if (auto_skip_bool) continue;
            skip_end();
            yield break;
        }
        event_ok_btn_click();
    }

    /// <summary>The player wants to read, and to fight, by himself.</summary>
    public void event_skip_stop()
    {
        skip_end();
        auto_skip_bool = monster_script.auto_play_true_chk = false;
    }
}
