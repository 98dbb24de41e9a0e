namespace AshenBloom.Engine;

public enum Key { Left, Right, Up, Down, PageUp, PageDown, Home, End, Back, Enter, Space, Erase }

/// <summary>Keys pressed since the last frame, each reported for one frame, and typed text.</summary>
public sealed class Keys
{
    private readonly HashSet<Key> _pressed = [], _held = [];

    public string Typed { get; private set; } = "";

    public bool Pressed(Key key) => _pressed.Contains(key);
    public bool Held(Key key) => _held.Contains(key);

    /// <summary>Whether it was pressed; from now on nobody else finds it so.</summary>
    public bool Take(Key key)
    {
        if (!_pressed.Remove(key)) return false;
        _held.Remove(key);
        return true;
    }

    public void Down(Key key, bool repeat = false)
    {
        // Held keys repeat only where text is written.
        if (!repeat || key == Key.Erase) _pressed.Add(key);
        _held.Add(key);
    }

    public void Up(Key key) => _held.Remove(key);

    public void Type(string text) => Typed += text;

    internal void EndFrame()
    {
        _pressed.Clear();
        Typed = "";
    }
}
