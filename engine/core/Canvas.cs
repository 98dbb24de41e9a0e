using System.Numerics;
using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>The interface's canvas: origin in the middle, y up, this size in any window.</summary>
public static class Canvas
{
    public const float Width = 720, Height = 1280;
}

/// <summary>Looks at the world half of a scene; its node's place is the middle of the picture.</summary>
public sealed class Camera : Component
{
    /// <summary>Node that the camera sits on; it may move by itself while the world stays.</summary>
    public Node Eye { get; set; } = null!;

    /// <summary>World units from the middle to the upper edge.</summary>
    public float HalfHeight { get; set; } = Canvas.Height / 2;

    public float PixelsPerUnit => Canvas.Height / 2 / HalfHeight;
}

/// <summary>Cuts off what its node's children show outside its box (lists that scroll).</summary>
public sealed class Viewport : Component
{
    public Vector2 Size { get; set; }
}

public sealed partial class World
{
    /// <summary>Device pixels per canvas unit, as last drawn.</summary>
    public float CanvasScale { get; internal set; } = 1;

    /// <summary>Where the canvas lies in a surface of this size.</summary>
    public SKRect CanvasBox(int width, int height)
    {
        float scale = Math.Min(width / Canvas.Width, height / Canvas.Height);
        float w = Canvas.Width * scale, h = Canvas.Height * scale;
        return SKRect.Create((width - w) / 2, (height - h) / 2, w, h);
    }
}
