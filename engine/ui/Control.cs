using System.Numerics;

namespace AshenBloom.Engine;

/// <summary>Something that answers the pointer inside its box. The topmost one under the pointer gets it alone.</summary>
public abstract class Control : Component
{
    public Vector2 Size { get; set; }

    /// <summary>The box that answers: its size, or that of its picture where the size leaves a side open.</summary>
    public Vector2 Reach => Size.X > 0 && Size.Y > 0 ? Size : Node.Get<Visual>()?.ShownSize ?? Size;

    /// <summary>A control that is not interactable still keeps the pointer from what lies behind it.</summary>
    public bool Interactable { get; set; } = true;

    public virtual bool Contains(Vector2 at)
    {
        var reach = Reach / 2;
        return MathF.Abs(at.X) <= reach.X && MathF.Abs(at.Y) <= reach.Y;
    }

    /// <summary>Dragging belongs to this control, even inside a list.</summary>
    protected internal virtual bool KeepsDrag => false;

    /// <summary>Places are the control's own: origin in its middle, y up.</summary>
    protected internal virtual void PointerDown(Vector2 at) { }
    protected internal virtual void PointerMove(Vector2 at) { }
    protected internal virtual void PointerUp(Vector2 at) { }

    /// <summary>The press became something else, such as scrolling.</summary>
    protected internal virtual void PointerLost() { }
}

/// <summary>Keeps the pointer from everything behind it.</summary>
public class Shield : Control;
