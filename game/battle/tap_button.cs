namespace AshenBloom.Game;

/// <summary>Lets a command button's face sink under every tap, also one by key, and rise again.</summary>
public sealed class tap_button : Component
{
    private const float depth = 10, rise_speed = 9;

    [Node] private Node face;
    private Button button;
    private float sunk;

    protected override void Wake() => button = Node.Get<Button>()!;

    public void Hit() => sunk = 1;

    protected override void Frame()
    {
        if (sunk <= 0) return;
        // In real time: taps also count while the game runs slowly.
        sunk = MathF.Max(button.Held ? 0.7f : 0, sunk - rise_speed * Time.RealDelta);
        face.Y = -depth * sunk;
        face.Scale = new(1 - 0.04f * sunk, 1 - 0.05f * sunk);
    }
}
