using System.Text.Json;

namespace AshenBloom.Game;

/// <summary>
/// Addresses and the like that belong to whoever runs the game, not into its source. They stand in settings.json beside
/// the save or the program; what is missing there is off.
/// </summary>
public static class Settings
{
    private static Dictionary<string, string> _values = [];

    /// <summary>The save's own folder, where cloud slots and tables lie if nothing else is said; empty while nothing is kept.</summary>
    public static string Folder { get; set; } = "";

    /// <summary>Copies of the save; a folder that other devices share makes them a cloud.</summary>
    public static string CloudFolder => Get("cloudFolder") is { Length: > 0 } folder ? folder : Folder == "" ? "" : Path.Combine(Folder, "cloud");

    /// <summary>The file with gift codes, mail and the newest version.</summary>
    public static string TablesFile => Get("tablesFile") is { Length: > 0 } file ? file : Folder == "" ? "" : Path.Combine(Folder, "tables.json");

    /// <summary>Host name of a time server, with ":" and its port if that is an unusual one. Without one the device's own clock counts.</summary>
    public static string TimeServer => Get("timeServer");

    /// <summary>A web page whose date tells the time, for the reward for the time away. Without one the device's clock tells it.</summary>
    public static string TimePage => Get("timePage");

    public static string PrivacyPage => Get("privacyPage");
    public static string StorePage => Get("storePage");

    public static string Get(string name) => _values.GetValueOrDefault(name) ?? "";

    public static void Set(params (string Name, string Value)[] values) => _values = values.ToDictionary(v => v.Name, v => v.Value);

    /// <summary>Reads the first of these files that exists. A damaged one is reported and left out.</summary>
    public static void Load(Action<string> report, params string[] files)
    {
        _values = [];
        if (files.FirstOrDefault(File.Exists) is not { } file) return;
        try
        {
            _values = JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(file)) ?? [];
        }
        catch (Exception e) when (e is JsonException or IOException or UnauthorizedAccessException)
        {
            report($"{file} can't be read and is left out: {e.Message}");
        }
    }
}
