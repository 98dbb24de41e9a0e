namespace AshenBloom.Game;

/// <summary>Plays the story's scenes: what is said, in which order, and what comes of it. The actors are those of npc_script.</summary>
public sealed partial class event_script : Single<event_script>
{
    /// <summary>"Next" presses itself after a moment.</summary>
    public static bool auto_skip_bool;

    /// <summary>A summon was sent away by the story and comes back after it.</summary>
    public static bool event_sommon_hide_bool;

    /// <summary>A scene is told, up to what it gives.</summary>
    internal static bool telling;

    private static readonly Wait wait_01 = new(0.1f), wait_003 = new(0.03f), wait_1 = new(1);

    /// <summary>The step that plays, from 1, and how many there are.</summary>
    public int talk_step, talk_total;

    private readonly StoryBook book = StoryBook.Open();
    private StoryScene? scene;

    private static player_act player => player_act.instance;

    protected override void Start()
    {
        event_info_y_pos = 360;
        top_show();
    }

    protected override void Step()
    {
        event_info_set_obj.Y += (event_info_y_pos - event_info_set_obj.Y) * MathF.Min(1, banner_speed * Clock.StepLength);
        top_show();
    }

    protected override void Frame()
    {
        bubbles_place(MathF.Min(1, bubble_speed * Time.RealDelta));
        next_beckon();
        lesson_frame();
        if (World.Keys.Pressed(Key.Enter) && World.TopPopup == null)
            Array.Find([intro_all_black_next_btn_obj, event_next_btn], next => next.Shown)?.Get<Button>()!.Press();
    }
}
