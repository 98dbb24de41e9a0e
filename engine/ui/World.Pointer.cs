/*
 * Queues pointer events and, once HandlePointer runs, gives each to the control under it. Hit
 * finds that control by walking the node tree from front to back, turning the point into each
 * node's own measure on the way down. Press remembers the control in _pressed, and Drag and
 * Release go to that one wherever the pointer is by then, unless a list takes the drag over.
 * SceneAt and OnCanvas convert between canvas and scene, in opposite directions.
 */
using System.Numerics;

namespace AshenBloom.Engine;

public enum PointerAct { Down, Move, Up, Wheel }

public sealed partial class World
{
    // A press that wanders this far inside a list scrolls the list.
    private const float ScrollStart = 14;

    private readonly Queue<(PointerAct Act, Vector2 At, float Wheel)> _pointer = new();
    private Control? _pressed;
    private Vector2 _pressedAt;

    /// <summary>The control that text and Enter go to.</summary>
    public Control? Writing { get; set; }

    public Vector2 PointerAt { get; private set; }

    /// <summary>Canvas coordinates; handled at the start of the next frame.</summary>
    public void Pointer(PointerAct act, float x, float y, float wheel = 0) => _pointer.Enqueue((act, new Vector2(x, y), wheel));

    /// <summary>Presses and releases at once, as tools and tests do.</summary>
    public void Tap(float x, float y)
    {
        Pointer(PointerAct.Down, x, y);
        Pointer(PointerAct.Up, x, y);
    }

    private void HandlePointer()
    {
        LetGoOfHidden();
        while (_pointer.TryDequeue(out var e))
        {
            PointerAt = e.At;
            // Checked again before each event, since answering the one before may have hidden or
            // removed the pressed control.
            LetGoOfHidden();
            Call(e, Answer);
        }
    }

    private void Answer((PointerAct Act, Vector2 At, float Wheel) e)
    {
        switch (e.Act)
        {
            case PointerAct.Down: Press(e.At); break;
            case PointerAct.Move: Drag(e.At); break;
            case PointerAct.Up: Release(e.At); break;
            case PointerAct.Wheel: ScrollerAt(e.At)?.Wheel(e.Wheel); break;
        }
    }

    /// <summary>
    /// A control that is merely hidden hears PointerLost, so it can undo its held state; a removed
    /// one is just forgotten.
    /// </summary>
    private void LetGoOfHidden()
    {
        if (_pressed is not { } control || (!control.Removed && control.Node.Shown)) return;
        _pressed = null;
        if (!control.Removed) control.PointerLost();
    }

    private void Press(Vector2 at)
    {
        // A second Down without an Up between them ends the earlier press first, so no control
        // stays held.
        if (_pressed != null) Release(at);
        var control = ControlAt(at);
        if (Writing != null && control != Writing) Writing = null;
        // Nothing behind a control that is not interactable is asked, because ControlAt has
        // already settled on it.
        if (control is not { Interactable: true }) return;
        (_pressed, _pressedAt) = (control, at);
        control.PointerDown(Local(control, at));
    }

    private void Drag(Vector2 at)
    {
        if (_pressed is not { } control) return;
        if (control is not Scroller && !control.KeepsDrag && MathF.Abs(at.Y - _pressedAt.Y) > ScrollStart && ScrollerAbove(control.Node) is { } scroller)
        {
            control.PointerLost();
            _pressed = scroller;
            // The list is gripped where the press began, so the move below makes up the whole way:
            // pressed at y 100 and now at 120, an unscaled list follows by 20 at once.
            scroller.PointerDown(Local(scroller, _pressedAt));
        }
        _pressed.PointerMove(Local(_pressed, at));
    }

    private void Release(Vector2 at)
    {
        if (_pressed is not { } control) return;
        _pressed = null;
        control.PointerUp(Local(control, at));
    }

    /// <summary>The list that a wheel would move here.</summary>
    internal Scroller? ScrollerAt(Vector2 at) => ScrollerAbove(ControlAt(at)?.Node);

