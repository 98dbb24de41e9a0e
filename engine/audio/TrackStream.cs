using NVorbis;

namespace AshenBloom.Engine;

/// <summary>One run of a piece of music: a ring with the next second, filled by the decoder's thread and emptied by the audio thread.</summary>
internal sealed class TrackStream(string path)
{
    // An end at once would sound like a fault.
    private const float EndSeconds = 0.4f;
    private const float FadeStep = 1 / (Mixer.FadeSeconds * Mixer.Rate), EndStep = 1 / (EndSeconds * Mixer.Rate), SmoothStep = 1 / (0.04f * Mixer.Rate);

    private readonly float[] _ring = new float[2 * Mixer.Rate];
    private VorbisReader? _reader;
    private long _written, _read;
    private float _fade, _gain = -1;

    public volatile bool Stopping;

    /// <summary>Faded out, or never begun.</summary>
    public bool Stopped => Stopping && Volatile.Read(ref _fade) == 0;

    public void Decode()
    {
        _reader ??= Clip.Open(path);
        bool atStart = false;
        while (!Stopping && _written - Volatile.Read(ref _read) is var waiting && waiting < _ring.Length)
        {
            int at = (int)(_written % _ring.Length);
            int got = _reader.ReadSamples(_ring, at, (int)Math.Min(_ring.Length - waiting, _ring.Length - at));
            if (got == 0)
            {
                if (atStart) throw new InvalidDataException("there is nothing in it");
                // Seeking back is not exact to the sample in short files.
                _reader.Dispose();
                _reader = Clip.Open(path);
            }
            atStart = got == 0;
            Volatile.Write(ref _written, _written + got);
        }
    }

    public void Mix(float[] mix, float volume)
    {
        if (Stopped) return;
        if (Volatile.Read(ref _written) - _read < mix.Length)
        {
            // What is stopped gets no more to end with.
            if (Stopping) Volatile.Write(ref _fade, 0);
            return;
        }
        if (_gain < 0) _gain = volume;
        int at = (int)(_read % _ring.Length);
        float fade = _fade;
        for (int i = 0; i < mix.Length; i += 2)
        {
            fade = Math.Clamp(fade + (Stopping ? -EndStep : FadeStep), 0, 1);
            _gain += (volume - _gain) * SmoothStep;
            mix[i] += _ring[at] * _gain * fade;
            mix[i + 1] += _ring[at + 1] * _gain * fade;
            if ((at += 2) == _ring.Length) at = 0;
        }
        Volatile.Write(ref _fade, fade);
        Volatile.Write(ref _read, _read + mix.Length);
    }

    public void Close() => _reader?.Dispose();
}
