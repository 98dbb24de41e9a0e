using System.Numerics;

namespace AshenBloom.Engine;

/// <summary>
/// Scrolls its content node up and down inside a viewport on the same node: follows the finger, glides on, and springs back at the ends.
/// </summary>
public class Scroller : Control
{
    private const float Friction = 4, Spring = 14, Glide = 16;
    protected const float WheelWay = 110;

    private float _speed, _grip, _gripOffset, _last;
    private float? _goal;
    private bool _held;

    /// <summary>What moves; its top edge lies at its origin.</summary>
    public Node Content { get; set; } = null!;

    /// <summary>Height of the whole content.</summary>
    public float Length { get; set; }

    /// <summary>The bar's thumb at the side, if there is one; it hides where everything fits.</summary>
    public Node? Thumb { get; set; }

    /// <summary>How far the content is scrolled, from 0.</summary>
    public float Offset { get; private set; }

    private float Farthest => MathF.Max(0, Length - Size.Y);

    protected internal override bool KeepsDrag => true;

    public void To(float offset)
    {
        Offset = Math.Clamp(offset, 0, Farthest);
        _speed = 0;
        _goal = null;
        Place();
    }

    /// <summary>Glides from where it is, or is already on its way to.</summary>
    public void By(float way)
    {
        _goal = Math.Clamp((_goal ?? Offset) + way, 0, Farthest);
        _speed = 0;
    }

    internal void Wheel(float notches) => By(-notches * WheelWay);

    protected internal override void Start() => Place();

    protected internal override void PointerDown(Vector2 at)
    {
        (_held, _grip, _gripOffset, _speed, _goal) = (true, at.Y, Offset, 0, null);
        _last = Offset;
    }

    protected internal override void PointerMove(Vector2 at)
    {
        float to = _gripOffset + at.Y - _grip, inside = Math.Clamp(to, 0, Farthest);
        Offset = inside + (to - inside) * 0.35f; // the ends give way a little
        Place();
    }

    protected internal override void PointerUp(Vector2 at) => _held = false;
    protected internal override void PointerLost() => _held = false;

    // Lists open in pop-ups that stop game time, so they move in real time.
    protected internal override void Frame()
    {
        float seconds = Time.RealDelta;
        if (seconds <= 0) return;
        if (_held)
        {
            _speed = float.Lerp(_speed, (Offset - _last) / seconds, 0.4f);
            _last = Offset;
            return;
        }
        if (_goal is { } goal)
        {
            Offset = float.Lerp(Offset, goal, 1 - MathF.Exp(-Glide * seconds));
            if (MathF.Abs(goal - Offset) < 0.5f) (Offset, _goal) = (goal, null);
            Place();
            return;
        }
        float inside = Math.Clamp(Offset, 0, Farthest);
        if (_speed == 0 && Offset == inside) return;
        Offset += _speed * seconds;
        _speed *= MathF.Exp(-Friction * seconds);
        if (Offset != inside)
        {
            _speed *= MathF.Exp(-Spring * seconds);
            Offset += (Math.Clamp(Offset, 0, Farthest) - Offset) * MathF.Min(1, Spring * seconds);
        }
        if (MathF.Abs(_speed) < 4) _speed = 0;
        if (_speed == 0 && MathF.Abs(Offset - Math.Clamp(Offset, 0, Farthest)) < 0.5f) Offset = Math.Clamp(Offset, 0, Farthest);
        Place();
    }

    protected void Place()
    {
        if (Content == null) return;
        Content.Y = Size.Y / 2 + Offset;
        if (Thumb == null) return;
        Thumb.Active = Farthest > 0;
        float travel = Size.Y - (Thumb.Get<Visual>()?.Size.Y ?? 0);
        if (Farthest > 0) Thumb.Y = travel / 2 - travel * Math.Clamp(Offset / Farthest, 0, 1);
    }
}
