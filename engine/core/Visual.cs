using System.Numerics;
using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>What a visual needs to know while it draws.</summary>
/// <param name="PixelScale">Device pixels per unit at this node: bake pictures at size × this.</param>
/// <param name="Alpha">Faded by the nodes above, from 0 to 1.</param>
/// <param name="Zoom">What the camera has to do with that scale; 1 on the screen.</param>
public readonly record struct Brush(World World, float PixelScale, float Alpha, float Zoom = 1)
{
    /// <summary>The same for what passes by so fast that it needn't be sharper when the camera closes in for a moment.</summary>
    public float FleetingScale => PixelScale / MathF.Max(1, Zoom);
}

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

    /// <summary>How large it really shows, where the size leaves a side open.</summary>
    public virtual Vector2 ShownSize => Size;

    protected internal abstract void Draw(SKCanvas canvas, in Brush brush);

    /// <summary>A box that nothing behind shines through while the visual isn't faded; empty if there is none, or if it isn't known yet.</summary>
    protected internal virtual SKRect Solid => SKRect.Empty;
}
