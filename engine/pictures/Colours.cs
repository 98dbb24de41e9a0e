using System.Collections.Frozen;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace AshenBloom.Engine;

/// <summary>
/// Colour swaps for pictures, written "#OLD>#NEW #OLD>#NEW", and their names from assets/ui/colours.json: families such as "wood"
/// give the shades of a piece, mixes such as "dim" change every colour. Names and pairs can be joined; what comes later wins.
/// </summary>
internal sealed partial class Colours
{
    private static Colours? _table;

    private readonly FrozenDictionary<string, string> _families;
    private readonly FrozenDictionary<string, (string Colour, float Part)> _mixes;

    private static Colours Table => _table ??= new Colours();

    public static void Reload() => _table = null;

    private Colours()
    {
        using var file = JsonDocument.Parse(File.ReadAllText(Assets.File("ui/colours.json")));
        // Pieces are drawn in one of a few families of colours; a name gives the same five shades to all of them.
        var replaces = file.RootElement.GetProperty("replaces");
        _families = file.RootElement.GetProperty("families").EnumerateObject().ToFrozenDictionary(c => c.Name, c => string.Join(' ',
            from shade in c.Value.EnumerateObject()
            from old in replaces.GetProperty(shade.Name).EnumerateArray()
            select $"{old.GetString()}>{shade.Value.GetString()}"));
        _mixes = file.RootElement.GetProperty("mixes").EnumerateObject().ToFrozenDictionary(m => m.Name,
            m => (m.Value.GetProperty("with").GetString()!, m.Value.GetProperty("part").GetSingle()));
    }

    /// <summary>One pass over all colours, so that a swap never hits the result of another one.</summary>
    public static string Swap(string svg, string swaps)
    {
        if (swaps.Length == 0) return svg;
        var pairs = new Dictionary<string, string>(StringComparer.OrdinalIgnoreCase);
        var mixes = new List<(string, float)>();
        Collect(swaps, pairs, mixes);
        return Colour().Replace(svg, found =>
        {
            string full = found.Length == 7 ? found.Value : string.Concat("#", string.Concat(found.Value.Skip(1).Select(c => new string(c, 2))));
            string result = pairs.GetValueOrDefault(full, full);
            foreach (var (with, part) in mixes) result = Mix(result, with, part);
            return result;
        });
    }

    private static void Collect(string swaps, Dictionary<string, string> pairs, List<(string, float)> mixes)
    {
        foreach (var word in swaps.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
            if (Pair().IsMatch(word)) pairs[word[..7]] = word[8..];
            else if (Table._families.TryGetValue(word, out var family)) Collect(family, pairs, mixes);
            else if (Table._mixes.TryGetValue(word, out var mix)) mixes.Add(mix);
            else Assets.Report($"Unknown colours: {word}");
    }

    private static string Mix(string colour, string with, float part)
    {
        int Channel(int at)
        {
            int own = Convert.ToInt32(colour.Substring(at, 2), 16), other = Convert.ToInt32(with.Substring(at, 2), 16);
            return (int)MathF.Round(own + (other - own) * part);
        }
        return $"#{Channel(1):X2}{Channel(3):X2}{Channel(5):X2}";
    }

    // Marks such as href="#add" are no colours.
    [GeneratedRegex("""(?<!href="|url\()#(?:[0-9A-Fa-f]{6}|[0-9A-Fa-f]{3})\b""")]
    private static partial Regex Colour();

    [GeneratedRegex("^#[0-9A-Fa-f]{6}>#[0-9A-Fa-f]{6}$")]
    private static partial Regex Pair();
}
