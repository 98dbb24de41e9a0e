using System.Numerics;

namespace AshenBloom.Game;

/// <summary>A big announcement that bursts in, stands for a moment and leaves. It runs on real time, so slow motion doesn't hold it up.</summary>
public sealed class banner : Component
{
    private const float come_time = 0.24f, go_time = 0.22f, swing = 1.9f;

    public Vector2 from = new(0.2f), to = new(1.3f);
    public float hold = 0.9f;

    private double start;

    public void Show()
    {
        // One that still stands only jumps again.
        start = Time.Real - (Node.Active ? come_time * 0.6f : 0);
        Node.Active = true;
        foreach (var part in Node.Children) part.Get<Particles>()?.Play();
        Frame();
    }

    protected override void Frame()
    {
        float age = (float)(Time.Real - start), come = MathF.Min(1, age / come_time), go = (age - come_time - hold) / go_time;
        if (go >= 1)
        {
            Node.Active = false;
            return;
        }
        Node.Scale = go > 0 ? Vector2.Lerp(Vector2.One, to, go * go) : Vector2.Lerp(from, Vector2.One, Motion.Spring(come, swing));
        Node.Alpha = go > 0 ? 1 - go : MathF.Min(1, come * 3);
    }
}
