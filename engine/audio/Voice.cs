namespace AshenBloom.Engine;

/// <summary>One sounding clip. The main thread starts a voice that is free; the audio thread frees it when it has ended.</summary>
internal sealed class Voice
{
    private volatile bool _busy;
    private Clip _clip = null!;
    private float _volume;
    private double _at, _speed;
    private long _asked;

    public bool Start(Clip clip, float volume, double speed, long now)
    {
        if (_busy) return false;
        (_clip, _volume, _speed, _asked, _at) = (clip, volume, speed, now, 0);
        _busy = true;
        return true;
    }

    /// <summary>Adds the next step, its gain going from one value to another. What was asked for before the given time and has not begun is dropped.</summary>
    public void Mix(float[] mix, float from, float to, long latest)
    {
        if (!_busy) return;
        if (_clip.Failed || from + to == 0 || (_at == 0 && _asked < latest)) _busy = false;
        else if (_clip.Samples is { } samples) _busy = Add(mix, samples, from * _volume, to * _volume);
    }

    private bool Add(float[] mix, float[] samples, float from, float to)
    {
        int frames = samples.Length / 2;
        for (int i = 0; i < Mixer.Step; i++, _at += _speed)
        {
            int frame = (int)_at;
            if (frame >= frames) return false;
            float gain = from + (to - from) * i / Mixer.Step, part = (float)(_at - frame);
            int here = 2 * frame, next = frame + 1 < frames ? here + 2 : here;
            mix[2 * i] += gain * (samples[here] + (samples[next] - samples[here]) * part);
            mix[2 * i + 1] += gain * (samples[here + 1] + (samples[next + 1] - samples[here + 1]) * part);
        }
        return true;
    }
}
