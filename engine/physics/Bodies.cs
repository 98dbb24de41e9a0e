namespace AshenBloom.Engine;

/// <summary>All rigid bodies of a world.</summary>
public sealed class Bodies
{
    internal void Step(float seconds) { }
}

public sealed partial class World
{
    public Bodies Bodies { get; } = new();
}
