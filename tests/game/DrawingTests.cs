using SkiaSharp;

namespace AshenBloom.Game.Tests;

public sealed class DrawingTests : FightTest, IDisposable
{
    private readonly TimeSpan usual = Bands.Long;

    void IDisposable.Dispose()
    {
        Bands.Long = usual;
        Dispose();
    }

    /// <summary>In memory that is a surface, several threads share what takes long; a bitmap is painted by one.</summary>
    [Theory]
    [InlineData(720, 1280)]
    [InlineData(333, 517)] // nothing lies on whole pixels, and there are margins
    public void Several_threads_paint_the_same_picture_as_one(int width, int height)
    {
        Bands.Long = TimeSpan.Zero;
        Boss();
        world.Unseen = false;
        var info = new SKImageInfo(width, height);
        using var surface = SKSurface.Create(info);
        using var alone = new SKBitmap(info);
        using var canvas = new SKCanvas(alone);
        void Compare(string when)
        {
            // What is made beside the game is there by then.
            for (int i = 0; i < 20; i++, Thread.Sleep(20)) world.Draw(surface.Canvas, width, height);
            world.Draw(canvas, width, height);
            world.Draw(surface.Canvas, width, height);
            using var pixels = surface.PeekPixels();
            var frame = world.CanvasBox(width, height);
            int different = 0, lit = 0;
            for (int y = (int)frame.Top + 1; y < (int)frame.Bottom; y++)
                for (int x = (int)frame.Left + 1; x < (int)frame.Right; x++)
                {
                    var (a, b) = (alone.GetPixel(x, y), pixels.GetPixelColor(x, y));
                    int by = Math.Max(Math.Abs(a.Red - b.Red), Math.Max(Math.Abs(a.Green - b.Green), Math.Abs(a.Blue - b.Blue)));
                    if (by > 3) different++;
                    if (a.Red + a.Green + a.Blue > 60) lit++;
                }
            Assert.True(lit > width * height / 4, $"{when}: there is nothing to see");
            Assert.True(different < 10, $"{when}: {different} pixels differ"); // a rounded edge here and there
        }

        Run(1);
        Compare("the boss stands there");
        Kill();
        Run(0.3);
        Compare("the view has closed in, and loot flies");
    }
}
