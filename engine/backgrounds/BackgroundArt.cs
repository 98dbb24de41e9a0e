using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace AshenBloom.Engine;

/// <summary>The layers of a background, back to front. The fighters stand between Ground and Front.</summary>
public enum BackgroundLayer { Far, Middle, Ground, Front }

/// <summary>
/// Composes backgrounds from SVG files: four layer templates say where things stand, a set says what they look like
/// and in which colours. The result is a plain SVG tile that repeats without a seam.
/// </summary>
public sealed partial class BackgroundArt
{
    public const float TileWidth = 1749;

    static readonly XNamespace Svg = "http://www.w3.org/2000/svg";
    readonly string folder;
    readonly string?[] sets;

    public BackgroundArt(string folder)
    {
        this.folder = folder;
        string home = Path.Combine(folder, "sets");
        var files = Directory.Exists(home) ? Directory.GetFiles(home, "*.svg") : [];
        sets = new string?[files.Select(NumberOf).Append(-1).Max() + 1];
        foreach (string file in files) sets[NumberOf(file)] = file;
    }

    public int Count => sets.Length;

    /// <summary>The tile of a numbered set as a complete SVG text.</summary>
    public string Tile(int set, BackgroundLayer layer) => Compose(NameOf(set), layer.ToString().ToLowerInvariant());

    /// <summary>What floats in a set's air, as its file says it; empty for clear air.</summary>
    public string AirOf(int set) => XElement.Load(FileOf(set)).Attribute("data-air")?.Value ?? "";

    public string NameOf(int set) => Path.GetFileNameWithoutExtension(FileOf(set));

    string FileOf(int set) => sets.ElementAtOrDefault(set) ?? throw new InvalidDataException($"There is no background set {set}");

    /// <summary>Any template ("far", "village-back" ...) drawn with the shapes and colours of a set.</summary>
    public string Compose(string set, string template)
    {
        var file = Path.Combine(folder, "layers", template + ".svg");
        var picture = XElement.Load(file);
        var look = ReadSet(set);
        var shapes = Shapes(picture);
        // A set may redraw anything that has a name, the placements of the template included.
        foreach (var (id, shape) in look.Shapes) shapes[id] = shape;

        var defs = picture.Element(Svg + "defs") ?? throw new InvalidDataException($"{file} has no <defs>");
        defs.RemoveNodes();
        // What crosses one edge of the tile comes back on the other. Step by step, so that a hill still hides the feet of its trees.
        foreach (var step in picture.Elements(Svg + "use").ToList())
            step.AddAfterSelf(Shifted(step, -TileWidth), Shifted(step, TileWidth));
        var wanted = new Queue<string>(References(picture));
        var taken = picture.Descendants().Attributes("id").Select(id => id.Value).ToHashSet();
        while (wanted.TryDequeue(out var id))
        {
            if (!taken.Add(id)) continue;
            if (!shapes.TryGetValue(id, out var shape)) throw new InvalidDataException($"Background set {set} has no shape \"{id}\" for {template}");
            defs.Add(shape);
            foreach (var next in References(shape)) wanted.Enqueue(next);
        }
        return PaletteName().Replace(picture.ToString(SaveOptions.DisableFormatting), name =>
            look.Palette.TryGetValue(name.Groups[1].Value, out var colour) ? colour : throw new InvalidDataException($"Background set {set} has no colour \"{name.Groups[1].Value}\""));
    }

    static XElement Shifted(XElement use, float x) => new(use.Name, use.Attributes(), new XAttribute("x", x));

    /// <summary>Where the upper edge of a tile lies; the ground line is 0, y goes down.</summary>
    public static float TopOf(string svg) => float.Parse(ViewTop().Match(svg).Groups[1].Value, CultureInfo.InvariantCulture);

    sealed record Look(Dictionary<string, string> Palette, Dictionary<string, XElement> Shapes);

    /// <summary>A set may stand on another one: shapes it lacks are taken from there, re-coloured by its swaps.</summary>
    Look ReadSet(string set)
    {
        var picture = XElement.Load(Path.Combine(folder, "sets", set + ".svg"));
        var palette = Pairs(picture, "palette", '=');
        if (picture.Attribute("data-base")?.Value is not { } below) return new Look(palette, Shapes(picture));

        var swaps = Pairs(picture, "swaps", '>');
        var shapes = ReadSet(below).Shapes.ToDictionary(shape => shape.Key, shape => Recolour(shape.Value, swaps));
        foreach (var (id, shape) in Shapes(picture)) shapes[id] = shape;
        return new Look(palette, shapes);
    }

    static Dictionary<string, string> Pairs(XElement picture, string id, char between) =>
        picture.Elements(Svg + "metadata").Where(list => list.Attribute("id")?.Value == id)
            .SelectMany(list => list.Value.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries))
            .Select(pair => pair.Split(between))
            .ToDictionary(pair => pair[0], pair => pair[1], StringComparer.OrdinalIgnoreCase);

    // One pass over all colours, so that a swap never hits the result of another one.
    static XElement Recolour(XElement shape, Dictionary<string, string> swaps) =>
        XElement.Parse(Colour().Replace(shape.ToString(SaveOptions.DisableFormatting), colour => swaps.GetValueOrDefault(colour.Value, colour.Value)));

    static Dictionary<string, XElement> Shapes(XElement picture) =>
        picture.Elements(Svg + "defs").Elements().Where(shape => shape.Attribute("id") != null)
            .ToDictionary(shape => shape.Attribute("id")!.Value);

    static IEnumerable<string> References(XElement shape) =>
        shape.DescendantsAndSelf().Attributes()
            .SelectMany(attribute => attribute.Name.LocalName == "href" ? [attribute.Value.TrimStart('#')] : Paint().Matches(attribute.Value).Select(paint => paint.Groups[1].Value));

    static int NumberOf(string file) => int.Parse(Path.GetFileName(file).Split('-')[0]);

    [GeneratedRegex(@"viewBox=""\S+ (\S+)")] private static partial Regex ViewTop();
    [GeneratedRegex(@"\{(\w+)\}")] private static partial Regex PaletteName();
    [GeneratedRegex("#[0-9A-Fa-f]{6}")] private static partial Regex Colour();
    [GeneratedRegex(@"url\(#([\w-]+)\)")] private static partial Regex Paint();
}
