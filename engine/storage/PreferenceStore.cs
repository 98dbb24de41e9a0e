namespace AshenBloom.Engine;

/// <summary>
/// Whole numbers, real numbers and texts by key. A set value is seen at once; Flush writes, and what one frame of the game
/// changes is written in one piece. This one lives in memory, for tests and tools; <see cref="SaveFolder"/> keeps it on disk.
/// </summary>
public class PreferenceStore
{
    private readonly Dictionary<string, object> _values = [];
    private bool _held, _asked;

    public IReadOnlyCollection<string> Keys => _values.Keys;

    /// <summary>Something was set or deleted since the last flush.</summary>
    protected bool Changed { get; set; }

    /// <summary>While closed, it keeps what it has: whatever is set or deleted is ignored.</summary>
    public bool Closed { get; set; }

    /// <summary>Everything that was flushed is written.</summary>
    public virtual bool Safe => true;

    /// <summary>Why the last values could not be written; empty while all is well.</summary>
    public virtual string Trouble => "";

    // Whoever wrote a value as another kind of number, as other versions and copies do, finds it all the same.
    public int GetInt(string key, int missing = 0) => _values.GetValueOrDefault(key) switch
    {
        int v => v,
        float v => (int)v,
        string v => (int)Math.Clamp(Plain.Decimal(v, missing), int.MinValue, int.MaxValue),
        _ => missing,
    };

    public float GetFloat(string key, float missing = 0) => _values.GetValueOrDefault(key) switch
    {
        float v => v,
        int v => v,
        string v => Plain.Float(v, missing),
        _ => missing,
    };

    public string GetString(string key, string missing = "") => _values.GetValueOrDefault(key) switch
    {
        string v => v,
        int v => Plain.Text(v),
        float v => Plain.Text(v),
        _ => missing,
    };

    /// <summary>The value as it was set: an int, a float or a string.</summary>
    public object? Get(string key) => _values.GetValueOrDefault(key);

    public bool Has(string key) => _values.ContainsKey(key);

    public void Set(string key, int value) => Put(key, value);
    public void Set(string key, float value) => Put(key, value);
    public void Set(string key, string value) => Put(key, value ?? "");

    private void Put(string key, object value)
    {
        if (Closed || value.Equals(_values.GetValueOrDefault(key))) return;
        _values[key] = value;
        Changed = true;
    }

    public void Delete(string key) => Changed |= !Closed && _values.Remove(key);

    public void DeleteAll()
    {
        if (Closed) return;
        _values.Clear();
        Changed = true;
    }

    /// <summary>The whole store as one text, the form that the save file and its cloud copy have.</summary>
    public string Export() => PreferenceText.Write(_values);

    /// <summary>Takes over every value of such a text; throws a FormatException and changes nothing if it is damaged.</summary>
    /// <param name="foreign">The text comes from elsewhere: see <see cref="PreferenceText.Read"/>.</param>
    public void Import(string text, bool foreign = false)
    {
        foreach (var (key, value) in PreferenceText.Read(text, foreign)) Put(key, value);
    }

    /// <summary>
    /// Called before each writing, to put in what else belongs to it. False: this is no moment to write; whoever asked for
    /// it has it as soon as one comes.
    /// </summary>
    public Func<bool>? Complete { get; set; }

    /// <summary>Somebody has asked for a writing that has not begun yet: it comes with a frame's end.</summary>
    public bool Waits => _asked;

    /// <summary>Has everything that is set up to the end of this frame written, beside the running game.</summary>
    public void Flush()
    {
        _asked = _held || Complete?.Invoke() == false;
        if (!_asked) Write();
    }

    /// <summary>A frame begins: whatever it has written waits for its end.</summary>
    internal void Hold() => _held = true;

    internal void Release()
    {
        _held = false;
        if (_asked) Flush();
    }

    /// <summary>Writes everything as it is now.</summary>
    protected virtual void Write() => Changed = false;

    /// <summary>Waits until all that was flushed is written; false if it can't be.</summary>
    public virtual bool Settle() => true;

    protected KeyValuePair<string, object>[] Snapshot() => [.. _values];
}
