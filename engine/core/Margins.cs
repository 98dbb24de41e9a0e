/*
 * Colours the bars that stay free beside, or above and below, the picture from the picture's own
 * edges. Draw runs once the frame is painted: about every quarter second Look shrinks a strip
 * along each of the two edges to twelve colours and moves the stored ones towards them, and Fill
 * paints both bars from what is stored. Frame and bars are in window pixels, so the canvas must
 * come without a transform or clip of its own.
 */
using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>
/// Fills what a window has beside the canvas: the colours along the picture's edges run on into it, soft and dimmed, and
/// follow what happens there at their leisure.
/// </summary>
internal sealed class Margins
{
    private const int Bands = 12;
    private const double Pause = 0.25;
    private const float Depth = 0.08f, Follow = 0.2f, Dim = 0.62f, FarDim = 0.4f;

    // Of each of both edges, from end to end
    private readonly float[,,] _colours = new float[2, Bands, 3];
    private readonly SKColor[] _shown = new SKColor[Bands];
    private readonly SKBitmap _sample = new(new SKImageInfo(1, Bands, SKColorType.Rgba8888, SKAlphaType.Opaque));
    private readonly SKPaint _paint = new();
    private double _looked = double.NegativeInfinity;
    private (IntPtr, int, int) _drawn;
    private bool _any;

    public void Draw(SKCanvas canvas, int width, int height, SKRect frame, double time)
    {
        bool beside = frame.Left > 0.5f, above = frame.Top > 0.5f;
        if (!beside && !above) return;
        // A time before the last look counts as due too; otherwise a clock that begins again at 0
        // would freeze the colours until it had caught up.
        bool look = time - _looked >= Pause || time < _looked;
        // Memory keeps what was drawn; a graphics card's next picture may be another one.
        var drawn = (canvas.Surface?.Handle ?? 0, width, height);
        // Without a graphics context the pixels of the last call are still there, because Painter
        // clears only inside the frame. Nothing needs painting until the next look, another size
        // or another surface.
        if (!look && canvas.Context == null && drawn == _drawn) return;
        _drawn = drawn;
        if (look && canvas.Surface is { } surface)
        {
            _looked = time;
            for (int edge = 0; edge < 2; edge++) Look(surface, frame, edge, beside);
            _any = true;
        }
        for (int edge = 0; edge < 2; edge++)
        {
            var box = (beside, edge) switch
            {
                (true, 0) => new SKRect(0, 0, frame.Left, height),
                (true, _) => new SKRect(frame.Right, 0, width, height),
                (_, 0) => new SKRect(0, 0, width, frame.Top),
                _ => new SKRect(0, frame.Bottom, width, height),
            };
            Fill(canvas, box, edge, beside);
        }
    }

    private void Look(SKSurface surface, SKRect frame, int edge, bool beside)
    {
        float deep = Depth * (beside ? frame.Width : frame.Height);
        var strip = (beside, edge) switch
        {
            (true, 0) => new SKRect(frame.Left, frame.Top, frame.Left + deep, frame.Bottom),
            (true, _) => new SKRect(frame.Right - deep, frame.Top, frame.Right, frame.Bottom),
            (_, 0) => new SKRect(frame.Left, frame.Top, frame.Right, frame.Top + deep),
            _ => new SKRect(frame.Left, frame.Bottom - deep, frame.Right, frame.Bottom),
        };
        using var picture = surface.Snapshot(SKRectI.Floor(strip));
        using (var small = new SKCanvas(_sample))
        {
            // The bands always lie one below the other.
            if (!beside) small.Concat(new SKMatrix(0, 1, 0, Bands, 0, 0, 0, 0, 1));
            // For bars above and below, the matrix swaps the axes: the strip's x from 0 to 1
            // becomes y from 0 to 12, so its left end lands in band 0. The mipmaps blend the whole
            // strip into each pixel instead of picking a few points.
            small.DrawImage(picture, beside ? new SKRect(0, 0, 1, Bands) : new SKRect(0, 0, 1, 1), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        }
        for (int band = 0; band < Bands; band++)
        {
            var seen = _sample.GetPixel(0, band);
            ReadOnlySpan<byte> parts = [seen.Red, seen.Green, seen.Blue];
            for (int part = 0; part < 3; part++)
            {
                ref float colour = ref _colours[edge, band, part];
                // The first look takes the colours as they are; later ones go a fifth of the way,
                // so 100 with 200 seen becomes 120, then 136.
                colour += (parts[part] - colour) * (_any ? Follow : 1);
            }
        }
    }

    private void Fill(SKCanvas canvas, SKRect box, int edge, bool beside)
    {
        for (int band = 0; band < Bands; band++)
            _shown[band] = new((byte)(_colours[edge, band, 0] * Dim), (byte)(_colours[edge, band, 1] * Dim), (byte)(_colours[edge, band, 2] * Dim));
        using var along = SKShader.CreateLinearGradient(new(0, 0), beside ? new(0, box.Height) : new(box.Width, 0), _shown, SKShaderTileMode.Clamp);
        _paint.Shader = along;
        canvas.DrawRect(box, _paint);

        var near = beside ? new SKPoint(edge == 0 ? box.Right : box.Left, 0) : new SKPoint(0, edge == 0 ? box.Bottom : box.Top);
        var far = beside ? new SKPoint(edge == 0 ? box.Left : box.Right, 0) : new SKPoint(0, edge == 0 ? box.Top : box.Bottom);
        // Black deepens from about 16% at the picture to about 60% at the window's edge, on top of
        // the dimmed colours.
        using var away = SKShader.CreateLinearGradient(near, far, [SKColors.Black.WithAlpha(40), SKColors.Black.WithAlpha((byte)(255 * (1 - FarDim)))], SKShaderTileMode.Clamp);
        _paint.Shader = away;
        canvas.DrawRect(box, _paint);
        _paint.Shader = null;
    }
}
