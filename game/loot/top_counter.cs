/*
 * Light and Pulse note the time, and each frame works out colour and size from its age, so a
 * repeated call starts the effect again.
 */
using SkiaSharp;

namespace AshenBloom.Game;

/// <summary>A currency at the top of the screen: its amount lights up and it swells when something arrives.</summary>
public sealed class top_counter : Component
{
    private const float swell = 0.2f, swell_time = 0.03f, whole_time = 0.15f;

    private static readonly SKColor top_ui_text_color = new(204, 204, 204);

    private Label amount;
    private Particles glints;
    /// <summary>
    /// Infinitely long ago, so nothing is lit or swollen before the first call.
    /// </summary>
    private double lit = double.NegativeInfinity, beat = double.NegativeInfinity;

    public Node Icon { get; private set; }

    protected override void Wake() => (Icon, amount, glints) = (Node.Children[0], Node.Children[1].Get<Label>()!, Node.Children[2].Get<Particles>()!);

    public void Light()
    {
        lit = Time.Now;
        glints.Play();
    }

    public void Pulse() => beat = Time.Now;

    protected override void Frame()
    {
        amount.Colour = Time.Now - lit < whole_time ? SKColors.White : top_ui_text_color;
        float age = (float)(Time.Now - beat);
        // Up to full in 0.03 s, then down until 0.15 s: at 0.09 s half is left, a scale of 1.1.
        float larger = age < swell_time ? age / swell_time : MathF.Max(0, (whole_time - age) / (whole_time - swell_time));
        Icon.Scale = amount.Node.Scale = new(1 + swell * larger);
    }
}
