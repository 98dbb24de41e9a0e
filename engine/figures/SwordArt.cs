/*
 * Reads a table of swords and paints each row as a vector drawing, stretched from a small stock of
 * outlines. LoadAll turns rows into looks; Draw builds the paths of one look and lays them over
 * each other from back to front, with Shape giving each solid piece its fill, rims and outline.
 * DrawIcon starts from a finished image instead and only turns and fits it. Nothing but the
 * constant tables is kept between calls.
 */
using System.Globalization;
using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>One row of swords.csv.</summary>
public sealed record SwordLook(
    string Hand, string Name, string Blade, float Length, float Width, SKColor Metal,
    string Guard, SKColor Trim, float Grip, SKColor Wrap, string Inlay, SKColor Glow)
{
    /// <summary>
    /// Hand is numbered by the row's place, after the header and empty lines are dropped, so the
    /// first row is weapon/000. A row inserted in the middle renames all that follow; one added at
    /// the end renames none.
    /// </summary>
    public static SwordLook[] LoadAll(string path) => File.ReadLines(path).Skip(1).Where(l => l.Length > 0).Select((line, i) =>
    {
        var c = line.Split(',');
        // Invariant culture reads 0.5 alike on systems that write a decimal comma. An empty or
        // malformed number throws and ends the whole load.
        float Number(int i) => float.Parse(c[i], CultureInfo.InvariantCulture);
        // An empty cell becomes SKColor.Empty, which in Glow means no halo.
        SKColor Color(int i) => c[i] == "" ? SKColor.Empty : SKColor.Parse(c[i]);
        return new SwordLook($"weapon/{i:000}", c[0], c[1], Number(2), Number(3), Color(4), c[5], Color(6), Number(7), Color(8), c[9], Color(10));
    }).ToArray();
}

/// <summary>Draws any weapon from its table row. The hand is at 0,0 and the blade points up.</summary>
public static class SwordArt
{
    private static readonly SKColor Outline = SKColor.Parse("#2A1E33"), Plum = SKColor.Parse("#4A2450");

    // Each blade is one outline, 100 wide and 100 long, standing on 0,0; the row stretches it.
    // Sink says how much of it overlaps the handle: heads of axes and hammers sit on the shaft.
    private static readonly Dictionary<string, (string Path, float Sink)> Blades = new()
    {
        ["straight"] = ("M-44,0 L-50,-84 L0,-100 L50,-84 L44,0 Z", 0),
        ["broad"] = ("M-32,0 L-32,-10 L-50,-74 L0,-100 L50,-74 L32,-10 L32,0 Z", 0),
        ["leaf"] = ("M-26,0 C-24,-22 -50,-38 -50,-60 C-48,-80 -16,-90 0,-100 C16,-90 48,-80 50,-60 C50,-38 24,-22 26,0 Z", 0),
        ["needle"] = ("M-50,0 L-36,-60 L0,-100 L36,-60 L50,0 Z", 0),
        ["saber"] = ("M-50,0 C-54,-34 -40,-76 50,-100 C46,-82 50,-40 28,0 Z", 0),
        ["falcata"] = ("M-34,0 C-20,-24 -50,-44 -46,-72 C-44,-88 -10,-98 24,-100 C56,-78 48,-48 24,-26 C18,-18 22,-8 24,0 Z", 0),
        ["flame"] = ("M-36,0 C-74,-14 -10,-24 -36,-40 C-62,-56 -12,-62 -32,-78 C-36,-88 -8,-92 4,-100 C14,-90 50,-86 38,-72 C10,-60 74,-50 44,-36 C10,-22 66,-12 36,0 Z", 0),
        ["saw"] = ("M-40,0 L-50,-80 L10,-100 L50,-82 L28,-76 L48,-62 L26,-57 L46,-42 L24,-37 L44,-22 L26,-16 L34,0 Z", 0),
        ["cleaver"] = ("M-40,0 L-50,-92 L10,-100 L20,-88 L50,-92 L46,-26 L16,-14 L16,0 Z", 0),
        ["crystal"] = ("M-24,0 L-50,-30 L-34,-72 L6,-100 L30,-78 L50,-44 L26,-12 L24,0 Z", 0),
        ["fork"] = ("M-32,0 L-46,-64 L-50,-100 L-6,-72 L6,-72 L50,-100 L46,-64 L32,0 Z", 0),
        ["thorn"] = ("M-30,0 L-34,-24 L-66,-36 L-34,-44 L-32,-76 L0,-100 L30,-66 L34,-60 L68,-66 L36,-42 L30,0 Z", 0),
        ["spear"] = ("M-16,0 L-50,-34 C-34,-50 -16,-80 0,-100 C16,-80 34,-50 50,-34 L16,0 Z", .06f),
        ["axe"] = ("M-26,-70 L-26,-34 C-6,-34 8,-22 18,0 C64,-22 64,-82 18,-100 C8,-84 -6,-70 -26,-70 Z", .95f),
        ["twinaxe"] = ("M0,-68 C14,-72 24,-84 30,-100 C58,-74 58,-30 30,-4 C24,-20 14,-34 0,-36 C-14,-34 -24,-20 -30,-4 C-58,-30 -58,-74 -30,-100 C-24,-84 -14,-72 0,-68 Z", .9f),
        ["hammer"] = ("M-50,-6 L-50,-94 L-28,-100 L-24,-84 L24,-84 L28,-100 L50,-94 L50,-6 L28,0 L24,-16 L-24,-16 L-28,0 Z", .92f),
        ["scythe"] = ("M-12,0 L-14,-62 C20,-108 74,-104 98,-30 C70,-66 36,-62 14,-34 L12,0 Z", .55f),
    };

