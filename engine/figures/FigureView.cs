using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>
/// A figure in a scene, standing on its node's place. Time passes for it also while nobody sees it.
/// </summary>
/// <example>&lt;figureview name="hero" scale="175" figure="tavish" skin="soldier" animation="idle"/&gt;</example>
public sealed class FigureView : Visual
{
    private static readonly SKPaint StandInMark = new() { Color = SKColors.Magenta, Style = SKPaintStyle.Stroke, StrokeWidth = 6, IsAntialias = true };

    private Figure? _figure;
    private int _version;
    private double _seen;

    /// <summary>The first half of the look's name: who it is.</summary>
    public string Figure { get; set => Change(ref field, value); } = "tavish";

    /// <summary>The second half: what they wear. It changes in the middle of a movement.</summary>
    public string Skin { get; set => Change(ref field, value); } = "default";

    /// <summary>Name of the running animation, "" if there is none. Setting it starts a loop.</summary>
    public string Animation
    {
        get => Current.Track.Name;
        set => Set(value, loop: true);
    }

    /// <summary>Lifts dark colours towards this one; black leaves the figure as drawn.</summary>
    public SKColor Flash { get; set; } = SKColors.Black;

    /// <summary>How far behind its place a broad figure is drawn, so that its face and not its middle is there; in units of the drawing.</summary>
    public float SetBack { get; set; }

    /// <summary>Moves on real time, whatever the game's does.</summary>
    public bool RealTime { get; set; }

    private double Now => RealTime ? Time.Real : Time.Now;

    /// <summary>The look isn't drawn yet and another one is seen.</summary>
    public bool IsStandIn => Current.Look.IsStandIn;

    /// <summary>Where its face is while it stands, in the measure of its node, y down.</summary>
    public SKRect Face
    {
        get
        {
            var (face, scale) = (Current.Look.Face, Current.Look.Scale);
            face.Offset(SetBack, 0);
            return new(face.Left / scale, face.Top / MathF.Abs(scale), face.Right / scale, face.Bottom / MathF.Abs(scale));
        }
    }

    /// <summary>Starts an animation now and forgets the queued ones.</summary>
    public void Set(string name, bool loop) => Current.Track.Set(name, loop);

    /// <summary>
    /// Plays a blow that answers a tap: it starts so late that its "hit" comes after these seconds, and recovers in full.
    /// </summary>
    public void Strike(string name, float seconds)
    {
        float from = MathF.Max(0, (FindMark(name, "hit") ?? 0) - seconds);
        Current.Track.Set(name, loop: false, from, fade: seconds);
    }

    /// <summary>Adds an animation behind the last one; see <see cref="FigureTrack.Queue"/>.</summary>
    public void Queue(string name, bool loop, float delay = 0) => Current.Track.Queue(name, loop, delay);

    /// <summary>Stops playing; the last pose stays.</summary>
    public void Clear() => Current.Track.Clear();

    /// <summary>Stands as drawn, at once, until an animation says otherwise.</summary>
    public void ToSetupPose() => Current.Reset();

    /// <summary>Puts a thing such as "weapon/036" into a slot; null empties the hand.</summary>
    public void Attach(string slot, string? thing) => Current.Attach(slot, thing);
    public string? Attached(string slot) => Current.Attached(slot);

    /// <summary>Seconds from an animation's start to one of its marks, such as "hit"; null if it has none.</summary>
    public float? FindMark(string animation, string mark) =>
        Current.Look.Rig.FindClip(animation).Marks.TryGetValue(mark, out float time) ? time : null;

    /// <summary>The figure, brought up to the present.</summary>
    private Figure Current
    {
        get
        {
            if (_figure == null) (_version, _figure, _seen) = (FigureLook.Version, new Figure(ReadLook() ?? FigureLook.Nobody), Now);
            if (_version != FigureLook.Version) Dress();
            if (Now != _seen)
            {
                _figure.Advance(Now - _seen);
                _seen = Now;
            }
            return _figure;
        }
    }

    /// <summary>Changes figure and skin at once, without a look between them.</summary>
    public void Become(string figure, string skin)
    {
        if (Figure == figure && Skin == skin) return;
        var kept = _figure;
        _figure = null;
        (Figure, Skin) = (figure, skin);
        _figure = kept;
        if (kept != null) Dress();
    }

    private void Change(ref string part, string value)
    {
        if (part == value) return;
        part = value;
        _version = -1; // dressed when next asked for: who changes figure and skin means both
    }

    private void Dress()
    {
        _version = FigureLook.Version;
        // While somebody works on the file, the figure keeps what it wore.
        if (ReadLook() is { } look) _figure!.Dress(look);
    }

    /// <summary>Reads its files, so that its first showing doesn't wait. Callable from any thread.</summary>
    internal void Preload() => ReadLook();

    internal void Recall() => _figure?.Look.Recall();

    private FigureLook? ReadLook()
    {
        try { return FigureLook.Find(Assets.File("figures"), Figure + "." + Skin); }
        catch (Exception fault)
        {
            Assets.Report($"{Figure}.{Skin} can't be read: {fault.Message}");
            return null;
        }
    }

    protected internal override void Draw(SKCanvas canvas, in Brush brush)
    {
        var figure = Current;
        figure.Alpha = Alpha * brush.Alpha * Colour.Alpha / 255;
        (figure.Tint, figure.Flash) = (Colour.WithAlpha(255), Flash);

        float scale = figure.Look.Scale;
        canvas.Save();
        canvas.Scale(1 / scale, 1 / MathF.Abs(scale));
        if (SetBack != 0) canvas.Translate(SetBack, 0);
        figure.Draw(canvas);
        if (figure.Look.IsStandIn && brush.World.Developer) canvas.DrawCircle(0, 0, 30, StandInMark);
        canvas.Restore();
    }
}
