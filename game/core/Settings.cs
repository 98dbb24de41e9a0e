using System.Text.Json;

namespace AshenBloom.Game;

/// <summary>
/// Addresses and the like that belong to whoever runs the game, not into its source. They stand in settings.json beside
/// the save or the program; what is missing there is off.
/// </summary>
public static class Settings
{
    private static Dictionary<string, string> _values = [];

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
