namespace AshenBloom.Game;

/// <summary>
/// One pair of arrows, the same in both streams. A pair that reaches the marker becomes the current command,
/// is swallowed by it, and joins the streams again behind the last pair.
/// </summary>
public sealed partial class command_script : Component
{
    /// <summary>Between two arrows, and the way that the streams move with each matched tap.</summary>
    public const int spacing = 74;

    private const int first_place = 100, pairs = 6;

    // How far in its stream an arrow is when the marker begins to swallow it, and when it has. It rests just before.
    private const float marker_at = first_place + (pairs - 1) * spacing + 2, swallowed_at = marker_at + 56;

    /// <summary>The direction rolled last, shared by all arrows: 0 left, 1 right.</summary>
    public static int ran_command;

    /// <summary>Arrows still to pass after fever before misses count again.</summary>
    public static int fever_end_delay;

    private static command_script[] all = new command_script[pairs];

    // The pair's own arrows, and those that it follows
    public Node command_1, command_2, command_last_1, command_last_2;
    [Node] public Picture btn_left_Image, btn_right_Image;
    [Node] private Node command_set_2_obj;

    /// <summary>1 left, 2 right, 3 either.</summary>
    public int ran_set_command;

    private Picture command_1_Image, command_2_Image;
    private int home;
    private bool passed;

    protected override void Wake()
    {
        (command_1_Image, command_2_Image) = (command_1.Get<Picture>()!, command_2.Get<Picture>()!);
        home = (int)MathF.Round((command_2.X - first_place) / spacing);
        all[home] = this;
    }

    protected override void Start()
    {
        fever_end_delay = 0;
        ran_set();
    }

    /// <summary>Rolls a direction: the longer the combo, the less it repeats.</summary>
    public void ran_set()
    {
        bool boss = game_manager.stage_sub_num == player_act.boss_sub_stage;
        if (boss || game_manager.combo_count > 250)
            ran_command = Random.Whole(0, 2) == 0 ? 1 - ran_command : Random.Whole(0, 2);
        else if (game_manager.combo_count >= 100 || Random.Whole(0, 3) == 0)
            ran_command = Random.Whole(0, 2);

        ran_set_command = ran_command + 1;
        command_1_Image.Index = 1 - ran_command;
        command_2_Image.Index = ran_command;
    }

    /// <summary>In fever and right after it, the pair accepts either side.</summary>
    public void update()
    {
        if (battle_ui_script.fever_bool || fever_end_delay > 0) either_set();
    }

    private void either_set()
    {
        game_manager.command_now_num = 2;
        ran_set_command = 3;
        command_1_Image.Index = command_2_Image.Index = 2;
    }

    /// <summary>All arrows accept either side, until they go round after the fever.</summary>
    public static void either_set_all()
    {
        foreach (var pair in all) pair.either_set();
    }

    public static void ran_set_all()
    {
        foreach (var pair in all) pair.ran_set();
    }

    /// <summary>Puts all arrows back to their first places.</summary>
    public static void home_set_all()
    {
        foreach (var pair in all)
        {
            pair.Place(first_place + pair.home * spacing);
            pair.passed = false;
        }
    }

    private void Place(float way)
    {
        command_1.Place = new(-way, 0, 0);
        command_2.Place = new(way, 0, 0);
        (command_1.Alpha, command_2.Alpha) = (1, 1);
    }

    /// <summary>
    /// Lets the arrows pass the marker and go round, each once and in order. An arrow counts as soon as the stream is on
    /// its way there, so that even the fastest tap meets the arrow that follows; it goes round when it has arrived.
    /// </summary>
    public static void streams_move()
    {
        while (First(passed: false) is { } next && next.command_2.X + game_manager.command_now_x_pos[2] > marker_at) next.marker_touch();
        while (First(passed: true) is { } last)
        {
            float rest = (swallowed_at - last.command_2.X - last.command_set_2_obj.X) / (swallowed_at - marker_at);
            last.command_1.Alpha = last.command_2.Alpha = Math.Clamp(rest, 0, 1);
            if (rest > 0) return;
            last.round_go();
        }
    }

    private static command_script? First(bool passed)
    {
        command_script? first = null;
        foreach (var pair in all)
            if (pair.passed == passed && (first == null || pair.command_2.X > first.command_2.X)) first = pair;
        return first;
    }

    /// <summary>Counts the arrows' places from another start; they stay where they are.</summary>
    public static void streams_shift(float way)
    {
        foreach (var pair in all)
        {
            pair.command_1.X -= way;
            pair.command_2.X += way;
        }
    }

    private void marker_touch()
    {
        passed = true;
        if (fever_end_delay > 0) fever_end_delay--;
        btn_left_Image.Index = btn_right_Image.Index = ran_set_command == 3 ? 1 : 0;
        game_manager.command_now_num = ran_set_command - 1;
    }

    private void round_go()
    {
        passed = false;
        if (battle_ui_script.fever_bool) either_set();
        else ran_set();
        Place(command_last_2.X - spacing);
    }
}
