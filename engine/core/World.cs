using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>
/// A running game without a window: time, objects, input, sound and pictures. The desktop program ticks and draws it
/// on the screen, tools draw it into files, tests only tick it.
/// </summary>
public sealed partial class World : IDisposable
{
    private const int MostSteps = 5;

    // From one frame to the next so much passes only where the computer slept, and the game with it.
    private const double Asleep = 60;

    private readonly List<Component> _stepping = [], _framing = [];
    private readonly List<Action> _posts = [];
    private double _stepTime;
    private bool _anyRemoved;
    private DateTimeOffset? _seen;

    // Only now does the drawing library look for the processor's faster instructions, which halve its work.
    static World() => SKGraphics.Init();

    public World(string folder, PreferenceStore store, int? seed = null)
    {
        Folder = folder;
        Store = store;
        Random = new Chance(seed);
        Routines = new Routines(Time);
        Keys = new Keys();
        Mixer = new Mixer(Assets, Log.Error);
        Root = new Node(this, "root");
        // The first picture takes long, whichever it is: it's read while the scene is put together.
        Pictures.Preload([("ui/button", "")]);
    }

    /// <summary>Holds "assets" and, with the scene files and tables, "game".</summary>
    public string Folder { get; }

    public string Assets => Path.Combine(Folder, "assets");
    public PreferenceStore Store { get; }
    public Clock Time { get; } = new();
    public Chance Random { get; }
    public Log Log { get; } = new();
    public Routines Routines { get; }
    public Keys Keys { get; }
    public Mixer Mixer { get; }
    public Device Device { get; } = new();

    /// <summary>Everything there is; the scene's two halves, the world and the screen, hang below it.</summary>
    public Node Root { get; }

    /// <summary>60 or 30; the window keeps to it.</summary>
    public int FrameRate { get; set; } = 60;

    /// <summary>Shows developer controls and the marks of unfinished pictures.</summary>
    public bool Developer { get; set; }

    /// <summary>Nobody looks, as in most tests: pictures are only made ready when they are drawn all the same.</summary>
    public bool Unseen { get; set; }

    /// <summary>
    /// A fault ends only the routine, the button's call, the component's frame or the one picture that it came up in; the log tells of it.
    /// Off, it comes through to whoever ticks the world, as tests and tools want it.
    /// </summary>
    public bool Hardy { get; set; }

    internal bool Outlives(Exception fault)
    {
        if (Hardy) Log.Once($"Error: {fault}", fault.GetType() + fault.StackTrace);
        return Hardy;
    }

    /// <summary>Set by the game to close the window.</summary>
    public bool QuitAsked { get; set; }

    /// <summary>Raised at the end of every frame.</summary>
    public event Action? Ticked;

    /// <summary>Raised after a button has done what it does.</summary>
    public event Action<Button>? Pressed;

    internal void Answered(Button button) => Pressed?.Invoke(button);

    internal bool Stepping { get; private set; }

    /// <summary>How far this frame lies between the last two physics steps.</summary>
    internal float Between { get; private set; } = 1;

    internal List<Node> MovedInStep { get; } = [];

    /// <summary>Runs on the main thread at the start of the next frame. Callable from any thread.</summary>
    public void Post(Action action)
    {
        lock (_posts) _posts.Add(action);
    }

    /// <summary>One frame: physics steps, frame calls, due routines. Drawing is a call of its own.</summary>
    public void Tick(double seconds)
    {
        Store.Hold();
        try { Frame(seconds); }
        finally { Store.Release(); }
    }

    private void Frame(double seconds)
    {
        NoticeSleep();
        Time.Advance(seconds);
        RunPosts();
        OpenAskedScene();
        HandlePointer();

        _stepTime += seconds * Time.Scale;
        int due = (int)(_stepTime / Clock.StepLength + 1e-6);
        _stepTime -= due * (double)Clock.StepLength;
        for (int i = 0; i < Math.Min(due, MostSteps); i++) StepOnce();
        Between = Math.Clamp((float)(_stepTime / Clock.StepLength), 0, 1);

        for (int i = 0; i < _framing.Count; i++)
            if (Calls(_framing[i])) Call(_framing[i], static c => c.Frame());
        Routines.Resume();
        Ticked?.Invoke();
        Keys.EndFrame();
        if (_anyRemoved) Sweep();
    }

