using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>Fills its size with its colour: veils, flashes, plain pieces.</summary>
public sealed class Cover : Visual
{
    private readonly SKPaint _paint = new() { IsAntialias = true };

    public float Radius { get; set; }

    protected internal override void Draw(SKCanvas canvas, in Brush brush)
    {
        float alpha = Alpha * brush.Alpha * Colour.Alpha;
        if (alpha < 0.5f) return;
        _paint.Color = Colour.WithAlpha((byte)(alpha + 0.5f));
        var box = SKRect.Create(-Size.X / 2, -Size.Y / 2, Size.X, Size.Y);
        if (Radius > 0) canvas.DrawRoundRect(box, Radius, Radius, _paint);
        else canvas.DrawRect(box, _paint);
    }
}
