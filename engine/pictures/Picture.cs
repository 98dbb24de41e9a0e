using System.Numerics;
using SkiaSharp;

namespace AshenBloom.Engine;

public enum Side { Left, Right, Top, Bottom }

/// <summary>
/// Shows a picture file. Frames (ui/button, ui/panel …) stretch to the size; anything else keeps its shape and fits into it.
/// One number of the size may be 0: it follows from the other.
/// </summary>
public class Picture : Visual
{
    private string? _sprite;

    /// <summary>"icons/menu-sword"; nothing shows while it is empty.</summary>
    public string Sprite
    {
        get => _sprite ?? (Index >= 0 && Index < Sprites.Length ? Sprites[Index] : "");
        set => _sprite = value;
    }

    /// <summary>Pictures to choose from with <see cref="Index"/>, such as dim and lit.</summary>
    public string[] Sprites { get; set; } = [];

    public int Index { get; set; }

    /// <summary>"wood", "leaf", "#F08A3C>#4FA7D8" …</summary>
    public string Colours { get; set; } = "";

    public bool Flip { get; set; }

    /// <summary>Shows only this share of the picture.</summary>
    public float Fill { get; set; } = 1;

    /// <summary>Where the filling begins.</summary>
    public Side FillFrom { get; set; }

    /// <summary>Fills the whole size, whatever the picture's shape.</summary>
    public bool Stretch { get; set; }

    /// <summary>The file's own origin lies on the node, not the picture's middle: for things that stand on the ground.</summary>
    public bool OwnOrigin { get; set; }

    protected internal override void Draw(SKCanvas canvas, in Brush brush)
    {
        string sprite = Sprite;
        if (string.IsNullOrEmpty(sprite) || Fill <= 0) return;
        float alpha = Alpha * brush.Alpha * Colour.Alpha / 255;
        var tint = Colour.WithAlpha(255);
        bool frame = Size.X > 0 && Size.Y > 0 && Pictures.IsFrame(sprite);
        var box = Box(sprite, frame);

        // A frame that fills becomes shorter and keeps its round end; a picture is uncovered.
        if (frame && Fill < 1) box = Part(box);
        bool changed = Flip || Fill < 1;
        if (changed) canvas.Save();
        if (!frame && Fill < 1) canvas.ClipRect(Part(box));
        if (Flip) canvas.Scale(-1, 1);
        if (frame) Pictures.Frame(canvas, sprite, box, Colours, alpha, tint);
        else Pictures.Draw(canvas, sprite, box, Colours, alpha, tint);
        if (changed) canvas.Restore();
        if (brush.World.Developer && Pictures.IsMissing(sprite)) Mark(canvas, sprite, box.Width);
    }

    public override Vector2 ShownSize => (Size.X > 0 && Size.Y > 0) || string.IsNullOrEmpty(Sprite) ? Size : Fit(Pictures.Size(Sprite));

    protected internal override SKRect Solid
    {
        get
        {
            string sprite = Sprite;
            if (string.IsNullOrEmpty(sprite) || Flip || Fill < 1 || Alpha < 1 || Colour.Alpha < 255) return SKRect.Empty;
            var (top, bottom) = Pictures.Solid(sprite, Colours);
            if (top >= bottom || Pictures.IsFrame(sprite)) return SKRect.Empty;
            var box = Box(sprite, frame: false);
            return box with { Top = box.Top + box.Height * top, Bottom = box.Top + box.Height * bottom };
        }
    }

    private SKRect Box(string sprite, bool frame)
    {
        var size = frame || Stretch ? Size : Fit(Pictures.Size(sprite));
        var box = SKRect.Create(-size.X / 2, -size.Y / 2, size.X, size.Y);
        if (OwnOrigin)
        {
            var area = Pictures.Area(sprite);
            box.Location = new(area.Left * size.X / area.Width, area.Top * size.Y / area.Height);
        }
        return box;
    }

    private static void Mark(SKCanvas canvas, string name, float width)
    {
        using var text = new TextLayout(name, TextStyle.Named("danger"), new(14, Width: Math.Max(width, 40)));
        text.Draw(canvas, 0, 0);
    }

    private Vector2 Fit(SKSize own)
    {
        float byWidth = Size.X / own.Width, byHeight = Size.Y / own.Height;
        float scale = Size == Vector2.Zero ? 1 : Size.X == 0 ? byHeight : Size.Y == 0 ? byWidth : MathF.Min(byWidth, byHeight);
        return new(own.Width * scale, own.Height * scale);
    }

    private SKRect Part(SKRect box) => FillFrom switch
    {
        Side.Left => box with { Right = box.Left + box.Width * Fill },
        Side.Right => box with { Left = box.Right - box.Width * Fill },
        Side.Top => box with { Bottom = box.Top + box.Height * Fill },
        _ => box with { Top = box.Bottom - box.Height * Fill },
    };
}
