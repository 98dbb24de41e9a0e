namespace AshenBloom.Engine;

/// <summary>Random draws as the game's rules count them. Give a seed and they repeat.</summary>
public sealed class Chance(int? seed = null)
{
    private readonly Random _random = seed is { } s ? new Random(s) : new Random();

    /// <summary>Fixed draws for tests, as shares from 0 to 1; used up first, in order.</summary>
    public Queue<double> Next { get; } = new();

    private double Share() => Next.TryDequeue(out double fixedShare) ? fixedShare : _random.NextDouble();

    /// <summary>A whole number from a, included, to b, excluded; with a greater than b it runs down from a.</summary>
    public int Whole(int a, int b)
    {
        if (a == b) return a;
        double span = Math.Abs((double)b - a);
        long way = (long)Math.Min(span - 1, Math.Floor(Share() * span));
        return (int)(a < b ? a + way : a - way);
    }

    /// <summary>A real number between a and b, both ends possible.</summary>
    public float Real(float a, float b) => (float)(a + (b - (double)a) * Share());
}
