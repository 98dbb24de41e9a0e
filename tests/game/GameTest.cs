using AshenBloom.Engine;

// All state is static: one game at a time.
[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace AshenBloom.Game.Tests;

/// <summary>A test of the rules: every one begins with a fresh game, without a window.</summary>
public abstract class GameTest
{
    protected readonly PreferenceStore store = new();
    protected World world;

    protected GameTest() => world = GameWorld.Create(Folder, store, seed: 1);

    protected static string Folder => GameWorld.FindFolder();

    /// <summary>Opens the play scene, as the start button does.</summary>
    protected void Play() => world.Open("play");

    protected void Run(double seconds)
    {
        for (double done = 0; done < seconds - 1e-9; done += 1 / 60.0) world.Tick(1 / 60.0);
    }
}
