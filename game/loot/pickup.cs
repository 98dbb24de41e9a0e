using System.Numerics;

namespace AshenBloom.Game;

/// <summary>A coin, bar, key or gem: thrown up, it bounces on the road until its counter draws it in. It shows while it flies.</summary>
public sealed class pickup : Component
{
    // The pull begins gently and grows; past the counter, so that nothing slows down before it.
    private const float pull_first = 0.35f, pull_growth = 4.2f, aim_past = 1.1f;
    private const float swerve = 620, swerve_down = 120;

    private Body body;
    private float camera_x;

    public bool Flying => Node.Active;

    /// <summary>When it was thrown, and when the pull began; never yet is infinitely late.</summary>
    public double Thrown { get; private set; }
    public double Pulled { get; private set; }

    public Vector2 Velocity => body.Velocity;

    private float camera => player_act.instance.camera_obj.X;

    protected override void Wake()
    {
        body = Node.Get<Body>()!;
        Rest();
    }

    public void Throw(Vector2 from, Vector2 speed, float gravity)
    {
        Node.Active = true;
        Node.WorldPlace = new(from, Node.WorldZ);
        (body.Velocity, body.GravityScale, body.Target) = (speed, gravity, null);
        (Thrown, Pulled) = (Time.Now, double.PositiveInfinity);
    }

    /// <summary>From now on it goes with the camera, as its counter does.</summary>
    public void Pull(float gravity)
    {
        (Pulled, camera_x) = (Time.Now, camera);
        body.GravityScale = gravity;
        // Neighbours leave in different curves.
        float side = MathF.Sin(Node.X * 0.37f + Node.Parent!.Children.Count);
        body.Velocity = new(swerve * side, -swerve_down);
    }

    /// <returns>True once it is there.</returns>
    public bool PullTo(Vector2 counter)
    {
        if (Node.WorldY > counter.Y) return true;
        body.Target = new(counter.X, counter.Y * aim_past);
        body.TargetPull = pull_first + pull_growth * (float)(Time.Now - Pulled);
        return false;
    }

    public void Rest()
    {
        body.Target = null;
        Node.Active = false;
    }

    protected override void Touched(Node other) => sound_script.instance.bounce_play();

    protected override void Step()
    {
        if (Time.Now < Pulled) return;
        Node.X += camera - camera_x;
        camera_x = camera;
    }
}
