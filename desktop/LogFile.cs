namespace AshenBloom;

/// <summary>Keeps what happens in a text file beside the save, and the last start's in another.</summary>
internal sealed class LogFile
{
    private const long Longest = 4 << 20;

    private readonly Lock _gate = new();
    private StreamWriter? _file;

    public LogFile(string folder)
    {
        Path = System.IO.Path.Combine(folder, "log.txt");
        try
        {
            Directory.CreateDirectory(folder);
            if (File.Exists(Path)) File.Move(Path, System.IO.Path.Combine(folder, "log.before.txt"), overwrite: true);
            _file = new StreamWriter(Path) { AutoFlush = true };
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Console.Error.WriteLine($"No log is kept: {e.Message}");
        }
    }

    public string Path { get; }

    public void Write(string line)
    {
        lock (_gate)
        {
            try
            {
                if (_file == null || _file.BaseStream.Length > Longest) return;
                _file.WriteLine($"{DateTime.Now:yyyy-MM-dd HH:mm:ss.fff}  {line}");
            }
            catch (IOException) { _file = null; } // a full disk must not end the game
        }
    }
}
