namespace AshenBloom.Game;

/// <summary>Where a saved value stands in the game; <paramref name="n"/> is its number in a numbered family.</summary>
internal delegate ref T Place<T>(int n);

/// <summary>One key of the save, or a numbered family of them.</summary>
internal abstract class SavedKey(string key, int first, int last)
{
    /// <summary>Written with every save. Other keys are written by the features that change them.</summary>
    public bool Saved { get; init; } = true;

    /// <summary>Goes on while nobody plays: it only means something beside the time at which it was counted.</summary>
    public bool Timed { get; init; }

    /// <summary>Written only while this holds.</summary>
    public Func<bool>? When { get; init; }

    public IEnumerable<string> Names => Enumerable.Range(first, last - first + 1).Select(Name);

    /// <summary>What the store holds: int, float or string.</summary>
    public abstract Type Kind { get; }

    public void Load(PreferenceStore store)
    {
        for (int n = first; n <= last; n++) Load(store, Name(n), n);
    }

    public void Save(PreferenceStore store)
    {
        if (When?.Invoke() == false) return;
        for (int n = first; n <= last; n++) Save(store, Name(n), n);
    }

    private string Name(int n) => key.Replace("#", Plain.Text(n));

    protected abstract void Load(PreferenceStore store, string name, int n);
    protected abstract void Save(PreferenceStore store, string name, int n);
}

/// <summary>A key that its feature reads and writes in the store itself.</summary>
internal sealed class OwnKey(string key, int first, int last, Type kind) : SavedKey(key, first, last)
{
    public override Type Kind => kind;
    protected override void Load(PreferenceStore store, string name, int n) { }
    protected override void Save(PreferenceStore store, string name, int n) { }
}

/// <summary>The value's type decides how it is written: switches as 0 and 1, large amounts as text.</summary>
internal sealed class SavedKey<T>(string key, int first, int last, Place<T> place, Func<T>? missing) : SavedKey(key, first, last)
{
    /// <summary>What a damaged or foreign save holds beyond this range is brought into it: the game couldn't reckon with it.</summary>
    public int Least { get; init; }

    public int Most { get; init; } = 1_000_000_000;

    public override Type Kind => typeof(T) == typeof(int) || typeof(T) == typeof(bool) ? typeof(int) : typeof(string);

    protected override void Load(PreferenceStore store, string name, int n)
    {
        T otherwise = missing == null ? default! : missing();
        place(n) = (T)(object)(otherwise switch
        {
            int i => Math.Clamp(store.GetInt(name, i), Least, Most),
            bool b => store.GetInt(name, b ? 1 : 0) == 1,
            long l => Number(store, name, l, Plain.Long),
            float f => Number(store, name, f, Plain.Float),
            decimal d => Number(store, name, d, Plain.Decimal),
            _ => store.GetString(name, otherwise as string ?? ""),
        });
    }

    protected override void Save(PreferenceStore store, string name, int n)
    {
        switch (place(n))
        {
            case int i: store.Set(name, i); break;
            case bool b: store.Set(name, b ? 1 : 0); break;
            case long l: store.Set(name, Plain.Text(l)); break;
            case float f: store.Set(name, Plain.Text(f)); break;
            case decimal d: store.Set(name, Plain.Text(d)); break;
            case var text: store.Set(name, text as string ?? ""); break;
        }
    }

    // A text that is no number counts as missing, but is kept: somebody may yet mend it.
    private static TNumber Number<TNumber>(PreferenceStore store, string name, TNumber otherwise, Func<string?, TNumber, TNumber> read)
        where TNumber : struct, System.Numerics.INumber<TNumber>
    {
        string text = store.GetString(name);
        if (text == "") return otherwise;
        var value = read(text, TNumber.Zero);
        if (value == read(text, TNumber.One)) return value;
        store.Set(name + "_UNREADABLE", text);
        return otherwise;
    }
}
