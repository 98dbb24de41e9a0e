using System.Collections.Concurrent;

namespace AshenBloom.Engine;

/// <summary>
/// Mixes clips (sounds/NAME.ogg) and music (music/NAME.ogg) into one stereo stream of 48 kHz.
/// The audio device asks for it with <see cref="Read"/>, on its own thread; all else is called from the main thread.
/// As long as nobody reads, nothing is decoded and nothing waits.
/// </summary>
public sealed class Mixer : IDisposable
{
    public const int Rate = 48000;

    /// <summary>Everything is mixed in steps of so many samples a side, which is also how far the limiter looks ahead.</summary>
    internal const int Step = 64;

    /// <summary>What starts or stops within music fades over so many seconds, so that it never clicks.</summary>
    internal const float FadeSeconds = 0.02f;

    private const int VoiceCount = 48;
    private const double LatestSeconds = 0.1;

    private readonly string _folder;
    private readonly Action<string> _log;
    private readonly TimeProvider _time;
    private readonly ConcurrentDictionary<string, Clip> _clips = new();
    private readonly Voice[] _voices = [.. Enumerable.Range(0, VoiceCount).Select(_ => new Voice())];
    private readonly AutoResetEvent _decoderWake = new(false);
    private readonly Limiter _limiter = new();
    private readonly float[] _mix = new float[2 * Step];
    private volatile Track[] _tracks = [];
    private volatile bool _heard, _paused, _clipsOn = true, _closed;
    private int _unread;
    private float _clipGain = 1, _allGain = 1;

    /// <param name="folder">Holds "sounds" and "music".</param>
    /// <param name="log">Told once of each file that is missing or damaged, from any thread.</param>
    public Mixer(string folder, Action<string> log, TimeProvider? time = null) =>
        (_folder, _log, _time) = (folder, log, time ?? TimeProvider.System);

    /// <summary>Switched off, clips fall silent at once and new ones are not heard.</summary>
    public bool ClipsEnabled { get => _clipsOn; set => _clipsOn = value; }

    /// <summary>Nobody listens meanwhile: reading waits for all that sounds to be decoded. To be set before anything is read.</summary>
    internal bool Patient { get; set; }

    internal event Action<string>? Played;

    /// <summary>How much the limiter leaves of the mix.</summary>
    internal float Left => _limiter.Gain;

    internal IEnumerable<Track> Playing => _tracks.Where(track => track.Enabled);

    /// <summary>Holds everything where it is.</summary>
    public bool Paused { get => _paused; set => _paused = value; }

    /// <summary>Plays a clip once, over whatever sounds already: so many semitones higher, and each time up to so many more or less.</summary>
    public void Play(string name, float volume = 1, float vary = 0, float pitch = 0)
    {
        if (!_heard || !_clipsOn || _paused) return;
        var clip = Load(name);
        double speed = vary == 0 && pitch == 0 ? 1 : Math.Pow(2, (pitch + vary * (2 * Random.Shared.NextDouble() - 1)) / 12);
        foreach (var voice in _voices)
            if (voice.Start(clip, volume, speed, _time.GetTimestamp()))
            {
                Played?.Invoke(name);
                return;
            }
    }

    /// <summary>The one handle of this piece of music; switched off at first.</summary>
    public Track Track(string name)
    {
        foreach (var known in _tracks)
            if (known.Name == name) return known;
        var track = new Track(name, Path.Combine(_folder, "music", name + ".ogg"), _log, _decoderWake);
        _tracks = [.. _tracks, track];
        return track;
    }

    /// <summary>Fills the buffer with what sounds next, left and right in turn.</summary>
    public void Read(Span<float> buffer)
    {
        if (!_heard)
        {
            _heard = true;
            if (!Patient) new Thread(DecodeMusic) { IsBackground = true, Name = "music" }.Start();
        }
        while (buffer.Length > 0)
        {
            if (_unread == 0)
            {
                if (Patient) DecodeAll();
                MixStep();
                _unread = _mix.Length;
            }
            int count = Math.Min(_unread, buffer.Length);
            _mix.AsSpan(_mix.Length - _unread, count).CopyTo(buffer);
            buffer = buffer[count..];
            _unread -= count;
        }
    }

    public void Dispose()
    {
        _closed = true;
        _decoderWake.Set();
    }

    internal Clip Load(string name)
    {
        if (_clips.TryGetValue(name, out var known)) return known;
        var clip = _clips[name] = new Clip();
        string path = Path.Combine(_folder, "sounds", name + ".ogg");
        clip.Ready = Task.Run(() => clip.Decode(path, _log));
        return clip;
    }

    private void MixStep()
    {
        Array.Clear(_mix);
        const float fade = Step / (FadeSeconds * Rate);
        float all = Math.Clamp(_allGain + (_paused ? -fade : fade), 0, 1);
        if (all > 0 || _allGain > 0)
        {
            float clips = _clipsOn ? 1 : 0;
            long latest = Patient ? 0 : _time.GetTimestamp() - (long)(LatestSeconds * _time.TimestampFrequency);
            foreach (var voice in _voices) voice.Mix(_mix, _clipGain, clips, latest);
            foreach (var track in _tracks) track.Mix(_mix);
            if (all < 1 || _allGain < 1)
                for (int i = 0; i < _mix.Length; i++) _mix[i] *= _allGain + (all - _allGain) * (i / 2) / Step;
            (_clipGain, _allGain) = (clips, all);
        }
        _limiter.Next(_mix);
    }

    private void DecodeAll()
    {
        foreach (var clip in _clips.Values) clip.Ready.Wait();
        foreach (var track in _tracks) track.Decode();
    }

    private void DecodeMusic()
    {
        while (!_closed)
        {
            bool playing = false;
            foreach (var track in _tracks) playing |= track.Decode();
            _decoderWake.WaitOne(playing ? 200 : Timeout.Infinite);
        }
        foreach (var track in _tracks) track.Close();
    }
}
