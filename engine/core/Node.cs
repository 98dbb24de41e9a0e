using System.Numerics;

namespace AshenBloom.Engine;

/// <summary>
/// An object of a scene: a place in the tree, and the components that make it something.
/// x runs right, y up; z is depth, larger is farther away.
/// </summary>
public sealed class Node
{
    private readonly List<Node> _children = [];
    private readonly List<Component> _components = [];
    private Vector3 _place;
    private Vector3 _from;
    private bool _stepped;
    private double _glideStart, _glideEnd;
    private bool _active = true;

    public Node(World world, string name, Node? parent = null)
    {
        (World, Name) = (world, name);
        parent?.Add(this);
    }

    public World World { get; }
    public string Name { get; set; }
    public Node? Parent { get; private set; }
    public IReadOnlyList<Node> Children => _children;
    public IReadOnlyList<Component> Components => _components;

    // The painter walks the lists themselves: an enumerator of their interface would be a new object for every node and frame.
    internal List<Node> ChildList => _children;
    internal List<Component> ComponentList => _components;

    /// <summary>Stays when the scene changes.</summary>
    public bool Survives { get; set; }

    public bool Removed { get; private set; }

    /// <summary>A component wants this object, but its scene has none yet.</summary>
    public bool IsStandIn { get; internal init; }

    /// <summary>Switched on by itself; it shows only if all nodes above are on as well.</summary>
    public bool Active
    {
        get => _active;
        set
        {
            if (value != _active) Popup?.Turn();
            _active = value;
        }
    }

    /// <summary>Set if this is a pop-up.</summary>
    internal Popup? Popup { get; set; }

    public bool Shown => _active && (Parent?.Shown ?? true);

    /// <summary>Place in the parent.</summary>
    public Vector3 Place
    {
        get => _place;
        set => Move(value);
    }

    public float X { get => _place.X; set => Move(_place with { X = value }); }
    public float Y { get => _place.Y; set => Move(_place with { Y = value }); }
    public float Z { get => _place.Z; set => Move(_place with { Z = value }); }

    /// <summary>Width and height against the parent; a negative width mirrors.</summary>
    public Vector2 Scale { get; set; } = Vector2.One;

    /// <summary>Degrees, anticlockwise.</summary>
    public float Turn { get; set; }

    /// <summary>Fades this node with all below it.</summary>
    public float Alpha { get; set; } = 1;

    /// <summary>Place in the whole scene.</summary>
    public Vector3 WorldPlace
    {
        get => Parent == null ? _place : Parent.ToWorld(_place);
        set => Place = Parent == null ? value : Parent.ToLocal(value);
    }

    public float WorldX { get => WorldPlace.X; set => WorldPlace = WorldPlace with { X = value }; }
    public float WorldY { get => WorldPlace.Y; set => WorldPlace = WorldPlace with { Y = value }; }
    public float WorldZ { get => WorldPlace.Z; set => WorldPlace = WorldPlace with { Z = value }; }

    public Vector3 ToWorld(Vector3 local)
    {
        for (Node? node = this; node != null; node = node.Parent)
            local = node._place + new Vector3(Rotate(new Vector2(local.X, local.Y) * node.Scale, node.Turn), local.Z);
        return local;
    }

    public Vector3 ToLocal(Vector3 world)
    {
        if (Parent != null) world = Parent.ToLocal(world);
        var way = world - _place;
        var flat = Rotate(new Vector2(way.X, way.Y), -Turn);
        return new Vector3(Scale.X == 0 ? 0 : flat.X / Scale.X, Scale.Y == 0 ? 0 : flat.Y / Scale.Y, way.Z);
    }

    private static Vector2 Rotate(Vector2 v, float degrees)
    {
        if (degrees == 0) return v;
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        return new Vector2(v.X * cos - v.Y * sin, v.X * sin + v.Y * cos);
    }

    /// <summary>Goes there at once, but is seen on its way for so many seconds: for things that move in slow steps.</summary>
    public void Glide(Vector3 to, float seconds)
    {
        var seen = DrawnPlace(1);
        Move(to);
        (_from, _glideStart, _glideEnd) = (seen, World.Time.Now, World.Time.Now + seconds);
    }

    // What a physics step moves is drawn between its last two places; any other move is a jump and shows at once.
    private void Move(Vector3 to)
    {
        if (World.Stepping)
        {
            if (!_stepped)
            {
                _stepped = true;
                _from = _place;
                World.MovedInStep.Add(this);
            }
        }
        else _stepped = false;
        _glideEnd = 0;
        _place = to;
    }

    internal void EndStepMove() => _stepped = false;

    /// <summary>Place to draw at, between two steps.</summary>
    internal Vector3 DrawnPlace(float way)
    {
        if (_glideEnd > World.Time.Now) way = (float)((World.Time.Now - _glideStart) / (_glideEnd - _glideStart));
        else if (!_stepped) return _place;
        return Vector3.Lerp(_from, _place, way) with { Z = _place.Z };
    }

    /// <summary>Place in the whole scene as it is drawn now.</summary>
    public Vector3 ShownPlace => Parent == null ? DrawnPlace(World.Between) : Parent.ToWorld(DrawnPlace(World.Between));

    public void Add(Node child)
    {
        child.Parent?._children.Remove(child);
        child.Parent = this;
        _children.Add(child);
    }

    /// <summary>Draws this node after (over) its siblings.</summary>
    public void ToFront()
    {
        if (Parent is not { } parent) return;
        parent._children.Remove(this);
        parent._children.Add(this);
    }

    public T Add<T>(T component) where T : Component
    {
        component.Node = this;
        _components.Add(component);
        return component;
    }

    /// <summary>The first component of this kind on this node.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in _components)
            if (component is T found) return found;
        return null;
    }

    /// <summary>The first node of this name at or below this one.</summary>
    public Node? Find(string name)
    {
        if (Name == name) return this;
        foreach (var child in _children)
            if (child.Find(name) is { } found) return found;
        return null;
    }

    public IEnumerable<Node> Tree()
    {
        yield return this;
        foreach (var child in _children)
            foreach (var node in child.Tree()) yield return node;
    }

    /// <summary>Takes this node and all below it out of the game.</summary>
    public void Remove()
    {
        if (Removed) return;
        Removed = true;
        foreach (var child in _children.ToArray()) child.Remove();
        foreach (var component in _components) component.Leave();
        Parent?._children.Remove(this);
        World.Forget(this);
    }

    public override string ToString() => Parent == null ? Name : $"{Parent}/{Name}";
}
