namespace AshenBloom.Game;

/// <summary>An amount that runs to its new value instead of jumping there. Its owner calls <see cref="Frame"/>.</summary>
internal sealed class RunningNumber(Component owner, Action<decimal> write)
{
    private const double length = 0.3;

    private double start = double.NegativeInfinity;
    private decimal from, to, shown = -1;
    private object? what;

    /// <summary>It only runs while it tells of the same thing as before.</summary>
    public void Show(decimal amount, object of)
    {
        bool runs = of.Equals(what) && shown >= 0 && amount != to;
        (from, to, what) = (runs ? shown : amount, amount, of);
        if (runs) start = owner.Time.Real;
        else if (owner.Time.Real >= start + length) start = double.NegativeInfinity;
        Frame(always: true);
    }

    public void Frame() => Frame(always: false);

    private void Frame(bool always)
    {
        if (!always && shown == to) return;
        double share = Math.Clamp((owner.Time.Real - start) / length, 0, 1);
        shown = share >= 1 ? to : from + (to - from) * (decimal)(1 - (1 - share) * (1 - share));
        write(shown);
    }
}
