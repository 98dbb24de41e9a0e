/*
 * Pins down on which frame a routine goes on, by running iterators on a host component and ticking
 * the world by hand. Tell writes a name with 0 when it starts and with 1, 2 and so on after each
 * wait. After empties the list, ticks once for each number given and returns what was told in
 * those frames alone. What is told inside Run must therefore be read from the list before After is
 * called.
 */
using System.Collections;
using Xunit;

namespace AshenBloom.Engine.Tests;

public class RoutineTests
{
    private sealed class Host : Component;

    private readonly World _world = new(".", new PreferenceStore(), seed: 1);
    private readonly List<string> _told = [];
    private readonly Host _host;

    public RoutineTests()
    {
        _host = new Node(_world, "host", _world.Root).Add(new Host());
        _world.Begin(_world.Root);
    }

    private IEnumerator Tell(string name, params object?[] waits)
    {
        // An iterator's body does not start until its first MoveNext, so this entry shows when Run
        // takes the first step, not when Tell is called.
        _told.Add(name + "0");
        for (int i = 0; i < waits.Length; i++)
        {
            yield return waits[i];
            _told.Add(name + (i + 1));
        }
    }

    private string[] After(params double[] frames)
    {
        _told.Clear();
        foreach (double seconds in frames) _world.Tick(seconds);
        // Returns a copy, because the next call clears the list.
        return [.. _told];
    }

    [Fact]
    public void The_first_part_runs_inside_the_start_and_each_wait_lasts_a_frame_at_least()
    {
        // One Wait object is yielded twice, so progress must not be kept in the wait itself. Zero
        // seconds still cost a frame, as null does.
        var wait = new Wait(0);
        _host.Run(Tell("a", wait, wait, null));
        Assert.Equal(["a0"], _told);
        Assert.Equal(["a1"], After(0.5));
        Assert.Equal(["a2"], After(0.5));
        Assert.Equal(["a3"], After(0.5));
    }

    [Fact]
    public void A_wait_ends_on_the_first_frame_at_or_after_it_and_does_not_catch_up()
    {
        var wait = new Wait(0.1f);
        _host.Run(Tell("a", wait, wait));
        Assert.Empty(After(0.05));
        // 0.05 + 0.05 just reaches the wait. As a double, 0.1f is a hair above 0.1, so this needs
        // a comparison in float or with some slack. The second wait counts from this frame, which
        // is why 0.09 is too little for it.
        Assert.Equal(["a1"], After(0.05));
        Assert.Empty(After(0.09));
        Assert.Equal(["a2"], After(5));
    }

    [Fact]
    public void Steps_that_are_yielded_run_in_place_without_a_frame_between()
    {
        // One frame of 0.1 ends b's wait, runs c to its end, finishes b and brings a to its own
        // wait, which then needs another 0.1.
        _host.Run(Tell("a", Tell("b", new Wait(0.1f), Tell("c")), new Wait(0.1f)));
        Assert.Equal(["a0", "b0"], _told);
        Assert.Equal(["b1", "c0", "b2", "a1"], After(0.1));
        Assert.Equal(["a2"], After(0.1));
    }

    [Fact]
    public void A_wait_in_real_time_ends_also_while_the_game_stands_still()
    {
        _world.Time.Scale = 0;
        // Only the first wait counts real seconds. The second counts game time, which stands at
        // scale 0, so even 0.5 s does not end it.
        _host.Run(Tell("a", new Wait(0.1f, real: true), new Wait(0.1f)));
        Assert.Empty(After(0.05));
        Assert.Equal(["a1"], After(0.05));
        Assert.Empty(After(0.5));
    }

    [Theory]
    [InlineData(2f, 0.5)]
    [InlineData(0.5f, 2)]
    public void Waits_last_scaled_time(float scale, double real)
    {
        _world.Time.Scale = scale;
        _host.Run(Tell("a", new Wait(1)));
        // Tick takes real seconds. At scale 2 the wait of 1 is at 0.98 after 0.49 s, and 0.011 s
        // more bring it to 1.002.
        Assert.Empty(After(real - 0.01));
        Assert.Equal(["a1"], After(0.011));
    }