    /// <summary>
    /// Unlike blades, guards are in final units around 0,0 and are only moved to the top of the
    /// grip, so a bar is 44 wide on every weapon.
    /// </summary>
    private static readonly Dictionary<string, string> Guards = new()
    {
        ["none"] = "",
        ["bar"] = "M-22,-5 L22,-5 L22,5 L-22,5 Z",
        ["wings"] = "M0,-6 C10,-6 18,-10 27,-18 C28,-4 18,7 0,7 C-18,7 -28,-4 -27,-18 C-18,-10 -10,-6 0,-6 Z",
        ["horns"] = "M0,-7 L14,-5 C22,-6 26,0 25,10 C19,5 12,6 0,7 C-12,6 -19,5 -25,10 C-26,0 -22,-6 -14,-5 Z",
        ["disc"] = "M-17,0 C-17,-9 17,-9 17,0 C17,9 -17,9 -17,0 Z",
        ["petals"] = "M0,-12 C7,-12 9,-7 9,-4 C14,-12 26,-8 24,1 C22,9 10,8 6,5 C4,9 -4,9 -6,5 C-10,8 -22,9 -24,1 C-26,-8 -14,-12 -9,-4 C-9,-7 -7,-12 0,-12 Z",
        ["collar"] = "M-9,-6 L9,-6 L9,6 L-9,6 Z",
    };

    /// <summary>
    /// Room for a drawing in weapon units: 220 above the hand, 80 below, 110 to either side. Draw
    /// doesn't clip to it.
    /// </summary>
    public static SKRect Area { get; } = new(-110, -220, 110, 80);

