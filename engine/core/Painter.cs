using System.Numerics;
using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>
/// Draws a scene: first the world through its camera, sorted by depth, then the screen in the order of its tree.
/// </summary>
internal sealed class Painter
{
    /// <summary>Objects this near have been put out of sight.</summary>
    private const float OutOfSight = -50;

    private const float Finest = 10_000; // depth counts to 0.0001

    private readonly record struct Job(long Depth, int Order, Visual Visual, SKMatrix Matrix, float Alpha);

    private readonly List<Job> _jobs = [];
    private World _world = null!;
    private float _between;

    public void Draw(World world, SKCanvas canvas, int width, int height, float between)
    {
        (_world, _between) = (world, between);
        var frame = world.CanvasBox(width, height);
        canvas.Save();
        canvas.Clear(SKColors.Black);
        canvas.ClipRect(frame);
        canvas.Translate(frame.MidX, frame.MidY);
        canvas.Scale(world.CanvasScale = frame.Width / Canvas.Width);
        foreach (var half in world.Root.ChildList)
        {
            if (!half.Active) continue;
            if (half.Get<Camera>() is { } camera) DrawWorld(canvas, half, camera);
            else DrawScreen(canvas, half, 1);
        }
        canvas.Restore();
    }

    private void DrawWorld(SKCanvas canvas, Node top, Camera camera)
    {
        _jobs.Clear();
        float scale = camera.PixelsPerUnit;
        var eye = camera.Eye.DrawnPlace(_between);
        Collect(top, SKMatrix.CreateScale(scale, scale).PreConcat(SKMatrix.CreateTranslation(-eye.X, eye.Y)), 0, 1);
        _jobs.Sort(static (a, b) => a.Depth != b.Depth ? b.Depth.CompareTo(a.Depth) : a.Order.CompareTo(b.Order));

        var place = canvas.TotalMatrix;
        foreach (var job in _jobs)
        {
            var matrix = place.PreConcat(job.Matrix);
            canvas.SetMatrix(matrix);
            job.Visual.Draw(canvas, new Brush(_world, Size(matrix), job.Alpha));
        }
        canvas.SetMatrix(place);
    }

    private void Collect(Node node, in SKMatrix above, float depth, float alpha)
    {
        if (!node.Active || (alpha *= node.Alpha) <= 0) return;
        var matrix = above.PreConcat(Place(node));
        depth += node.Z;
        if (depth > OutOfSight)
            foreach (var component in node.ComponentList)
                if (component is Visual { Enabled: true } visual)
                    _jobs.Add(new Job((long)MathF.Round(depth * Finest), _jobs.Count, visual, matrix, alpha));
        foreach (var child in node.ChildList) Collect(child, matrix, depth, alpha);
    }

    private void DrawScreen(SKCanvas canvas, Node node, float alpha)
    {
        float there = node.Popup?.There ?? (node.Active ? 1 : 0);
        if (there <= 0 || (alpha *= node.Alpha) <= 0) return;
        var place = canvas.TotalMatrix;
        var matrix = place.PreConcat(Place(node));
        canvas.SetMatrix(matrix);
        if (there < 1) node.Popup!.SaveLayer(canvas, there);

        Viewport? viewport = null;
        foreach (var component in node.ComponentList)
        {
            if (component is Visual { Enabled: true } visual) visual.Draw(canvas, new Brush(_world, Size(matrix), alpha));
            viewport ??= component as Viewport;
        }
        if (viewport != null)
        {
            canvas.Save();
            canvas.ClipRect(SKRect.Create(-viewport.Size.X / 2, -viewport.Size.Y / 2, viewport.Size.X, viewport.Size.Y));
        }
        foreach (var child in node.ChildList)
        {
            if (viewport?.Hides(child) == true) continue;
            DrawScreen(canvas, child, alpha);
        }
        if (viewport != null) canvas.Restore();
        if (there < 1) canvas.Restore();
        canvas.SetMatrix(place);
    }

    private SKMatrix Place(Node node)
    {
        var at = node.DrawnPlace(_between);
        var matrix = SKMatrix.CreateTranslation(at.X, -at.Y);
        if (node.Turn != 0) matrix = matrix.PreConcat(SKMatrix.CreateRotationDegrees(-node.Turn));
        return node.Scale == Vector2.One ? matrix : matrix.PreConcat(SKMatrix.CreateScale(node.Scale.X, node.Scale.Y));
    }

    private static float Size(in SKMatrix m) => MathF.Sqrt(MathF.Abs(m.ScaleX * m.ScaleY - m.SkewX * m.SkewY));
}
