/*
 * Builds a weapon from ready-made pieces and paints it with flat colours, ink outlines and hard
 * shadows. Both public ways in end in the private Draw, which sets the pieces along the grip and
 * paints halo and aura, then grip, end, blade with its marks, and guard, so later ones cover
 * earlier ones. A shape's material picks its paint in DrawShape. DrawBroken takes that path twice,
 * each time with the region to keep. Y grows downwards, so the blade lies at negative values.
 */
using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>Draws any weapon from its table row. The hand is at 0,0 and the blade points up.</summary>
internal sealed class WeaponArt(WeaponPieces pieces)
{
    private static readonly SKColor Outline = SKColor.Parse("#2A1E33"), Plum = SKColor.Parse("#4A2450"), Rust = SKColor.Parse("#8A7468");

    /// <summary>No weapon is drawn beyond this box.</summary>
    public static SKRect Area { get; } = new(-130, -260, 130, 150);

    public void Draw(SKCanvas canvas, WeaponLook look) => Draw(canvas, look, null);

    /// <summary>The weapon as found: snapped in two, dull and without its magic.</summary>
    public void DrawBroken(SKCanvas canvas, WeaponLook look)
    {
        // Mix gives an opaque colour even from an empty one, so a missing gem takes the wrap's
        // colour first, or it would turn up as a dark stone. Halo and aura ignore the torn region,
        // so both are switched off.
        look = look with
        {
            Metal = Mix(look.Metal, Rust, 0.45f), Trim = Mix(look.Trim, Rust, 0.45f), Wrap = Mix(look.Wrap, Rust, 0.3f),
            Gem = Mix(look.Gem == SKColor.Empty ? look.Wrap : look.Gem, Plum, 0.5f), Glow = SKColor.Empty, Aura = "",
        };
        var (top, _) = Hold(look);
        float tip = Blade(look).Min(s => s.Path.TightBounds.Top);
        // A shaft breaks 22 below its upper end, any other weapon at 48% of the way to the tip:
        // top -15 and tip -215 give -15 - 96 = -111.
        float crack = look.HasShaft ? top + 22 : top + (tip - top) * 0.48f;

        // The jagged edge depends only on the crack's height, so both regions share it and the
        // halves fit each other.
        using var lower = Torn(crack, 400);
        using var upper = Torn(crack, -400);
        Draw(canvas, look, lower);
        canvas.Save();
        canvas.Translate(13, -13);
        canvas.RotateDegrees(17, 0, crack);
        Draw(canvas, look, upper);
        canvas.Restore();
    }

    /// <summary>Everything on one side of a jagged line across the weapon.</summary>
    private static SKPath Torn(float y, float end) => Build(p =>
    {
        p.MoveTo(-200, end);
        p.LineTo(-200, y);
        // Teeth 7 apart from x -35 to 35, in turn 6 below and 7 above the line; beyond them the
        // edge runs straight out to 200, past the drawing area.
        for (int i = -5; i <= 5; i++) p.LineTo(i * 7, y + (i % 2 == 0 ? -7 : 6));
        p.LineTo(200, y);
        p.LineTo(200, end);
        p.Close();
    });

    // A long shaft is held near its lower third, a short grip in the middle.
    private static (float Top, float Below) Hold(WeaponLook look)
    {
        // Grip 30 gives below 15 and top -15; grip 130 gives 65 - 20 = 45 and top -85, so about a
        // third of the shaft is under the hand.
        float below = look.Grip / 2 - MathF.Max(0, look.Grip - 30) * 0.2f;
        return (below - look.Grip, below);
    }

    /// <summary>
    /// The piece is scaled about its own origin, which then lands on the top of the grip. It must
    /// be a list: Place copies its paths anew at each enumeration, and the blade is walked several
    /// times.
    /// </summary>
    private List<WeaponShape> Blade(WeaponLook look) =>
        [.. pieces.Place("blade-" + look.Blade, SKMatrix.CreateScaleTranslation(look.Wide, look.Long, 0, Hold(look).Top))];

