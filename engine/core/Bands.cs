using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>
/// Without a graphics card the world is by far the most to draw. It is written down first, and several threads then
/// paint it at once, each its own rows of the picture.
/// </summary>
internal sealed class Bands
{
    /// <summary>Low ones, since the ground has far more on it than the sky.</summary>
    private const int Height = 40;

    private static readonly int Threads = Math.Clamp(Environment.ProcessorCount, 1, 4);

    private readonly SKPictureRecorder _recorder = new();

    /// <summary>Where to draw instead: on the same canvas if it isn't plain memory.</summary>
    public SKCanvas Begin(SKCanvas canvas)
    {
        if (canvas.Context != null || canvas.Surface == null || Threads == 1) return canvas;
        var notes = _recorder.BeginRecording(canvas.DeviceClipBounds, useRTree: true);
        notes.SetMatrix(canvas.TotalMatrix);
        return notes;
    }

    public void End(SKCanvas canvas, SKCanvas notes)
    {
        if (notes == canvas) return;
        using var picture = _recorder.EndRecording();
        using var pixels = canvas.Surface!.PeekPixels();
        var area = canvas.DeviceClipBounds;
        int next = area.Top - Height;
        Parallel.For(0, Threads, _ =>
        {
            using var surface = SKSurface.Create(pixels.Info, pixels.GetPixels(), pixels.RowBytes);
            for (int top; (top = Interlocked.Add(ref next, Height)) < area.Bottom;)
            {
                surface.Canvas.Save();
                surface.Canvas.ClipRect(new(area.Left, top, area.Right, Math.Min(top + Height, area.Bottom)));
                surface.Canvas.DrawPicture(picture);
                surface.Canvas.Restore();
            }
        });
    }
}
