using System.Collections.Frozen;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace AshenBloom.Engine;

/// <summary>
/// Colour swaps for pictures, written "#OLD>#NEW #OLD>#NEW", and their names ("wood", "leaf") from assets/ui/colours.json.
/// Names and pairs can be mixed; what comes later wins.
/// </summary>
internal static partial class Colours
{
    private static FrozenDictionary<string, string>? _named;

    private static FrozenDictionary<string, string> Named => _named ??= Read();

    public static void Reload() => _named = null;

    /// <summary>Pieces are drawn in one of a few families of colours; a name gives the same five shades to all of them.</summary>
    private static FrozenDictionary<string, string> Read()
    {
        using var table = JsonDocument.Parse(File.ReadAllText(Assets.File("ui/colours.json")));
        var replaces = table.RootElement.GetProperty("replaces");
        return table.RootElement.GetProperty("colours").EnumerateObject().ToFrozenDictionary(c => c.Name, c => string.Join(' ',
            from shade in c.Value.EnumerateObject()
            from old in replaces.GetProperty(shade.Name).EnumerateArray()
            select $"{old.GetString()}>{shade.Value.GetString()}"));
    }

    /// <summary>One pass over all colours, so that a swap never hits the result of another one.</summary>
    public static string Swap(string svg, string swaps)
    {
        if (swaps.Length == 0) return svg;
        var pairs = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        Collect(swaps, pairs);
        return pairs.Count == 0 ? svg : Colour().Replace(svg, c => pairs.GetValueOrDefault(c.Value, c.Value));
    }

    private static void Collect(string swaps, Dictionary<string, string> pairs)
    {
        foreach (var word in swaps.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
            if (Pair().IsMatch(word)) pairs[word[..7]] = word[8..];
            else if (Named.TryGetValue(word, out var list)) Collect(list, pairs);
            else Assets.Report($"Unknown colours: {word}");
    }

    [GeneratedRegex("#[0-9A-Fa-f]{6}")]
    private static partial Regex Colour();

    [GeneratedRegex("^#[0-9A-Fa-f]{6}>#[0-9A-Fa-f]{6}$")]
    private static partial Regex Pair();
}
