using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace AshenBloom.Engine;

/// <summary>
/// A behaviour on a node. The scene creates all of its components, wakes them, loads, starts them
/// in the game's written order, and then calls the ones that overrode a step or frame call.
/// </summary>
public abstract class Component
{
    private static readonly ConcurrentDictionary<Type, (bool Step, bool Frame)> Calls = [];

    public Node Node { get; internal set; } = null!;
    public World World => Node.World;
    public Clock Time => Node.World.Time;
    public Chance Random => Node.World.Random;

    /// <summary>A switched-off component gets no step and frame calls and draws nothing; its routines go on.</summary>
    public virtual bool Enabled { get; set; } = true;

    public bool Removed { get; private set; }

    internal bool Begun { get; set; }
    internal bool WantsSteps { get; }
    internal bool WantsFrames { get; }

    protected Component() => (WantsSteps, WantsFrames) =
        Calls.GetOrAdd(GetType(), static type => (Overrides(type, nameof(Step)), Overrides(type, nameof(Frame))));

    /// <summary>Every object of the scene exists; make ready what others may call early.</summary>
    protected internal virtual void Wake() { }

    /// <summary>The record is loaded; runs once, before the first frame, hidden or not.</summary>
    protected internal virtual void Start() { }

    /// <summary>Every 0.02 s of game time.</summary>
    protected internal virtual void Step() { }

    /// <summary>Every frame.</summary>
    protected internal virtual void Frame() { }

    /// <summary>A body of this node began to touch another one.</summary>
    protected internal virtual void Touched(Node other) { }

    /// <summary>The window was minimised or hidden (true), or came back (false).</summary>
    protected internal virtual void Paused(bool paused) { }

    protected internal virtual void Focused(bool focused) { }

    protected internal virtual void Quitting() { }

    /// <summary>The node leaves the game.</summary>
    protected internal virtual void Leaving() { }

    /// <summary>Starts a timed routine: it runs to its first wait inside this call.</summary>
    public Routine Run(IEnumerator steps) => World.Routines.Start(this, steps);

    /// <summary>Ends all routines of this component.</summary>
    public void StopRoutines() => World.Routines.StopAll(this);

    internal void Leave()
    {
        if (Removed) return;
        Leaving();
        Removed = true;
    }

    private static bool Overrides(Type type, string method) =>
        type.GetMethod(method, BindingFlags.Instance | BindingFlags.NonPublic | BindingFlags.Public, Type.EmptyTypes)!.DeclaringType != typeof(Component);
}
