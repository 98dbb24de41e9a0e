/*
 * Paints one frame. Draw fits the canvas into the window and goes through the root's children in
 * order: one with a camera goes to DrawWorld, which collects its visuals as jobs, sorts them by
 * depth and draws them far to near; others go to DrawScreen, which follows the tree. Before a
 * world is drawn, HideBehind narrows the shared _view by what later children cover, so that hidden
 * parts are clipped away. Margins and Forerunner come last, as they need the finished picture and
 * its scale.
 */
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

    private readonly record struct Job(long Depth, int Order, Visual Visual, SKMatrix Matrix, float Alpha)
    {
        /// <summary>What nearer things leave free of it.</summary>
        public SKRect View { get; init; }
    }

    private readonly List<Job> _jobs = [];
    private readonly Margins _margins = new();
    private readonly PopupLayer _popups = new();
    private readonly Bands _bands = new();
    public readonly Forerunner Forerunner = new();
    private World _world = null!;
    private float _between;
    /// <summary>
    /// In device pixels: the box that nearer things have left uncovered so far. It is set to the
    /// frame for each camera and from then on only loses height.
    /// </summary>
    private SKRect _view;

    public void Draw(World world, SKCanvas canvas, int width, int height, float between)
    {
        (_world, _between) = (world, between);
        var box = world.CanvasBox(width, height);
        var frame = WholePixels(box);
        canvas.Save();
        canvas.ClipRect(frame);
        canvas.Clear(SKColors.Black);
        canvas.Translate(box.MidX, box.MidY);
        canvas.Scale(world.CanvasScale = box.Width / Canvas.Width);
        var halves = world.Root.ChildList;
        for (int i = 0; i < halves.Count; i++)
        {
            var half = halves[i];
            if (!half.Active) continue;
            if (half.Get<Camera>() is { } camera)
            {
                _view = frame;
                for (int nearer = i + 1; nearer < halves.Count; nearer++) HideBehind(halves[nearer], canvas.TotalMatrix, 1);
                var notes = _bands.Begin(canvas);
                DrawWorld(notes, half, camera);
                _bands.End(canvas, notes);
            }
            else DrawScreen(canvas, half, 1);
        }
        // Takes away clip and transform, which the margins need, as they paint outside the frame
        // in plain window pixels.
        canvas.Restore();
        _margins.Draw(canvas, width, height, frame, world.Time.Real);
        _popups.Tidy();
        Pictures.Tidy();
        Forerunner.Go(world);
    }

    /// <summary>Without the pixels at the edge that a picture as wide as the canvas covers only in part: what lies behind would shine through.</summary>
    private static SKRect WholePixels(SKRect box)
    {
        const float exact = 0.01f;
        // The tolerance keeps rounding noise from costing a pixel: a left edge at 10.005 gives 10,
        // while 10.3 gives 11.
        return new(MathF.Ceiling(box.Left - exact), MathF.Ceiling(box.Top - exact), MathF.Floor(box.Right + exact), MathF.Floor(box.Bottom + exact));
    }

    /// <summary>Takes from the view what the screen's objects cover.</summary>
    private void HideBehind(Node node, in SKMatrix above, float alpha)
    {
        // For a node that is no pop-up the comparison with null is false, so it passes. Anything
        // faded or still opening lets the world shine through, and so does all below it.
        if (!node.Active || node.Popup?.There < 1 || (alpha *= node.Alpha) < 1) return;
        var matrix = above.PreConcat(Place(node));
        foreach (var component in node.ComponentList)
        {
            if (component is Visual { Enabled: true } visual) HideBehind(visual, matrix);
            // Children of a viewport are clipped, so their solid boxes may promise more than is
            // seen.
            if (component is Viewport) return;
        }
        foreach (var child in node.ChildList) HideBehind(child, matrix, alpha);
    }

    /// <summary>Only what reaches from side to side counts, so that the view stays a box.</summary>
    private void HideBehind(Visual visual, in SKMatrix matrix)
    {
        // The mapped box of a turned picture is larger than the picture and would hide things that
        // show at its corners.
        if (matrix.SkewX != 0 || matrix.SkewY != 0) return;
        var solid = visual.Solid;
        if (solid.IsEmpty) return;
        solid = matrix.MapRect(solid);
        if (solid.Left > _view.Left + 1 || solid.Right < _view.Right - 1) return;
        // Pictures are moved to the nearest pixel.
        float top = MathF.Ceiling(solid.Top) + 1, bottom = MathF.Floor(solid.Bottom) - 1;
        // With a view from 0 to 720, a solid from -3.5 to 100.4 gives top -2 and bottom 99, so the
        // view starts at 99. One that touches neither end changes nothing, as the rest would be
        // two boxes. Clamping keeps a solid outside the view from widening it.
        if (top <= _view.Top + 1) _view.Top = Math.Clamp(bottom, _view.Top, _view.Bottom);
        else if (bottom >= _view.Bottom - 1) _view.Bottom = Math.Clamp(top, _view.Top, _view.Bottom);
    }

    private void DrawWorld(SKCanvas canvas, Node top, Camera camera)
    {
        _jobs.Clear();
        float scale = camera.PixelsPerUnit;
        var eye = camera.Eye.DrawnPlace(_between);
        // Nodes are placed at -y, so the eye's y is added: a node at 5 seen from 2 lies 3 units
        // above the middle.
        Collect(top, SKMatrix.CreateScale(scale, scale).PreConcat(SKMatrix.CreateTranslation(-eye.X, eye.Y)), 0, 1);
        // Far ones come first. The sort isn't stable, so Order keeps the tree's order among equal
        // depths.
        _jobs.Sort(static (a, b) => a.Depth != b.Depth ? b.Depth.CompareTo(a.Depth) : a.Order.CompareTo(b.Order));

        var place = canvas.TotalMatrix;
        for (int i = _jobs.Count - 1; i >= 0; i--)
        {
            // From the nearest back: a job gets the view before its own solid is taken off, or it
            // would hide itself.
            var job = _jobs[i] = _jobs[i] with { View = _view };
            if (job.Alpha >= 1) HideBehind(job.Visual, place.PreConcat(job.Matrix));
        }

        // What can't be seen is asked to draw all the same, so that its pictures are ready when it shows.
        SKRect? view = null;
        canvas.Save();
        foreach (var job in _jobs)
        {
            // A clip can only shrink, so another view needs a return to the saved state. The null
            // at the start makes the first job set its clip.
            if (job.View != view)
            {
                canvas.Restore();
                canvas.Save();
                canvas.ResetMatrix();
                canvas.ClipRect(job.View);
                view = job.View;
            }
            var matrix = place.PreConcat(job.Matrix);
            canvas.SetMatrix(matrix);
            Draw(job.Visual, canvas, matrix, new Brush(_world, Size(matrix), job.Alpha, scale));
        }
        canvas.Restore();
        canvas.SetMatrix(place);
    }

    private static void Draw(Visual visual, SKCanvas canvas, in SKMatrix matrix, in Brush brush)
    {
        int saved = canvas.SaveCount;
        try { visual.Draw(canvas, brush); }
        catch (Exception fault) when (brush.World.Outlives(fault))
        {
            // The failed visual may have left saves open or moved the matrix, and the node's next
            // visual relies on both.
            canvas.RestoreToCount(saved);
            canvas.SetMatrix(matrix);
        }
    }

    private void Collect(Node node, in SKMatrix above, float depth, float alpha)
    {
        if (!node.Active || (alpha *= node.Alpha) <= 0) return;
        var matrix = above.PreConcat(Place(node));
        depth += node.Z;
        // Only the node's own visuals are left out; a child's z may bring it back, as 20 does
        // below a node at -60.
        if (depth > OutOfSight)
            foreach (var component in node.ComponentList)
                if (component is Visual { Enabled: true } visual)
                    _jobs.Add(new Job((long)MathF.Round(depth * Finest), _jobs.Count, visual, matrix, alpha));
        foreach (var child in node.ChildList) Collect(child, matrix, depth, alpha);
    }

    private void DrawScreen(SKCanvas canvas, Node node, float alpha)
    {
        // A pop-up goes by how far it is there, not by Active. Below 1 it is drawn with its
        // children into a layer.
        float there = node.Popup?.There ?? (node.Active ? 1 : 0);
        if (there <= 0 || (alpha *= node.Alpha) <= 0) return;
        var place = canvas.TotalMatrix;
        var matrix = place.PreConcat(Place(node));
        canvas.SetMatrix(matrix);
        if (there < 1)
        {
            var layer = _popups.Begin(canvas, node.Popup!.Seen(there));
            DrawScreen(layer, node, layer.TotalMatrix, alpha);
            _popups.End(canvas, layer);
        }
        else DrawScreen(canvas, node, matrix, alpha);
        canvas.SetMatrix(place);
    }

    private void DrawScreen(SKCanvas canvas, Node node, in SKMatrix matrix, float alpha)
    {
        Viewport? viewport = null;
        Rows? rows = null;
        foreach (var component in node.ComponentList)
        {
            if (component is Visual { Enabled: true } visual) Draw(visual, canvas, matrix, new Brush(_world, Size(matrix), alpha));
            viewport ??= component as Viewport;
            rows ??= component as Rows;
        }
        if (viewport != null)
        {
            canvas.Save();
            // Set after the node's own visuals, so only the children are cut off, at a box centred
            // on the node.
            canvas.ClipRect(SKRect.Create(-viewport.Size.X / 2, -viewport.Size.Y / 2, viewport.Size.X, viewport.Size.Y));
        }
        foreach (var child in node.ChildList)
        {
            if (rows?.Hides(child) == true) continue;
            DrawScreen(canvas, child, alpha);
        }
        if (viewport != null) canvas.Restore();
    }

    private SKMatrix Place(Node node)
    {
        var at = node.DrawnPlace(_between);
        var matrix = SKMatrix.CreateTranslation(at.X, -at.Y);
        // Scale applies first, then the turn, then the move, as in Node.ToWorld. The signs of y
        // and the turn flip because the canvas counts y downwards.
        if (node.Turn != 0) matrix = matrix.PreConcat(SKMatrix.CreateRotationDegrees(-node.Turn));
        return node.Scale == Vector2.One ? matrix : matrix.PreConcat(SKMatrix.CreateScale(node.Scale.X, node.Scale.Y));
    }

    /// <summary>
    /// The root of the area's growth: 2 wide by 8 high gives 4. Turning doesn't change it, and
    /// mirroring only changes the sign that Abs drops.
    /// </summary>
    private static float Size(in SKMatrix m) => MathF.Sqrt(MathF.Abs(m.ScaleX * m.ScaleY - m.SkewX * m.SkewY));
}
