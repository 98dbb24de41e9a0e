namespace AshenBloom.Game;

/// <summary>Something that is said, and pops up anew each time, or the second time would look like nothing.</summary>
public sealed class Saying : Component
{
    private const float pop_time = 0.3f, overshoot = 2.4f, least = 0.01f;

    private double since = double.NegativeInfinity;

    public void Say()
    {
        (Node.Active, since) = (true, Time.Real);
        Frame();
    }

    protected override void Frame()
    {
        float share = (float)Math.Min(1, (Time.Real - since) / pop_time);
        Node.Scale = new(MathF.Max(least, Motion.Spring(share, overshoot)));
    }
}
