using System.Text.Json;

namespace AshenBloom.Game;

/// <summary>The texts of game/text by key. A language is read when its first text is wanted.</summary>
public static class Texts
{
    public const string First = "ENGLISH";

    public static readonly string[] Languages =
        [First, "KOREA", "RUSIA", "GERMANY", "FRANCE", "ITALY", "CHINA", "TAIWAN", "JAPAN", "POLAND", "SPAIN", "PORTUGAL", "TURKEY", "INDONESIA", "EGYPT"];

    private static readonly Dictionary<string, Dictionary<string, string>> read = [];
    private static Dictionary<string, string>? copies;
    private static HashSet<string>? unsetInEgypt;

    public static string Folder
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Forget();
        }
    } = "";

    /// <summary>The code of a language that somebody has typed.</summary>
    /// <exception cref="ArgumentException">Names the languages there are.</exception>
    public static string LanguageCode(string typed) =>
        Languages.Contains(typed.ToUpperInvariant()) ? typed.ToUpperInvariant() : throw new ArgumentException($"There is no language \"{typed}\", but {string.Join(", ", Languages)}.");

    /// <summary>The text in the player's language, with the values in the places {0}, {1} …; null where the language has none.</summary>
    public static string? Find(string key, params ReadOnlySpan<object?> values) => Put(In(Language, key), values);

    /// <summary>The same to be shown as it is: the empty text where the language has none.</summary>
    public static string Get(string key, params ReadOnlySpan<object?> values) => Find(key, values) ?? "";

    private static string? Put(string? text, ReadOnlySpan<object?> values)
    {
        for (int i = 0; i < values.Length; i++) text = text?.Replace($"{{{i}}}", $"{values[i]}");
        return text;
    }

    /// <summary>The text in one language. Several keys share a text where one is the copy of another.</summary>
    public static string? In(string language, string key)
    {
        var texts = Of(language);
        copies ??= Join("copies.json", "copies-items.json");
        if (language == "EGYPT") unsetInEgypt ??= [.. File.ReadAllLines(Path.Combine(Folder, "not-set-egypt.csv"))];
        string? text;
        while (!texts.TryGetValue(key, out text))
            if (language == "EGYPT" && unsetInEgypt!.Contains(key) || !copies.TryGetValue(key, out key!)) return null;
        return text;
    }

    private static string Language => text_script.language_string == "" ? First : text_script.language_string;

    /// <summary>What a label with a key shows: "key|value|value"; "first+@second" is two lines; a value may be another "@key".</summary>
    public static string? Fill(string wanted, string? shown)
    {
        // Labels begin in the first language, and stay in it where the player's can't be chosen.
        string language = shown == null && !Array.Exists(text_script.languages, l => l.Code == Language) ? First : Language;
        var lines = wanted.Split("+@").Select(line =>
        {
            string[] parts = line.Split('|');
            object?[] values = [.. parts.Skip(1).Select(v => v.StartsWith('@') ? In(language, v[1..]) : v)];
            return Put(In(language, parts[0]) ?? (shown == null ? In(First, parts[0]) : null), values);
        }).ToList();
        return lines.Contains(null) ? shown : string.Join('\n', lines);
    }

    /// <summary>Shows what was changed in the files. If one can't be read, all stays as it was.</summary>
    public static void Reload(World world)
    {
        foreach (string file in Directory.EnumerateFiles(Folder, "*.json", SearchOption.AllDirectories)) JsonDocument.Parse(File.ReadAllText(file)).Dispose();
        Forget();
        world.FillTexts();
    }

    private static void Forget()
    {
        read.Clear();
        (copies, unsetInEgypt) = (null, null);
    }

    private static Dictionary<string, string> Of(string language)
    {
        if (read.TryGetValue(language, out var texts)) return texts;
        if (!Languages.Contains(language)) return read[language] = Join("fixed.json"); // from a damaged save
        return read[language] = Join("fixed.json", $"{language}/interface.json", $"{language}/items.json");
    }

    private static Dictionary<string, string> Join(params string[] files) =>
        files.SelectMany(file => Table(Path.Combine(Folder, file))).ToDictionary();

    /// <summary>A file of "key": "text". The first use of a serializer would hold the game up for 60 ms.</summary>
    public static Dictionary<string, string> Table(string file)
    {
        using var table = JsonDocument.Parse(File.ReadAllBytes(file));
        return table.RootElement.EnumerateObject().ToDictionary(text => text.Name, text => text.Value.GetString()!);
    }
}
