namespace AshenBloom.Engine;

/// <summary>Whole numbers, real numbers and texts by key. A set value is seen at once; Flush writes.</summary>
public class PreferenceStore
{
    private readonly Dictionary<string, object> _values = [];

    public int GetInt(string key, int missing = 0) => _values.GetValueOrDefault(key) is int v ? v : missing;
    public float GetFloat(string key, float missing = 0) => _values.GetValueOrDefault(key) is float v ? v : missing;
    public string GetString(string key, string missing = "") => _values.GetValueOrDefault(key) is string v ? v : missing;
    public bool Has(string key) => _values.ContainsKey(key);

    public void Set(string key, int value) => _values[key] = value;
    public void Set(string key, float value) => _values[key] = value;
    public void Set(string key, string value) => _values[key] = value;
    public void Delete(string key) => _values.Remove(key);
    public void DeleteAll() => _values.Clear();

    public virtual void Flush() { }
}
