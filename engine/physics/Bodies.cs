using System.Numerics;
using nkast.Aether.Physics2D.Dynamics;
using Aether = nkast.Aether.Physics2D;

namespace AshenBloom.Engine;

/// <summary>All rigid bodies of a world, stepped after the components.</summary>
public sealed class Bodies
{
    private readonly Aether.Dynamics.World _aether = new(Aether.Common.Vector2.Zero);
    private readonly List<Body> _all = [];
    private readonly List<(Body, Body)> _touches = [];

    /// <summary>The first step of all takes long: this one is taken where nobody waits.</summary>
    internal static void Warm()
    {
        var world = new Aether.Dynamics.World(Aether.Common.Vector2.Zero);
        var ground = world.CreateRectangle(2, 1, 1);
        for (int i = 0; i < 3; i++)
        {
            world.CreateCircle(1, 1, Aether.Common.Vector2.Zero, BodyType.Dynamic);
            ground.Position = new(i, 0);
            world.Step(Clock.StepLength);
        }
    }

    internal Aether.Dynamics.Body Add(Body body)
    {
        _all.Add(body);
        return _aether.CreateBody(bodyType: BodyType.Dynamic);
    }

    internal void Remove(Body body, Aether.Dynamics.Body aether)
    {
        _all.Remove(body);
        _aether.Remove(aether);
    }

    internal void Touch(Body told, Body about) => _touches.Add((told, about));

    internal void Step(float seconds)
    {
        if (_all.Count == 0) return;
        bool any = false;
        foreach (var body in _all) any |= body.BeforeStep(seconds);
        if (!any) return;
        _aether.Step(seconds);
        foreach (var body in _all) body.AfterStep();

        // Contacts are told once all bodies stand at their new places, so that a handler may move or remove them.
        if (_touches.Count == 0) return;
        var touches = _touches.ToArray();
        _touches.Clear();
        foreach (var (told, about) in touches) Tell(told, about);
    }

    private static void Tell(Body to, Body about)
    {
        foreach (var component in to.Node.Components.ToArray())
            if (!component.Removed) component.Touched(about.Node);
    }
}

public sealed partial class World
{
    public Bodies Bodies { get; } = new();
}

public enum BodyKind { Moving, Standing }

/// <summary>
/// A rigid body that carries its node. All numbers are game units; the simulation's metres stay in here.
/// </summary>
public sealed class Body : Component
{
    private const float Metre = 100;

    private Aether.Dynamics.Body _body = null!;
    private Vector2 _at;
    private Vector2 _velocity;
    private float _gravityScale;
    private Fixture? _shape;
    private bool _shaped;

    public BodyKind Kind { get; set; }

    /// <summary>Box size; with no height it is a circle as wide as this; with 0 it flies through everything.</summary>
    public Vector2 Size { get; set; } = new(20, 0);

    /// <summary>Tells of contacts but stops nothing.</summary>
    public bool Trigger { get; set; }

    /// <summary>Share of the speed that is left after a bounce.</summary>
    public float Bounce { get; set; }

    public float Friction { get; set; } = 0.4f;

    /// <summary>Bodies of the same positive group pass through each other.</summary>
    public int Group { get; set; }

    /// <summary>Units per second², before the scale.</summary>
    public float Gravity { get; set; } = 9.81f;

    /// <summary>0: nothing pulls the body.</summary>
    public float GravityScale
    {
        get => _gravityScale;
        set => _gravityScale = value;
    }

    /// <summary>Units per second.</summary>
    public Vector2 Velocity
    {
        get => _velocity;
        set => _velocity = value;
    }

    /// <summary>Place that a spring pulls the body to; none when null.</summary>
    public Vector2? Target { get; set; }

    /// <summary>Swings per second of the target's spring.</summary>
    public float TargetPull { get; set; } = 5;

    protected internal override void Wake()
    {
        _body = World.Bodies.Add(this);
        _body.Tag = this;
        _body.FixedRotation = true;
        _body.SleepingAllowed = false;
        _body.OnCollision += (own, other, _) =>
        {
            World.Bodies.Touch(this, (Body)other.Body.Tag);
            return true;
        };
    }

    protected internal override void Leaving()
    {
        if (_body != null) World.Bodies.Remove(this, _body);
    }

    private void Shape()
    {
        _shaped = true;
        if (Size == Vector2.Zero) return;
        _shape = Size.Y == 0
            ? _body.CreateCircle(Size.X / 2 / Metre, 1)
            : _body.CreateRectangle(Size.X / Metre, Size.Y / Metre, 1, Aether.Common.Vector2.Zero);
        _shape.Restitution = Bounce;
        _shape.Friction = Friction;
        _shape.CollisionGroup = (short)-Group;
    }

    /// <returns>True when the body moves by itself in this step.</returns>
    internal bool BeforeStep(float seconds)
    {
        bool on = Enabled && Node.Shown;
        if (_body.Enabled != on) _body.Enabled = on;
        if (!on) return false;
        if (!_shaped) Shape();
        var type = Kind == BodyKind.Moving ? BodyType.Dynamic : BodyType.Static;
        if (_body.BodyType != type) _body.BodyType = type;
        if (_shape != null && _shape.IsSensor != Trigger) _shape.IsSensor = Trigger;

        var place = Node.WorldPlace;
        var at = new Vector2(place.X, place.Y);
        if (at != _at) _body.Position = Metres(_at = at);
        if (Kind == BodyKind.Standing) return false;

        _velocity.Y -= Gravity * GravityScale * seconds;
        if (Target is { } target)
        {
            // A critically damped spring: it arrives without swinging past.
            float pull = TargetPull * MathF.Tau;
            var way = target - at;
            _velocity = (_velocity + way * (pull * pull * seconds)) / (1 + pull * seconds) / (1 + pull * seconds);
        }
        _body.LinearVelocity = Metres(_velocity);
        return true;
    }

    internal void AfterStep()
    {
        if (!_body.Enabled || Kind == BodyKind.Standing) return;
        var at = new Vector2(_body.Position.X, _body.Position.Y) * Metre;
        _velocity = new Vector2(_body.LinearVelocity.X, _body.LinearVelocity.Y) * Metre;
        if (at == _at) return;
        _at = at;
        Node.WorldPlace = new Vector3(at, Node.WorldZ);

        // What the node makes of it counts, or rounding would look like a jump by hand.
        var place = Node.WorldPlace;
        _at = new Vector2(place.X, place.Y);
    }

    private static Aether.Common.Vector2 Metres(Vector2 v) => new(v.X / Metre, v.Y / Metre);
}
