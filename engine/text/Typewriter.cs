namespace AshenBloom.Engine;

/// <summary>A label that writes its text letter by letter, in any script; a new text starts anew.</summary>
public sealed class Typewriter : Label
{
    private string _written = "";
    private double _began;

    /// <summary>Letters a second.</summary>
    public float Speed { get; set; } = 40;

    public bool Done => _written == Text && Reveal >= Layout.Elements;

    public void Restart()
    {
        _written = Text;
        _began = Time.Now;
        Reveal = 0;
    }

    /// <summary>Shows the rest at once.</summary>
    public void Finish()
    {
        _written = Text;
        Reveal = int.MaxValue;
    }

    protected internal override void Frame()
    {
        if (_written != Text) Restart();
        if (Reveal < Layout.Elements) Reveal = (int)((Time.Now - _began) * Speed + 1e-4);
    }
}
