using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>
/// What floats in the air of a place: petals, snow, sparks. A set's file says it as
/// <c>data-air="petal 14 -40 30 18"</c>: the speck's picture, how many are seen, wind, fall (units a second), size.
/// </summary>
internal sealed class SceneryAir
{
    private const float Width = 1100, Top = -790, Height = 830;

    private readonly string _sprite;
    private readonly int _count;
    private readonly float _wind, _fall;
    private readonly SKRect _box;
    private readonly bool _turns;

    public SceneryAir(string written)
    {
        var parts = written.Split(' ');
        _sprite = "effects/specks/" + parts[0];
        (_count, _wind, _fall) = (Plain.Int(parts[1]), Plain.Float(parts[2]), Plain.Float(parts[3]));
        var shape = Pictures.Size(_sprite);
        float width = Plain.Float(parts[4]), height = width * shape.Height / shape.Width;
        _box = SKRect.Create(-width / 2, -height / 2, width, height);
        _turns = shape.Width != shape.Height && _fall > MathF.Abs(_wind) / 2;
    }

    /// <summary>Every speck's place follows from the time and the view alone, so nothing is kept and nothing allocated.</summary>
    public void Draw(SKCanvas canvas, double time, float alpha)
    {
        var view = canvas.TotalMatrix;
        float middle = (canvas.DeviceClipBounds.MidX - view.TransX) / view.ScaleX;
        for (int i = 0; i < _count; i++)
        {
            // Golden steps spread the specks evenly without a pattern.
            float chance = i * 0.618034f % 1, other = i * 0.7548777f % 1, near = 0.6f + 0.4f * other;
            float sway = MathF.Sin((float)(time * (0.5 + chance) % (2 * Math.PI)) + i) * 26;
            float x = Wrap(chance * Width + (float)(time * _wind * near % Width) - middle * 0.6f * near, Width) - Width / 2 + sway;
            float y = Wrap(other * 7 % 1 * Height + (float)(time * _fall * near % Height), Height) + Top;
            canvas.Save();
            canvas.Translate(middle + x, y);
            if (_turns) canvas.RotateDegrees((float)(time * (30 + 50 * chance) % 360) + i * 47);
            canvas.Scale(near);
            // It comes and goes softly at the ends of its way.
            float edge = Math.Clamp(Math.Min(y - Top, Top + Height - y) / 90, 0, 1);
            Pictures.Draw(canvas, _sprite, _box, alpha: alpha * edge);
            canvas.Restore();
        }
    }

    private static float Wrap(float value, float length) => value - MathF.Floor(value / length) * length;
}
