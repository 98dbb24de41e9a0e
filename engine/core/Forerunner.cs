using System.Diagnostics;
using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>
/// Makes ready what a scene still hides, so that a panel opens without a hitch: its pictures beside the game, its texts in
/// the time that the first frames leave.
/// </summary>
internal sealed class Forerunner
{
    private const double PerFrame = 1.5; // ms
    private const double Rest = 0.4; // s
    private const float Large = 60_000; // pixels; so many at once only for what is about to open

    private readonly record struct Wanted(string Sprite, string Colours, SKSize Size, float Pixels);

    private readonly Stopwatch _watch = new();
    private readonly Queue<Label> _texts = new();
    private readonly List<Wanted> _pictures = [];
    private long _scene;
    private float _scale, _seenScale;
    private double _scaleSince;

    /// <summary>Called after each drawn frame.</summary>
    public void Go(World world)
    {
        if (world.CanvasScale != _seenScale) (_seenScale, _scaleSince) = (world.CanvasScale, world.Time.Real);
        // While somebody drags the window's edge, every frame has its own scale.
        bool resized = _scale != _seenScale && world.Time.Real - _scaleSince > Rest;
        if (resized) Pictures.DropUnused();
        if (resized || _scene != world.Routines.ScenesLoaded) Begin(world);
        if (_texts.Count == 0) return;
        _watch.Restart();
        while (_watch.Elapsed.TotalMilliseconds < PerFrame && _texts.TryDequeue(out var label))
            if (!label.Removed && label.Text != "" && label.TextSize > 0) world.Call(label, static l => _ = l.Layout);
    }

    private void Begin(World world)
    {
        (_scene, _scale) = (world.Routines.ScenesLoaded, world.CanvasScale);
        _texts.Clear();
        foreach (var half in world.Root.Children)
            if (half.Get<Camera>() == null) Collect(half, _scale, false, Large);
        Bake();
    }

    /// <summary>Everything at and below this object, however large.</summary>
    public void Prepare(Node node)
    {
        if (_scale <= 0) return; // nothing was drawn yet, so nobody looks
        Collect(node, _scale, true, float.PositiveInfinity);
        Bake();
    }

    private void Bake()
    {
        Wanted[] wanted = [.. _pictures.Distinct()];
        _pictures.Clear();
        float scale = _scale;
        Task.Run(() => Parallel.ForEach(wanted, new ParallelOptions { MaxDegreeOfParallelism = 2 }, p =>
        {
            // The window may have another size by now.
            if (scale == _scale) Pictures.Bake(p.Sprite, p.Colours, p.Size, p.Pixels);
        }));
    }

    private void Collect(Node node, float scale, bool hidden, float largest)
    {
        hidden |= !node.Active;
        scale *= MathF.Abs(node.Scale.Y);
        if (hidden)
            foreach (var component in node.ComponentList)
                if (component is Label label) _texts.Enqueue(label);
                else if (component is Picture { Sprite: not (null or "") } picture)
                {
                    var size = picture.ShownSize;
                    float area = size.X * size.Y * scale * scale;
                    if (area > 0 && area <= largest) _pictures.Add(new(picture.Sprite, picture.Colours, new(size.X, size.Y), scale));
                }
        foreach (var child in node.ChildList) Collect(child, scale, hidden, largest);
    }
}