    private void StepOnce()
    {
        foreach (var node in MovedInStep) node.EndStepMove();
        MovedInStep.Clear();
        Stepping = true;
        try
        {
            for (int i = 0; i < _stepping.Count; i++)
                if (Calls(_stepping[i])) Call(_stepping[i], static c => c.Step());
            Bodies.Step(Clock.StepLength);
        }
        finally { Stepping = false; }
    }

    private static bool Calls(Component c) => c.Enabled && !c.Removed && c.Node.Shown;

    internal void Call<T>(T to, Action<T> call)
    {
        try { call(to); }
        catch (Exception e) when (Outlives(e)) { }
    }

    private void Tell(Action<Component> call)
    {
        foreach (var c in _started.ToArray()) if (!c.Removed) Call(c, call);
    }

    private void RunPosts()
    {
        Action[] due;
        lock (_posts)
        {
            if (_posts.Count == 0) return;
            due = [.. _posts];
            _posts.Clear();
        }
        foreach (var action in due) Call(action, static a => a());
    }

    internal void Forget(Node node)
    {
        _anyRemoved = true;
        MovedInStep.Remove(node);
    }

    // Not while the lists are walked through: the next component would miss its call.
    private void Sweep()
    {
        _anyRemoved = false;
        foreach (var list in new[] { _started, _stepping, _framing }) list.RemoveAll(static c => c.Removed);
    }

    // As if minimised with the last frame, and before anything else happens: a save would forget when play stopped.
    private void NoticeSleep()
    {
        var now = Time.Device();
        if (_seen is { } last && now - last > TimeSpan.FromSeconds(Asleep))
        {
            Time.AsOf(last, () => Pause(true));
            Pause(false);
            Focus(true);
        }
        _seen = now;
    }

    /// <summary>Minimised or hidden, and back. All components hear of it in the order in which they started.</summary>
    public void Pause(bool paused)
    {
        _seen = null;
        Mixer.Paused = paused;
        Tell(c => c.Paused(paused));
    }

    public void Focus(bool focused) => Tell(c => c.Focused(focused));

    /// <summary>The window still shows but lost the keyboard: the game plays on, and saves.</summary>
    public event Action? KeyboardLost;

    public void LoseKeyboard()
    {
        NoticeSleep();
        Call(this, static w => w.KeyboardLost?.Invoke());
    }

    /// <summary>The window closes; returns once everything is written, or false if it can't be.</summary>
    public bool Quit()
    {
        NoticeSleep();
        Tell(static c => c.Quitting());
        Store.Flush();
        return Store.Settle();
    }

    /// <summary>Draws the 720 × 1280 canvas into a surface of any size, with bars where the shapes differ.</summary>
    public void Draw(SKCanvas canvas, int width, int height) => _painter.Draw(this, canvas, width, height, Between);

    /// <summary>Something hidden shows in a moment: its pictures are made beside the game.</summary>
    public void Prepare(Node node) => _painter.Forerunner.Prepare(node);

    /// <summary>A part of the world that was seen before shows again in a moment.</summary>
    public void Recall(Node node)
    {
        if (Unseen) return;
        var seen = node.Tree().SelectMany(n => n.Components).ToArray();
        foreach (var figure in seen.OfType<FigureView>()) figure.Recall();
        (string, string)[] pictures = [.. seen.OfType<Picture>().Where(p => p.Sprite != "").Select(p => (p.Sprite, p.Colours)).Distinct()];
        Task.Run(() => Array.ForEach(pictures, p => Pictures.Recall(p.Item1, p.Item2)));
    }

    private readonly Painter _painter = new();

    public void Dispose()
    {
        foreach (var child in Root.Children.ToArray()) child.Remove();
        Mixer.Dispose();
    }
}
