using System.Collections.Concurrent;
using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>
/// Shows the numbered pictures of a folder one after another: "effects/slash_1" plays effects/slash_1/0.svg, 1.svg …
/// </summary>
public sealed class Flipbook : Visual
{
    private static readonly ConcurrentDictionary<string, string[]> Found = [];

    private string[] _frames = [];
    private double _start = double.NegativeInfinity;
    private bool _loop, _prepare;
    private PictureSheet? _sheet;

    public string Frames
    {
        get => field ?? "";
        set
        {
            field = value;
            _sheet = null;
            _frames = Found.GetOrAdd(value, static name =>
            {
                string folder = Assets.File(name);
                return Directory.Exists(folder) ? [.. Directory.GetFiles(folder, "*.svg").Select((_, i) => $"{name}/{i}")] : [];
            });
            if (_frames.Length == 0) Assets.Report($"No frames in {value}");
        }
    }

    /// <summary>Seconds that each picture shows; the last number holds for all that follow.</summary>
    public float[] FrameTime { get; set; } = [0.03f];

    /// <summary>Runs round and round from the start.</summary>
    public bool Loop { get => _loop; set => _loop = value; }

    /// <summary>Runs on real time, whatever the game's does.</summary>
    public bool RealTime { get; set; }

    public bool Flip { get; set; }

    /// <summary>Large and faint pictures need only a part of their pixels.</summary>
    public float Sharpness { get; set; } = 0.7f;

    public int Count => _frames.Length;

    /// <summary>A picture to hold instead of playing; -1 plays.</summary>
    public int Held { get; set; } = -1;

    public bool Playing => _loop || Shown < _frames.Length;

    private double Now => RealTime ? Time.Real : Time.Now;

    private int Shown
    {
        get
        {
            if (Held >= 0) return Held;
            double left = Now - _start + 1e-5;
            int shown = 0;
            for (; shown < FrameTime.Length - 1; shown++)
                if ((left -= FrameTime[shown]) < 0) return shown;
            return (int)Math.Min(int.MaxValue, shown + left / FrameTime[^1]);
        }
    }

    public void Play() => _start = Now;
    public void Stop() => _start = double.NegativeInfinity;

    protected internal override void Start()
    {
        if (_loop) Play();
    }

    /// <summary>Has its pictures made now, so that the first showing doesn't wait for them.</summary>
    public void Prepare() => _prepare = true;

    protected internal override void Draw(SKCanvas canvas, in Brush brush)
    {
        int shown = Shown;
        bool seen = shown >= 0 && (shown < _frames.Length || _loop);
        if (_frames.Length == 0 || !seen && !_prepare) return;

        _sheet ??= PictureSheet.Of(_frames);
        var own = Pictures.Size(_frames[0]);
        float scale = Size.X > 0 ? Size.X / own.Width : Size.Y > 0 ? Size.Y / own.Height : 1, pixels = brush.FleetingScale * scale * Sharpness;
        if (_prepare) _sheet.Prepare(pixels);
        _prepare = false;
        if (!seen) return;

        canvas.Save();
        canvas.Scale(Flip ? -scale : scale, scale);
        _sheet.Draw(canvas, _frames[shown % _frames.Length], pixels, Alpha * brush.Alpha * Colour.Alpha / 255, Colour);
        canvas.Restore();
    }
}
