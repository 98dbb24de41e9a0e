namespace AshenBloom.Engine;

/// <summary>Game time, which the scale stretches and stops, beside real time, which always runs.</summary>
public sealed class Clock
{
    /// <summary>Length of one physics step in game time.</summary>
    public const float StepLength = 0.02f;

    /// <summary>Game seconds since the start; stands still at scale 0.</summary>
    public double Now { get; private set; }

    /// <summary>Real seconds since the start.</summary>
    public double Real { get; private set; }

    /// <summary>One number for the whole game. The game compares it with exactly 1.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>Game seconds of this frame.</summary>
    public float Delta { get; private set; }

    public float RealDelta { get; private set; }

    public long Frame { get; private set; }

    /// <summary>The device's clock; tests put their own in.</summary>
    public Func<DateTimeOffset> Device { get; set; } = () => DateTimeOffset.Now;

    /// <summary>Does something for which the device's clock still stands at this time.</summary>
    internal void AsOf(DateTimeOffset time, Action act)
    {
        var device = Device;
        Device = () => time;
        try { act(); }
        finally { Device = device; }
    }

    internal void Advance(double seconds)
    {
        Frame++;
        Real += seconds;
        Now += seconds * Scale;
        RealDelta = (float)seconds;
        Delta = (float)(seconds * Scale);
    }
}
