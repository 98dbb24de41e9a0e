using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>How the units of a canvas lie on the pixels of the screen at one moment.</summary>
internal readonly struct PixelGrid
{
    private readonly SKMatrix matrix;

    /// <summary>Pixels in a unit.</summary>
    public readonly float ScaleX, ScaleY;

    /// <summary>Not turned: edges can lie exactly between two pixels.</summary>
    public readonly bool Upright;

    public PixelGrid(SKCanvas canvas)
    {
        matrix = canvas.TotalMatrix;
        Upright = matrix.SkewX == 0 && matrix.SkewY == 0;
        ScaleX = Upright ? Math.Abs(matrix.ScaleX) : MathF.Sqrt(matrix.ScaleX * matrix.ScaleX + matrix.SkewY * matrix.SkewY);
        ScaleY = Upright ? Math.Abs(matrix.ScaleY) : MathF.Sqrt(matrix.SkewX * matrix.SkewX + matrix.ScaleY * matrix.ScaleY);
    }

    public bool Empty => !(ScaleX > 1e-4f && ScaleY > 1e-4f);

    /// <summary>The nearest place, in units, that lies on the corner of a pixel.</summary>
    public float SnapX(float x) => Upright ? (MathF.Round(x * matrix.ScaleX + matrix.TransX) - matrix.TransX) / matrix.ScaleX : x;
    public float SnapY(float y) => Upright ? (MathF.Round(y * matrix.ScaleY + matrix.TransY) - matrix.TransY) / matrix.ScaleY : y;

    /// <summary>A length in units made a whole number of pixels.</summary>
    public static int Pixels(float length, float scale) => Math.Max(1, (int)MathF.Round(length * scale));
}
