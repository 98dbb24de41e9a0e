namespace AshenBloom.Engine;

/// <summary>
/// A list that scrolls: what stands in it goes from top to bottom in its order; what is hidden takes no room.
/// Children named "track" and "thumb" are its bar. The arrow keys, page up and down, home and end move the topmost list.
/// </summary>
public sealed class ScrollList : Scroller
{
    private const float KeySpeed = 900, BarInset = 8;

    private Viewport _viewport = null!;
    private Node? _track;

    /// <summary>Room between its objects.</summary>
    public float Gap { get; set; }

    protected internal override void Wake()
    {
        _viewport = Node.Add(new Viewport());
        var content = new Node(World, "content", Node);
        foreach (var child in Node.Children.ToArray())
            if (child.Name is not ("track" or "thumb" or "content")) content.Add(child);
        (Content, Thumb, _track) = (content, Node.Children.FirstOrDefault(c => c.Name == "thumb"), Node.Children.FirstOrDefault(c => c.Name == "track"));
        _track?.ToFront();
        Thumb?.ToFront();
    }

    protected internal override void Start() => Arrange();

    /// <summary>Puts everything in its place after something came or went; a shown list does it by itself in the next frame.</summary>
    public void Arrange()
    {
        _viewport.Size = Size;
        float length = 0;
        var children = Content.ChildList;
        for (int i = 0; i < children.Count; i++)
        {
            if (!children[i].Active) continue;
            float height = Height(children[i]);
            if (height <= 0) continue;
            if (length > 0) length += Gap;
            // The rows' origin is their upper edge.
            children[i].Y = -length - (children[i].Get<Rows>() == null ? height / 2 : 0);
            length += height;
        }
        Length = length;
        if (_track != null)
        {
            _track.X = Size.X / 2 - BarInset;
            if (_track.Get<Visual>() is { } track) track.Size = track.Size with { Y = Size.Y };
            _track.Active = Length > Size.Y;
        }
        if (Thumb != null)
        {
            Thumb.X = Size.X / 2 - BarInset;
            if (Thumb.Get<Visual>() is { } thumb) thumb.Size = thumb.Size with { Y = Math.Clamp(Size.Y * Size.Y / MathF.Max(1, Length), 60, Size.Y) };
        }
        Place();
    }

    private static float Height(Node node) =>
        node.Get<Rows>()?.Height ?? node.Get<Viewport>()?.Size.Y ?? (node.Get<Visual>()?.ShownSize.Y ?? 0) * node.Scale.Y;

    protected internal override void Frame()
    {
        Arrange();
        FollowKeys();
        base.Frame();
    }

    private void FollowKeys()
    {
        var keys = World.Keys;
        // A short press moves a little, a held key goes on.
        float way = keys.Pressed(Key.Down) ? WheelWay : keys.Pressed(Key.Up) ? -WheelWay
            : keys.Held(Key.Down) ? KeySpeed * Time.RealDelta : keys.Held(Key.Up) ? -KeySpeed * Time.RealDelta
            : keys.Pressed(Key.PageDown) ? Size.Y * 0.9f : keys.Pressed(Key.PageUp) ? -Size.Y * 0.9f
            : keys.Pressed(Key.End) ? Length : keys.Pressed(Key.Home) ? -Length : 0;
        if (way != 0 && World.Writing == null && World.ScrollerAt(World.OnCanvas(Node)) == this) By(way);
    }
}
