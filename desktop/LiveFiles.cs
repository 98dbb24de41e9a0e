/*
 * Reloads pictures, figures, texts and scenes in the running game when their files are saved.
 * Watch starts watchers on two folders if the source tree is there; their events reach Note, which
 * collects the wanted paths and sets a timer. Once changes have paused for 150 ms, the timer posts
 * Show to the world, and Show reloads by kind of file. The watchers and Show share _changed, so
 * both sides lock it.
 */
using AshenBloom.Engine;
using AshenBloom.Game;

namespace AshenBloom;

/// <summary>While the game runs from its source tree, a saved scene file, text, picture or figure shows at once.</summary>
internal sealed class LiveFiles : IDisposable
{
    // Editors write a file in several goes.
    private static readonly TimeSpan Calm = TimeSpan.FromMilliseconds(150);

    private readonly World _world;
    /// <summary>
    /// A set, because one save can raise several events for the same file.
    /// </summary>
    private readonly HashSet<string> _changed = [];
    private readonly FileSystemWatcher[] _watchers;
    private readonly Timer _timer;
    /// <summary>
    /// Stays true when opening a scene has thrown. The next scene file saved then opens the scene
    /// again even if Refresh succeeds, and LoseKeyboard isn't called a second time.
    /// </summary>
    private bool _halfOpen;

    private LiveFiles(World world)
    {
        _world = world;
        // Without a due time the timer stands still until Note sets it.
        _timer = new Timer(_ => world.Post(Show));
        _watchers = [.. new[] { "assets", "game" }.Select(Watcher)];
    }

    /// <summary>Nothing in a published game.</summary>
    public static LiveFiles? Watch(World world)
    {
        if (!File.Exists(Path.Combine(world.Folder, "AshenBloom.slnx"))) return null;
        var files = new LiveFiles(world);
        try
        {
            foreach (var watcher in files._watchers) watcher.EnableRaisingEvents = true;
            return files;
        }
        catch (Exception e) // other programs may watch as many files as the system allows
        {
            files.Dispose();
            world.Log.Write($"Changed files won't show at once: {e.Message}");
            return null;
        }
    }

    private FileSystemWatcher Watcher(string folder)
    {
        var watcher = new FileSystemWatcher(Path.Combine(_world.Folder, folder)) { IncludeSubdirectories = true };
        watcher.Changed += (_, e) => Note(e.FullPath);
        watcher.Created += (_, e) => Note(e.FullPath);
        // Some editors write a temporary file and rename it; FullPath is the new name.
        watcher.Renamed += (_, e) => Note(e.FullPath);
        return watcher;
    }

    private bool IsFigure(string file) => file.StartsWith(Path.Combine(_world.Assets, "figures"), StringComparison.Ordinal);

    private static bool IsScene(string file) =>
        file.EndsWith(".scene.xml", StringComparison.Ordinal) || file.EndsWith(".parts.xml", StringComparison.Ordinal);

    private bool IsText(string file) =>
        file.EndsWith(".json", StringComparison.Ordinal) && file.StartsWith(Path.Combine(_world.Folder, "game", "text"), StringComparison.Ordinal);

    private void Note(string file)
    {
        if (!IsFigure(file) && !file.EndsWith(".svg", StringComparison.Ordinal) && !IsScene(file) && !IsText(file)) return;
        lock (_changed) _changed.Add(file);
        // Every wanted change puts the timer back: saves at 0 and 100 ms lead to one Show at about
        // 250 ms.
        _timer.Change(Calm, Timeout.InfiniteTimeSpan);
    }

    private void Show()
    {
        string[] files;
        lock (_changed)
        {
            // Copied and cleared under one lock, so a change that arrives during the reloading
            // waits for the next Show.
            files = [.. _changed];
            _changed.Clear();
        }
        // Pictures go by their path under the assets without the ending: ui/logo-flower.svg
        // becomes "ui/logo-flower", with forward slashes on Windows, too.
        foreach (var picture in files.Where(f => f.EndsWith(".svg", StringComparison.Ordinal)))
            Pictures.Reload(Path.ChangeExtension(Path.GetRelativePath(_world.Assets, picture), null).Replace('\\', '/'));
        if (files.Any(IsFigure)) FigureLook.Reload();
        try
        {
            if (files.Any(IsText)) Texts.Reload(_world);
            if (!files.Any(IsScene)) return;
            // A scene that could be refreshed in place is done; otherwise it is opened anew.
            if (_world.Scenes!.Refresh(_world) && !_halfOpen) return;
            if (!_halfOpen) _world.LoseKeyboard(); // saves
            _halfOpen = true;
            _world.Open(_world.SceneName);
            _halfOpen = false;
        }
        catch (Exception e) // half-written, or a slip of the pen: the next save of the file mends it
        {
            _world.Log.Error(e.Message);
        }
    }

    public void Dispose()
    {
        // The watchers go first, since their events set the timer.
        foreach (var watcher in _watchers) watcher.Dispose();
        _timer.Dispose();
    }
}
