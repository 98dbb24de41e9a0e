/*
 * Checks text layout by its drawn pixels as well as by its measures: letter counts, gradual
 * reveal, line breaks, shrinking and vertical centring. Ink draws a layout around the middle of a
 * small alpha-only picture and returns one byte per pixel, which lets two layouts be compared
 * exactly.
 */
using SkiaSharp;
using Xunit;

namespace AshenBloom.Engine.Tests;

public class TextLayoutTests
{
    private static readonly TextStyle Plain = new(SKColors.Black);

    private static byte[] Ink(TextLayout text)
    {
        // One byte a pixel and 420 pixels a row: row y begins at byte y * 420.
        using var picture = new SKBitmap(new SKImageInfo(420, 120, SKColorType.Alpha8));
        using var canvas = new SKCanvas(picture);
        text.Draw(canvas, 210, 60);
        return picture.Bytes;
    }

    /// <summary>
    /// The numbers count what a reader takes for one letter: joined emoji, a flag or a syllable in
    /// parts is one. Spaces and line breaks count, tags don't: "12", a break and "Ab" make 5.
    /// </summary>
    [Theory]
    [InlineData("Hello", 5)]
    [InlineData("مرحبا بك", 8)]
    [InlineData("강화하기", 4)]
    [InlineData("\u1100\u1161\u11A8나", 2)] // a syllable typed in its parts
    [InlineData("e\u0301a\u0323\u0302", 2)]
    [InlineData("a👨‍👩‍👧b🇫🇷", 4)]
    [InlineData("<color=#5CCC30>12</color>\nAb", 5)]
    public void Typing_adds_whole_letters_and_moves_nothing(string text, int letters)
    {
        using var layout = new TextLayout(text, Plain, new(36));
        Assert.Equal(letters, layout.Elements);
        layout.Reveal = 0;
        var before = Ink(layout);
        Assert.All(before, alpha => Assert.Equal(0, alpha));
        for (int i = 1; i <= letters; i++)
        {
            layout.Reveal = i;
            var now = Ink(layout);
            // No pixel may grow lighter when a letter is added, or letters already standing would
            // have moved or changed shape.
            for (int p = 0; p < now.Length; p++) Assert.True(now[p] >= before[p], $"letter {i} of {text} changed what stood there");
            before = now;
        }
        using var whole = new TextLayout(text, Plain, new(36));
        Assert.Equal(Ink(whole), before);
        // Guards against a pass with blank pictures, which would satisfy the comparisons above.
        Assert.Contains(before, alpha => alpha > 200);
    }

    [Fact]
    public void Korean_breaks_between_words_and_still_counts_its_letters()
    {
        using var layout = new TextLayout("마왕은 쓰러졌지만 꽃은 아직 잠들어 있다", Plain, new(30, Width: 150, Wrap: true));
        using var words = new TextLayout("마왕은\n쓰러졌지만\n꽃은 아직\n잠들어 있다", Plain, new(30, Width: 150, Wrap: true));
        // 17 syllables and 5 spaces; a space at which the line breaks still counts.
        Assert.Equal(22, layout.Elements);
        Assert.Equal(Ink(words), Ink(layout));
    }

    [Fact]
    public void Long_lines_shrink_to_the_width()
    {
        using var free = new TextLayout("Увеличить золото", Plain, new(30));
        using var narrow = new TextLayout("Увеличить золото", Plain, new(30, Width: 120));
        using var roomy = new TextLayout("Gold", Plain, new(30, Width: 120));
        Assert.True(free.Bounds.Width > 200);
        // Shrunk to the width but not much below it, while a text that fits keeps its size of 30.
        Assert.InRange(narrow.Bounds.Width, 117, 120.5f);
        Assert.Equal(30, roomy.Size);
    }

    [Theory]
    [InlineData("A longer text that needs a good many lines before it comes to its end", 200, 90)]
    [InlineData("勇者は剣を手に入れた。これで先へ進むことができる。さあ、行こう。", 200, 90)]
    [InlineData("Freundschaftsbezeigungen", 220, 200)]
    public void Wrapped_text_fits_its_box_without_cutting_words(string text, float width, float height)
    {
        using var layout = new TextLayout(text, Plain, new(40, Width: width, Height: height, Wrap: true));
        Assert.InRange(layout.Size, 12, 39);
        Assert.True(layout.Bounds.Width <= width + 0.5f && layout.Bounds.Height <= height + 0.5f, $"{layout.Bounds}");
        // Picks out the single long German word, which must shrink onto one line instead of being
        // split. Japanese has no spaces either but may break between characters, so it is exempt.
        if (!text.Contains(' ') && text[0] < 0x2E80) Assert.Equal(1, layout.Lines);
    }

    [Fact]
    public void Capitals_are_level_with_the_place()
    {
        using var layout = new TextLayout("HHH", Plain, new(60));
        var ink = Ink(layout);
        var rows = Enumerable.Range(0, 120).Where(y => ink.AsSpan(y * 420, 420).ContainsAnyExceptInRange<byte>(0, 100)).ToArray();
        // Middle between the top edge of the first inked row and the lower edge of the last: rows
        // 39 to 80 would give (39 + 80 + 1) / 2 = 60, the height it was drawn at.
        Assert.InRange((rows[0] + rows[^1] + 1) / 2f, 58.5f, 61.5f);
    }
}
