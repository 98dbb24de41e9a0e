using System.Numerics;

namespace AshenBloom.Game;

/// <summary>An amount that jumps up, falls in an arc and is gone. One object serves again and again.</summary>
public sealed class floating_number : Component
{
    private const float flight_gravity = 200, flight_time = 0.55f;
    private const float pop = 0.45f, pop_time = 0.07f, fade_time = 0.2f, margin = 12;

    private static readonly Vector3 damage_num_hide = new(1000, 1000, 0);
    private static readonly Wait wait_damage_num_hide = new(flight_time);

    /// <summary>How far it is pushed up to keep clear of newer ones, and how much of it is left beside them.</summary>
    public float Lift, Share = 1;

    private Body body;
    private Label text;
    private double start;

    public bool Busy => body.GravityScale != 0;

    protected override void Wake()
    {
        body = Node.Get<Body>()!;
        text = Node.Children[0].Get<Label>()!;
        park();
    }

    public float Width => text.Layout.Bounds.Width * Node.Scale.X;
    public float Height => text.TextSize * Node.Scale.X;

    /// <summary>Its middle on the screen.</summary>
    public Vector2 At => new(held_back(Node.X), Node.Y + Lift);

    /// <param name="size">Against the size in the scene.</param>
    /// <param name="style">How it is written; its own way if empty.</param>
    public void Fly(string amount, Vector2 from, Vector2 speed, float size = 1, string style = "")
    {
        text.Text = amount;
        if (style != "") text.Style = style;
        start = Time.Now;
        (Lift, Share) = (0, 1);
        Node.Scale = new(size);
        Node.Place = new(from, Node.Z);
        Node.Active = true;
        // The newest lies on top of the heap.
        Node.ToFront();
        body.GravityScale = flight_gravity;
        body.Velocity = speed;
        Frame();
        Run(flight());
    }

    private IEnumerator flight()
    {
        yield return wait_damage_num_hide;
        park();
    }

    private void park()
    {
        body.GravityScale = 0;
        body.Velocity = Vector2.Zero;
        Node.Place = damage_num_hide;
        Node.Active = false;
    }

    // It bursts in large and settles at once; only the end of the fall fades. The screen's edge holds it back.
    protected override void Frame()
    {
        float age = (float)(Time.Now - start), left = MathF.Max(0, 1 - age / pop_time);
        text.Node.Scale = new(1 + pop * left * left);
        text.Node.Place = new((held_back(Node.X) - Node.X) / Node.Scale.X, Lift / Node.Scale.X, 0);
        text.Alpha = Share * Math.Clamp((flight_time - age) / fade_time, 0, 1);
    }

    private float held_back(float x)
    {
        float room = MathF.Max(0, Canvas.Width / 2 - margin - Width * text.Node.Scale.X / 2);
        return Math.Clamp(x, -room, room);
    }
}
