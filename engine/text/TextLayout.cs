using System.Globalization;
using SkiaSharp;
using Topten.RichTextKit;

namespace AshenBloom.Engine;

public enum Align { Left, Centre, Right }
public enum VerticalAlign { Top, Middle, Bottom }

/// <summary>
/// How a text stands at its place. The place is the side or corner that the alignment names: a left-aligned text starts there,
/// a centred one lies around it; vertically it's the middle of the capitals, so a text and an icon on one y are level.
/// </summary>
/// <param name="Width">Longer lines are made smaller, or wrapped with <paramref name="Wrap"/>. 0: no limit.</param>
/// <param name="Height">A wrapped text that would be higher is made smaller. 0: no limit.</param>
/// <param name="LineHeight">From line to line, as a share of the type size, whatever script they are in.</param>
public readonly record struct TextSetting(
    float Size, Align Align = Align.Centre, VerticalAlign Vertical = VerticalAlign.Middle,
    float Width = 0, float Height = 0, bool Wrap = false, float LineHeight = 1.3f, float Spacing = 0);

/// <summary>A text laid out once, then drawn as often as wanted without new work. Make another one when anything changes.</summary>
public sealed class TextLayout : IDisposable
{
    private const float CapitalHeight = 0.71f, Boldness = 0.03f;

    /// <summary>Letters that share face, colour and line.</summary>
    private sealed class Piece
    {
        public required FontRun Run;
        public required SKFont Font;
        public required float OffsetX, OffsetY, Weight;
        public required SKColor? Colour;
        public SKShader? Gradient;
        public SKTextBlob? Blob;
        public int Shown = -1;
    }

    // Painting a text is three passes over its pieces: drop edge, outline, letters.
    [ThreadStatic] private static SKPaint? brush;

    private readonly TextStyle style;
    private readonly List<Piece> pieces = [];
    private readonly int[] elementEnds;
    // The layout keeps its glyphs in the block, so the block lives as long.
    private readonly TextBlock block;
    private int shown = int.MaxValue;

    /// <summary>The type size after fitting.</summary>
    public float Size { get; }
    public int Lines => block.Lines.Count;

    /// <summary>What the letters cover, relative to the place.</summary>
    public SKRect Bounds { get; private set; }

    /// <summary>Letters as a reader counts them: an accent or a family of emoji is part of one.</summary>
    public int Elements => elementEnds.Length;

    /// <summary>How many letters show, for text that types itself. The layout stays that of the whole text.</summary>
    public int Reveal
    {
        get => Math.Min(shown, Elements);
        set => shown = Math.Max(0, value);
    }

    public TextLayout(string? text, TextStyle style, in TextSetting setting)
    {
        this.style = style;
        var spans = MarkUp.Read((text ?? "").Replace("\r", ""));
        elementEnds = Ends(string.Concat(spans.Select(s => s.Text)));
        (block, Size) = Fit(spans, style, setting);
        if (elementEnds.Length > 0) Place(spans, setting);
    }

    private static int[] Ends(string text)
    {
        var ends = new List<int>();
        int codePoints = 0;
        for (int i = 0; i < text.Length;)
        {
            int length = StringInfo.GetNextTextElementLength(text, i);
            foreach (var _ in text.AsSpan(i, length).EnumerateRunes()) codePoints++;
            ends.Add(codePoints);
            i += length;
        }
        return [.. ends];
    }

    private static (TextBlock, float) Fit(List<MarkUp.Span> spans, TextStyle style, in TextSetting setting)
    {
        float size = setting.Size;
        var block = Build(spans, style, setting, size);
        if (setting.Width <= 0) return (block, size);
        if (!setting.Wrap)
        {
            if (block.MeasuredWidth <= setting.Width) return (block, size);
            size *= setting.Width / block.MeasuredWidth;
            return (Build(spans, style, setting, size), size);
        }
        if (Fits(block, setting, size)) return (block, size);
        float least = size * 0.3f, most = size;
        block = Build(spans, style, setting, least);
        for (int i = 0; i < 6; i++)
        {
            float middle = (least + most) / 2;
            var attempt = Build(spans, style, setting, middle);
            if (Fits(attempt, setting, middle)) (block, least) = (attempt, middle); else most = middle;
        }
        return (block, least);
    }

    private static bool Fits(TextBlock block, in TextSetting setting, float size)
    {
        if (setting.Height > 0 && block.Lines.Count * size * setting.LineHeight > setting.Height + 0.5f) return false;
        // A word too long for the line would be cut in two.
        for (int i = 1; i < block.Lines.Count; i++)
        {
            int start = block.Lines[i].Start;
            if (start > 0 && start < block.Length && IsWordLetter(CodePoint(block, start - 1)) && IsWordLetter(CodePoint(block, start))) return false;
        }
        return true;
    }

    private static int CodePoint(TextBlock block, int index)
    {
        foreach (var run in block.FontRuns)
            if (index >= run.Start && index < run.End) return run.CodePoints[index - run.Start];
        return ' ';
    }

    // Scripts from 0x2E80 on (Chinese, Japanese, Korean) may break between any two letters.
    private static bool IsWordLetter(int character) => character < 0x2E80 && System.Text.Rune.IsValid(character) && System.Text.Rune.IsLetterOrDigit(new(character));

    private static TextBlock Build(List<MarkUp.Span> spans, TextStyle style, in TextSetting setting, float size)
    {
        var block = new TextBlock { FontMapper = Fonts.Mapper, MaxWidth = setting.Wrap && setting.Width > 0 ? setting.Width : null, Alignment = TextAlignment.Left };
        foreach (var span in spans)
            block.AddText(span.Text, new Look
            {
                FontFamily = style.Face, FontSize = span.Size is { } own ? own * size / setting.Size : size,
                LineHeight = 1, LetterSpacing = setting.Spacing, Colour = span.Colour, Weight = span.Bold ? Boldness : 0,
            });
        return block;
    }

