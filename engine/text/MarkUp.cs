/*
 * Cuts a marked-up string into runs of plain text, each with the colour, size and boldness that
 * hold there. Read collects plain characters and asks Mark at each '<' whether a known mark stands
 * there; Mark leaves colour values to Colour. The open marks are kept in the order they came, and
 * a run ends whenever a mark is accepted, so the texts of all runs joined are what the reader
 * sees.
 */
using System.Globalization;
using System.Text;
using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>
/// Reads &lt;color=#5CCC30&gt;, &lt;size=20&gt; and &lt;b&gt; with their ends. A mark that is never closed holds to the end of the text,
/// an end without a beginning is dropped, and anything else in angle brackets is text.
/// </summary>
internal static class MarkUp
{
    public readonly record struct Span(string Text, SKColor? Colour, float? Size, bool Bold);

    private static readonly Dictionary<string, SKColor> ColourNames = new(StringComparer.OrdinalIgnoreCase)
    {
        ["white"] = SKColors.White, ["black"] = SKColors.Black, ["red"] = SKColors.Red, ["green"] = new(0, 128, 0),
        ["blue"] = SKColors.Blue, ["yellow"] = new(255, 235, 4), ["orange"] = SKColors.Orange, ["grey"] = SKColors.Gray,
    };

    private enum Kind { Colour, Size, Bold }

    public static List<Span> Read(string text)
    {
        var spans = new List<Span>();
        var open = new List<(Kind Kind, SKColor Colour, float Size)>();
        var plain = new StringBuilder();

        void Flush()
        {
            if (plain.Length == 0) return;
            // The mark opened last wins, and closing it brings back the one around it:
            // "<color=red>a<color=blue>b</color>c" gives red, blue, red.
            int colour = open.FindLastIndex(o => o.Kind == Kind.Colour), size = open.FindLastIndex(o => o.Kind == Kind.Size);
            spans.Add(new(plain.ToString(), colour < 0 ? null : open[colour].Colour, size < 0 ? null : open[size].Size, open.Exists(o => o.Kind == Kind.Bold)));
            plain.Clear();
        }

        for (int i = 0; i < text.Length; i++)
        {
            int end = text[i] == '<' ? text.IndexOf('>', i) : -1;
            // A refused mark adds only its '<', so the search goes on right behind it: in "a<<b>c"
            // the first '<' is text and the second begins bold.
            if (end < 0 || !Mark(text.AsSpan(i + 1, end - i - 1), out var mark, out bool closing)) { plain.Append(text[i]); continue; }
            // The collected text belongs to the marks open until now, so it goes out before the
            // list changes.
            Flush();
            if (!closing) open.Add(mark);
            else if (open.FindLastIndex(o => o.Kind == mark.Kind) is >= 0 and var at) open.RemoveAt(at);
            i = end;
        }
        Flush();
        return spans;
    }

    private static bool Mark(ReadOnlySpan<char> tag, out (Kind Kind, SKColor Colour, float Size) mark, out bool closing)
    {
        mark = default;
        closing = tag.StartsWith("/");
        if (closing) tag = tag[1..];
        int equals = tag.IndexOf('=');
        var name = (equals < 0 ? tag : tag[..equals]).Trim();
        var value = equals < 0 ? default : tag[(equals + 1)..].Trim().Trim('"');

        if (name.Equals("b", StringComparison.OrdinalIgnoreCase)) { mark.Kind = Kind.Bold; return equals < 0; }
        if (name.Equals("color", StringComparison.OrdinalIgnoreCase))
        {
            mark.Kind = Kind.Colour;
            // An end needs no value; a beginning with an unreadable one is refused and stays text.
            return closing || Colour(value, out mark.Colour);
        }
        if (!name.Equals("size", StringComparison.OrdinalIgnoreCase)) return false;
        mark.Kind = Kind.Size;
        return closing || float.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out mark.Size) && mark.Size is > 0 and < 1000;
    }

    /// <summary>Names, or #RGB, #RRGGBB and #RRGGBBAA.</summary>
    private static bool Colour(ReadOnlySpan<char> value, out SKColor colour)
    {
        if (!value.StartsWith("#")) return ColourNames.TryGetValue(value.ToString(), out colour);
        var digits = value[1..].ToString();
        // Eight digits are parsed with alpha in front, so the last two move there: 5CCC3080
        // becomes 805CCC30.
        return SKColor.TryParse(digits.Length == 8 ? digits[6..] + digits[..6] : digits, out colour);
    }
}
