using System.Runtime.InteropServices;
using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>Finds which rows of a picture needn't be drawn, or make drawing what lies behind them needless.</summary>
internal static class ImageRows
{
    /// <summary>The longest run of rows without a pixel that is see-through.</summary>
    public static (int From, int To) Solid(SKImage image)
    {
        using var pixels = image.PeekPixels();
        var all = MemoryMarshal.Cast<byte, uint>(pixels.GetPixelSpan());
        (int From, int To) best = default;
        for (int y = 0, from = 0; y < image.Height; y++)
        {
            // Alpha is the highest byte in either order of the colours.
            if (all.Slice(y * image.Width, image.Width).ContainsAnyInRange(0u, 0xFEFFFFFFu)) from = y + 1;
            else if (y + 1 - from > best.To - best.From) best = (from, y + 1);
        }
        return best;
    }

    /// <summary>The runs of rows that show anything, with a clear one at each end so that a stretched edge stays soft. Short gaps belong to them.</summary>
    public static List<(int From, int To)> Drawn(SKImage image)
    {
        const int shortGap = 32;
        using var pixels = image.PeekPixels();
        var all = MemoryMarshal.Cast<byte, uint>(pixels.GetPixelSpan());
        var runs = new List<(int From, int To)>();
        for (int y = 0; y < image.Height; y++)
        {
            if (!all.Slice(y * image.Width, image.Width).ContainsAnyExcept(0u)) continue;
            int to = Math.Min(image.Height, y + 2);
            if (runs.Count > 0 && y - runs[^1].To < shortGap) runs[^1] = runs[^1] with { To = to };
            else runs.Add((Math.Max(0, y - 1), to));
        }
        return runs;
    }
}