    private sealed class Look : Style
    {
        public SKColor? Colour;
        public float Weight;
    }

    private void Place(List<MarkUp.Span> spans, in TextSetting setting)
    {
        float lineHeight = Size * setting.LineHeight;
        float top = setting.Vertical switch { VerticalAlign.Top => 0, VerticalAlign.Bottom => -Lines * lineHeight, _ => -Lines * lineHeight / 2 };
        var bounds = SKRect.Empty;
        for (int i = 0; i < Lines; i++)
        {
            var line = block.Lines[i];
            float left = float.MaxValue, right = float.MinValue;
            foreach (var run in line.Runs)
                if (run.RunKind != FontRunKind.TrailingWhitespace && run.Glyphs.Length > 0)
                    (left, right) = (Math.Min(left, run.XCoord), Math.Max(right, run.XCoord + run.Width));
            if (left > right) continue;

            float x = setting.Align switch { Align.Left => -left, Align.Right => -right, _ => -(left + right) / 2 };
            float baseLine = top + (i + 0.5f) * lineHeight + Size * CapitalHeight / 2;
            bounds = SKRect.Union(bounds.IsEmpty ? new(left + x, baseLine - Size, right + x, baseLine + Size * 0.3f) : bounds, new(left + x, baseLine - Size, right + x, baseLine + Size * 0.3f));
            SKShader? gradient = style.FillBottom is not { } bottom ? null : SKShader.CreateLinearGradient(
                new(0, baseLine - Size * CapitalHeight), new(0, baseLine), [style.Fill, bottom], [0.35f, 1f], SKShaderTileMode.Clamp);
            foreach (var run in line.Runs)
            {
                if (run.Glyphs.Length == 0) continue;
                var look = (Look)run.Style;
                pieces.Add(new Piece
                {
                    Run = run, OffsetX = x, OffsetY = baseLine - line.YCoord - line.BaseLine, Colour = look.Colour, Gradient = look.Colour == null ? gradient : null,
                    Weight = (Fonts.Weight(run.Typeface) + look.Weight) * look.FontSize,
                    Font = new SKFont(run.Typeface, look.FontSize) { Subpixel = true, Edging = SKFontEdging.Antialias, Hinting = SKFontHinting.None },
                });
            }
        }
        Bounds = bounds;
    }

    /// <summary>Draws the text at a place; the colour, if any, replaces the style's own.</summary>
    public void Draw(SKCanvas canvas, float x, float y, float alpha = 1, SKColor? colour = null)
    {
        if (pieces.Count == 0 || alpha <= 0 || shown == 0) return;
        int end = shown >= Elements ? int.MaxValue : elementEnds[shown - 1];
        foreach (var piece in pieces) Cut(piece, end);

        canvas.Save();
        canvas.Translate(x, y);
        brush ??= new SKPaint { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
        if (style.Outline is { } outline)
        {
            if (style.Drop > 0) Pass(canvas, outline, Size * style.OutlineWidth, Size * style.Drop, alpha);
            Pass(canvas, outline, Size * style.OutlineWidth, 0, alpha);
        }
        foreach (var piece in pieces)
        {
            brush.Shader = colour == null ? piece.Gradient : null;
            Paint(canvas, piece, piece.Colour ?? colour ?? style.Fill, piece.Weight, 0, alpha);
        }
        brush.Shader = null;
        canvas.Restore();
    }

    private void Pass(SKCanvas canvas, SKColor colour, float width, float dy, float alpha)
    {
        foreach (var piece in pieces) Paint(canvas, piece, colour, piece.Weight + width, dy, alpha);
    }

    private static void Paint(SKCanvas canvas, Piece piece, SKColor colour, float stroke, float dy, float alpha)
    {
        if (piece.Blob == null) return;
        brush!.Color = colour.WithAlpha((byte)(colour.Alpha * Math.Min(alpha, 1) + 0.5f));
        brush.Style = stroke > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
        brush.StrokeWidth = stroke;
        canvas.DrawText(piece.Blob, piece.OffsetX, piece.OffsetY + dy, brush);
    }

    /// <summary>Keeps the glyphs whose letters lie before the end; they were shaped with their neighbours, so nothing moves.</summary>
    private static void Cut(Piece piece, int end)
    {
        var run = piece.Run;
        int upTo = Math.Clamp(end, run.Start, run.End);
        if (piece.Shown == upTo) return;
        piece.Shown = upTo;
        piece.Blob?.Dispose();
        piece.Blob = null;
        if (upTo == run.Start) return;
        using var builder = new SKTextBlobBuilder();
        if (upTo == run.End) builder.AddPositionedRun(run.Glyphs.AsSpan(), piece.Font, run.GlyphPositions.AsSpan());
        else
        {
            var kept = Enumerable.Range(0, run.Glyphs.Length).Where(i => run.Clusters[i] < upTo).ToArray();
            if (kept.Length == 0) return;
            builder.AddPositionedRun(Array.ConvertAll(kept, i => run.Glyphs[i]), piece.Font, Array.ConvertAll(kept, i => run.GlyphPositions[i]));
        }
        piece.Blob = builder.Build();
    }

    public void Dispose()
    {
        foreach (var piece in pieces)
        {
            piece.Blob?.Dispose();
            piece.Font.Dispose();
            piece.Gradient?.Dispose();
        }
        pieces.Clear();
    }
}