    /// <summary>
    /// Y grows downwards, so top is the negative end of the grip, where blade and guard attach: a
    /// grip of 20 runs from -10 to 10, one of 80 from -50 to 30.
    /// </summary>
    public static void Draw(SKCanvas canvas, SwordLook look)
    {
        // A long shaft is held near its lower third, a short grip in the middle.
        float below = look.Grip / 2 - MathF.Max(0, look.Grip - 30) * 0.2f, top = below - look.Grip;
        var (shape, sink) = Blades[look.Blade];
        // Sink pushes the foot of the blade down over the grip by a share of its length: an axe
        // head 40 long starts 38 below the top and reaches only 2 above it.
        using var blade = Parse(shape, look.Width / 100, look.Length / 100, top + look.Length * sink);
        using var guard = Parse(Guards[look.Guard], 1, 1, top);
        using var grip = Build(p => p.AddRoundRect(new SKRoundRect(new SKRect(-6.5f, top - (sink > 0.5f ? 6 : 0), 6.5f, below), 3)));

        if (look.Glow != SKColor.Empty)
        {
            using var halo = new SKPaint { Color = look.Glow.WithAlpha(170), IsAntialias = true, Style = SKPaintStyle.StrokeAndFill, StrokeWidth = 12, StrokeJoin = SKStrokeJoin.Round, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5) };
            canvas.DrawPath(blade, halo);
        }

        Shape(canvas, grip, look.Wrap, 2.5f, 4.5f);
        using (var wrap = Line(3))
            for (float y = below - 5; y > MathF.Max(top + 6, below - 34); y -= 8) canvas.DrawLine(-5, y, 5, y - 4, wrap);
        // Narrow blades get thinner rims, 4.8 for a width of 20, so that light and shadow leave
        // some metal between them; from about 30 on it stays at 7.
        Shape(canvas, blade, look.Metal, MathF.Min(7, look.Width * 0.24f));
        DrawInlay(canvas, blade, look);
        Shape(canvas, guard, look.Trim, 3);

