/*
 * Plays story scenes through a Rehearsal and checks what moves them on: the countdown, Next, a tap
 * or the Enter key. Most tests call Begin, which opens and starts the scene of a stage, and then
 * let scene.Until run the game to a point such as CanGoOn. What they compare is talk_step, the
 * countdown label and the place of the bubbles. The field scene is null until a test has set it.
 */
using System.Numerics;

namespace AshenBloom.Game.Tests;

/// <summary>The course of a scene: what is shown, and who presses "Next".</summary>
public class SpeechTests : GameTest
{
    private Rehearsal scene = null!;

    private static event_script story => event_script.instance;

    private string Countdown => world.Root.Find("skip_text")!.Get<Label>()!.Text;

    private void Begin(int stage, bool autoPlay = false)
    {
        scene = new Rehearsal(world);
        scene.Open(stage);
        scene.Begin(stage, autoPlay);
    }

    [Fact]
    public void After_auto_play_the_story_goes_on_by_itself()
    {
        Begin(5, autoPlay: true);
        Assert.Equal((1, 7), (story.talk_step, story.talk_total));
        scene.Until(() => scene.CanGoOn);
        // Each number stands for a second while step 1 stays; after three seconds the label is
        // empty and step 2 has begun.
        foreach (string shown in (string[])["Skip : 3", "Skip : 2", "Skip : 1"])
        {
            Assert.Equal((shown, 1), (Countdown, story.talk_step));
            Run(1);
        }
        Assert.Equal(("", 2), (Countdown, story.talk_step));
    }

    [Fact]
    public void A_press_by_hand_ends_the_countdown()
    {
        Begin(5, autoPlay: true);
        scene.Until(() => scene.CanGoOn);
        Run(1.5);
        scene.Next();
        // The new line counts from 3 again and doesn't inherit the 1.5 s already used: after 2.5 s
        // step 2 still stands, after 3.5 s step 3 has come.
        scene.Until(() => scene.CanGoOn);
        Assert.Equal(("Skip : 3", 2), (Countdown, story.talk_step));
        Run(2.5);
        Assert.Equal(2, story.talk_step);
        Run(1);
        Assert.Equal(3, story.talk_step);
    }

    [Fact]
    public void Who_stops_the_countdown_reads_and_fights_by_himself()
    {
        Begin(5, autoPlay: true);
        scene.Until(() => scene.CanGoOn);
        Run(1.5);
        story.event_skip_stop();
        // Longer than the whole countdown of three seconds, so a step that still stands shows that
        // it was stopped.
        Run(5);
        Assert.Equal(("", 1), (Countdown, story.talk_step));
        while (!scene.IsOver)
        {
            scene.Until(() => scene.CanGoOn || scene.IsOver);
            // Until also returns when the scene ends, and then there is no line left to continue.
            if (!scene.IsOver) scene.Next();
        }
        scene.Until(() => game_manager.command_start);
        Run(2);
        Assert.False(game_manager.auto_play);
    }

    /// <summary>Not told twice, and not where there is nothing to tell.</summary>
    [Theory]
    [InlineData(15, 14)]
    [InlineData(100, 100)]
    public void The_run_goes_on_where_nothing_is_told(int stage, int told)
    {
        // Stage 15 has only 14 counted and still opens no scene; stage 100 is counted already.
        // Both go one stage on and leave the count as it was.
        Play();
        (game_manager.stage_num, game_manager.event_ok_count) = (stage, told);
        story.event_chk();
        Assert.Equal((stage + 1, false, told), (game_manager.stage_num, story.event_pop_obj.Active, game_manager.event_ok_count));
    }

    [Fact]
    public void A_tap_on_the_picture_finishes_the_line_before_it_goes_on()
    {
        Begin(22);
        scene.Until(() => scene.CanGoOn);
        // CanGoOn is true before the line has finished. The first tap only makes it silent and
        // keeps step 1; the second goes to step 2.
        Assert.False(story.silent);
        world.Tap(200, 400);
        Run(0.02);
        Assert.Equal((true, 1), (story.silent, story.talk_step));
        world.Tap(200, 400);
        Run(0.02);
        Assert.Equal(2, story.talk_step);
    }

    [Theory]
    [InlineData("ENGLISH", "Hello? Are you okay?  ")]
    [InlineData("GERMANY", "Hallo? Alles in Ordnung?  ")]
    public void Lines_are_in_the_players_language(string language, string line)
    {
        // Stored before Begin, so that the choice is there when the scene is opened.
        store.Set("LANGUAGE_STRING", language);
        Begin(1);
        scene.Until(() => scene.CanGoOn);
        Assert.Equal(line, world.Root.Find("event_text_left")!.Get<Label>()!.Text);
    }

    /// <summary>Among giants, long lines, and people who come from both sides.</summary>
    [Theory]
    [InlineData(160)]
    [InlineData(300)]
    [InlineData(450)]
    public void Bubbles_hide_nobodys_face(int stage)
    {
        // How far a bubble may reach into the circle of a head before the face counts as hidden.
        const float slack = 15;
        store.Set("LANGUAGE_STRING", "GERMANY");
        scene = new Rehearsal(world, frame: 0.04);
        scene.Open(stage);
        scene.Begin(stage);
        var hidden = new List<string>();
        while (!scene.IsOver)
        {
            scene.Until(() => scene.CanGoOn || scene.IsOver);
            scene.Run(2);
            if (scene.IsOver) break;
            foreach (string text in (string[])["event_text_left", "event_text_right"])
            {
                var frame = world.Root.Find(text)!.Parent!.Children[0];
                if (!frame.Shown) continue;
                var (middle, half) = (world.OnCanvas(frame), frame.Get<Picture>()!.Size / 2);
                Assert.True(MathF.Abs(middle.X) + half.X <= Canvas.Width / 2 && middle.Y + half.Y <= Canvas.Height / 2);
                // Clamping the head's middle to the frame gives the nearest point of the bubble.
                // With a radius of 60 the face is hidden once that point is less than 45 away.
                foreach (string who in npc_script.Everybody)
                    if (npc_script.instance.Find(who).Head is { } head
                        && Vector2.Distance(head.Middle, Vector2.Clamp(head.Middle, middle - half, middle + half)) < head.Radius - slack) hidden.Add($"{story.talk_step}: {who}");
            }
            scene.Next();
        }
        Assert.Equal([], hidden);
    }

    [Fact]
    public void Enter_also_leaves_the_black_screen()
    {
        Play();
        story.intro_all_black_obj.Active = story.intro_all_black_next_btn_obj.Active = true;
        world.Keys.Down(Key.Enter);
        Run(0.05);
        Assert.Equal(1, story.all_black_step_chk);
    }
}
