/*
 * Leaves the flight to the physics body and does the rest by the clock: landing, shaking and
 * opening each note their time, and Frame turns the ages into squash, tilt and light. Throw begins
 * a round, as it shows the chest and wipes the times of the last one. Fading is left to whoever
 * sets Alpha.
 */
namespace AshenBloom.Game;

/// <summary>The chest beside the hero: thrown, shaken, burst open, faded. It stays where it is, unseen, until the next one.</summary>
public sealed class treasure_chest : Component
{
    private const float ahead = 230, height = 150, throw_speed = 800, gravity = 300;
    private const float shake_time = 0.5f, shake_turn = 7, shakes = 5, burst_time = 0.35f, burst_size = 0.4f, squash = 0.22f, squash_time = 0.2f;

    [Node] private Picture chest_picture;
    [Node] private Node chest_light, chest_rays;
    [Node] private Particles chest_burst, chest_dust;

    private Body body;
    private double landed, shaken, opened;

    public float Alpha { get => Node.Alpha; set => Node.Alpha = value; }

    protected override void Wake()
    {
        body = Node.Get<Body>()!;
        Rest();
        Alpha = 0;
        landed = shaken = opened = double.NegativeInfinity;
    }

    public void Throw(int picture, Node hero)
    {
        Alpha = 1;
        chest_picture.Index = picture;
        landed = shaken = opened = double.NegativeInfinity;
        Node.WorldPlace = new(hero.WorldX + ahead, hero.WorldY + height, Node.WorldZ);
        (body.Kind, body.GravityScale, body.Velocity) = (BodyKind.Moving, gravity, new(0, throw_speed));
    }

    /// <summary>Nothing moves it any more.</summary>
    public void Rest() => body.Kind = BodyKind.Standing;

    /// <summary>Something inside wants to get out.</summary>
    public void Shake()
    {
        shaken = Time.Now;
        sound_script.instance.chest_shakes_play();
    }

    public void Open(int picture)
    {
        Rest();
        chest_picture.Index = picture;
        opened = Time.Now;
        chest_burst.Play();
        sound_script.instance.chest_opens_play();
    }

    protected override void Touched(Node other)
    {
        // Touches within 0.2 s of the last counted landing raise no new dust or sound.
        if (Time.Now - landed < squash_time) return;
        landed = Time.Now;
        chest_dust.Play();
        sound_script.instance.chest_lands_play();
    }

    protected override void Frame()
    {
        if (Alpha <= 0) return;
        float fall = left(landed, squash_time), shake = left(shaken, shake_time), burst = left(opened, burst_time);
        // Landing starts at 0.22 and flattens. The burst starts at -0.4, which is 0.76 wide and
        // 1.4 high, and halfway through reaches +0.2, 1.12 wide and 0.8 high.
        float flat = squash * fall - burst_size * burst * MathF.Cos((1 - burst) * MathF.Tau);
        chest_picture.Node.Scale = new(1 + flat * 0.6f, 1 - flat);
        // Five full swings in half a second, their reach growing from 1.4 to 8.4; a burst cuts
        // them off.
        chest_picture.Node.Turn = shake > 0 && burst == 0 ? shake_turn * MathF.Sin((1 - shake) * shakes * MathF.Tau) * (1.2f - shake) : 0;
        // Stays on after the burst is over, until the next throw sets the time back to minus
        // infinity.
        chest_light.Active = opened > 0;
        chest_rays.Turn = (float)(Time.Now * 20 % 360);
    }

    /// <summary>What is left of a movement, from 1 to 0.</summary>
    private float left(double since, float time) => MathF.Max(0, 1 - (float)(Time.Now - since) / time);
}
