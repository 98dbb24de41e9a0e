/*
 * Pins down the order in which the world calls its components and how it divides time into steps
 * of 0.02 seconds. Most tests put Tellers into a world, which write each call into a list, then
 * tick by a chosen time and compare the list with the expected order. Others use the Tellers'
 * hooks to move or remove nodes in the middle of a tick. The last one checks on which thread
 * awaited work comes back.
 */
using System.Collections;
using Xunit;

namespace AshenBloom.Engine.Tests;

public class FrameTests
{
    /// <summary>
    /// Takes the calls of Tellers whose log no test reads, so it fills up over time and mustn't be
    /// asserted on.
    /// </summary>
    private static readonly List<string> Nothing = [];

    private sealed class Teller(string name, List<string> told) : Component
    {
        /// <summary>
        /// Called after the step or frame has been noted, so the log shows the call even if the
        /// hook removes the node.
        /// </summary>
        public Action? OnFrame, OnStep;
        protected internal override void Wake() => told.Add(name + " wakes");
        protected internal override void Start() => told.Add(name + " starts");
        protected internal override void Step() { told.Add(name + " steps"); OnStep?.Invoke(); }
        protected internal override void Frame() { told.Add(name + " frames"); OnFrame?.Invoke(); }
    }

    private static World NewWorld() => new(".", new PreferenceStore(), seed: 1);

    private static Teller Add(World world, string name, List<string>? told = null) => new Node(world, name, world.Root).Add(new Teller(name, told ?? Nothing));

    [Fact]
    public void A_scene_wakes_then_loads_then_starts_in_the_written_order_and_hidden_objects_too()
    {
        var told = new List<string>();
        var world = NewWorld();
        world.Build = (w, _) =>
        {
            Add(w, "b", told).Node.Active = false;
            Add(w, "a", told);
        };
        // Orders by the first letter of the name, so a starts before b though b was built and
        // woken first.
        world.StartOrder = c => c.Node.Name[0];
        world.Awake += () => told.Add("load");
        world.Ready += () => told.Add("ready");
        world.Open("any");
        world.Tick(0.02);
        // The hidden b wakes and starts like the other, but gets no step and no frame.
        Assert.Equal(["b wakes", "a wakes", "load", "a starts", "b starts", "ready", "a steps", "a frames"], told);
    }

    [Fact]
    public void Steps_come_first_then_frames_then_due_routines()
    {
        var told = new List<string>();
        var world = NewWorld();
        var (a, b) = (Add(world, "a", told), Add(world, "b", told));
        world.Begin(world.Root);
        // Drops the lines of waking and starting, so only the tick is compared.
        told.Clear();
        IEnumerator Routine()
        {
            yield return Wait.NextFrame;
            told.Add("routine");
        }
        a.Run(Routine());
        world.Post(() => told.Add("post"));
        world.Tick(0.04);
        // 0.04 seconds make two steps, and all components take the first before any takes the
        // second. The routine's NextFrame is due in this same tick, after the frames.
        Assert.Equal(["post", "a steps", "b steps", "a steps", "b steps", "a frames", "b frames", "routine"], told);
    }

    [Theory]
    [InlineData(0.01, 1, 0)]
    [InlineData(0.05, 1, 2)]
    [InlineData(0.05, 2, 5)]
    [InlineData(0.05, 0, 0)]
    [InlineData(3, 1, 5)]
    public void Steps_count_scaled_time_and_are_at_most_five_a_frame(double seconds, float scale, int steps)
    {
        var told = new List<string>();
        var world = NewWorld();
        Add(world, "a", told);
        world.Begin(world.Root);
        world.Time.Scale = scale;
        world.Tick(seconds);
        Assert.Equal(steps, told.Count(t => t == "a steps"));

        // What was dropped doesn't come later.
        told.Clear();
        world.Time.Scale = 1;
        // A leftover of 0.01 plus this tick makes one step at most; the 145 dropped above would
        // show up here.
        world.Tick(0.0101);
        Assert.InRange(told.Count(t => t == "a steps"), 0, 1);
    }

    [Fact]
    public void What_a_step_moves_is_drawn_between_its_places_and_a_jump_at_once()
    {
        var world = NewWorld();
        var runner = Add(world, "runner");
        var jumper = Add(world, "jumper");
        runner.OnStep = () => runner.Node.X += 10;
        jumper.OnFrame = () => jumper.Node.X += 10;
        world.Begin(world.Root);
        world.Tick(0.02);
        // The runner steps from 10 to 20 and 0.005 seconds remain, a quarter of a step, so it is
        // drawn at 10 + 0.25 * 10 = 12.5.
        world.Tick(0.025); // one step and a quarter of the next

        Assert.Equal(20, runner.Node.X);
        Assert.Equal(12.5f, runner.Node.DrawnPlace(0.25f).X, 0.01f);
        // Moved in a frame rather than a step, it is drawn where it stands.
        Assert.Equal(20, jumper.Node.DrawnPlace(0.25f).X);

        runner.Node.X = 500; // set from outside a step
        Assert.Equal(500, runner.Node.DrawnPlace(0.25f).X);
    }

    [Fact]
    public void An_object_that_removes_itself_costs_nobody_a_call()
    {
        var told = new List<string>();
        var world = NewWorld();
        var first = Add(world, "first", told);
        first.OnFrame = () => first.Node.Remove();
        Add(world, "second", told);
        world.Begin(world.Root);
        world.Tick(0);
        // The first node leaves the world while its components are being called, and the second
        // must not be skipped for it.
        Assert.Contains("second frames", told);
        told.Clear();
        world.Tick(0);
        Assert.Equal(["second frames"], told);
    }

    [Fact]
    public async Task What_the_main_thread_awaits_comes_back_at_the_start_of_a_frame()
    {
        var world = NewWorld();
        int? thread = null;
        // A thread of its own, since this one belongs to the tests.
        await Task.Factory.StartNew(() =>
        {
            // The world takes this thread as its main one, so the await in Ask has to return here.
            world.TakeThread();
            var answer = new TaskCompletionSource();
            async void Ask()
            {
                await answer.Task;
                thread = Environment.CurrentManagedThreadId;
            }
            Ask();
            // The answer is given on another thread, and still nothing may go on until a tick.
            Task.Run(answer.SetResult).Wait();
            Assert.Null(thread);
            // Gives the answer about a second to arrive, and stops as soon as it has.
            for (int i = 0; i < 100 && thread == null; i++, Thread.Sleep(10)) world.Tick(0);
            Assert.Equal(Environment.CurrentManagedThreadId, thread);
        }, CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);
    }
}
