namespace AshenBloom.Engine;

/// <summary>The source that all sound effects share. Switched off, it is silent, and its calls do nothing.</summary>
public sealed class Sound : Component
{
    /// <summary>Of all clips; by default a long fight leaves the music room.</summary>
    public float Volume { get; set; } = 0.8f;

    public override bool Enabled
    {
        set
        {
            base.Enabled = value;
            if (Node is not null) World.Mixer.ClipsEnabled = value;
        }
    }

    protected internal override void Wake() => World.Mixer.ClipsEnabled = Enabled;

    /// <summary>Plays a clip of assets/sounds once, so many semitones higher, and each time up to so many more or less.</summary>
    public void Play(string clip, float volume = 1, float vary = 0, float pitch = 0) => World.Mixer.Play(clip, volume * Volume, vary, pitch);
}
