/*
 * Lays out the runner's course and answers where its traps and ledges are. Start measures the
 * things in each set once, relative to that set, so trap_random_show can move sets about without
 * measuring again. trap_touched and ground_below search those lists through thing_at, the latter
 * for the hero's jump in adven_ground_chk.Frame. adven_start begins a course; its icon and hint
 * coroutines end by themselves once player_act.adven_bool is false.
 */
namespace AshenBloom.Game;

/// <summary>The runner's course and display.</summary>
public sealed partial class adven_script : Single<adven_script>
{
    private const int sets = 18, places = 13, place_width = 2000;
    private const float set_height = 35, out_of_course = 5000;
    private const float panel_shown = 460, panel_away = 800, panel_speed = 15;
    private const float icon_start = -180, icon_speed = 0.0125f;
    private const int hint_blinks = 50;

    // Pictures are larger than what hurts or carries.
    private const float hurting_width = 0.62f, hurting_height = 0.78f, hero_half_width = 30, hero_height = 190;

    [Node] private Node trap_obj, adven_win, run_icon, top_set;
    [Node] private Label adven_info_text;
    [Node] private Node[] trap_set_obj = new Node[sets + 1];

    /// <summary>Letters of the sets not yet placed, and the one drawn last.</summary>
    public string trap_total_string = "", select_trap = "";

    private readonly Wait wait_0033 = new(0.033f);

    /// <param name="X">Middle, from the start of its set.</param>
    private readonly record struct Thing(float X, float Half, float Low, float High);

    private Thing[][] traps = [], ledges = [];
    private Routine? panel_slide;

    protected override void Start()
    {
        traps = [.. trap_set_obj.Select(set => things(set, "trap"))];
        ledges = [.. trap_set_obj.Select(set => things(set, "stone"))];
        adven_trap_hide();
        adven_info_text.Node.Active = false;
    }

    private static Thing[] things(Node? set, string name)
    {
        if (set == null) return [];
        var found = set.Tree().Where(n => n.Name == name).Select(n => (n, size: n.Get<Picture>()!.Size, at: n.WorldPlace - set.WorldPlace));
        // Heights are stored as if the set stood at set_height, where trap_random_show puts it. A
        // trap picture 100 wide and 100 tall, at height 0 of its set, hurts 31 to either side of
        // its middle and from 35 up to 113; a stone that wide carries 40 to either side.
        return name == "stone"
            ? [.. found.Select(f => new Thing(f.at.X, f.size.X / 2 - 10, 0, f.at.Y + set_height))]
            : [.. found.Select(f => new Thing(f.at.X, f.size.X / 2 * hurting_width, f.at.Y + set_height, f.at.Y + set_height + f.size.Y * hurting_height))];
    }

    /// <summary>Whether the hero touches a trap.</summary>
    public bool trap_touched(float x, float feet) =>
        thing_at(traps, x, hero_half_width, feet, static (trap, feet) => feet < trap.High && feet + hero_height > trap.Low) != null;

    /// <summary>What carries the hero when he falls from one height to another; the road if nothing else does.</summary>
    public float ground_below(float x, float from, float to, float road)
    {
        // A ledge above the starting height is ignored, so the hero can rise through it; equality
        // keeps him standing on one. Falling from 100 to 90 he meets a ledge at 95, but one at 80
        // is still out of reach and the road is returned.
        var ledge = thing_at(ledges, x, 0, from, static (ledge, from) => from >= ledge.High);
        return ledge is { } found && found.High >= to ? found.High : road;
    }

    public bool goal_reached(float x) => x >= adven_win.X;

    private Thing? thing_at(Thing[][] all, float x, float half, float height, Func<Thing, float, bool> fits)
    {
        for (int i = 1; i <= sets; i++)
        {
            var set = trap_set_obj[i];
            float way = x - set.X;
            // Sets are searched on both sides of their X, so things left of a set's start are
            // found too: at x 5000, the sets at 4000 and 6000 both count.
            if (set.Y >= out_of_course || way < -place_width || way > place_width) continue;
            foreach (var thing in all[i])
                if (MathF.Abs(way - thing.X) < thing.Half + half && fits(thing, height)) return thing;
        }
        return null;
    }

    /// <summary>Shows a new course.</summary>
    public void adven_start()
    {
        run_icon.X = icon_start;
        trap_obj.Active = true;
        // Two slides at once would pull the panel opposite ways.
        panel_slide?.Stop();
        panel_slide = Run(panel_move(-1));
        Run(icon_follow());
        Run(hint_blink());
        trap_random_show();
    }

    public void trap_random_show()
    {
        trap_total_string = "abcdefghijklmnopqr";
        // thing_at passes over sets left out here, so those of the last course can't get in the
        // way.
        foreach (var set in trap_set_obj.AsSpan(1)) set.Y = out_of_course;
        for (int place = 1; place <= places; place++)
        {
            int drawn = Random.Whole(0, trap_total_string.Length);
            select_trap = trap_total_string[drawn].ToString();
            // Taking the letter out keeps a set from appearing twice; 13 sets go to X 2000 to
            // 26000, and five letters remain.
            trap_total_string = trap_total_string.Remove(drawn, 1);
            var set = trap_set_obj[Letter.Number(select_trap[0])];
            (set.X, set.Y) = (place * place_width, set_height);
        }
    }

    public void adven_end()
    {
        panel_slide?.Stop();
        panel_slide = Run(panel_move(1));
    }

    public void adven_trap_hide() => trap_obj.Active = false;

    private IEnumerator panel_move(int way)
    {
        // Steps of 15 may overshoot: from 800 down, 23 steps end at 455.
        while (way < 0 ? top_set.Y > panel_shown : top_set.Y < panel_away)
        {
            top_set.Y += way * panel_speed;
            yield return wait_0033;
        }
    }

    private IEnumerator icon_follow()
    {
        while (player_act.adven_bool)
        {
            run_icon.X = icon_start + player_act.instance.camera_obj.X * icon_speed;
            yield return wait_0033;
        }
    }

    private IEnumerator hint_blink()
    {
        yield return new Wait(1);
        adven_info_text.Node.Active = true;
        for (int ani_count = 0; ani_count < 2 * hint_blinks && player_act.adven_bool; ani_count++)
        {
            adven_info_text.Alpha = ani_count % 2 == 0 ? 1 : 0.8f;
            yield return wait_0033;
        }
        adven_info_text.Node.Active = false;
    }
}
