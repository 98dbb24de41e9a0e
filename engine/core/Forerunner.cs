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

    private readonly Stopwatch _watch = new();
    private readonly Queue<Label> _texts = new();
    private long _scene;
    private float _scale;

    /// <summary>Called after each drawn frame.</summary>
    public void Go(World world)
    {
        if (_scene != world.Routines.ScenesLoaded || _scale != world.CanvasScale) Begin(world);
        if (_texts.Count == 0) return;
        _watch.Restart();
        while (_watch.Elapsed.TotalMilliseconds < PerFrame && _texts.TryDequeue(out var label))
            if (!label.Removed && label.Text != "" && label.TextSize > 0) _ = label.Layout;
    }

    private void Begin(World world)
    {
        (_scene, _scale) = (world.Routines.ScenesLoaded, world.CanvasScale);
        _texts.Clear();
        var pictures = new List<(string, string, SKSize, float)>();
        foreach (var half in world.Root.Children)
            if (half.Get<Camera>() == null) Collect(half, _scale, false, pictures);
        Task.Run(() => Parallel.ForEach(pictures.Distinct(), new ParallelOptions { MaxDegreeOfParallelism = 2 }, p => Pictures.Bake(p.Item1, p.Item2, p.Item3, p.Item4)));
    }

    private void Collect(Node node, float scale, bool hidden, List<(string, string, SKSize, float)> pictures)
    {
        hidden |= !node.Active;
        scale *= MathF.Abs(node.Scale.Y);
        if (hidden)
            foreach (var component in node.ComponentList)
                if (component is Label label) _texts.Enqueue(label);
                else if (component is Picture { Sprite: not (null or "") } picture && scale > 0)
                    pictures.Add((picture.Sprite, picture.Colours, new(picture.ShownSize.X, picture.ShownSize.Y), scale));
        foreach (var child in node.ChildList) Collect(child, scale, hidden, pictures);
    }
}
