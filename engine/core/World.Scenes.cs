namespace AshenBloom.Engine;

public sealed partial class World
{
    private readonly List<Component> _started = [];
    private string? _askedScene;

    /// <summary>Builds the objects of a named scene below the root.</summary>
    public Action<World, string>? Build { get; set; }

    /// <summary>Where scenes are made from files: their maker, which knows what is wrong in them.</summary>
    public SceneBuilder? Scenes
    {
        get;
        set
        {
            field = value;
            Build = value == null ? null : value.Build;
        }
    }

    /// <summary>The written order in which components start; equal ones start as they stand in the scene.</summary>
    public Func<Component, int>? StartOrder { get; set; }

    /// <summary>All objects are awake, none has started: the record is loaded here.</summary>
    public event Action? Awake;

    /// <summary>All components have started; the first frame comes next.</summary>
    public event Action? Ready;

    /// <summary>The scene's objects are gone: whatever points into it is cleared here.</summary>
    public event Action? Unloaded;

    /// <summary>The text of a key in the player's language. What is shown now stays where the language has none.</summary>
    public Func<string, string?, string?>? FindText { get; set; }

    /// <summary>Every label with a key shows its text anew: the language has changed.</summary>
    public void FillTexts()
    {
        foreach (var label in Root.Tree().SelectMany(n => n.Components).OfType<Label>()) label.Refill();
    }

    public string SceneName { get; private set; } = "";

    /// <summary>Changes the scene at the start of the next frame.</summary>
    public void LoadScene(string name) => _askedScene = name;

    private void OpenAskedScene()
    {
        if (_askedScene is not { } name) return;
        _askedScene = null;
        Open(name);
    }

    /// <summary>Changes the scene now: wake, load, start.</summary>
    public void Open(string name)
    {
        if (SceneName != "")
        {
            foreach (var child in Root.Children.ToArray())
                if (!child.Survives) child.Remove();
            Sweep();
            Unloaded?.Invoke();
        }
        SceneName = name;
        Build?.Invoke(this, name);
        Begin(Root, scene: true);
        Routines.ScenesLoaded++;
    }

    /// <summary>Wakes and starts the components at and below a node that was made while the game runs.</summary>
    public void Begin(Node node) => Begin(node, scene: false);

    private void Begin(Node top, bool scene)
    {
        var fresh = top.Tree().SelectMany(n => n.Components).Where(c => !c.Begun).ToList();
        foreach (var component in fresh) component.Begun = true;
        foreach (var component in fresh)
            if (!component.Removed) component.Wake();
        if (scene) Awake?.Invoke();

        if (StartOrder is { } order) fresh = [.. fresh.OrderBy(order)];
        foreach (var component in fresh)
        {
            if (component.Removed) continue;
            _started.Add(component);
            if (component.WantsSteps) _stepping.Add(component);
            if (component.WantsFrames) _framing.Add(component);
            component.Start();
        }
        if (scene) Ready?.Invoke();
    }
}
