using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>Draws a pop-up on its way as one picture, because frames and texts at ever new sizes would tremble.</summary>
internal sealed class PopupLayer
{
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    private readonly SKPaint _paint = new();
    private SKBitmap? _pixels;
    private SKCanvas? _canvas;
    private SKRectI _box;
    private SKMatrix _motion;
    private bool _busy, _used;

    /// <summary>Where to draw the pop-up: at its place and size, as if it stood still.</summary>
    public SKCanvas Begin(SKCanvas canvas, (float Size, float Alpha) look)
    {
        var colour = SKColors.White.WithAlpha((byte)(255 * look.Alpha));
        var scale = SKMatrix.CreateScale(look.Size, look.Size);
        // A graphics card has layers of its own; so has a pop-up on another one's way, which is rare.
        if (_busy || canvas.Context != null)
        {
            using var filter = SKImageFilter.CreateMatrix(scale, Smooth);
            using var paint = new SKPaint { Color = colour, ImageFilter = filter };
            canvas.SaveLayer(paint);
            return canvas;
        }

        // Without a card, a layer's new memory in every frame would cost more than all that is drawn into it.
        var place = canvas.TotalMatrix;
        _busy = _used = true;
        _paint.Color = colour;
        _motion = place.PreConcat(scale).PreConcat(place.Invert());
        _box = canvas.DeviceClipBounds;
        if (_pixels?.Width != _box.Width || _pixels.Height != _box.Height)
        {
            Free();
            _canvas = new SKCanvas(_pixels = new SKBitmap(new SKImageInfo(_box.Width, _box.Height)));
        }
        _canvas!.Clear();
        _canvas.SetMatrix(SKMatrix.CreateTranslation(-_box.Left, -_box.Top).PreConcat(place));
        return _canvas;
    }

    public void End(SKCanvas canvas, SKCanvas layer)
    {
        if (layer == canvas)
        {
            canvas.Restore();
            return;
        }
        canvas.SetMatrix(_motion);
        using var pixels = _pixels!.PeekPixels();
        using var image = SKImage.FromPixels(pixels); // shares them
        // Its edges run on, or a veil that is still small would leave the window's edges bright.
        using var endless = image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, Smooth, SKMatrix.CreateTranslation(_box.Left, _box.Top));
        _paint.Shader = endless;
        canvas.DrawPaint(_paint);
        _paint.Shader = null;
        _busy = false;
    }

    /// <summary>Called after each frame: the memory goes when nothing moves any more.</summary>
    public void Tidy()
    {
        if (!_used) Free();
        _used = false;
    }

    private void Free()
    {
        _canvas?.Dispose();
        _pixels?.Dispose();
        (_canvas, _pixels) = (null, null);
    }
}
