using System.Runtime.InteropServices;
using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>Finds what hides all behind it, so that this needn't be drawn.</summary>
internal static class SolidRows
{
    /// <summary>The longest run of rows without a pixel that is see-through.</summary>
    public static (int From, int To) Find(SKImage image)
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
}
