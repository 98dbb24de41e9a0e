namespace AshenBloom.Engine;

/// <summary>Plays a piece of music as long as it is switched on and its node is shown; switched on again, it begins anew.</summary>
public sealed class Music : Component
{
    private Track? _track;

    /// <summary>The file's name in assets/music.</summary>
    public string Tune { get; set; } = "";

    public float Volume { get; set; } = 1;

    public override bool Enabled
    {
        set
        {
            base.Enabled = value;
            // At once, so that "off" and "on" within one frame begins anew too.
            if (!value && _track is not null) _track.Enabled = false;
        }
    }

    protected internal override void Wake()
    {
        _track = World.Mixer.Track(Tune);
        _track.Player = this;
        World.Ticked += Follow;
    }

    protected internal override void Leaving()
    {
        World.Ticked -= Follow;
        // In the next frame, so that a scene that begins with the same tune lets it play on.
        World.Post(() =>
        {
            if (_track?.Player == this) _track.Enabled = false;
        });
    }

    private void Follow()
    {
        _track!.Volume = Volume;
        _track.Enabled = Enabled && Node.Shown;
    }
}
