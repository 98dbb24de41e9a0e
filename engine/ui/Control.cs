using System.Numerics;

namespace AshenBloom.Engine;

/// <summary>Something that answers the pointer inside its box. The topmost one under the pointer gets it alone.</summary>
public abstract class Control : Component
{
    public Vector2 Size { get; set; }

    /// <summary>A control that is not interactable still keeps the pointer from what lies behind it.</summary>
    public bool Interactable { get; set; } = true;

    public virtual bool Contains(Vector2 at) => MathF.Abs(at.X) <= Size.X / 2 && MathF.Abs(at.Y) <= Size.Y / 2;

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