    [Fact]
    public void While_game_time_stands_only_next_frame_comes()
    {
        _world.Time.Scale = 0;
        _host.Run(Tell("a", new Wait(0.01f)));
        _host.Run(Tell("b", Wait.NextFrame));
        Assert.Equal(["b1"], After(10, 10));
    }

    [Fact]
    public void Due_routines_go_on_in_the_order_in_which_they_were_started()
    {
        IEnumerator Outer()
        {
            // Starts inner during Outer's own first step, so Outer must already have its place in
            // the order by then. The waits of 0.2, 0.1 and 0.01 are all due after 1 s, and the
            // order of starting decides, not the length.
            _host.Run(Tell("inner", new Wait(0.1f)));
            yield return new Wait(0.2f);
            _told.Add("outer");
        }
        _host.Run(Outer());
        _host.Run(Tell("last", new Wait(0.01f)));
        Assert.Equal(["outer", "inner1", "last1"], After(1));
    }

    [Fact]
    public void Routines_go_on_while_hidden_and_end_with_their_component()
    {
        _host.Run(Tell("a", Wait.NextFrame, Wait.NextFrame));
        _host.Node.Active = false;
        // A frame of 0 seconds is still a frame and ends NextFrame.
        Assert.Equal(["a1"], After(0));
        _host.Node.Remove();
        Assert.Empty(After(0, 0));
        Assert.Equal(0, _world.Routines.Count);
    }

    [Fact]
    public void Stopped_routines_end_even_from_within()
    {
        IEnumerator Suicidal()
        {
            yield return null;
            // Stopping cannot break off the step that is running: the code goes on to the next
            // yield and is not resumed after it. The other routine was started later, so it is
            // stopped before its turn in this same frame.
            _host.StopRoutines();
            yield return null;
            _told.Add("never");
        }
        _host.Run(Suicidal());
        var other = _host.Run(Tell("a", Wait.NextFrame));
        Assert.Empty(After(0, 0, 0));
        Assert.False(other.Running);
    }

    [Fact]
    public void A_routine_can_wait_for_another_one()
    {
        IEnumerator Outer()
        {
            // Outer was started before inner and has had its turn when inner ends in the second
            // frame, so it goes on in a later one. The routine "short" has no waits and is over
            // when Run returns, yet it can still be waited for.
            yield return _host.Run(Tell("inner", new Wait(0.1f)));
            _told.Add("outer");
            yield return _host.Run(Tell("short"));
            _told.Add("end");
        }
        _host.Run(Outer());
        Assert.Equal(["inner1"], After(0.05, 0.05));
        Assert.Equal(["outer", "short0", "end"], After(0.01, 0.01));
    }

    [Fact]
    public void A_fault_ends_one_routine_or_call_and_is_told()
    {
        IEnumerator Failing()
        {
            yield return null;
            throw new InvalidOperationException("broken routine");
        }
        var button = new Node(_world, "button", _world.Root).Add(new Button { Size = new(100, 100) });
        button.Pressed += () => throw new InvalidOperationException("broken button");
        _world.Begin(_world.Root);
        _host.Run(Failing());
        // As long as Hardy is off, the fault comes out of Tick to the caller.
        Assert.Throws<InvalidOperationException>(() => _world.Tick(0));

        _world.Hardy = true;
        var failing = _host.Run(Failing());
        _host.Run(Tell("a", Wait.NextFrame));
        _world.Tap(0, 0);
        Assert.Equal(["a1"], After(0));
        Assert.False(failing.Running || button.Held);
        // Takes the first line of each entry and what follows its last ": ". Just two entries are
        // expected, although the routine's fault was thrown twice.
        Assert.Equal(["broken button", "broken routine"], _world.Log.Lines.Select(l => l.Split('\n')[0].Split(": ")[^1].Trim()));
    }

    [Fact]
    public void A_routine_can_wait_for_the_next_scene()
    {
        // A routine ends with its component, so the host has to outlive the change of scene.
        _host.Node.Survives = true;
        _world.LoadScene("other");
        _host.Run(Tell("a", Wait.SceneLoaded));
        Assert.Equal(["a1"], After(0.1));
        // No scene is asked for any more, so a load that is already past must not end this wait.
        _host.Run(Tell("b", Wait.SceneLoaded));
        Assert.Empty(After(0.1, 0.1));
    }
}
