using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>Colour changes as filters. They are kept, since a fading tint comes by the same few values again and again.</summary>
internal static class ColourFilters
{
    private const int Steps = 32, Limit = 512;

    [ThreadStatic] private static Dictionary<int, SKColorFilter>? _kept;

    /// <summary>Multiplies by the tint, then lifts what is dark towards the flash; null if nothing changes.</summary>
    public static SKColorFilter? Find(float red, float green, float blue, SKColor flash)
    {
        static int Step(float value) => (int)(Math.Clamp(value, 0, 1) * (Steps - 1) + 0.5f);
        int key = 0;
        foreach (float value in (ReadOnlySpan<float>)[red, green, blue, 1 - flash.Red / 255f, 1 - flash.Green / 255f, 1 - flash.Blue / 255f])
            key = key * Steps + Step(value);
        if (key == (1 << 30) - 1) return null;

        _kept ??= [];
        if (_kept.TryGetValue(key, out var filter)) return filter;
        if (_kept.Count >= Limit) _kept.Clear();

        float Part(int place) => (key >> 5 * place & Steps - 1) / (Steps - 1f);
        return _kept[key] = SKColorFilter.CreateColorMatrix([
            Part(5) * Part(2), 0, 0, 0, 1 - Part(2),
            0, Part(4) * Part(1), 0, 0, 1 - Part(1),
            0, 0, Part(3) * Part(0), 0, 1 - Part(0),
            0, 0, 0, 1, 0]);
    }
}
