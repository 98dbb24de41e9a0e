using System.Collections;

namespace AshenBloom.Engine;

/// <summary>A duration. It holds no state, so many routines may yield the same one.</summary>
/// <param name="real">In real time, which also runs while the game stands still.</param>
public sealed class Wait(float seconds, bool real = false)
{
    public readonly float Seconds = seconds;
    public readonly bool Real = real;

    /// <summary>Resumes on the next frame, whatever the time scale.</summary>
    public static readonly Wait NextFrame = new(-1);

    /// <summary>Resumes once the scene asked for is loaded and started.</summary>
    public static readonly Wait SceneLoaded = new(-2);
}

/// <summary>A running timed routine.</summary>
public sealed class Routine
{
    internal readonly Component Owner;
    internal readonly IEnumerator Steps;
    internal Wait Wait = Wait.NextFrame;
    internal Routine? Other;
    internal double Due;
    internal long Since;

    public bool Running { get; internal set; } = true;

    internal Routine(Component owner, IEnumerator steps) => (Owner, Steps) = (owner, steps);

    public void Stop() => Running = false;

    /// <summary>Steps that are yielded run in the place of the one that yields them, without a frame between.</summary>
    public static IEnumerator Flat(IEnumerator steps)
    {
        var running = new Stack<IEnumerator>([steps]);
        while (running.TryPeek(out var innermost))
            if (!innermost.MoveNext()) running.Pop();
            else if (innermost.Current is IEnumerator inner) running.Push(inner);
            else yield return innermost.Current;
    }
}

/// <summary>All timed routines, resumed in the order in which they were started.</summary>
public sealed class Routines
{
    // Waits that add up to a frame's time must not miss it by a rounding error.
    private const double Tolerance = 1e-6;

    private readonly Clock _time;
    private readonly List<Routine> _all = [];

    internal Routines(Clock time) => _time = time;

    internal long ScenesLoaded { get; set; }

    public int Count => _all.Count;

    internal Routine Start(Component owner, IEnumerator steps)
    {
        var routine = new Routine(owner, Routine.Flat(steps));
        if (owner.Removed) routine.Running = false;
        else
        {
            // In the list first: one that this one starts comes after it.
            _all.Add(routine);
            Continue(routine);
        }
        return routine;
    }

    internal void StopAll(Component owner)
    {
        foreach (var routine in _all)
            if (routine.Owner == owner) routine.Running = false;
    }

    internal void Resume()
    {
        // Routines started meanwhile stand at the end of the list and wait for the next frame.
        int count = _all.Count;
        for (int i = 0; i < count; i++)
        {
            var routine = _all[i];
            if (routine.Owner.Removed) routine.Running = false;
            if (routine.Running && IsDue(routine)) Continue(routine);
        }
        _all.RemoveAll(static r => !r.Running);
    }

    private bool IsDue(Routine routine)
    {
        if (routine.Since == _time.Frame) return false;
        if (routine.Other is { } other) return !other.Running || other.Owner.Removed;
        if (routine.Wait == Wait.SceneLoaded) return ScenesLoaded > routine.Due;
        return routine.Wait == Wait.NextFrame || Now(routine.Wait) >= routine.Due - Tolerance;
    }

    private double Now(Wait wait) => wait.Real ? _time.Real : _time.Now;

    private bool Continue(Routine routine)
    {
        try
        {
            if (!routine.Steps.MoveNext()) return routine.Running = false;
            routine.Other = routine.Steps.Current as Routine;
            routine.Wait = routine.Steps.Current switch
            {
                null or Routine => Wait.NextFrame,
                Wait wait => wait,
                var other => throw new InvalidOperationException($"A routine of {routine.Owner.GetType().Name} yielded {other}, which is no wait."),
            };
        }
        catch (Exception e) when (routine.Owner.World.Outlives(e))
        {
            return routine.Running = false;
        }
        routine.Since = _time.Frame;
        routine.Due = routine.Wait == Wait.SceneLoaded ? ScenesLoaded : Now(routine.Wait) + routine.Wait.Seconds;
        return routine.Running;
    }
}
