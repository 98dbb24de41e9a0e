namespace AshenBloom.Engine;

/// <summary>Plain lines about what happens. The desktop program keeps them in a file; tests read them.</summary>
public sealed class Log
{
    private const int Kept = 500;

    private readonly Queue<string> _lines = new();
    private readonly HashSet<string> _once = [];

    /// <summary>Called for every line, from any thread.</summary>
    public event Action<string>? Written;

    public string[] Lines
    {
        get { lock (_lines) return [.. _lines]; }
    }

    public void Write(string line)
    {
        lock (_lines)
        {
            _lines.Enqueue(line);
            if (_lines.Count > Kept) _lines.Dequeue();
        }
        Written?.Invoke(line);
    }

    public void Error(string line) => Write("Error: " + line);

    /// <summary>For faults that would come up every frame.</summary>
    public void Once(string line) => Once(line, line);

    /// <param name="what">Tells the fault from others where its words may change.</param>
    public void Once(string line, string what)
    {
        lock (_lines)
            if (!_once.Add(what)) return;
        Write(line);
    }
}
