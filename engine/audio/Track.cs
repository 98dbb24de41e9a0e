namespace AshenBloom.Engine;

/// <summary>A looping piece of music. Switched on, it begins at its start; changes of volume are smoothed, so that steps make one fade.</summary>
public sealed class Track
{
    private readonly string _path;
    private readonly Action<string> _log;
    private readonly AutoResetEvent _decoderWake;
    private volatile TrackStream? _stream, _ending;
    private volatile float _volume = 1;
    private bool _failed;

    internal Track(string name, string path, Action<string> log, AutoResetEvent decoderWake) =>
        (Name, _path, _log, _decoderWake) = (name, path, log, decoderWake);

    public string Name { get; }

    /// <summary>The last one in the scene that took it up.</summary>
    internal Music? Player { get; set; }

    /// <summary>From 0 to 1. At 0 the music goes on unheard.</summary>
    public float Volume { get => _volume; set => _volume = Math.Clamp(value, 0, 1); }

    public bool Enabled
    {
        get => _stream is not null;
        set
        {
            if (value == Enabled) return;
            if (value) _stream = new TrackStream(_path);
            else
            {
                // In this order the audio thread sees the stream in one place or in both, never in none.
                _ending = _stream;
                _ending!.Stopping = true;
                _stream = null;
            }
            _decoderWake.Set();
        }
    }

    internal void Mix(float[] mix)
    {
        var stream = _stream;
        var ending = _ending;
        stream?.Mix(mix, _volume);
        if (ending != stream) ending?.Mix(mix, _volume);
    }

    /// <summary>Decodes ahead, on the decoder's thread; true while there will be more to do.</summary>
    internal bool Decode()
    {
        if (_ending is { Stopped: true } old)
        {
            old.Close();
            Interlocked.CompareExchange(ref _ending, null, old);
        }
        if (_stream is not { } stream || _failed) return _ending is not null;
        try { stream.Decode(); }
        catch (Exception error)
        {
            _failed = true;
            _log($"No music from {_path}: {error.Message}");
        }
        return true;
    }

    internal void Close()
    {
        _ending?.Close();
        _stream?.Close();
    }
}
