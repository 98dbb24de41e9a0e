namespace AshenBloom.Engine;

/// <summary>
/// Keeps the pointer from everything behind a pop-up, and gives the object around it a lively way to come and go.
/// Only the picture moves, in real time: the pop-up itself is there or gone at once.
/// </summary>
public sealed class Popup : Shield
{
    private const float ComeTime = 0.22f, GoTime = 0.1f;
    private const float ComesFrom = 0.78f, GoesTo = 0.94f, Swing = 1.7f, FadeIn = 2.5f;

    private double _turned = double.NegativeInfinity;
    private float _before;

    /// <summary>What the back key does while this is the topmost one.</summary>
    public Action? Back { get; set; }

    /// <summary>0 gone, 1 fully there.</summary>
    internal float There
    {
        get
        {
            float age = (float)(Time.Real - _turned);
            return Node.Parent!.Active ? MathF.Min(1, _before + age / ComeTime) : MathF.Max(0, _before - age / GoTime);
        }
    }

    protected internal override void Wake() => Node.Parent!.Popup = this;

    /// <summary>The pop-up is about to open or to close, perhaps in the middle of the opposite.</summary>
    internal void Turn() => (_before, _turned) = (There, Time.Real);

    /// <summary>How large and how clearly it shows on its way.</summary>
    internal (float Size, float Alpha) Seen(float there)
    {
        bool comes = Node.Parent!.Active;
        return (comes ? float.Lerp(ComesFrom, 1, Motion.Spring(there, Swing)) : float.Lerp(GoesTo, 1, there), MathF.Min(1, comes ? there * FadeIn : there));
    }
}