    private static Scroller? ScrollerAbove(Node? node)
    {
        // The search starts at the node itself, and passes over a list that is not interactable
        // for one further up.
        for (; node != null; node = node.Parent)
            if (node.Get<Scroller>() is { Interactable: true } scroller) return scroller;
        return null;
    }

    private static Vector2 Local(Control control, Vector2 at)
    {
        var local = control.Node.ToLocal(new Vector3(SceneAt(control.Node, at), 0));
        return new Vector2(local.X, local.Y);
    }

    /// <summary>Where a node's middle shows on the canvas.</summary>
    public Vector2 OnCanvas(Node node) => OnCanvas(node, default);

    /// <summary>Where a point shows that lies so far from a node's middle, in the node's own measure.</summary>
    public Vector2 OnCanvas(Node node, Vector2 point)
    {
        var place = node.ShownPlace + node.ToWorld(new(point, 0)) - node.WorldPlace;
        var at = new Vector2(place.X, place.Y);
        // Climbs to the node directly below the root, which carries the camera if its half has
        // one.
        var half = node;
        while (half.Parent?.Parent != null) half = half.Parent;
        // With the eye at x 3 and 100 pixels per unit, scene x 5 shows at 200; SceneAt leads 200
        // back to 5.
        return half.Get<Camera>() is { } camera ? (at - new Vector2(camera.Eye.X, camera.Eye.Y)) * camera.PixelsPerUnit : at;
    }

    // The world half is seen through its camera, the screen half as it is.
    private static Vector2 SceneAt(Node node, Vector2 at)
    {
        var half = node;
        while (half.Parent?.Parent != null) half = half.Parent;
        if (half.Get<Camera>() is not { } camera) return at;
        return at / camera.PixelsPerUnit + new Vector2(camera.Eye.X, camera.Eye.Y);
    }

    /// <summary>The pop-up that lies over everything else, if one is open.</summary>
    public Popup? TopPopup => Top(Root);

    private static Popup? Top(Node node)
    {
        if (!node.Active) return null;
        // Later children lie in front, and children before their parent, so the first find is the
        // topmost.
        for (int i = node.Children.Count - 1; i >= 0; i--)
            if (Top(node.Children[i]) is { } popup) return popup;
        return node.Get<Popup>();
    }

    /// <summary>The topmost control at a place of the canvas.</summary>
    public Control? ControlAt(Vector2 at)
    {
        for (int i = Root.Children.Count - 1; i >= 0; i--)
            if (Hit(Root.Children[i], SceneAt(Root.Children[i], at)) is { } control) return control;
        return null;
    }

    /// <summary>
    /// Takes the point in the parent's measure and undoes place, turn and scale in that order; a
    /// scale of 0 has to leave early, as it is divided by.
    /// </summary>
    private static Control? Hit(Node node, Vector2 above)
    {
        if (!node.Active || node.Alpha <= 0 || node.Scale.X == 0 || node.Scale.Y == 0) return null;
        var place = node.Parent == null ? Vector3.Zero : node.Place;
        var way = above - new Vector2(place.X, place.Y);
        if (node.Turn != 0)
        {
            // Turn is in degrees: at 90, a point at (0, 1) becomes (1, 0).
            var (sin, cos) = MathF.SinCos(-node.Turn * MathF.PI / 180);
            way = new Vector2(way.X * cos - way.Y * sin, way.X * sin + way.Y * cos);
        }
        var at = way / node.Scale;

        // Outside the viewport the children are skipped, yet the node's own control may still
        // answer.
        bool inside = node.Get<Viewport>() is not { } viewport
            || (MathF.Abs(at.X) <= viewport.Size.X / 2 && MathF.Abs(at.Y) <= viewport.Size.Y / 2);
        if (inside)
            for (int i = node.Children.Count - 1; i >= 0; i--)
                if (Hit(node.Children[i], at) is { } control) return control;
        // A control that is not enabled gives null, so the search goes on behind it.
        return node.Get<Control>() is { Enabled: true } own && own.Contains(at) ? own : null;
    }
}
