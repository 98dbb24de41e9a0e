using System.Numerics;

namespace AshenBloom.Engine;

/// <summary>Shrinks while held; a press counts when it is released on the button.</summary>
public class Button : Control
{
    private Vector2 _restScale;
    private bool _held;

    /// <summary>Share of its size while held.</summary>
    public float PressedScale { get; set; } = 0.9f;

    public bool Held => _held;

    public event Action? Pressed;
    public event Action? Down;
    public event Action? Up;

    public void Press()
    {
        if (!Interactable) return;
        var world = Node.World;
        OnPressed();
        world.Answered(this);
    }

    protected virtual void OnPressed() => Pressed?.Invoke();

    protected internal override void PointerDown(Vector2 at)
    {
        _held = true;
        _restScale = Node.Scale;
        Node.Scale *= PressedScale;
        Down?.Invoke();
    }

    protected internal override void PointerUp(Vector2 at)
    {
        LetGo();
        // The box has its full size again, so the edge of a shrunken button still counts.
        if (Contains(at * PressedScale)) Press();
    }

    protected internal override void PointerLost() => LetGo();

    private void LetGo()
    {
        if (!_held) return;
        _held = false;
        Node.Scale = _restScale;
        Up?.Invoke();
    }
}

/// <summary>A switch that is on or off. Pictures on it and directly below that have two sprites show the first for off, the second for on.</summary>
public sealed class Toggle : Button
{
    private bool _on;

    /// <summary>Raised on every change, by hand or by code.</summary>
    public event Action<bool>? Changed;

    public bool On
    {
        get => _on;
        set
        {
            if (_on == value) return;
            Show(value);
            Changed?.Invoke(value);
        }
    }

    public Toggle() => PressedScale = 0.95f;

    /// <summary>Sets the state without telling anybody.</summary>
    public void Show(bool on)
    {
        _on = on;
        if (Node == null) return;
        Mark(Node);
        foreach (var child in Node.Children) Mark(child);
    }

    private void Mark(Node node)
    {
        if (node.Get<Picture>() is { Sprites.Length: 2 } picture) picture.Index = _on ? 1 : 0;
    }

    protected internal override void Wake() => Show(_on);

    protected override void OnPressed()
    {
        On = !On;
        base.OnPressed();
    }
}

/// <summary>A handle on a track; value runs from Min to Max.</summary>
public sealed class Slider : Control
{
    private float _value;

    public float Min { get; set; }
    public float Max { get; set; } = 1;
    public bool WholeNumbers { get; set; }
    public Node? Handle { get; set; }

    /// <summary>Drawn from the left end to the handle; its width follows the value.</summary>
    public Node? Fill { get; set; }

    public event Action<float>? Changed;

    protected internal override bool KeepsDrag => true;

    public float Value
    {
        get => _value;
        set
        {
            value = Math.Clamp(WholeNumbers ? MathF.Round(value) : value, Min, Math.Max(Min, Max));
            bool changed = value != _value;
            _value = value;
            Place();
            if (changed) Changed?.Invoke(value);
        }
    }

    public void Place()
    {
        _value = Math.Clamp(_value, Min, Math.Max(Min, Max));
        float share = Max > Min ? (_value - Min) / (Max - Min) : 0;
        if (Handle != null) Handle.X = (share - 0.5f) * Size.X;
        if (Fill?.Get<Visual>() is { } fill)
        {
            fill.Size = fill.Size with { X = Size.X * share };
            Fill.X = (share - 1) * Size.X / 2;
        }
    }

    protected internal override void Start() => Place();
    protected internal override void PointerDown(Vector2 at) => PointerMove(at);
    protected internal override void PointerMove(Vector2 at) => Value = Min + (Max - Min) * Math.Clamp(at.X / Size.X + 0.5f, 0, 1);

    // The thumb reaches over the track's ends.
    public override bool Contains(Vector2 at) => MathF.Abs(at.X) <= Size.X / 2 + 20 && MathF.Abs(at.Y) <= Size.Y / 2;
}
