namespace AshenBloom.Engine;

/// <summary>Keeps the pictures of one look or weapon at the sharpness that is needed, and lets them go when nobody looks.</summary>
internal sealed class FigurePictures(string name, Func<float, FigureParts> bake)
{
    private const long MemoryLimit = 32 << 20;
    private const long IdleTime = 20_000; // ms out of sight before pictures may go

    private const float Tolerance = 0.95f;

    private static readonly List<FigurePictures> Filled = [];
    private static Task _lastBaking = Task.CompletedTask;

    private FigureParts? _parts;
    private Task<FigureParts>? _baking;
    private float _lastDetail; // of the pictures that were let go
    private long _lastUsed, _lastNeeded; // drawn at all; drawn so large that the detail was of use

    /// <summary>The parts, sharp enough for this many pixels per drawing unit; null while they are being made.</summary>
    public FigureParts? Take(float pixels)
    {
        long now = _lastUsed = Environment.TickCount64;
        if (_baking is { IsCompleted: true })
        {
            Keep(_baking.GetAwaiter().GetResult());
            _baking = null;
        }
        if (_parts == null || _parts.Detail < pixels * 3) _lastNeeded = now;

        // Pictures may be drawn smaller than they are, but hardly larger: turned parts need the spare pixels.
        if (_baking == null && (_parts == null || _parts.Detail < pixels * Tolerance || now - _lastNeeded > IdleTime))
        {
            // Few steps, so that a moving camera doesn't ask for new pictures all the time.
            float detail = MathF.Min(4, MathF.Pow(2, MathF.Ceiling(MathF.Log2(pixels * 1.15f) * 4) / 4));
            if (_parts?.Detail == detail) return _parts;
            if (FigureLook.Background) Start(detail);
            else Keep(Bake(detail));
        }
        return _parts;
    }

    /// <summary>Makes again, beside the game, what has been let go; for figures that show in a moment.</summary>
    public void Recall()
    {
        if (_parts == null && _baking == null && _lastDetail > 0 && FigureLook.Background) Start(_lastDetail);
    }

    // One after the other, so that many new figures at once don't fill the memory.
    private void Start(float detail) => _lastBaking = _baking = _lastBaking.ContinueWith(_ => Bake(detail), TaskScheduler.Default);

    private FigureParts Bake(float detail)
    {
        try { return bake(detail); }
        catch (Exception fault)
        {
            Assets.Report($"{name} can't be drawn: {fault.Message}");
            return new FigureParts([], detail);
        }
    }

    private void Keep(FigureParts parts)
    {
        lock (Filled)
        {
            if (_parts == null) Filled.Add(this);
            _parts?.Dispose();
            _parts = parts;

            long total = Filled.Sum(p => (long)p._parts!.Bytes), now = Environment.TickCount64;
            foreach (var idle in Filled.Where(p => now - p._lastUsed > IdleTime).OrderBy(p => p._lastUsed).ToArray())
            {
                if (total <= MemoryLimit) break;
                total -= idle._parts!.Bytes;
                idle._lastDetail = idle._parts.Detail;
                idle._parts.Dispose();
                idle._parts = null;
                Filled.Remove(idle);
            }
        }
    }
}