    private void Draw(SKCanvas canvas, WeaponLook look, SKPath? kept)
    {
        var (top, below) = Hold(look);
        var blade = Blade(look);
        var grip = new WeaponShape("wrap", Build(p => p.AddRoundRect(new SKRoundRect(new SKRect(-6.5f, top - 2, 6.5f, below), 3))));
        // Place is lazy: guard and end are looked up only when the loops below reach them, so an
        // unknown name throws there, after part of the weapon is painted.
        var guard = pieces.Place("guard-" + look.Guard, SKMatrix.CreateTranslation(0, top));
        var end = pieces.Place("end-" + look.End, SKMatrix.CreateTranslation(0, below));
        if (look.Blade == "") blade = [];

        if (look.Glow != SKColor.Empty) DrawHalo(canvas, blade, look);
        if (look.Aura != "") DrawAura(canvas, blade, look);

        void Put(WeaponShape shape, float depth)
        {
            var path = shape.Path;
            // The path itself is cut instead of clipping the canvas, so that outline and rims
            // follow the crack too. If the cut fails, the whole shape is used.
            if (kept != null) path = path.Op(kept, SKPathOp.Intersect) ?? path;
            if (!path.IsEmpty) DrawShape(canvas, path, shape.Material, look, depth);
        }
        Put(grip, 2.5f);
        // Strokes climb from the lower end in steps of 8, four at most: grip 30 gets them at 10, 2
        // and -6, since -14 lies beyond the limit of -9.
        using (var wrap = Line(3))
            for (float y = below - 5; y > MathF.Max(top + 6, below - 34); y -= 8)
                if (kept == null || kept.Contains(0, y)) canvas.DrawLine(-5, y, 5, y - 4, wrap);
        foreach (var shape in end) Put(shape, 2.5f);
        foreach (var shape in blade)
        {
            Put(shape, 4.5f);
            // Marks get the uncut blade, so that their places, which are shares of its height,
            // agree in both halves; kept only clips them.
            if (shape.Material == "metal") DrawMarks(canvas, shape.Path, look, kept);
        }
        foreach (var shape in guard) Put(shape, 3);
    }

    private static void DrawShape(SKCanvas canvas, SKPath path, string material, WeaponLook look, float depth)
    {
        // A gem without a colour of its own borrows the glow's, and failing that the wrap's.
        var gem = look.Gem != SKColor.Empty ? look.Gem : look.Glow != SKColor.Empty ? look.Glow : look.Wrap;
        switch (material)
        {
            case "metal": Shape(canvas, path, look.Metal, depth); break;
            case "trim": Shape(canvas, path, look.Trim, depth * 0.7f, 4.5f); break;
            case "wrap": Shape(canvas, path, look.Wrap, depth, 4.5f); break;
            case "gem":
                Shape(canvas, path, gem, 3, 4);
                var box = path.TightBounds;
                using (var shine = new SKPaint { Color = SKColors.White.WithAlpha(220), IsAntialias = true })
                    canvas.DrawCircle(box.MidX - box.Width * 0.16f, box.MidY - box.Height * 0.18f, MathF.Max(1.4f, box.Width * 0.1f), shine);
                break;
            case "glow": Shape(canvas, path, look.Glow != SKColor.Empty ? look.Glow : gem, 2, 3.5f); break;
            case "line":
                using (var line = Line(2.5f))
                {
                    line.Color = Mix(look.Metal, Plum, 0.6f);
                    canvas.DrawPath(path, line);
                }
                break;
            default:
                using (var fill = new SKPaint { Color = material == "shine" ? Mix(look.Metal, SKColors.White, 0.7f) : Outline, IsAntialias = true })
                    canvas.DrawPath(path, fill);
                break;
        }
    }

    /// <summary>A filled outline with one hard shadow at the lower right and one light edge at the upper left.</summary>
    private static void Shape(SKCanvas canvas, SKPath path, SKColor color, float depth, float outline = 5)
    {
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
        // A negative shift moves the copy up and left and bares the lower right: depth 4.5 moves
        // it by -4.5 and -2.7. The positive one bares the upper left.
        Rim(-depth, Mix(color, Plum, 0.45f));
        Rim(depth * 0.8f, Mix(color, SKColors.White, 0.6f));

        // Small things would drown in a full outline.
        var box = path.TightBounds;
        // A shorter side of 10 gives 1.6 + 1.3 = 2.9; the full 5 is reached at about 26.
        using var line = Line(MathF.Min(outline, 1.6f + MathF.Min(box.Width, box.Height) * 0.13f));
        canvas.DrawPath(path, line);
    }

