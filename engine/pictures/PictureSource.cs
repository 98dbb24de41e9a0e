using System.Globalization;
using System.Text.RegularExpressions;
using SkiaSharp;
using Svg.Skia;

namespace AshenBloom.Engine;

/// <summary>One picture file in one set of colours, and the pixel copies made of it so far.</summary>
internal sealed partial class PictureSource
{
    private const string StandIn = """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 48 48" data-slice="16"><rect x="2" y="2" width="44" height="44" rx="12" fill="#6E6478" fill-opacity=".35"/></svg>""";

    private readonly SKPicture _picture;
    public readonly SKRect Area;
    public readonly float SliceX, SliceY;

    /// <summary>The upper left corner, seen from the file's own origin.</summary>
    public readonly SKPoint Corner;

    public readonly List<Copy> Copies = [];

    /// <summary>The picture at one size in pixels; made when that size is wanted again.</summary>
    public sealed class Copy(int width, int height)
    {
        public readonly int Width = width, Height = height;
        public SKImage? Image;
        public long LastUse;
        public long Bytes => Image == null ? 0 : 4L * Width * Height;
    }

    /// <summary>A picture that the program draws itself.</summary>
    public PictureSource(SKPicture drawn) => (_picture, Area) = (drawn, drawn.CullRect);

    public PictureSource(string? svg, string swaps)
    {
        svg = Colours.Swap(svg ?? StandIn, swaps);
        using var reader = new SKSvg();
        // The reader owns what it returns, so the drawing is recorded once more to outlive it.
        var drawn = reader.FromSvg(svg) ?? throw new InvalidDataException("An empty picture");
        Area = drawn.CullRect;
        using var recorder = new SKPictureRecorder();
        recorder.BeginRecording(Area).DrawPicture(drawn);
        _picture = recorder.EndRecording();
        var corner = ViewBox().Match(svg);
        if (corner.Success)
            Corner = new SKPoint(float.Parse(corner.Groups[1].Value, CultureInfo.InvariantCulture), float.Parse(corner.Groups[2].Value, CultureInfo.InvariantCulture));
        var slice = Slice().Match(svg);
        if (!slice.Success) return;
        var corners = slice.Groups[1].Value.Split(' ');
        SliceX = float.Parse(corners[0], CultureInfo.InvariantCulture);
        SliceY = float.Parse(corners[^1], CultureInfo.InvariantCulture);
    }

    /// <summary>Draws the shapes themselves: sharp at any size, but slower than a copy.</summary>
    public void DrawShapes(SKCanvas canvas, SKRect box, SKPaint? paint)
    {
        canvas.Save();
        canvas.ClipRect(box);
        canvas.Translate(box.Left, box.Top);
        canvas.Scale(box.Width / Area.Width, box.Height / Area.Height);
        canvas.Translate(-Area.Left, -Area.Top);
        canvas.DrawPicture(_picture, paint);
        canvas.Restore();
    }

    public SKImage Bake(int width, int height)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height));
        DrawShapes(surface.Canvas, new SKRect(0, 0, width, height), null);
        return surface.Snapshot();
    }

    [GeneratedRegex(@"viewBox=""(\S+) (\S+)")]
    private static partial Regex ViewBox();

    [GeneratedRegex("data-slice=\"([^\"]+)\"")]
    private static partial Regex Slice();
}
