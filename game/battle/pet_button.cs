namespace AshenBloom.Game;

/// <summary>A skill pet's button: its face, the veil of its cooldown, the seconds left and the percent that it is worth.</summary>
public sealed class pet_button : Component
{
    private const float veil_speed = 8;
    private const int percent_size = 25;

    public Picture face;
    public Cover veil;
    public Label count, percent;

    private float veil_height, veil_top, covered, wanted;

    /// <summary>The percent stands still: it may be written on.</summary>
    public bool Resting => percent.TextSize == percent_size;

    public bool Cooling => count.Text != "";

    protected override void Wake()
    {
        veil_height = veil.Size.Y;
        veil_top = veil.Node.Y + veil_height / 2;
    }

    public void Ready(bool ready, bool grown)
    {
        face.Index = (grown ? 2 : 0) + (ready ? 1 : 0);
        if (ready) wanted = 0;
        else if (wanted == 0) covered = wanted = 1;
    }

    /// <summary>Seconds left; 0 clears the number.</summary>
    public void Count(int seconds, int of)
    {
        count.Text = seconds > 0 ? Plain.Text(seconds) : "";
        if (seconds > 0) wanted = seconds / (float)of;
    }

    public void Rest() => percent.TextSize = percent_size;

    // The veil sinks steadily from one second to the next.
    protected override void Frame()
    {
        covered += (wanted - covered) * MathF.Min(1, veil_speed * Time.Delta);
        float height = veil_height * covered;
        veil.Node.Active = height > 1;
        veil.Size = veil.Size with { Y = height };
        veil.Node.Y = veil_top - veil_height + height / 2;
    }
}