        using var pommel = Build(p => p.AddCircle(0, below + 3, look.Grip > 60 ? 5.5f : 7));
        Shape(canvas, pommel, look.Trim, 2.5f);
        if (look.Guard is "wings" or "petals" or "horns")
        {
            using var gem = Build(p => p.AddCircle(0, top, 5));
            Shape(canvas, gem, look.Glow == SKColor.Empty ? look.Wrap : look.Glow, 2, 3);
        }
    }

    /// <summary>Fits a drawn weapon into a square, blade towards the upper right.</summary>
    public static void DrawIcon(SKCanvas canvas, SwordLook look, FigurePart part, SKRect box)
    {
        var turn = SKMatrix.CreateRotationDegrees(45);
        var solid = part.Box;
        if (look.Glow != SKColor.Empty) solid.Inflate(-12, -12); // the halo may reach past the frame
        // The turned corners are empty, so the box can be overfilled a little.
        var turned = turn.MapRect(solid);
        // The first limit keeps small weapons small: in a box 110 wide, a turned size of 220 gives
        // 0.56, while 100 would give 1.12 and is held at 1.
        float scale = MathF.Min(box.Width / 110, 1.12f * box.Width / MathF.Max(turned.Width, turned.Height));
        canvas.Save();
        // The last call applies first: the image is turned, its turned middle brought to 0,0, then
        // scaled and moved to the middle of the box.
        canvas.Translate(box.MidX, box.MidY);
        canvas.Scale(scale);
        canvas.Translate(-turned.MidX, -turned.MidY);
        canvas.Concat(turn);
        canvas.DrawImage(part.Sheet, part.Source, part.Box, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        canvas.Restore();
    }

    /// <summary>A filled outline with one hard shadow at the lower right and one light edge at the upper left.</summary>
    private static void Shape(SKCanvas canvas, SKPath path, SKColor color, float depth, float outline = 5)
    {
        if (path.IsEmpty) return;
        using var fill = new SKPaint { Color = color, IsAntialias = true };
        canvas.DrawPath(path, fill);

        // The part of the shape that a copy of itself, pushed away from the light, no longer covers.
        void Rim(float shift, SKColor rimColor)
        {
            using var moved = new SKPath(path);
            moved.Transform(SKMatrix.CreateTranslation(shift, shift * 0.6f));
            using var rim = path.Op(moved, SKPathOp.Difference);
            fill.Color = rimColor;
            if (rim != null) canvas.DrawPath(rim, fill);
        }
        // A negative shift moves the copy to the upper left, so the lower right stays uncovered
        // and turns dark; the positive one does the reverse, a fifth narrower.
        Rim(-depth, Mix(color, Plum, 0.48f));
        Rim(depth * 0.8f, Mix(color, SKColors.White, 0.6f));

        using var line = Line(outline);
        canvas.DrawPath(path, line);
    }

    /// <summary>Ornament along the middle of the blade, whatever way the blade bends.</summary>
    private static void DrawInlay(SKCanvas canvas, SKPath blade, SwordLook look)
    {
        if (look.Inlay == "") return;
        var box = blade.Bounds;
        SKPoint Middle(float part)
        {
            // A strip one unit high is cut from the blade and the centre of the cut taken, so the
            // points follow a bend. With a box from -110 to -10, part 0.2 cuts at -30.
            using var slice = Build(p => p.AddRect(SKRect.Create(box.Left, box.Bottom - box.Height * part, box.Width, 1)));
            using var cut = blade.Op(slice, SKPathOp.Intersect);
            return new SKPoint(cut.Bounds.MidX, cut.Bounds.MidY);
        }

        using var ink = Line(3);
        ink.Color = look.Glow == SKColor.Empty ? Mix(look.Metal, Plum, 0.6f) : Mix(look.Glow, SKColors.White, 0.35f);
        using var path = new SKPathBuilder();
        // A name without a case leaves the path empty and paints no ornament, whereas an unknown
        // blade or guard name throws in Draw.
        switch (look.Inlay)
        {
            case "groove":
                path.MoveTo(Middle(0.12f));
                for (float p = 0.2f; p < 0.7f; p += 0.08f) path.LineTo(Middle(p));
                break;
            case "runes":
                for (int i = 0; i < 4; i++)
                {
                    var m = Middle(0.2f + i * 0.15f);
                    path.MoveTo(m.X - 3, m.Y + 3); path.LineTo(m.X, m.Y - 3); path.LineTo(m.X + 3, m.Y + (i % 2 == 0 ? 3 : -3));
                }
                break;
            case "cracks":
                for (int i = 0; i < 6; i++)
                {
                    var m = Middle(0.14f + i * 0.12f);
                    // Six points from 0.14 to 0.74 of the height swing to either side by 0.14 of
                    // the width, 4.2 units for a blade 30 wide, and join into one zigzag.
                    float side = (i % 2 == 0 ? -1 : 1) * look.Width * 0.14f;
                    if (i == 0) path.MoveTo(m.X + side, m.Y); else path.LineTo(m.X + side, m.Y);
                }
                break;
        }
        using var ornament = path.Detach();
        canvas.DrawPath(ornament, ink);
    }

    private static SKPath Build(Action<SKPathBuilder> add)
    {
        using var builder = new SKPathBuilder();
        add(builder);
        return builder.Detach();
    }

    private static SKPath Parse(string data, float x, float y, float down)
    {
        var path = SKPath.ParseSvgPathData(data);
        // Scales first and moves after, so down is in weapon units and not stretched: at length
        // 150 a tip at -100 goes to -150, then moves by down.
        path.Transform(SKMatrix.CreateScaleTranslation(x, y, 0, down));
        return path;
    }

    private static SKPaint Line(float width) => new()
    {
        Color = Outline, IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width,
        StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round,
    };

    /// <summary>
    /// k is the share of b and must stay within 0 and 1 to fit a byte; fractions are cut off. 200
    /// towards 255 by 0.6 gives 233. The result is opaque, whatever the alpha of both.
    /// </summary>
    private static SKColor Mix(SKColor a, SKColor b, float k) => new(
        (byte)(a.Red + (b.Red - a.Red) * k), (byte)(a.Green + (b.Green - a.Green) * k), (byte)(a.Blue + (b.Blue - a.Blue) * k));
}
