namespace AshenBloom.Game;

/// <summary>Puts the game's own parts into a world.</summary>
public static class GameWorld
{
    public const string FirstScene = "load";

    // null stands for all others: the rest of the battle, and the engine's own components.
    private static readonly Type?[] StartOrder =
    [
        typeof(option_script), typeof(text_script), typeof(sound_script), typeof(OnlinePanel), typeof(OffLineReward), typeof(player_act),
        null,
        typeof(game_manager),
        typeof(sword_script), typeof(blacksmith_script), typeof(armor_script), typeof(treasure_script), typeof(better_artifact_script),
        typeof(archive_script), typeof(gold_get_script), typeof(summon_script), typeof(shop_script), typeof(dark_shop_script),
        typeof(home_ui_script), typeof(event_script), typeof(npc_script),
    ];

    // What scene files call the lengths of lists
    private static readonly Dictionary<string, int> Counts = new()
    {
        ["swords"] = Sword.Count, ["suits"] = armor_script.last_suit + 1, ["artifacts"] = treasure_script.last_artifact + 1, ["supers"] = better_artifact_script.last,
        ["summons"] = summon_script.kinds.Length, ["relics"] = dark_shop_script.relics, ["trophies"] = archive_script.keys.Count(),
    };

    /// <summary>A world that is ready to open a scene.</summary>
    /// <param name="folder">Holds "assets" and "game".</param>
    public static World Create(string folder, PreferenceStore store, int? seed = null)
    {
        // One process, one game: whatever an earlier one left behind goes.
        GameStatics.Reset();
        var world = new World(folder, store, seed);
        world.TakeThread();
        store.Complete = game_manager.record_complete;
        world.Scenes = new SceneBuilder(new SceneFiles(Path.Combine(folder, "game"), Counts), typeof(GameWorld).Assembly);
        Texts.Folder = Path.Combine(folder, "game", "text");
        world.FindText = Texts.Fill;
        world.StartOrder = component => PlaceInOrder(component.GetType());
        world.Awake += () => game_manager.instance?.record_load();
        world.Ready += () => game_manager.instance?.ready();
        world.Unloaded += () => Leave(world);
        world.KeyboardLost += () => game_manager.instance?.game_save();
        return world;
    }

    private static void Leave(World world)
    {
        GameStatics.LetGo();
        if (world.SceneName != "play") return;
        // The next game begins with its save alone, which may be another one by then.
        GameStatics.Reset(keepLiving: true);
        world.Store.Closed = false;
    }

    private static int PlaceInOrder(Type type)
    {
        int place = Array.IndexOf(StartOrder, type);
        return place < 0 ? Array.IndexOf(StartOrder, null) : place;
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
