using System.Diagnostics;
using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>
/// Without a graphics card the world is by far the most to draw. While it takes long, it is written down first, and
/// several threads then paint it at once, each its own rows of the picture. That is more work in all, so it has to be worth it.
/// </summary>
internal sealed class Bands
{
    /// <summary>Low ones, since the ground has far more on it than the sky.</summary>
    private const int Height = 40;

    /// <summary>From how long on one thread alone is too slow: half of what a frame has.</summary>
    internal static TimeSpan Long = TimeSpan.FromMilliseconds(8);

    private readonly SKPictureRecorder _recorder = new();
    private long _began;
    private bool _shared;

    /// <summary>Where to draw instead: on the same canvas if it is fast, or isn't plain memory.</summary>
    public SKCanvas Begin(SKCanvas canvas)
    {
        _began = Stopwatch.GetTimestamp();
        if (!_shared || canvas.Context != null || canvas.Surface == null || Hands.Count == 1) return canvas;
        var notes = _recorder.BeginRecording(canvas.DeviceClipBounds, useRTree: true);
        notes.SetMatrix(canvas.TotalMatrix);
        return notes;
    }

    public void End(SKCanvas canvas, SKCanvas notes)
    {
        if (notes != canvas) Paint(canvas);
        // Several take a third of the time; well below that, one is enough again.
        _shared = Stopwatch.GetElapsedTime(_began) > (notes == canvas ? Long : Long / 4);
    }

    private void Paint(SKCanvas canvas)
    {
        using var picture = _recorder.EndRecording();
        using var pixels = canvas.Surface!.PeekPixels();
        var area = canvas.DeviceClipBounds;
        int next = area.Top - Height;
        Hands.Share(() =>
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
