using System.Collections.Concurrent;
using System.Numerics;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Xml.Linq;

namespace AshenBloom.Engine;

/// <summary>
/// Makes a scene's objects. An element of one of the engine's kinds (node, picture, label, button …) is an object;
/// an element named like one of the game's components puts that component on the object around it.
/// </summary>
public sealed class SceneBuilder
{
    private static readonly string[] Presses = ["press", "down", "up"];

    private readonly Dictionary<string, Type> _objects = [], _components = [];
    private readonly List<(Node Node, XElement Source)> _made = [];
    private XElement? _scene;

    public SceneBuilder(SceneFiles files, params Assembly[] games)
    {
        Files = files;
        foreach (var type in Kinds(typeof(Component).Assembly)) _objects[type.Name.ToLowerInvariant()] = type;
        foreach (var type in games.SelectMany(Kinds)) _components[type.Name] = type;
    }

    private static IEnumerable<Type> Kinds(Assembly assembly) =>
        assembly.GetTypes().Where(t => t.IsSubclassOf(typeof(Component)) && !t.IsAbstract);

    public SceneFiles Files { get; }

    /// <summary>Everything in the last scene that names what does not exist, exists twice, or is bound to nothing.</summary>
    public List<string> Faults { get; } = [];

    public void Build(World world, string scene)
    {
        Faults.Clear();
        _made.Clear();
        Files.Faults.Clear();
        _scene = Files.Load(scene);
        Faults.AddRange(Files.Faults);
        var fresh = new List<Node>();
        foreach (var half in _scene.Elements()) fresh.Add(Make(half, world.Root));
        Bind(world.Root, fresh);
        // What shows at once comes first; the rest is ready by the time its panel opens.
        if (!world.Unseen) Pictures.Preload(world.Root.Tree().SelectMany(n => n.Components).OfType<Picture>().Where(p => p.Sprite != "")
            .OrderBy(p => !p.Node.Shown).Select(p => (p.Sprite, p.Colours)));
        foreach (var fault in Faults) world.Log.Once($"Scene {scene}: {fault}");
    }

    /// <summary>Makes ready beside the running scene what would hold up the next one: its files, figures and bodies, and the pictures that it shows first.</summary>
    /// <param name="scale">Pixels in a unit of the canvas.</param>
    /// <param name="view">Units of the canvas that its camera gives one of the world.</param>
    public Task Prepare(string scene, float scale, float view) => Task.Run(() =>
    {
        try
        {
            Bodies.Warm();
            CompileAhead();
            // With a reader of its own, which leaves what it has read to all.
            var halves = Files.Again().Load(scene);
            foreach (var figure in halves.Descendants("figureview").Where(f => f.Attribute("figure") != null))
                new FigureView { Figure = figure.Attribute("figure")!.Value, Skin = (string?)figure.Attribute("skin") ?? "default" }.Preload();
            Parallel.ForEach(halves.Elements().SelectMany(half => ShownPictures(half, half.Name == "world" ? scale * view : scale)), new ParallelOptions { MaxDegreeOfParallelism = 4 },
                p => Pictures.Bake(p.Picture.Sprite, p.Picture.Colours, new(p.Picture.ShownSize.X, p.Picture.ShownSize.Y), p.Pixels));
        }
        catch (Exception fault)
        {
            Assets.Report($"Scene {scene} can't be prepared: {fault.Message}");
        }
    });

    // Else it is compiled while the picture stands still, unless the program was published.
    private void CompileAhead()
    {
        const BindingFlags own = BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        foreach (var type in _components.Values.Concat(_objects.Values))
            foreach (var method in type.GetMethods(own).Where(m => !m.IsAbstract && !m.ContainsGenericParameters))
                RuntimeHelpers.PrepareMethod(method.MethodHandle);
    }

    private static IEnumerable<(Picture Picture, float Pixels)> ShownPictures(XElement element, float pixels)
    {
        if ((string?)element.Attribute("hidden") == "true") yield break;
        if (element.Attribute("scale") is { } scale) pixels *= MathF.Abs(Values.Pair(scale.Value).Y);
        if (element.Attribute("sprite") is { } sprite)
            yield return (new Picture { Sprite = sprite.Value, Colours = (string?)element.Attribute("colours") ?? "", Size = Values.Pair((string?)element.Attribute("size") ?? "0") }, pixels);
        foreach (var picture in element.Elements().SelectMany(child => ShownPictures(child, pixels))) yield return picture;
    }

    /// <summary>Makes a part's objects while the game runs. They are started before this returns.</summary>
    public Node Add(string part, Node parent, params (string Name, string Value)[] values)
    {
        int known = Faults.Count, knownInFiles = Files.Faults.Count;
        var node = Make(Files.Part(part, values), parent);
        Bind(parent.World.Root, [node]);
        Faults.AddRange(Files.Faults.Skip(knownInFiles));
        foreach (string fault in Faults.Skip(known)) parent.World.Log.Once($"Part {part}: {fault}");
        parent.World.Begin(node);
        return node;
    }

