using System.Text.RegularExpressions;

namespace AshenBloom.Game;

// The two speech panels, "Next", and the countdown that presses it.
public sealed partial class event_script
{
    private const int skip_seconds = 3;

    [Node] public Node event_pop_obj, event_bottom_black_bg_obj, event_next_btn, event_pop_left, event_pop_right;
    [Node] private Typewriter event_text_left, event_text_right;
    [Node] private Label event_text_left_name_text, event_text_right_name_text, skip_text;
    [Node] private Node skip_stop_btn, counters, battle_top_obj, option_btn, village_side, state_area, owned_things, away_windows, event_next_chevron, event_tail_left, event_tail_right;

    private const float tag_margin = 20, tag_least = 170, tag_most = 330, tag_side = 195, tag_above = 26;
    private const float chevron_x = 158, chevron_way = 7, chevron_beat = 4;

    private const int usual_lines = 2;
    private const float row_height = 30.7f, bubble_frame = 53, bubble_foot = -14, tail_below = -29, tail_above = 8, text_foot = 5;

    private Routine? skip;
    private string speaker = "";

    private Typewriter line_of(StorySide side) => side == StorySide.Left ? event_text_left : event_text_right;
    private Label name_of(StorySide side) => side == StorySide.Left ? event_text_left_name_text : event_text_right_name_text;

    // Counters and stage would look out behind the notices, and mean nothing while somebody speaks, unless he gives something. The first fight can't be left.
    private void top_show()
    {
        battle_top_obj.Active = !event_pop_obj.Active && !BannerShows;
        option_btn.Active = battle_top_obj.Active && !telling; // they lead out of the game, which isn't written yet
        counters.Active = battle_top_obj.Active || (event_pop_obj.Active && gold_get_script.instance.drops_fly);
        state_area.Active = village_side.Active = owned_things.Active = !event_pop_obj.Active && !game_manager.in_prologue;
        home_btn.Active = auto_btn.Active = !game_manager.in_prologue;
    }

    private void overlay_show(bool on)
    {
        bool begins = on && !event_pop_obj.Active;
        event_pop_obj.Active = on;
        // What comes for the time away waits for the scene's end.
        away_windows.Active = !on;
        if (begins && (World.TopPopup != null || home_ui_script.pop_open_name != "")) home_ui_script.instance.panels_leave();
        if (on) return;
        panels_show(left: false, right: false);
        event_next_btn.Active = false;
    }

    // A long name gets a longer tag; it begins at the bubble's outer side.
    private void name_write(StorySide side, string name)
    {
        var label = name_of(side);
        (label.Text, label.Size) = (name, default);
        float width = Math.Clamp(label.Layout.Bounds.Width + 2 * tag_margin, tag_least, tag_most);
        label.Size = new(width - 2 * tag_margin, 0);
        var tag = label.Node.Parent!;
        tag.Get<Picture>()!.Size = new(width, tag.Get<Picture>()!.Size.Y);
        tag.X = (side == StorySide.Left ? -1 : 1) * (tag_side - width / 2);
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

    // Who doesn't know how to go on sees it move.
    private void next_beckon() => event_next_chevron.X = chevron_x + chevron_way * MathF.Abs(MathF.Sin((float)Time.Real * chevron_beat));

    /// <summary>Everything that is said stands there.</summary>
    public bool silent => !(event_pop_left.Active && !event_text_left.Done) && !(event_pop_right.Active && !event_text_right.Done);

    /// <summary>Who speaks, if he can be seen at all.</summary>
    internal Actor? Speaker => event_pop_left.Active || event_pop_right.Active ? npc_script.instance.TryFind(speaker) : null;

    private void bar_place(float y) => (event_bottom_black_bg_obj.X, event_bottom_black_bg_obj.Y) = (0, y);

    /// <summary>Types a line. Without a text in the player's language the panel stays as it is.</summary>
    private void say(StorySide side, string? text)
    {
        if (text == null) return;
        var line = line_of(side);
        write(line, text);
        line.Restart();
        bubble_fit(line);
    }

    private void lines_finish()
    {
        event_text_left.Finish();
        event_text_right.Finish();
    }

    // It grows up with its text, from the tail.
    private static void bubble_fit(Typewriter line)
    {
        var bubble = line.Node.Parent!;
        float more = Math.Max(line.Layout.Lines, usual_lines) * row_height;
        var frame = bubble.Children[0].Get<Picture>()!;
        frame.Size = new(frame.Size.X, more + bubble_frame);
        frame.Node.Y = (more + bubble_frame) / 2 + bubble_foot;
        // Under its speaker it points up.
        bool under = bubble.Parent!.Y < 0;
        var tail = bubble.Children[1];
        (tail.Y, tail.Scale) = (under ? more + bubble_frame + bubble_foot + tail_above : tail_below, tail.Scale with { Y = under ? -1 : 1 });
        line.Node.Y = more + text_foot;
        bubble.Find("name_tag")!.Y = more + bubble_frame + bubble_foot;
    }

    // Rows that are too long for the bubble flow on instead of breaking twice.
    private static void write(Typewriter line, string text)
    {
        line.Text = text;
        if (line.Layout.Lines > text.AsSpan().Count('\n') + 1)
            line.Text = OwnBreak().Replace(text, match => match.Value[0] >= first_wide ? match.Value[..1] : match.Value[0] + " ");
    }

    /// <summary>How much smaller than usual this text has to be written; 1 is as usual.</summary>
    internal float squeeze(string text)
    {
        write(event_text_left, text);
        return event_text_left.Layout.Size / event_text_left.TextSize;
    }

    // Writings without blanks between their words begin here.
    private const char first_wide = '\u2E80';

    [GeneratedRegex(@"\S\s*\n\s*(?=\S)")]
    private static partial Regex OwnBreak();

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
