/*
 * Paints a laid-out text, either letter by letter or from a picture of it. While the layout is
 * built, Place calls AddLine for each line with something to show, which fills the pieces; Draw
 * then compares the wanted appearance with the last one and the copied one to choose the way. Both
 * ways call Cut before DrawLetters, because Cut builds the blobs that are painted and measured.
 * Dispose frees pieces and picture together.
 */
using SkiaSharp;
using Topten.RichTextKit;

namespace AshenBloom.Engine;

public sealed partial class TextLayout
{
    private const int LargestCopy = 2048; // pixels

    /// <summary>Letters that share face, colour and line.</summary>
    private sealed class Piece
    {
        public required FontRun Run;
        public required SKFont Font;
        public required float X, Y, Weight;
        public required SKColor? Colour;
        public SKShader? Gradient;
        public SKTextBlob? Blob;
        /// <summary>
        /// The code point up to which Blob was built. No cut gives -1, so the first one always
        /// builds.
        /// </summary>
        public int Shown = -1;
    }

    /// <summary>What the pixels of a text depend on.</summary>
    private readonly record struct Appearance(float ScaleX, float ScaleY, int End, SKColor? Colour);

    /// <summary>
    /// Texts drawn on one thread share these, so whoever sets a shader must take it off again.
    /// </summary>
    [ThreadStatic] private static SKPaint? _letterPaint, _copyPaint;

    private int _shown = int.MaxValue;
    /// <summary>
    /// What the previous Draw wanted, and what _copy was made for; the second counts only while
    /// there is a copy.
    /// </summary>
    private Appearance _last, _copied;
    private SKImage? _copy;
    /// <summary>
    /// In pixels of the copy, measured from the text's place.
    /// </summary>
    private SKPoint _copyCorner;

    /// <summary>How many letters show, for text that types itself. The layout stays that of the whole text.</summary>
    public int Reveal
    {
        get => Math.Min(_shown, Elements);
        set => _shown = Math.Max(0, value);
    }

    private void AddLine(TextLine line, float x, float baseLine)
    {
        // Runs from the top of the capitals to the base line, and the upper 35 % keep the plain
        // fill: at size 100 it spans 71 units and begins to change about 25 below the top.
        SKShader? gradient = _style.FillBottom is not { } bottom ? null : SKShader.CreateLinearGradient(
            new(0, baseLine - Size * CapitalHeight), new(0, baseLine), [_style.Fill, bottom], [0.35f, 1f], SKShaderTileMode.Clamp);
        foreach (var run in line.Runs)
        {
            if (run.Glyphs.Length == 0 || run.RunKind == FontRunKind.TrailingWhitespace) continue;
            var look = (Look)run.Style;
            // Glyph positions count from the top of the block, so the line's own offset is taken
            // off to land on the given base line. The weight becomes a stroke width: shares of
            // 0.018 and 0.03 at size 50 make 2.4.
            _pieces.Add(new Piece
            {
                Run = run, X = x, Y = baseLine - line.YCoord - line.BaseLine, Colour = look.Colour, Gradient = look.Colour == null ? gradient : null,
                Weight = (Fonts.Weight(run.Typeface) + look.Weight) * look.FontSize,
                Font = new SKFont(run.Typeface, look.FontSize) { Subpixel = true, Edging = SKFontEdging.Antialias, Hinting = SKFontHinting.None },
            });
        }
    }

    /// <summary>Draws the text at a place; the colour, if any, replaces the style's own.</summary>
    public void Draw(SKCanvas canvas, float x, float y, float alpha = 1, SKColor? colour = null)
    {
        // Leaving at 0 shown letters also keeps the index below from becoming -1.
        if (_pieces.Count == 0 || alpha <= 0 || _shown == 0) return;
        var grid = new PixelGrid(canvas);
        if (grid.Empty) return;
        (x, y) = (grid.SnapX(x), grid.SnapY(y));
        // Turns letters into code points: with ends 1, 3, 4, two letters shown give 3. A whole
        // text gets one fixed value, however large Reveal is.
        int end = _shown >= Elements ? int.MaxValue : _elementEnds[_shown - 1];
        var look = new Appearance(grid.ScaleX, grid.ScaleY, end, colour);

        // Outlined letters are slow to paint, so a text that stays as it is becomes a picture. A fading one must be a picture at once,
        // or its outline would show through its letters; growing while it fades doesn't need a new one.
        bool fading = alpha < 1;
        // While fading, only the scale may differ: a copy made at scale 2 serves until the text
        // reaches 3.
        bool usable = _copy != null && (look == _copied || fading && look with { ScaleX = _copied.ScaleX, ScaleY = _copied.ScaleY } == _copied && look.ScaleX < _copied.ScaleX * 1.5f);
        // Without fading, the copy waits for a second draw with the same look, so a text that
        // changes at each draw doesn't pay for pictures used once.
        if (!usable && (fading || look == _last)) usable = Copy(look);
        _last = look;

        canvas.Save();
        canvas.Translate(x, y);
        if (usable)
        {
            // The copy already holds the scale it was made at, so that is undone here. At the same
            // scale its pixels meet the screen's and need no smoothing.
            canvas.Scale(1 / _copied.ScaleX, 1 / _copied.ScaleY);
            _copyPaint ??= new SKPaint();
            _copyPaint.Color = SKColors.White.WithAlpha((byte)(Math.Min(alpha, 1) * 255 + 0.5f));
            canvas.DrawImage(_copy, _copyCorner, new SKSamplingOptions(grid.Upright && look == _copied ? SKFilterMode.Nearest : SKFilterMode.Linear), _copyPaint);
        }
        else
        {
            Cut(end);
            DrawLetters(canvas, colour);
        }
        canvas.Restore();
    }