    private static void DrawHalo(SKCanvas canvas, List<WeaponShape> blade, WeaponLook look)
    {
        using var halo = new SKPaint
        {
            Color = look.Glow.WithAlpha(170), IsAntialias = true, Style = SKPaintStyle.StrokeAndFill, StrokeWidth = 12,
            StrokeJoin = SKStrokeJoin.Round, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 5),
        };
        // All shapes go into one path, so the see-through glow is laid once and doesn't grow
        // stronger where they overlap.
        using var all = Build(p => { foreach (var shape in blade.Where(s => s.Material != "line")) p.AddPath(shape.Path); });
        canvas.DrawPath(all, halo);
    }

    /// <summary>Small things that fly off the blade: flames, leaves, drops.</summary>
    private void DrawAura(SKCanvas canvas, List<WeaponShape> blade, WeaponLook look)
    {
        using var all = Build(p => { foreach (var shape in blade.Where(s => s.Material != "line")) p.AddPath(shape.Path); });
        var box = all.TightBounds;
        using var shine = Line(5);
        using var core = new SKPaint { Color = Mix(look.Glow, SKColors.White, 0.75f), IsAntialias = true };
        shine.Color = look.Glow;
        for (int i = 0; i < 6; i++)
        {
            float y = box.Bottom - box.Height * (0.16f + 0.15f * i), side = i % 2 == 0 ? 1 : -1;
            using var slice = Cut(all, y, 6);
            if (slice.IsEmpty) continue;
            // Free of the blade, without its ink, or they would look like thorns on it.
            float gap = 10 + 5 * (i % 3), size = 1.1f - 0.3f * (i * 2 % 3) / 2;
            // Gaps run 10, 15, 20 and sizes 1.1, 0.8, 0.95, then repeat. The gap starts at the
            // blade's edge at this height, so a bent blade keeps its distance too.
            float x = side > 0 ? slice.TightBounds.Right + gap : slice.TightBounds.Left - gap;
            var place = SKMatrix.CreateTranslation(x, y).PreConcat(SKMatrix.CreateScale(side * size, size));
            foreach (var shape in pieces.Place("aura-" + look.Aura, place))
            {
                canvas.DrawPath(shape.Path, shine);
                canvas.DrawPath(shape.Path, core);
            }
        }
    }

    /// <summary>What runs along the middle of a blade, whatever way it bends.</summary>
    private static void DrawMarks(SKCanvas canvas, SKPath blade, WeaponLook look, SKPath? kept)
    {
        var box = blade.TightBounds;
        if (look.Marks.Length == 0 || box.Height < 30) return;
        // Part runs from 0 at the lower end to 1 at the tip. At 0 the slice would lie below the
        // blade and come out empty, with its middle at x 0, so callers start a little above.
        SKPoint Middle(float part)
        {
            using var slice = Cut(blade, box.Bottom - box.Height * part, 1);
            return new SKPoint(slice.TightBounds.MidX, box.Bottom - box.Height * part);
        }

        canvas.Save();
        if (kept != null) canvas.ClipPath(kept, antialias: true);
        using var ink = Line(3);
        ink.Color = look.Glow == SKColor.Empty ? Mix(look.Metal, Plum, 0.6f) : Mix(look.Glow, SKColors.White, 0.35f);
        foreach (string mark in look.Marks)
        {
            using var path = new SKPathBuilder();
            switch (mark)
            {
                case "ridge": // the half that faces away from the light
                    path.MoveTo(Middle(0.01f));
                    for (float p = 0.06f; p < 1; p += 0.07f) path.LineTo(Middle(p));
                    path.LineTo(Middle(0.99f)); path.LineTo(200, box.Top - 5); path.LineTo(200, box.Bottom); path.Close();
                    using (var half = path.Detach())
                    using (var far = blade.Op(half, SKPathOp.Intersect))
                    using (var shade = new SKPaint { Color = Mix(look.Metal, Plum, 0.28f), IsAntialias = true })
                        canvas.DrawPath(far, shade);
                    // The shade is opaque: it covers marks listed before the ridge and the inner
                    // side of the outline, which is therefore drawn again.
                    using (var line = Line(5)) canvas.DrawPath(blade, line);
                    continue;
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
                        float side = (i % 2 == 0 ? -1 : 1) * box.Width * 0.14f;
                        if (i == 0) path.MoveTo(m.X + side, m.Y); else path.LineTo(m.X + side, m.Y);
                    }
                    break;
                case "scales":
                    for (int i = 0; i < 6; i++)
                    {
                        var m = Middle(0.14f + i * 0.12f);
                        path.MoveTo(m.X - 5, m.Y - 2); path.QuadTo(m.X, m.Y + 6, m.X + 5, m.Y - 2);
                    }
                    break;
                // Marks aren't checked when the table is read, so a wrong one shows up only here,
                // once a metal shape at least 30 high is drawn.
                default: throw new InvalidDataException($"{look.Name}: there is no mark \"{mark}\".");
            }
            using var ornament = path.Detach();
            canvas.DrawPath(ornament, ink);
        }
        canvas.Restore();
    }

    /// <summary>
    /// The band reaches from y downwards. The result may be empty but not null, and the caller
    /// disposes it.
    /// </summary>
    private static SKPath Cut(SKPath path, float y, float height)
    {
        using var slice = Build(p => p.AddRect(SKRect.Create(-200, y, 400, height)));
        return path.Op(slice, SKPathOp.Intersect) ?? new SKPath();
    }

    private static SKPath Build(Action<SKPathBuilder> add)
    {
        using var builder = new SKPathBuilder();
        add(builder);
        return builder.Detach();
    }

    private static SKPaint Line(float width) => new()
    {
        Color = Outline, IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = width,
        StrokeJoin = SKStrokeJoin.Round, StrokeCap = SKStrokeCap.Round,
    };

    /// <summary>
    /// k goes from 0 for a to 1 for b: 100 and 200 at 0.25 give 125. Alpha is dropped, so the
    /// result is opaque.
    /// </summary>
    private static SKColor Mix(SKColor a, SKColor b, float k) => new(
        (byte)(a.Red + (b.Red - a.Red) * k), (byte)(a.Green + (b.Green - a.Green) * k), (byte)(a.Blue + (b.Blue - a.Blue) * k));
}
