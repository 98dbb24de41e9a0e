using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace AshenBloom.Engine;

/// <summary>
/// Reads scene files. Parts (common pieces written once, in *.parts.xml) and included files are put in place first,
/// so that what comes out is one plain tree of elements, each of them one object or one component.
/// </summary>
public sealed partial class SceneFiles
{
    // What an element that uses a part says of the object itself, not of the part's inside.
    private static readonly HashSet<string> Own =
        ["name", "at", "z", "scale", "turn", "fade", "alpha", "hidden", "press", "down", "up", "survives", "interactable", "index", "on", "value"];

    private int _stamp;
    private readonly IReadOnlyDictionary<string, int> _counts;
    private Dictionary<string, string> _scenes = [];
    private Dictionary<string, XElement> _parts = [];

    /// <param name="counts">Numbers that a list's "count" may name.</param>
    public SceneFiles(string folder, IReadOnlyDictionary<string, int>? counts = null)
    {
        Folder = folder;
        _counts = counts ?? new Dictionary<string, int>();
        Reload();
    }

    public string Folder { get; }

    /// <summary>Another reader of the same files, for another thread.</summary>
    public SceneFiles Again() => new(Folder, _counts);

    public IEnumerable<string> Names => _scenes.Keys;

    /// <summary>What was written at parts that don't know it, since the last reload or clearing.</summary>
    internal List<string> Faults { get; } = [];

    /// <summary>Reads the parts anew and looks which scene files there are. If one can't be read, all stays as it was.</summary>
    public void Reload()
    {
        var scenes = new Dictionary<string, string>();
        var parts = new Dictionary<string, XElement>();
        var stamp = new HashCode();
        foreach (var file in Directory.EnumerateFiles(Folder, "*.xml", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            string name = Path.GetFileName(file);
            stamp.Add((file, File.GetLastWriteTimeUtc(file)));
            if (name.EndsWith(".scene.xml", StringComparison.Ordinal)) scenes[name[..^10]] = file;
            else if (name.EndsWith(".parts.xml", StringComparison.Ordinal))
                foreach (var part in Read(file).Elements()) parts[part.Name.LocalName] = part;
        }
        (_scenes, _parts, _stamp) = (scenes, parts, stamp.ToHashCode());
    }

    /// <summary>One scene as a plain tree.</summary>
    public XElement Load(string scene)
    {
        if (!_scenes.TryGetValue(scene, out var file)) throw new FileNotFoundException($"There is no scene \"{scene}\".");
        // Whoever opens a scene again, with the same files, gets it at once.
        lock (Known)
        {
            if (Known.TryGetValue(file, out var known) && known.Stamp == _stamp) Faults.AddRange(known.Faults);
            else Known[file] = known = (_stamp, Expand(Read(file)).Single(), [.. Faults]);
            return known.Scene;
        }
    }

    private static readonly Dictionary<string, (int Stamp, XElement Scene, string[] Faults)> Known = [];

    /// <summary>One part as a plain tree, for objects made while the game runs.</summary>
    public XElement Part(string name, params (string Name, string Value)[] values) =>
        Expand(new XElement(name, values.Select(v => new XAttribute(v.Name, v.Value)))).Single();

    private static XElement Read(string file)
    {
        try { return XDocument.Load(file).Root!; }
        catch (System.Xml.XmlException e) { throw new InvalidDataException($"{file} can't be read: {e.Message}"); }
    }

    private IEnumerable<XElement> Expand(XElement element)
    {
        string kind = element.Name.LocalName;
        if (kind == "include")
        {
            // The root of an included file only holds its objects together.
            string scene = (string)element.Attribute("scene")!;
            if (scene.EndsWith('*'))
                return _scenes.Keys.Where(s => s.StartsWith(scene[..^1], StringComparison.Ordinal)).Order(StringComparer.Ordinal).SelectMany(s => Read(_scenes[s]).Elements()).SelectMany(Expand);
            if (!_scenes.TryGetValue(scene, out var file)) throw new FileNotFoundException($"There is no scene \"{scene}\" to include.");
            return Read(file).Elements().SelectMany(Expand);
        }
        if (kind == "rows" && element.Attribute("count") != null) return [MakeRows(element)];
        if (_parts.TryGetValue(kind, out var part)) return Expand(Fill(part, element));
        return [new XElement(element.Name, element.Attributes(), element.Elements().SelectMany(Expand))];
    }

    // What <rows> says of itself; the rest it says of every row.
    private static readonly HashSet<string> OfRows = ["name", "at", "hidden", "from", "columns", "pitch"];

    /// <summary>
    /// &lt;rows name="" part="" from="" count=""&gt; is that many objects: the part, or the one element inside, with its number for {n}.
    /// </summary>
    private XElement MakeRows(XElement rows)
    {
        string? part = (string?)rows.Attribute("part");
        var every = rows.Attributes().Where(a => !OfRows.Contains(a.Name.LocalName) && a.Name.LocalName is not ("part" or "count"));
        var row = part == null ? rows.Elements().Single() : new XElement(part, every, rows.Elements());
        int from = (int?)rows.Attribute("from") ?? 0;
        if (!_counts.TryGetValue((string)rows.Attribute("count")!, out int count)) count = (int)rows.Attribute("count")!;
        var made = new XElement(rows.Name, rows.Attributes().Where(a => OfRows.Contains(a.Name.LocalName)));
        for (int n = from; n < from + count; n++) made.Add(Expand(Number(row, n)));
        return made;
    }

    private XElement Number(XElement row, int n)
    {
        var numbered = new XElement(row);
        foreach (var attribute in numbered.DescendantsAndSelf().Attributes()) attribute.Value = attribute.Value.Replace("{n}", $"{n}");
        Tell(numbered, $"{n}");
        return numbered;
    }

    // Parts inside a row know its number, too.
    private void Tell(XElement row, string? n)
    {
        if (n == null) return;
        foreach (var element in row.DescendantsAndSelf())
            if (_parts.ContainsKey(element.Name.LocalName)) element.SetAttributeValue("n", n);
    }

    /// <summary>
    /// A part is &lt;tile icon="" text=""&gt; with one object inside; {icon} stands for what the user wrote or the default.
    /// </summary>
    private XElement Fill(XElement part, XElement use)
    {
        string Value(Match m) => (string?)use.Attribute(m.Groups[1].Value) ?? (string?)part.Attribute(m.Groups[1].Value) ?? (m.Value == "{n}" ? m.Value : "");
        var root = new XElement(part.Elements().Single());
        foreach (var element in root.DescendantsAndSelf())
            foreach (var attribute in element.Attributes().ToArray())
                if (attribute.Value.Contains('{'))
                {
                    string value = Placeholder().Replace(attribute.Value, Value);
                    // An empty value leaves the choice to the object.
                    if (value == "") attribute.Remove();
                    else attribute.Value = value;
                }
        Tell(root, (string?)use.Attribute("n"));
        foreach (var attribute in use.Attributes())
            if (attribute.Name.LocalName == "n") continue;
            else if (Own.Contains(attribute.Name.LocalName)) root.SetAttributeValue(attribute.Name, attribute.Value);
            else if (part.Attribute(attribute.Name) == null && !part.ToString().Contains($"{{{attribute.Name}}}"))
                Faults.Add($"the part <{part.Name}> has no \"{attribute.Name}\"");
        root.Add(use.Elements());
        return root;
    }

    [GeneratedRegex(@"\{([\w-]+)\}")]
    private static partial Regex Placeholder();
}
