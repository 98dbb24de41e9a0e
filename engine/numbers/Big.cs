namespace AshenBloom.Engine;

/// <summary>Sums of large amounts that stop at the largest amount there is instead of failing.</summary>
public static class Big
{
    public static decimal Add(decimal a, decimal b)
    {
        try { return a + b; }
        catch (OverflowException) { return Limit(a > 0); }
    }

    public static decimal Sub(decimal a, decimal b) => Add(a, -b);

    public static decimal Mul(decimal a, decimal b)
    {
        try { return a * b; }
        catch (OverflowException) { return Limit(a > 0 == b > 0); }
    }

    /// <summary>Seven digits, as balance is reckoned; what is no number is 0.</summary>
    public static decimal From(float value)
    {
        if (float.IsNaN(value)) return 0;
        // The first float past the type's range, on either side.
        const float end = 7.9228163e28f;
        return MathF.Abs(value) >= end ? Limit(value > 0) : (decimal)value;
    }

    private static decimal Limit(bool positive) => positive ? decimal.MaxValue : decimal.MinValue;
}
