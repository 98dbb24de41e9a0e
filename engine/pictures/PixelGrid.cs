using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>How the units of a canvas lie on the pixels of the screen at one moment.</summary>
internal readonly struct PixelGrid
{
    private readonly SKMatrix _matrix;

    /// <summary>Pixels in a unit.</summary>
    public readonly float ScaleX, ScaleY;

    /// <summary>Not turned: edges can lie exactly between two pixels.</summary>
    public readonly bool Upright;

    public PixelGrid(SKCanvas canvas)
    {
        _matrix = canvas.TotalMatrix;
        Upright = _matrix.SkewX == 0 && _matrix.SkewY == 0;
        ScaleX = Upright ? Math.Abs(_matrix.ScaleX) : MathF.Sqrt(_matrix.ScaleX * _matrix.ScaleX + _matrix.SkewY * _matrix.SkewY);
        ScaleY = Upright ? Math.Abs(_matrix.ScaleY) : MathF.Sqrt(_matrix.SkewX * _matrix.SkewX + _matrix.ScaleY * _matrix.ScaleY);
    }

    public bool Empty => !(ScaleX > 1e-4f && ScaleY > 1e-4f);

    /// <summary>The nearest place, in units, that lies on the corner of a pixel.</summary>
    public float SnapX(float x) => Upright ? (MathF.Round(x * _matrix.ScaleX + _matrix.TransX) - _matrix.TransX) / _matrix.ScaleX : x;
    public float SnapY(float y) => Upright ? (MathF.Round(y * _matrix.ScaleY + _matrix.TransY) - _matrix.TransY) / _matrix.ScaleY : y;

    /// <summary>A length in units made a whole number of pixels.</summary>
    public static int Pixels(float length, float scale) => Math.Max(1, (int)MathF.Round(length * scale));
}