    /// <summary>
    /// Leaves no copy and returns false if the picture would be empty or larger than LargestCopy
    /// either way; Draw then paints the letters themselves.
    /// </summary>
    private bool Copy(in Appearance look)
    {
        Cut(look.End);
        var ink = Ink();
        // Rounded outwards to whole pixels, so no edge is cut off and the corner stays on the
        // pixel grid: a left side at 20.6 becomes 20.
        ink = new SKRect(MathF.Floor(ink.Left * look.ScaleX), MathF.Floor(ink.Top * look.ScaleY), MathF.Ceiling(ink.Right * look.ScaleX), MathF.Ceiling(ink.Bottom * look.ScaleY));
        _copy?.Dispose();
        _copy = null;
        if (ink.IsEmpty || ink.Width > LargestCopy || ink.Height > LargestCopy) return false;
        using var surface = SKSurface.Create(new SKImageInfo((int)ink.Width, (int)ink.Height));
        surface.Canvas.Translate(-ink.Left, -ink.Top);
        surface.Canvas.Scale(look.ScaleX, look.ScaleY);
        DrawLetters(surface.Canvas, look.Colour);
        (_copy, _copied, _copyCorner) = (surface.Snapshot(), look, ink.Location);
        return true;
    }

    /// <summary>Everything that the letters and their outline touch.</summary>
    private SKRect Ink()
    {
        var ink = SKRect.Empty;
        foreach (var piece in _pieces)
        {
            if (piece.Blob == null) continue;
            var glyphs = piece.Run.Glyphs.AsSpan();
            var boxes = new SKRect[glyphs.Length];
            piece.Font.GetGlyphWidths(glyphs, new float[glyphs.Length], boxes);
            for (int i = 0; i < boxes.Length; i++)
            {
                if (boxes[i].IsEmpty) continue;
                var box = boxes[i];
                box.Offset(piece.Run.GlyphPositions[i].X + piece.X, piece.Run.GlyphPositions[i].Y + piece.Y);
                box.Inflate(piece.Weight, piece.Weight);
                // The first box replaces the empty start, since a union with that would stretch
                // the ink to the origin.
                ink = ink.IsEmpty ? box : SKRect.Union(ink, box);
            }
        }
        // Half of a stroke lies outside the letter, with 1 to spare for soft edges: size 40 with
        // an outline width of 0.1 gives 3.
        float outline = _style.Outline == null ? 1 : Size * _style.OutlineWidth / 2 + 1;
        ink.Inflate(outline, outline);
        if (_style.Outline != null) ink.Bottom += Size * _style.Drop;
        return ink;
    }

    // Three passes over the pieces: drop edge, outline, letters.
    private void DrawLetters(SKCanvas canvas, SKColor? colour)
    {
        var paint = _letterPaint ??= new SKPaint { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
        if (_style.Outline is { } outline)
        {
            float width = Size * _style.OutlineWidth;
            if (_style.Drop > 0) foreach (var piece in _pieces) Draw(canvas, piece, outline, piece.Weight + width, Size * _style.Drop, paint);
            // A pass covers all pieces before the next begins, so the outline of one can't lie
            // over the letters of its neighbour.
            foreach (var piece in _pieces) Draw(canvas, piece, outline, piece.Weight + width, 0, paint);
        }
        foreach (var piece in _pieces)
        {
            // A shader goes before the paint's colour, so it is set only if no colour was passed
            // in, and removed before the next piece.
            if (colour == null && piece.Gradient != null) paint.Shader = piece.Gradient;
            Draw(canvas, piece, piece.Colour ?? colour ?? _style.Fill, piece.Weight, 0, paint);
            if (colour == null && piece.Gradient != null) paint.Shader = null;
        }
    }

    private static void Draw(SKCanvas canvas, Piece piece, SKColor colour, float stroke, float dy, SKPaint paint)
    {
        if (piece.Blob == null) return;
        paint.Color = colour;
        paint.Style = stroke > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
        paint.StrokeWidth = stroke;
        canvas.DrawText(piece.Blob, piece.X, piece.Y + dy, paint);
    }

    /// <summary>Keeps the glyphs whose letters lie before the end. They were shaped with their neighbours, so nothing moves.</summary>
    private void Cut(int end)
    {
        foreach (var piece in _pieces)
        {
            var run = piece.Run;
            // Held within the run, so a run wholly before or behind the end keeps its value and
            // isn't built again: for 10 to 20, an end of 30 gives 20 and an end of 5 gives 10,
            // nothing shown.
            int upTo = Math.Clamp(end, run.Start, run.End);
            if (piece.Shown == upTo) continue;
            piece.Shown = upTo;
            piece.Blob?.Dispose();
            piece.Blob = null;
            // Picked one by one, as the glyphs of right-to-left runs don't stand in reading order.
            var kept = Enumerable.Range(0, run.Glyphs.Length).Where(i => run.Clusters[i] < upTo).ToArray();
            if (kept.Length == 0) continue;
            using var builder = new SKTextBlobBuilder();
            builder.AddPositionedRun(Array.ConvertAll(kept, i => run.Glyphs[i]), piece.Font, Array.ConvertAll(kept, i => run.GlyphPositions[i]));
            piece.Blob = builder.Build();
        }
    }

    /// <summary>
    /// Emptying the list makes a later Draw return at once and a second Dispose harmless.
    /// </summary>
    public void Dispose()
    {
        foreach (var piece in _pieces)
        {
            piece.Blob?.Dispose();
            piece.Font.Dispose();
            piece.Gradient?.Dispose();
        }
        _pieces.Clear();
        _copy?.Dispose();
        _copy = null;
    }
}
