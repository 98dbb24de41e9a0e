using System.Collections.Concurrent;
using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>
/// Pictures that fly, turn and follow each other fast, drawn once on a sheet of their own. It is made beside the running game,
/// and serves at all sizes near the one it was made for.
/// </summary>
public sealed class PictureSheet
{
    // A view that closes in for a moment isn't worth a sharper sheet.
    private const float Tolerance = 0.85f;

    private static readonly ConcurrentDictionary<string, PictureSheet> All = [];
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);
    private static readonly SKPaint Paint = new();

    private readonly string[] _names;
    private readonly FigurePictures _pictures;

    private PictureSheet(string[] names)
    {
        _names = names;
        _pictures = new FigurePictures(names[0], detail => new FigureParts(names.Select(n => new FigureParts.Drawing(n, Centred(n), canvas => Pictures.DrawShapes(canvas, n, Centred(n)))), detail));
    }

    public static PictureSheet Of(string[] names) => All.GetOrAdd(string.Join(' ', names), _ => new PictureSheet(names));

    /// <summary>Forgets the sheets that show a changed picture.</summary>
    public static void Reload(string name)
    {
        foreach (var (key, sheet) in All)
            if (sheet._names.Contains(name)) All.TryRemove(key, out _);
    }

    private static SKRect Centred(string name) => Pictures.Size(name) is var size ? SKRect.Create(-size.Width / 2, -size.Height / 2, size.Width, size.Height) : default;

    /// <summary>Has the pictures made for this many pixels a unit.</summary>
    public void Prepare(float pixels) => _pictures.Take(pixels * Tolerance);

    /// <summary>Draws a picture with its middle on the canvas' origin, one unit of the file as one of the canvas.</summary>
    public void Draw(SKCanvas canvas, string name, float pixels, float alpha, SKColor tint)
    {
        if (alpha <= 0 || _pictures.Take(pixels * Tolerance)?[name] is not { } picture) return;
        Paint.Color = SKColors.White.WithAlpha((byte)(Math.Min(alpha, 1) * 255 + 0.5f));
        Paint.ColorFilter = ColourFilters.Find(tint.Red / 255f, tint.Green / 255f, tint.Blue / 255f, SKColors.Black);
        canvas.DrawImage(picture.Sheet, picture.Source, picture.Box, Smooth, Paint);
    }
}
