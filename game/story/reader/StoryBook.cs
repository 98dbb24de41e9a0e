namespace AshenBloom.Game;

/// <summary>The folder that holds the whole story. A file is read when it is asked for, so a change shows with the next scene.</summary>
public sealed class StoryBook(string folder)
{
    public const string Home = "ENGLISH";

    private string _language = Home;
    private DateTime _written;
    private Dictionary<string, string> _lines = [];

    /// <summary>Beside "assets", wherever the game lies.</summary>
    public static StoryBook Open() => new(Path.Combine(GameWorld.FindFolder(), "game", "story"));

    public StoryCast Cast { get; } = new(Path.Combine(folder, "names"));

    public IEnumerable<int> Stages =>
        Directory.GetFiles(Path.Combine(folder, "scenes"), "*.story").Select(path => int.Parse(Path.GetFileNameWithoutExtension(path))).Order();

    /// <param name="faults">Gets a row for everything that is wrong in the file.</param>
    public StoryScene Read(int stage, List<string> faults) => StoryFile.Read(PathOf("scenes", stage), Cast, faults);

    /// <summary>A part of the prologue, from 1.</summary>
    public StoryScene ReadPrologue(int part, List<string> faults) => StoryFile.Read(PathOf("prologue", part), Cast, faults);

    /// <summary>The line in a language; null if it has no text there.</summary>
    public string? Find(SayLine line, string language) =>
        line.Fixed || language == Home ? line.Text : Lines(language).GetValueOrDefault(line.Key);

    /// <summary>All lines of a language but English.</summary>
    public IReadOnlyDictionary<string, string> Lines(string language)
    {
        string path = Path.Combine(folder, language + ".json");
        var written = File.GetLastWriteTimeUtc(path);
        if (_language == language && _written == written) return _lines;
        (_language, _written) = (language, written);
        return _lines = File.Exists(path) ? Texts.Table(path) : [];
    }

    private string PathOf(string part, int number) => Path.Combine(folder, part, $"{number:0000}.story");
}