    private Node Make(XElement element, Node parent)
    {
        string kind = element.Name.LocalName;
        var node = new Node(parent.World, (string?)element.Attribute("name") ?? kind, parent);
        if (kind is "world" && node.Get<Camera>() == null) node.Add(new Camera { Eye = node });
        else if (kind is not ("node" or "world" or "screen"))
        {
            if (_objects.TryGetValue(kind, out var type)) node.Add((Component)Activator.CreateInstance(type)!);
            else Faults.Add($"<{kind}> is neither an object, a part nor a component");
        }
        if (Presses.Any(p => element.Attribute(p) != null) && node.Get<Control>() == null) node.Add(new Button());
        _made.Add((node, element));

        foreach (var child in element.Elements())
        {
            if (!_components.TryGetValue(child.Name.LocalName, out var type)) Make(child, node);
            else node.Add((Component)Activator.CreateInstance(type)!);
        }
        return node;
    }

    // Second pass: by now every name exists.
    private void Bind(Node root, List<Node> fresh)
    {
        var binder = new Binder(root, Faults);
        int first = _made.FindIndex(m => m.Node == fresh.FirstOrDefault());
        for (int i = Math.Max(0, first); i < _made.Count; i++)
        {
            var (node, element) = _made[i];
            foreach (var attribute in element.Attributes()) Set(binder, node, attribute.Name.LocalName, attribute.Value);
            foreach (var child in element.Elements())
            {
                if (!_components.TryGetValue(child.Name.LocalName, out var type)) continue;
                var component = node.Components.First(c => c.GetType() == type);
                foreach (var attribute in child.Attributes()) binder.Name(component, attribute.Name.LocalName, attribute.Value);
                binder.BindFields(component);
            }
        }
    }

    private void Set(Binder binder, Node node, string name, string value)
    {
        try
        {
            switch (name)
            {
                case "name": node.Name = value; return;
                case "at": node.Place = new Vector3(Values.Pair(value), node.Z); return;
                case "z": node.Z = Values.Number(value); return;
                case "scale": node.Scale = Values.Pair(value); return;
                case "turn": node.Turn = Values.Number(value); return;
                case "fade": node.Alpha = Values.Number(value); return;
                case "hidden": node.Active = value != "true"; return;
                case "survives": node.Survives = value == "true"; return;
                case "press" or "down" or "up":
                    var action = binder.Action(value);
                    var button = node.Get<Button>();
                    if (action == null || button == null) return;
                    if (name == "press") button.Pressed += action;
                    else if (name == "down") button.Down += action;
                    else button.Up += action;
                    return;
            }
            bool known = false;
            foreach (var component in node.Components)
            {
                if (component.GetType().Assembly != typeof(Component).Assembly) continue;
                if (Property(component.GetType(), name) is not { SetMethod: not null } property) continue;
                known = true;
                if (component is Label label && property.Name == nameof(Label.Text) && value.StartsWith('@'))
                {
                    label.Key = value[1..];
                    if (node.World.FindText != null && label.Text == label.Key) Faults.Add($"{node}: there is no text \"{value}\"");
                    continue;
                }
                property.SetValue(component, binder.IsReference(property.PropertyType) ? binder.Find(value, property.PropertyType)
                    : property.PropertyType == typeof(Action) ? binder.Action(value) : Values.Read(value, property.PropertyType));
            }
            if (!known) Faults.Add($"{node}: nothing here knows \"{name}\"");
        }
        catch (Exception e) when (e is FormatException or ArgumentException or OverflowException or IndexOutOfRangeException)
        {
            Faults.Add($"{node}: {name}=\"{value}\": {e.Message}");
        }
    }

    // For all worlds: the first writes through a property cost far more than the later ones.
    private static readonly ConcurrentDictionary<(Type, string), PropertyInfo?> Properties = [];

    private static PropertyInfo? Property(Type type, string name) => Properties.GetOrAdd((type, name), static key =>
        key.Item1.GetProperty(key.Item2.Replace("-", ""), BindingFlags.Instance | BindingFlags.Public | BindingFlags.IgnoreCase));

    /// <summary>
    /// Takes over what was changed in the files while the scene is open. Changed places, sizes, texts and pictures
    /// show at once; false means that more was changed, and the scene must be opened anew.
    /// </summary>
    public bool Refresh(World world)
    {
        Files.Reload();
        var old = _scene!.Descendants().ToList();
        var fresh = Files.Load(world.SceneName).Descendants().ToList();
        if (old.Count != fresh.Count || old.Zip(fresh).Any(pair => !CanFollow(pair.First, pair.Second))) return false;

        int known = Faults.Count;
        var binder = new Binder(world.Root, Faults);
        var nodes = _made.ToDictionary(m => m.Source, m => m.Node);
        foreach (var (before, now) in old.Zip(fresh))
        {
            if (!nodes.TryGetValue(before, out var node) || node.Removed) continue;
            foreach (var attribute in now.Attributes())
                if ((string?)before.Attribute(attribute.Name) != attribute.Value) Set(binder, node, attribute.Name.LocalName, attribute.Value);
            before.ReplaceAttributes(now.Attributes());
        }
        foreach (string fault in Faults.Skip(known)) world.Log.Write($"Scene {world.SceneName}: {fault}");
        return true;
    }

    // What objects call, and what components are bound to, is settled when the scene opens; and nothing knows the value of what was taken out.
    private bool CanFollow(XElement before, XElement now) =>
        before.Name == now.Name && before.Parent!.Elements().Count() == now.Parent!.Elements().Count()
        && (_components.ContainsKey(now.Name.LocalName)
            ? before.Attributes().Select(a => a.ToString()).SequenceEqual(now.Attributes().Select(a => a.ToString()))
            : before.Attributes().All(a => now.Attribute(a.Name) != null) && Presses.All(p => (string?)before.Attribute(p) == (string?)now.Attribute(p)));
}
