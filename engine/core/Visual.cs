using System.Numerics;
using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>What a visual needs to know while it draws.</summary>
/// <param name="PixelScale">Device pixels per unit at this node: bake pictures at size × this.</param>
/// <param name="Alpha">Faded by the nodes above, from 0 to 1.</param>
public readonly record struct Brush(World World, float PixelScale, float Alpha);

/// <summary>
/// A component that can be seen. When it draws, the canvas' origin is the node's place, one unit is
/// one canvas unit, x runs right and y DOWN, as in picture files. Drawing allocates nothing.
/// </summary>
public abstract class Visual : Component
{
    /// <summary>Multiplies the colours; its alpha fades.</summary>
    public SKColor Colour { get; set; } = SKColors.White;

    /// <summary>0 to 1, kept apart from the colour's byte so that slow fades stay smooth.</summary>
    public float Alpha { get; set; } = 1;

    /// <summary>The box around the node's place; 0 means: as large as what is drawn.</summary>
    public Vector2 Size { get; set; }

    protected internal abstract void Draw(SKCanvas canvas, in Brush brush);
}
