namespace AshenBloom.Engine;

/// <summary>
/// Which animation a figure plays, and what comes after it. Costs next to nothing, so it also runs
/// for figures that nobody sees.
/// </summary>
public sealed class FigureTrack
{
    private const float FadeTime = 0.1f;

    private readonly Queue<(string Name, bool Loop, float Delay)> _queue = new();
    private Func<string, FigureClip> _find;
    private bool _loop;
    private double _from; // age at which the running animation began
    private float _fade = FadeTime;
    private double _due; // age of the running animation at which the next one takes over

    internal FigureTrack(Func<string, FigureClip> find) => _find = find;

    /// <summary>The name that was asked for; "" after <see cref="Clear"/>.</summary>
    public string Name { get; private set; } = "";

    public FigureClip? Clip { get; private set; }

    /// <summary>Seconds since the running animation started, over all its rounds.</summary>
    public double Age { get; private set; }

    /// <summary>Place within the round; an animation that doesn't loop stays at its end.</summary>
    public float Time => Clip == null ? 0 : _loop ? (float)(Age % Clip.Length) : (float)Math.Min(Age, Clip.Length);

    /// <summary>Share of the last pose that still shows, from 1 to 0.</summary>
    internal float Fade => 1 - (float)((Age - _from) / _fade);

    /// <summary>Counts the animations started, so that a change is noticed even if the name stays.</summary>
    internal int Started { get; private set; }

    /// <summary>Starts an animation now and forgets the queued ones.</summary>
    /// <param name="from">Seconds of it to leave out.</param>
    /// <param name="fade">Seconds in which it takes over from the pose before.</param>
    public void Set(string name, bool loop, float from = 0, float fade = FadeTime)
    {
        _queue.Clear();
        Start(name, loop, from);
        (_from, _fade) = (from, fade);
    }

    /// <summary>
    /// Plays an animation after the last one asked for: when that is over, or, if it loops, when its round ends.
    /// With a delay it takes over that many seconds after that one's start instead.
    /// </summary>
    public void Queue(string name, bool loop, float delay = 0)
    {
        _queue.Enqueue((name, loop, delay));
        if (_queue.Count == 1) FindDue();
        Advance(0);
    }

    /// <summary>Stops playing; the figure keeps its last pose.</summary>
    public void Clear()
    {
        _queue.Clear();
        (Clip, Name, Age) = (null, "", 0);
    }

    public void Advance(double seconds)
    {
        Age += seconds;
        while (_queue.Count > 0 && (Clip == null || Age >= _due))
        {
            var next = _queue.Dequeue();
            Start(next.Name, next.Loop, Clip == null ? 0 : Age - _due);
        }
    }

    /// <summary>Goes on with the animations of another rig.</summary>
    internal void Rebind(Func<string, FigureClip> find)
    {
        _find = find;
        if (Clip == null) return;
        Clip = find(Name);
        FindDue();
    }

    private void Start(string name, bool loop, double age)
    {
        (Clip, Name, _loop, Age, _from, _fade) = (_find(name), name, loop, 0, 0, FadeTime);
        FindDue();
        Age = age;
        Started++;
    }

    private void FindDue()
    {
        if (Clip == null || !_queue.TryPeek(out var next)) return;
        double end = next.Delay > 0 ? next.Delay
            : _loop ? (Math.Floor(Age / Clip.Length) + 1) * Clip.Length
            : Clip.Length;
        _due = Math.Max(Age, end);
    }
}
