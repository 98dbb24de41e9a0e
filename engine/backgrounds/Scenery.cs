using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>The background set that a world's layers show. It sits on the node above them.</summary>
public sealed class Scenery : Component
{
    // Tiles are baked for the fight's view; only a zooming camera stretches them.
    private const float BakedHalfHeight = 770;

    private static BackgroundArt? _art;

    private readonly BackgroundShelf _shelf = new(Art);
    private float _scale;
    private double _scaleSince;
    private long _opened;
    private SceneryAir? _air;
    private int _airOf = -1, _broken = -1;

    private static BackgroundArt Art => _art ??= new BackgroundArt(Assets.File("backgrounds"));

    public int Count => Art.Count;

    /// <summary>The set now shown.</summary>
    public int Set { get; set; }

    internal SceneryAir? Air
    {
        get
        {
            if (_airOf == Set) return _air;
            _airOf = Set;
            return _air = Tiles(wait: true) != null && Art.AirOf(Set) is { Length: > 0 } written ? new SceneryAir(written) : null;
        }
    }

    /// <summary>Draws a set beside the game, so that it is ready when it is shown.</summary>
    public void Prepare(int set)
    {
        if (!World.Unseen) _shelf.Prepare(set, _scale > 0 ? _scale : Wanted);
    }

    // Every camera leaves the canvas its scale, so the tiles follow the window alone.
    private float Wanted => World.CanvasScale * (Canvas.Height / 2 / BakedHalfHeight);

    /// <summary>Null if the set's files are gone or damaged, or if it is still being drawn and nobody waits for it.</summary>
    internal BackgroundTiles? Tiles(bool wait)
    {
        if (Set == _broken) return null;
        // While somebody drags the window's edge the old tiles stretch; new ones are made once it rests.
        float wanted = Wanted;
        if (MathF.Abs(wanted - _scale) <= 0.0005f) _scaleSince = Time.Real;
        else if (_scale == 0 || Time.Real - _scaleSince > 0.4) _scale = wanted;
        try { return wait || _shelf.IsReady(Set, _scale) ? _shelf.Take(Set, _scale) : null; }
        catch (Exception fault)
        {
            Assets.Report($"Background set {_broken = Set} can't be drawn: {(fault.InnerException ?? fault).Message}");
            return null;
        }
    }

    /// <summary>The scene has only just opened.</summary>
    internal bool IsNew => Time.Frame == _opened;

    protected internal override void Start() => _opened = Time.Frame;

    protected internal override void Leaving() => _shelf.Dispose();
}

/// <summary>One endless layer of the scenery around it; its node's x is where the middle of a tile lies.</summary>
public sealed class SceneryLayer : Visual
{
    private const float Endless = 1e5f;

    private readonly SKPaint _paint = new();
    private Scenery? _scenery;
    private SKColor _filtered = SKColors.White;

    public BackgroundLayer Layer { get; set; }

    private Scenery? Scenery
    {
        get
        {
            for (var node = Node; node != null && _scenery == null; node = node.Parent) _scenery = node.Get<Scenery>();
            return _scenery;
        }
    }

    protected internal override SKRect Solid
    {
        get
        {
            if (Alpha < 1 || Colour.Alpha < 255 || Scenery?.Tiles(wait: false) is not { } tiles) return SKRect.Empty;
            var (top, bottom) = tiles.Solid(Layer);
            return new SKRect(-Endless, top, Endless, bottom);
        }
    }

    protected internal override void Draw(SKCanvas canvas, in Brush brush)
    {
        if (Scenery is not { } scenery) return;

        var dark = Colour.WithAlpha(255);
        if (dark != _filtered)
        {
            _paint.ColorFilter?.Dispose();
            _paint.ColorFilter = dark == SKColors.White ? null : SKColorFilter.CreateBlendMode(dark, SKBlendMode.Modulate);
            _filtered = dark;
        }
        _paint.Color = SKColors.White.WithAlpha((byte)(255 * Alpha * brush.Alpha * Colour.Alpha / 255 + 0.5f));
        if (_paint.Color.Alpha == 0) return;
        // Behind the village, and in a scene's very first frame, which is dark, it may take its time.
        if ((canvas.IsClipEmpty || scenery.IsNew) && scenery.Tiles(wait: false) == null) return;
        if (Layer == BackgroundLayer.Front) scenery.Air?.Draw(canvas, Time.Now, Alpha * brush.Alpha);
        scenery.Tiles(wait: true)?.Draw(canvas, Layer, 0, _paint);
    }
}
