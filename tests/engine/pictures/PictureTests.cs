/*
 * Draws pictures, stretched frames and recoloured parts into bitmaps and checks single pixels,
 * beside tests of the colour swap and of the picture files themselves. Draw makes a canvas 300 by
 * 200 units large at any scale, so the tests speak in units while GetPixel counts pixels. Pictures
 * keeps static state, its missing list and its budget, which outlives a test, so the tests that
 * change it put it back.
 */
using SkiaSharp;
using Xunit;

namespace AshenBloom.Engine.Tests;

public class PictureTests
{
    private static SKBitmap Draw(float scale, Action<SKCanvas> draw)
    {
        var picture = new SKBitmap((int)(300 * scale), (int)(200 * scale));
        using var canvas = new SKCanvas(picture);
        canvas.Scale(scale);
        draw(canvas);
        return picture;
    }

    /// <summary>
    /// The first two rules exchange two colours: replacing one after the other would make both the
    /// same. The third shows that capitals match too, and #333333, which no rule names, stays.
    /// </summary>
    [Fact]
    public void Swaps_never_hit_the_result_of_another_swap() =>
        Assert.Equal("#222222 #111111 #abcdef #333333", Colours.Swap("#111111 #222222 #ABCDEF #333333", "#111111>#222222 #222222>#111111 #abcdef>#abcdef"));

    [Fact]
    public void A_missing_picture_shows_quietly_and_is_listed()
    {
        using var picture = Draw(1, c => Pictures.Draw(c, "ui/nobody-drew-this", SKRect.Create(0, 0, 100, 100)));
        // Neither invisible nor solid: what stands in for a missing picture has to be half
        // transparent.
        Assert.InRange(picture.GetPixel(50, 50).Alpha, 40, 140);
        Assert.Contains("ui/nobody-drew-this", Pictures.Missing);
        Pictures.Reload("ui/nobody-drew-this");
        Assert.DoesNotContain("ui/nobody-drew-this", Pictures.Missing);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(1.37f)]
    [InlineData(2)]
    public void Corners_of_a_frame_keep_their_shape(float scale)
    {
        using var small = Draw(scale, c => Pictures.Frame(c, "ui/button", SKRect.Create(0, 0, 100, 90), "leaf"));
        using var large = Draw(scale, c => Pictures.Frame(c, "ui/button", SKRect.Create(0, 0, 300, 200), "leaf"));
        // Corners are compared over 28 units, cut to whole pixels: 38 at scale 1.37. Stretching
        // may change only what lies between them.
        int corner = (int)(28 * scale);
        for (int y = 0; y < corner; y++)
            for (int x = 0; x < corner; x++)
                Assert.Equal(small.GetPixel(x, y), large.GetPixel(x, y));
        Assert.Equal(SKColor.Parse("#6FB067"), large.GetPixel(large.Width / 2, large.Height / 2));
        // Four units above the lower edge something must still be drawn; at scale 1 that is row
        // 196 of 200.
        Assert.True(large.GetPixel(large.Width / 2, large.Height - (int)(4 * scale)).Alpha > 0, "the frame ends before its box");
    }

    [Fact]
    public void A_picture_that_was_let_go_shows_again_however_little_room_there_is()
    {
        var (budget, inUse) = (Pictures.Budget, Pictures.InUse);
        (Pictures.Budget, Pictures.InUse) = (0, 0);
        // With a budget of 0 nothing has room to stay, so the second "leaf" asks for a picture
        // that may already have been let go. The finally block restores the static values even
        // when an assertion fails, or later tests would run without room.
        try
        {
            foreach (string colours in new[] { "leaf", "plum", "leaf" })
            {
                using var picture = Draw(1.11f, c => Pictures.Frame(c, "ui/button", SKRect.Create(0, 0, 300, 200), colours));
                Assert.Equal(255, picture.GetPixel(picture.Width / 2, picture.Height / 2).Alpha);
                Thread.Sleep(30);
            }
        }
        finally { (Pictures.Budget, Pictures.InUse) = (budget, inUse); }
    }

    [Fact]
    public void Every_picture_of_the_interface_can_be_read()
    {
        var faults = new List<string>();
        foreach (var folder in new[] { "ui", "icons", "village" })
            foreach (var file in Directory.GetFiles(Assets.File(folder), "*.svg"))
            {
                string name = folder + "/" + Path.GetFileNameWithoutExtension(file);
                // A fault is noted and the loop goes on, so one run names every unreadable
                // picture.
                if (Pictures.Size(name) is not { Width: > 0, Height: > 0 } || Pictures.Missing.Contains(name)) faults.Add(name);
            }
        Assert.Empty(faults);
    }
}
