using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;

namespace AshenBloom.Engine;

/// <summary>
/// How a figure looks: one SVG file, whose named groups are the parts. Everybody who shows the same look shares one
/// object. The pictures are made when first drawn and again when they have to be sharper.
/// </summary>
public sealed class FigureLook
{
    /// <summary>Faces are pictures as well: "faces/slime.frog" is the round portrait of that look.</summary>
    internal const string Faces = "faces/";

    private const string LastResort = "tavish.mdefault";

    private static readonly Dictionary<(string Folder, string Name), FigureLook> All = [];

    private readonly string _folder, _file;
    private readonly FigurePictures _pictures;

    private FigureLook(string folder, string name)
    {
        (_folder, Name) = (folder, name);
        _pictures = new FigurePictures(name, detail => new FigureParts(ReadDrawings(), detail));
        string path = PathOf(name);
        _file = File.Exists(path) ? name : FindNearest(name);
        IsStandIn = _file != name;
        if (IsStandIn) Assets.Report($"No look {name}; {_file} stands in for it");

        // The file's head says all that is needed before anything is drawn; what it leaves out, its base says.
        string? rig = null, scale = null, face = null;
        for (string? next = _file; next != null;)
        {
            using var reader = XmlReader.Create(PathOf(next));
            reader.MoveToContent();
            rig ??= reader.GetAttribute("data-rig");
            scale ??= reader.GetAttribute("data-scale");
            face ??= reader.GetAttribute("data-face");
            next = reader.GetAttribute("data-base");
        }
        Rig = FigureRig.Find(Path.Combine(folder, "rigs", (rig ?? throw new InvalidDataException($"{_file}.svg names no data-rig.")) + ".json"));
        if (face != null && ReadNumbers(face) is [var left, var top, var width]) Face = SKRect.Create(left, top, width, width);
        Scale = scale == null ? 1 : float.Parse(scale, CultureInfo.InvariantCulture);
    }

    private FigureLook(FigureRig rig) => (_folder, _file, Name, Rig, Scale, _pictures) = ("", "", "nobody", rig, 1, new FigurePictures("nobody", detail => new FigureParts([], detail)));

    /// <summary>Nothing to see, for a figure whose files are gone.</summary>
    internal static FigureLook Nobody { get; } = new(FigureRig.Bare);

    /// <summary>Makes pictures beside the main thread; a figure shows up once its look is ready. Off for tools and tests.</summary>
    public static bool Background { get; set; }

    /// <summary>Grows when files have been read anew; whoever holds a look then asks for it again.</summary>
    public static int Version { get; private set; }

    internal string Folder => _folder;
    public string Name { get; }
    public FigureRig Rig { get; }

    /// <summary>
    /// The node scale at which one drawing unit is one unit of the scene. Negative when the drawing faces
    /// the way that its figure faces at a negative scale.
    /// </summary>
    public float Scale { get; }

    /// <summary>The square of the drawing that the portrait shows; empty if the look marks none.</summary>
    public SKRect Face { get; }

    /// <summary>This look isn't drawn yet; the most similar one takes its place.</summary>
    public bool IsStandIn { get; }

    /// <summary>Gives the look of a name such as "tavish.soldier", or the one that stands in for it.</summary>
    /// <param name="folder">The folder with looks and rigs.</param>
    public static FigureLook Find(string folder, string name)
    {
        lock (All)
        {
            if (!All.TryGetValue((folder, name), out var look)) All[(folder, name)] = look = new FigureLook(folder, name);
            return look;
        }
    }

    /// <summary>Reads all files again, for those who draw while the game runs.</summary>
    public static void Reload()
    {
        lock (All) All.Clear();
        FigureRig.ForgetAll();
        Weapon.ForgetAll();
        Version++;
    }

    /// <summary>The parts, sharp enough for this many pixels per drawing unit; null while they are being made.</summary>
    public FigureParts? Draw(float pixels) => _pictures.Take(pixels);

    internal void Recall() => _pictures.Recall();

    /// <summary>The portrait of this name, null if the look isn't there or marks no face.</summary>
    internal static SKPicture? DrawFace(string name)
    {
        var look = Find(Assets.File("figures"), name[Faces.Length..]);
        return look.Face.IsEmpty || look.IsStandIn ? null : look.DrawFace(look.Face);
    }

    private SKPicture DrawFace(SKRect square)
    {
        float width = square.Width;
        var parts = ReadDrawings().ToDictionary(d => d.Id);
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(SKRect.Create(width, width));
        using var circle = new SKRoundRect(SKRect.Create(width, width), width / 2);
        canvas.ClipRoundRect(circle, antialias: true);
        foreach (var slot in Rig.Slots)
        {
            if (!parts.TryGetValue(slot.Name, out var part)) continue;
            canvas.Save();
            canvas.Translate(-square.Left, -square.Top);
            part.Draw(canvas);
            canvas.Restore();
        }
        return recorder.EndRecording();
    }

    private static float[] ReadNumbers(string text) => [.. text.Split(' ').Select(n => float.Parse(n, CultureInfo.InvariantCulture))];

    private string PathOf(string name) => Path.Combine(_folder, "looks", name + ".svg");

    /// <summary>The figure's usual clothes, else the look whose name begins most alike.</summary>
    private string FindNearest(string name)
    {
        string usual = name.Split('.')[0] + ".default";
        if (File.Exists(PathOf(usual))) return usual;

        int Alike(string other) => name.Zip(other).TakeWhile(c => c.First == c.Second).Count();
        var nearest = Directory.GetFiles(Path.Combine(_folder, "looks"), "*.svg").Select(f => Path.GetFileNameWithoutExtension(f))
            .Order(StringComparer.Ordinal).MaxBy(Alike);
        return nearest != null && Alike(nearest) >= 4 ? nearest : LastResort;
    }

    private IEnumerable<FigureParts.Drawing> ReadDrawings()
    {
        var groups = new Dictionary<string, XElement>();
        for (string? next = _file; next != null;)
        {
            var svg = XDocument.Load(PathOf(next)).Root!;
            foreach (var (id, group) in ReadGroups(svg)) groups.TryAdd(id, group);
            next = svg.Attribute("data-base")?.Value;
        }
        return groups.Select(g => ReadDrawing(g.Key, g.Value));
    }

    /// <summary>Splits a drawing into one small SVG per top-level named group.</summary>
    private static IEnumerable<(string Id, XElement Svg)> ReadGroups(XElement svg)
    {
        var ns = svg.Name.Namespace;
        foreach (var group in svg.Elements(ns + "g").Where(g => g.Attribute("id") != null))
        {
            var visible = new XElement(group);
            visible.SetAttributeValue("display", null); // variants are hidden so that the file shows one face
            yield return (group.Attribute("id")!.Value, new XElement(svg.Name, svg.Attributes(), svg.Elements(ns + "defs"), visible));
        }
    }

    private static FigureParts.Drawing ReadDrawing(string id, XElement group)
    {
        var view = ReadNumbers(group.Attribute("viewBox")!.Value);
        return new FigureParts.Drawing(id, SKRect.Create(view[0], view[1], view[2], view[3]), canvas =>
        {
            using var svg = new SKSvg();
            svg.FromSvg(group.ToString());
            canvas.Translate(view[0], view[1]);
            canvas.DrawPicture(svg.Picture);
        });
    }
}
