using System.Globalization;

// All state is static: one game at a time.
[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace AshenBloom.Game.Tests;

/// <summary>A test of the rules: every one begins with a fresh game whose prologue is over, without a window.</summary>
public abstract class GameTest : IDisposable
{
    private readonly CultureInfo _culture = CultureInfo.CurrentCulture;
    private readonly SynchronizationContext? _context = SynchronizationContext.Current;

    protected PreferenceStore store = new();
    protected World world = null!;

    /// <summary>The device's clock at the start; it runs with the game.</summary>
    protected DateTimeOffset clock = new(2026, 3, 14, 20, 0, 0, TimeSpan.FromHours(2));

    // A figure idles where its rig lacks a movement, which nobody notices: every test that plays one fails instead.
    private readonly List<string> lostMovements = [];

    protected GameTest()
    {
        CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = CultureInfo.GetCultureInfo("en-US");
        Assets.Report = line =>
        {
            lock (lostMovements)
                if (line.Contains("has no animation")) lostMovements.Add(line);
        };
        Restart();
    }

    /// <summary>The program starts anew with what is in the store.</summary>
    protected void Restart()
    {
        world?.Dispose();
        if (!store.Has("INTRO_CHK")) store.Set("INTRO_CHK", 100);
        world = GameWorld.Create(GameWorld.FindFolder(), store, seed: 1);
        world.Unseen = true;
        world.Time.Device = () => clock.AddSeconds(world.Time.Real);
    }

    /// <summary>Opens the play scene, as the start button does.</summary>
    protected game_manager Play()
    {
        world.Open("play");
        return game_manager.instance;
    }

    /// <summary>The game with this save, and what it writes first.</summary>
    private protected Disk Open(Dictionary<string, object> save)
    {
        var disk = new Disk(save);
        store = disk;
        Restart();
        Play();
        Run(0.1);
        game_manager.instance.game_save();
        return disk;
    }

    /// <summary>Closes the game, and plays again after a while.</summary>
    protected game_manager PlayAgain(double after)
    {
        var closed = world.Time.Device();
        world.Quit();
        clock = closed.AddSeconds(after);
        Restart();
        return Play();
    }

    protected string Text(string label) => world.Root.Find(label)!.Get<Label>()!.Text;

    protected bool Shows(string name) => world.Root.Find(name)!.Shown;

    /// <summary>Switched on, whether what holds it shows or not.</summary>
    protected bool IsOn(string name) => world.Root.Find(name)!.Active;

    protected void Run(double seconds)
    {
        for (double end = world.Time.Real + seconds - 1e-6; world.Time.Real < end;) world.Tick(1 / 60.0);
    }

    public void Dispose()
    {
        CultureInfo.CurrentCulture = _culture;
        SynchronizationContext.SetSynchronizationContext(_context);
        world.Dispose();
        GC.SuppressFinalize(this);
        Assert.Empty(lostMovements);
    }
}
