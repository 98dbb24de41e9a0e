using SkiaSharp;
using Svg.Skia;

namespace AshenBloom.Engine;

/// <summary>
/// The four layers of one background as bitmaps, each drawn endlessly to both sides.
/// A tile is a whole number of pixels wide and lands on whole pixels: that keeps the seam invisible.
/// </summary>
public sealed class BackgroundTiles : IDisposable
{
    /// <summary>What is drawn of one layer; the empty rows between its pieces are left out.</summary>
    readonly record struct Strip((SKImage Image, int Row)[] Pieces, float Top, float SolidTop, float SolidBottom);

    readonly Strip[] strips;

    /// <summary>Draws the tiles at a scale in pixels a world unit. Slow, so do it beside the main thread.</summary>
    public BackgroundTiles(BackgroundArt art, int set, float scale)
    {
        Scale = scale;
        strips = [.. Enum.GetValues<BackgroundLayer>().AsParallel().AsOrdered().Select(layer => Bake(art.Tile(set, layer), scale))];
    }

    public float Scale { get; }

    /// <summary>The width of a tile in pixels.</summary>
    public int Width => (int)MathF.Round(BackgroundArt.TileWidth * Scale);

    public bool IsDisposed { get; private set; }

    static Strip Bake(string svg, float scale)
    {
        using var source = new SKSvg();
        var picture = source.FromSvg(svg) ?? throw new InvalidDataException("Empty background tile");
        int width = (int)MathF.Round(BackgroundArt.TileWidth * scale), height = (int)MathF.Ceiling(picture.CullRect.Height * scale);
        // Painted with fine colours first and dithered down, so that the wide skies show no bands.
        using var fine = Surface(width, height, SKColorType.RgbaF16);
        fine.Canvas.Scale(width / BackgroundArt.TileWidth, scale);
        fine.Canvas.DrawPicture(picture);
        using var painted = fine.Snapshot();
        using var surface = Surface(width, height, SKImageInfo.PlatformColorType);
        using var dither = new SKPaint { IsDither = true };
        surface.Canvas.DrawImage(painted, 0, 0, SKSamplingOptions.Default, dither);
        using var image = surface.Snapshot();
        float top = BackgroundArt.TopOf(svg);
        var (from, to) = ImageRows.Solid(image);
        return new Strip([.. ImageRows.Drawn(image).Select(rows => (image.Subset(new SKRectI(0, rows.From, width, rows.To)), rows.From))], top, top + from / scale, top + to / scale);
    }

    /// <summary>The heights between which a layer hides all behind it.</summary>
    public (float Top, float Bottom) Solid(BackgroundLayer layer) => (strips[(int)layer].SolidTop, strips[(int)layer].SolidBottom);

    static SKSurface Surface(int width, int height, SKColorType colours) =>
        SKSurface.Create(new SKImageInfo(width, height, colours)) ?? throw new InvalidOperationException("No memory for a background tile");

    /// <summary>
    /// Fills the canvas from edge to edge. The canvas stands at the ground line with y downwards, as for any picture;
    /// x is where the middle of a tile lies. Allocates nothing.
    /// </summary>
    public void Draw(SKCanvas canvas, BackgroundLayer layer, float x, SKPaint? paint = null)
    {
        var (pieces, top, _, _) = strips[(int)layer];
        var view = canvas.TotalMatrix;
        var clip = canvas.DeviceClipBounds;
        // At the scale of the bitmap one pixel is one pixel; only a zoomed camera stretches it.
        bool exact = MathF.Abs(view.ScaleX - Scale) < 0.0005f;
        float zoom = exact ? 1 : view.ScaleX / Scale;
        float width = exact ? Width : MathF.Round(Width * zoom);
        float left = MathF.Round(view.TransX + (x - BackgroundArt.TileWidth / 2) * view.ScaleX), y = MathF.Round(view.TransY + top * view.ScaleY);
        left -= MathF.Ceiling((left - clip.Left) / width) * width;

        canvas.Save();
        canvas.ResetMatrix();
        for (; left < clip.Right; left += width)
            foreach (var (image, row) in pieces)
                canvas.DrawImage(image, SKRect.Create(left, y + row * zoom, width, image.Height * zoom), exact ? SKSamplingOptions.Default : new SKSamplingOptions(SKFilterMode.Linear), paint);
        canvas.Restore();
    }

    public void Dispose()
    {
        IsDisposed = true;
        foreach (var (image, _) in strips.SelectMany(strip => strip.Pieces)) image.Dispose();
    }
}
