using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;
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
public sealed partial class TextLayout : IDisposable
{
    private const float CapitalHeight = 0.71f, Boldness = 0.03f, SmallestFit = 0.3f;

    private const char Joiner = '\u2060';

    private readonly TextStyle _style;
    private readonly List<Piece> _pieces = [];
    private readonly int[] _elementEnds;
    // The glyphs belong to the block, so it lives as long as the layout.
    private readonly TextBlock _block;

    /// <summary>The type size after fitting.</summary>
    public float Size { get; }

    public int Lines => _block.Lines.Count;

    /// <summary>The lines' boxes together, relative to the place.</summary>
    public SKRect Bounds { get; private set; }

    /// <summary>Letters as a reader counts them: an accent or a family of emoji is part of one.</summary>
    public int Elements => _elementEnds.Length;

    public TextLayout(string? text, TextStyle style, in TextSetting setting)
    {
        _style = style;
        var spans = MarkUp.Read((text ?? "").Replace("\r", ""));
        if (setting.Wrap) spans = [.. spans.Select(s => s with { Text = BetweenHangul().Replace(s.Text, Joiner.ToString()) })];
        string plain = string.Concat(spans.Select(s => s.Text));
        bool rightToLeft = IsRightToLeft(plain);
        _elementEnds = Ends(plain);
        (_block, Size) = Fit(spans, style, setting, rightToLeft);
        if (plain.Length > 0) Place(setting, rightToLeft);
    }

    /// <summary>The code point after each letter.</summary>
    private static int[] Ends(string text)
    {
        var ends = new List<int>(text.Length);
        int codePoints = 0;
        for (int i = 0; i < text.Length;)
        {
            int length = StringInfo.GetNextTextElementLength(text, i);
            foreach (var _ in text.AsSpan(i, length).EnumerateRunes()) codePoints++;
            ends.Add(codePoints);
            i += length;
            if (i < text.Length && text[i] == Joiner) (i, codePoints) = (i + 1, codePoints + 1);
        }
        return [.. ends];
    }

    // The first letter decides.
    private static bool IsRightToLeft(string text)
    {
        foreach (var rune in text.EnumerateRunes())
            if (Rune.IsLetter(rune)) return rune.Value is >= 0x590 and < 0x900 or >= 0xFB1D and < 0xFE00 or >= 0xFE70 and < 0xFF00;
        return false;
    }

    private static (TextBlock, float) Fit(List<MarkUp.Span> spans, TextStyle style, in TextSetting setting, bool rightToLeft)
    {
        float size = setting.Size;
        var block = Build(spans, style, setting, size, rightToLeft);
        if (setting.Width <= 0) return (block, size);
        if (!setting.Wrap)
        {
            if (block.MeasuredWidth <= setting.Width) return (block, size);
            size *= setting.Width / block.MeasuredWidth;
            return (Build(spans, style, setting, size, rightToLeft), size);
        }
        if (Fits(block, setting, size)) return (block, size);
        float least = size * SmallestFit, most = size;
        block = Build(spans, style, setting, least, rightToLeft);
        for (int i = 0; i < 6; i++)
        {
            float middle = (least + most) / 2;
            var attempt = Build(spans, style, setting, middle, rightToLeft);
            if (Fits(attempt, setting, middle)) (block, least) = (attempt, middle);
            else most = middle;
        }
        return (block, least);
    }

    private static bool Fits(TextBlock block, in TextSetting setting, float size)
    {
        if (setting.Height > 0 && block.Lines.Count * size * setting.LineHeight > setting.Height + 0.5f) return false;
        // A word longer than the line would be cut in two.
        for (int i = 1; i < block.Lines.Count; i++)
            if (IsWordLetter(CodePoint(block, block.Lines[i].Start - 1)) && IsWordLetter(CodePoint(block, block.Lines[i].Start))) return false;
        return true;
    }

    private static int CodePoint(TextBlock block, int index)
    {
        foreach (var run in block.FontRuns)
            if (index >= run.Start && index < run.End) return run.CodePoints[index - run.Start];
        return ' ';
    }

    // Chinese and Japanese, from 0x2E80 on, may break between any two letters.
    private static bool IsWordLetter(int character) =>
        character is Joiner or >= 0xAC00 and < 0xD7B0 || character < 0x2E80 && Rune.IsValid(character) && Rune.IsLetterOrDigit(new(character));

    // Korean breaks between words like ours, which the line breaker only does when syllables are joined.
    [GeneratedRegex("(?<=[\uAC00-\uD7AF])(?=[\uAC00-\uD7AF])")]
    private static partial Regex BetweenHangul();

    private static TextBlock Build(List<MarkUp.Span> spans, TextStyle style, in TextSetting setting, float size, bool rightToLeft)
    {
        var block = new TextBlock
        {
            FontMapper = Fonts.Mapper, MaxWidth = setting.Wrap && setting.Width > 0 ? setting.Width : null,
            Alignment = TextAlignment.Left, BaseDirection = rightToLeft ? TextDirection.RTL : TextDirection.LTR,
        };
        foreach (var span in spans)
            foreach (var (text, face) in Fonts.Split(span.Text, style.Face))
                block.AddText(text, new Look
                {
                    FontFamily = face, FontSize = span.Size is { } own ? own * size / setting.Size : size,
                    LineHeight = 1, LetterSpacing = setting.Spacing, Colour = span.Colour, Weight = span.Bold ? Boldness : 0,
                });
        return block;
    }

    private sealed class Look : Style
    {
        public SKColor? Colour;
        public float Weight;
    }

    private void Place(in TextSetting setting, bool rightToLeft)
    {
        float lineHeight = Size * setting.LineHeight;
        float top = setting.Vertical switch { VerticalAlign.Top => 0, VerticalAlign.Bottom => -Lines * lineHeight, _ => -Lines * lineHeight / 2 };
        // A paragraph that starts at the left in our script starts at the right in Arabic, within the same box.
        bool mirrored = rightToLeft && setting is { Wrap: true, Width: > 0 };
        for (int i = 0; i < Lines; i++)
        {
            var line = _block.Lines[i];
            float left = float.MaxValue, right = float.MinValue;
            foreach (var run in line.Runs)
                if (run.RunKind != FontRunKind.TrailingWhitespace && run.Glyphs.Length > 0)
                    (left, right) = (Math.Min(left, run.XCoord), Math.Max(right, run.XCoord + run.Width));
            if (left > right) continue;

            float x = setting.Align switch
            {
                Align.Left => mirrored ? setting.Width - right : -left,
                Align.Right => mirrored ? -setting.Width - left : -right,
                _ => -(left + right) / 2,
            };
            var box = SKRect.Create(left + x, top + i * lineHeight, right - left, lineHeight);
            Bounds = Bounds.IsEmpty ? box : SKRect.Union(Bounds, box);
            AddLine(line, x, box.MidY + Size * CapitalHeight / 2);
        }
    }
}
