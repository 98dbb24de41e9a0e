using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>
/// Shows the numbered pictures of a folder one after another: "effects/slash_1" plays effects/slash_1/0.svg, 1.svg …
/// </summary>
public sealed class Flipbook : Visual
{
    private string[] _frames = [];
    private float _frameTime = 0.03f;
    private double _start = double.NegativeInfinity;
    private bool _loop;

    public string Frames
    {
        get => field ?? "";
        set
        {
            field = value;
            string folder = Assets.File(value);
            int count = Directory.Exists(folder) ? Directory.GetFiles(folder, "*.svg").Length : 0;
            _frames = [.. Enumerable.Range(0, count).Select(i => $"{value}/{i}")];
            if (count == 0) Assets.Report($"No frames in {value}");
        }
    }

    /// <summary>Seconds a picture shows.</summary>
    public float FrameTime { get => _frameTime; set => _frameTime = value; }

    /// <summary>Runs round and round from the start.</summary>
    public bool Loop { get => _loop; set => _loop = value; }

    /// <summary>Runs on real time, whatever the game's does.</summary>
    public bool RealTime { get; set; }

    public bool Flip { get; set; }

    public int Count => _frames.Length;

    /// <summary>A picture to hold instead of playing; -1 plays.</summary>
    public int Held { get; set; } = -1;

    public bool Playing => _loop || Shown < _frames.Length;

    private double Now => RealTime ? Time.Real : Time.Now;
    private int Shown => Held >= 0 ? Held : (int)Math.Min(int.MaxValue, (Now - _start) / _frameTime + 1e-4);

    public void Play() => _start = Now;
    public void Stop() => _start = double.NegativeInfinity;

    protected internal override void Start()
    {
        if (_loop) Play();
    }

    protected internal override void Draw(SKCanvas canvas, in Brush brush)
    {
        int shown = Shown;
        if (_frames.Length == 0 || shown < 0 || (shown >= _frames.Length && !_loop)) return;
        string frame = _frames[shown % _frames.Length];
        var own = Pictures.Size(frame);
        float width = Size.X > 0 ? Size.X : own.Width, height = Size.Y > 0 ? Size.Y : width * own.Height / own.Width;
        if (Flip)
        {
            canvas.Save();
            canvas.Scale(-1, 1);
        }
        Pictures.Draw(canvas, frame, SKRect.Create(-width / 2, -height / 2, width, height), alpha: Alpha * brush.Alpha * Colour.Alpha / 255, tint: Colour.WithAlpha(255));
        if (Flip) canvas.Restore();
    }
}
