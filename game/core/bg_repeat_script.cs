using SkiaSharp;

namespace AshenBloom.Game;

/// <summary>The endless road behind the fights: which place it shows, and the fades from one to the next.</summary>
public sealed partial class bg_repeat_script : Single<bg_repeat_script>
{
    internal const float FadeStep = 0.05f;
    private const int DungeonSet = 3;

    private static readonly Wait wait_bg_change_time = new(0.033f);

    // Stages by background set, up to 500; those not listed draw one at random.
    private static readonly (int Set, int From, int To)[] Stages = Ranges(
        "2-3 6-7 16 19-20 26-28 31-32 38-39 48-49 51 54 57-58 63-64 77-78 89-90 138-139 142-143 162 210-211 260 270 290 380 475",
        "40-42 61-62 72-73 81-82",
        "1 5 37 50 67-68 76 79-80 83-84 91 150 365",
        "9-11 13 44-47 55-56 59-60 94-95 99-102 130-131 240-241 300-301 315 330 399-400 450 497-500",
        "4 12 21 24-25 35-36 43 69-71 87-88 96-97 103 109-110 129 132 169-171 251",
        "14-15 92-93 119-120 128 160-161 179-181 230-231 248 425",
        "17-18 29-30 74-75",
        "8 22-23 33-34 52-53 65-66 85-86 98 140-141 199-200 220-221 249-250 280 349-351",
        "501-1000");

    private static readonly int[] EndlessSets = [8, 7, 3];

    /// <summary>The background set last asked for.</summary>
    public static int bg_name;

    [Node] private Scenery scenery;
    [Node] private SceneryLayer ground_set, wood_set, bg_1_set, bg_2_set;
    [Node] private Node home_bg_obj, home_cloud_set;

    private int now_bg;
    private Routine? fading, blinking;

    // How bright the place is, and how much of its front layer a blink leaves
    private float light = 1, front = 1;

    // The road is drawn while the hero still stands in the village.
    protected override void Start() => scenery.Prepare(now_bg);

    private static (int, int, int)[] Ranges(params string[] sets) =>
    [
        .. sets.SelectMany((stages, set) => stages.Split(' ').Select(range =>
        {
            var ends = range.Split('-');
            return (set, int.Parse(ends[0]), int.Parse(ends[^1]));
        })),
    ];

    /// <summary>Chooses the place of the current stage and changes to it.</summary>
    public void bg_set() => Change(SetOfStage(game_manager.stage_num));

    private int SetOfStage(int stage)
    {
        if (player_act.adven_bool || player_act.dungeon_start_normal_bool) return DungeonSet;
        foreach (var (set, from, to) in Stages)
            if (stage >= from && stage <= to) return set;
        if (stage >= 1100) return EndlessSets[Random.Whole(0, EndlessSets.Length)];
        return Random.Whole(0, scenery.Count - 1);
    }

    // A change that comes during another one takes over from it, or the old fade would end in the dark.
    private void Change(int set)
    {
        bg_name = set;
        if (set == now_bg) return;
        now_bg = set;
        fading?.Stop();
        fading = Run(bg_change(set));
    }

    private IEnumerator bg_change(int num)
    {
        scenery.Prepare(num);
        while (light >= 0)
        {
            light -= FadeStep;
            Shade();
            yield return wait_bg_change_time;
        }
        scenery.Set = num;
        for (light = 0; light <= 1;)
        {
            light += FadeStep;
            Shade();
            yield return wait_bg_change_time;
        }
        light = 1;
        Shade();
    }

    private void Shade()
    {
        byte grey = (byte)(Math.Clamp(light, 0, 1) * 255);
        ground_set.Colour = bg_1_set.Colour = bg_2_set.Colour = new SKColor(grey, grey, grey);
        wood_set.Alpha = Math.Clamp(MathF.Min(light, front), 0, 1);
    }

    /// <summary>Blinks the front layer while the party changes places behind it.</summary>
    public void bg_dark()
    {
        blinking?.Stop();
        blinking = Run(Blink());
    }

    private IEnumerator Blink()
    {
        for (front = 1; front >= 0;)
        {
            front -= FadeStep;
            Shade();
            yield return wait_bg_change_time;
        }
        front = 1;
        Shade();
    }

    /// <summary>Puts every layer back to where a battle begins.</summary>
    public void bg_reset_position()
    {
        foreach (var layer in (ReadOnlySpan<Node>)[ground_set.Node, wood_set.Node, bg_1_set.Node, bg_2_set.Node, home_bg_obj, home_cloud_set]) layer.X = 0;
    }
}
