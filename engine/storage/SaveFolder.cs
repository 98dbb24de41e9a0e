using System.Text;

namespace AshenBloom.Engine;

/// <summary>
/// A store kept in a folder. Values are written beside the running game into a new file that then takes the old one's
/// place; the old one stays as the backup. A damaged file is put aside and the backup taken.
/// </summary>
public sealed class SaveFolder : PreferenceStore, IDisposable
{
    private readonly string _file, _backup, _fresh;
    private readonly Action<string> _log;
    private readonly FileStream? _lock;
    private readonly Lock _gate = new();
    private KeyValuePair<string, object>[]? _waiting;
    private Task _writer = Task.CompletedTask;
    private volatile string _trouble = "";
    private string _aside = "";

    /// <exception cref="SaveException">The game already runs with this folder, or the save is out of reach.</exception>
    public SaveFolder(string folder, Action<string>? log = null)
    {
        Folder = Path.GetFullPath(folder);
        _log = log ?? (static _ => { });
        _file = Path.Combine(Folder, "save.xml");
        _backup = Path.Combine(Folder, "save.backup.xml");
        _fresh = Path.Combine(Folder, "save.new.xml");
        _lock = Occupy();
        bool whole = Load(_file), any = whole || Load(_backup);
        if (!any) _log("New save in " + Folder);
        if (_aside != "")
            Damage = (any ? "Your last save was damaged. The game goes on from the one before it." : "Your save is damaged, and so is its copy. A new game begins.")
                + $"\nThe damaged file is kept as {_aside} in {Folder}.";
        Changed = false;
    }

    /// <summary>Where the game keeps its save if nothing else is said.</summary>
    public static string Usual => Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.ApplicationData, Environment.SpecialFolderOption.DoNotVerify), "AshenBloom");

    public string Folder { get; }

    public override string Trouble => _trouble;

    public override bool Safe
    {
        get { lock (_gate) return _writer.IsCompleted && _trouble == ""; }
    }

    /// <summary>What the player has to know of a save that could not be read; empty if all was well.</summary>
    public string Damage { get; } = "";

    private FileStream? Occupy()
    {
        try
        {
            Directory.CreateDirectory(Folder);
            return new FileStream(Path.Combine(Folder, "lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            if (IsLocked(e)) throw new SaveException($"Ashen Bloom is already running with the save in {Folder}.\nClose it first, or start with --save and another folder.");
            Report(e);
            return null;
        }
    }

    // "In use" as Windows (32, 33), Linux (11) and macOS (35) say it.
    private static bool IsLocked(Exception e) => e is IOException && (e.HResult & 0xFFFF) is 32 or 33 or 11 or 35;

    private bool Load(string file)
    {
        if (!File.Exists(file)) return false;
        try
        {
            Import(File.ReadAllText(file));
            return true;
        }
        catch (FormatException e)
        {
            string aside = $"{Path.GetFileNameWithoutExtension(file)}.damaged-{DateTime.Now:yyyyMMdd-HHmmss}.xml";
            if (_aside == "") _aside = aside;
            _log($"Error: {file} is damaged ({e.Message}). It is kept as {aside}.");
            Try(() => File.Move(file, Path.Combine(Folder, aside), overwrite: true));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Never write over a save that is only out of reach for now.
            _lock?.Dispose();
            throw new SaveException($"Your save can't be read:\n{e.Message}\n\nIt is in {Folder}. Nothing of it was changed.");
        }
        return false;
    }

    protected override void Write()
    {
        if (!Changed && _trouble == "") return;
        Changed = false;
        lock (_gate)
        {
            bool writing = _waiting != null;
            _waiting = Snapshot();
            if (!writing) _writer = _writer.ContinueWith(_ => WriteWaiting(), TaskScheduler.Default);
        }
    }

    public override bool Settle()
    {
        Task writer;
        lock (_gate) writer = _writer;
        writer.Wait();
        return _trouble == "";
    }

    // Only the newest values matter, so those that came while others were written replace each other.
    private void WriteWaiting()
    {
        KeyValuePair<string, object>[] values;
        lock (_gate) (values, _waiting) = (_waiting!, null);
        try
        {
            Directory.CreateDirectory(Folder);
            using (var file = new FileStream(_fresh, FileMode.Create))
            {
                file.Write(Encoding.UTF8.GetBytes(PreferenceText.Write(values)));
                file.Flush(flushToDisk: true);
            }
            if (File.Exists(_file)) File.Replace(_fresh, _file, _backup);
            else File.Move(_fresh, _file);
            if (_trouble != "") _log("The save is written again.");
            _trouble = "";
        }
        catch (Exception e)
        {
            Report(e);
        }
    }

    private void Report(Exception e)
    {
        if (_trouble != e.Message) _log($"Error: the save can't be written to {Folder}: {e.Message}");
        _trouble = e.Message;
    }

    private void Try(Action action)
    {
        try { action(); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Report(e); }
    }

    /// <summary>Writes what was flushed and lets others have the folder.</summary>
    public void Dispose()
    {
        Settle();
        _lock?.Dispose();
    }
}

/// <summary>Says why the game can't begin with this save, for the player.</summary>
public sealed class SaveException(string message) : IOException(message);
