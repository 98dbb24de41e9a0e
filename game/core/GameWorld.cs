using AshenBloom.Engine;

namespace AshenBloom.Game;

/// <summary>Puts the game's own parts into a world.</summary>
public static class GameWorld
{
    public const string FirstScene = "load";

    /// <summary>A world that is ready to open a scene.</summary>
    /// <param name="folder">Holds "assets" and "game".</param>
    public static World Create(string folder, PreferenceStore store, int? seed = null)
    {
        var world = new World(folder, store, seed);
        world.Scenes = new SceneBuilder(new SceneFiles(Path.Combine(folder, "game")), typeof(GameWorld).Assembly);
        return world;
    }

    /// <summary>The folder of "assets" and "game": beside the program, or above it in the source tree.</summary>
    public static string FindFolder()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
            if (Directory.Exists(Path.Combine(folder.FullName, "assets")) && Directory.Exists(Path.Combine(folder.FullName, "game")))
                return folder.FullName;
        throw new DirectoryNotFoundException($"The game's folders \"assets\" and \"game\" are missing beside {AppContext.BaseDirectory}");
    }
}
