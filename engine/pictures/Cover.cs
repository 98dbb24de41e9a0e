/*
 * Paints a rectangle, rounded if Radius is set, centred on its own origin. Solid names the box
 * only while corners, blend, alpha and colour let nothing show through, and is empty otherwise.
 */
using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>Fills its size with its colour: veils, flashes, plain pieces.</summary>
public sealed class Cover : Visual
{
    private readonly SKPaint _paint = new() { IsAntialias = true };

    public float Radius { get; set; }

    /// <summary>How its colour meets what lies below.</summary>
    public SKBlendMode Blend { get => _paint.BlendMode; set => _paint.BlendMode = value; }

    private SKRect Box => SKRect.Create(-Size.X / 2, -Size.Y / 2, Size.X, Size.Y);

    protected internal override SKRect Solid => Radius > 0 || Blend != SKBlendMode.SrcOver || Alpha < 1 || Colour.Alpha < 255 ? SKRect.Empty : Box;

    protected internal override void Draw(SKCanvas canvas, in Brush brush)
    {
        float alpha = Alpha * brush.Alpha * Colour.Alpha;
        // Alpha is on the scale of 255 here, and less than 0.5 would round to 0. Half of 255 is
        // 127.5 and is stored as 128.
        if (alpha < 0.5f) return;
        _paint.Color = Colour.WithAlpha((byte)(alpha + 0.5f));
        if (Radius > 0) canvas.DrawRoundRect(Box, Radius, Radius, _paint);
        else canvas.DrawRect(Box, _paint);
    }
}
