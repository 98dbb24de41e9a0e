namespace AshenBloom;

/// <summary>Keeps what happens in a text file beside the save, and what came before in another: the last start, or the first part of a long one.</summary>
internal sealed class LogFile(string folder)
{
    private const long Longest = 4 << 20;

    private readonly Lock _gate = new();
    private List<string>? _early = [];
    private StreamWriter? _file;

    public string Path { get; } = System.IO.Path.Combine(folder, "log.txt");

    /// <summary>Begins the file, once it is sure that no other game writes there.</summary>
    public void Open()
    {
        lock (_gate)
        {
            if (_early == null) return;
            try
            {
                Directory.CreateDirectory(folder);
                Begin();
                foreach (string line in _early) _file!.WriteLine(line);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Console.Error.WriteLine($"No log is kept: {e.Message}");
            }
            _early = null;
        }
    }

    private void Begin()
    {
        _file?.Dispose();
        _file = null;
        if (File.Exists(Path)) File.Move(Path, System.IO.Path.Combine(folder, "log.before.txt"), overwrite: true);
        _file = new StreamWriter(Path) { AutoFlush = true };
    }

    public void Write(string line)
    {
        line = $"{DateTime.Now:yyyy-MM-dd HH:mm:ss.fff}  {line}";
        lock (_gate)
        {
            try
            {
                _early?.Add(line);
                if (_file?.BaseStream.Length > Longest) Begin();
                _file?.WriteLine(line);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException) { } // a full disk must not end the game
        }
    }
}
