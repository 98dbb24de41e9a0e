using SkiaSharp;
using Svg.Skia;

namespace AshenBloom.Engine;

/// <summary>One picture in one set of colours, and the pixel copies made of it so far.</summary>
internal sealed class PictureSource(string name, PictureFile file, string swaps)
{
    // Its reading is the slow part, so it waits for the first drawing or for a preload.
    private readonly Lazy<SKPicture> _shapes = new(() => Read(name, file, swaps));

    public PictureFile File => file;
    public List<Copy> Copies { get; } = [];

    /// <summary>Where nothing shines through from edge to edge, as shares of the height; known once it has been baked.</summary>
    public (float Top, float Bottom) Solid { get; private set; }

    /// <summary>The picture at one size in pixels; made when that size is wanted again.</summary>
    public sealed class Copy(int width, int height)
    {
        public readonly int Width = width, Height = height;
        public SKImage? Image;
        public long LastUse;
        public long Bytes => Image == null ? 0 : 4L * Width * Height;
    }

    public void Prepare() => _ = _shapes.Value;

    private static SKPicture Read(string name, PictureFile file, string swaps)
    {
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(SKRect.Create(file.Area.Size));
        try
        {
            using var reader = new SKSvg();
            // The reader owns what it returns, so the drawing is recorded once more to outlive it.
            if ((file.Drawn ?? reader.FromSvg(file.IsMissing ? file.Svg : Colours.Swap(file.Svg, swaps))) is { } drawn)
            {
                canvas.Scale(file.Area.Width / drawn.CullRect.Width, file.Area.Height / drawn.CullRect.Height);
                canvas.Translate(-drawn.CullRect.Left, -drawn.CullRect.Top);
                canvas.DrawPicture(drawn);
            }
        }
        catch (Exception fault)
        {
            Assets.Report($"Picture {name} can't be drawn: {fault.Message}");
        }
        return recorder.EndRecording();
    }

    /// <summary>Draws the shapes themselves: sharp at any size, but slower than a copy.</summary>
    public void DrawShapes(SKCanvas canvas, SKRect box, SKPaint? paint)
    {
        canvas.Save();
        canvas.ClipRect(box);
        canvas.Translate(box.Left, box.Top);
        canvas.Scale(box.Width / file.Area.Width, box.Height / file.Area.Height);
        canvas.DrawPicture(_shapes.Value, paint);
        canvas.Restore();
    }

    public SKImage Bake(int width, int height)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        DrawShapes(surface.Canvas, new SKRect(0, 0, width, height), null);
        var image = surface.Snapshot();
        var (from, to) = ImageRows.Solid(image);
        Solid = (from / (float)height, to / (float)height);
        // What filters made (a weapon's pale rim) would be kept, up to 128 MB, and nobody wants it twice.
        SKGraphics.PurgeResourceCache();
        return image;
    }
}
