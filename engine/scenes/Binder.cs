/*
 * Ties the names in scene text to live nodes, components, fields and methods by reflection. The
 * constructor walks the tree once and indexes it by node name, by numbered family and by component
 * type name, so nodes added later are not found. For a component, the targets its scene text names
 * must be written with Name before BindFields looks for the rest, because BindFields leaves or
 * merges what is already written. Names that lead nowhere go to the caller's fault list instead of
 * stopping the scene.
 */
using System.Collections.Concurrent;
using System.Reflection;
using System.Text.RegularExpressions;

namespace AshenBloom.Engine;

/// <summary>Finds objects, components and methods by the names that scene files use.</summary>
internal sealed partial class Binder
{
    /// <summary>
    /// Endings a field may have beyond its object's name. They are only cut from the field's name,
    /// never added, and their order decides which shorter name is tried first.
    /// </summary>
    private static readonly string[] Endings =
        ["", "_obj", "_Text", "_text", "_Image", "_image", "_btn", "_Button", "_slider", "_toggle", "_ani", "_skeleton_ani", "_skeleton", "_sprite", "_Sprite", "_pop_obj", "_AudioSource"];

    private readonly Dictionary<string, List<Node>> _names = [];
    /// <summary>
    /// Family name to its members by number; one node can belong to several families.
    /// </summary>
    private readonly Dictionary<string, SortedDictionary<int, Node>> _families = [];
    private readonly Dictionary<string, Component> _components = [];
    private readonly List<string> _faults;
    /// <summary>
    /// Single fields that Name has set. Array fields are left out on purpose, so that BindFamily
    /// can still fill their other slots.
    /// </summary>
    private readonly HashSet<(Component, string)> _written = [];
    private readonly Node _root;

    /// <summary>Holds the stand-ins of what a scene lacks.</summary>
    private const string Missing = "missing";

    public Binder(Node root, List<string> faults)
    {
        (_root, _faults) = (root, faults);
        foreach (var node in root.Tree())
        {
            if (node.Parent?.Name == Missing) continue;
            // The first component met of each type answers for that type name in Action; later
            // ones are ignored without a fault.
            foreach (var component in node.Components) _components.TryAdd(component.GetType().Name, component);
            if (_names.TryGetValue(node.Name, out var same)) same.Add(node);
            else _names[node.Name] = [node];

            if (!node.Name.AsSpan().ContainsAnyInRange('0', '9')) continue;
            // A numbered family's name is its members' name without the number: friend_3_obj → friend_obj.
            foreach (Match number in Number().Matches(node.Name))
            {
                // Each number is taken out by itself: row_1_cell_2 is member 1 of row_cell_2 and
                // member 2 of row_1_cell.
                string family = node.Name.Remove(number.Index, number.Length);
                if (!_families.TryGetValue(family, out var members)) _families[family] = members = [];
                // If two nodes share a family and a number, the first one met keeps the place.
                members.TryAdd(int.Parse(number.Groups[1].Value), node);
            }
        }
    }

    /// <summary>
    /// The underscore after the number is only looked at, not consumed, so that in a_1_2 both
    /// numbers match.
    /// </summary>
    [GeneratedRegex(@"_(\d+)(?=_|$)")]
    private static partial Regex Number();

    public bool IsReference(Type type) => type == typeof(Node) || type.IsSubclassOf(typeof(Component));

    /// <summary>The object of this name, or the component of the wanted kind on it.</summary>
    public object? Find(string name, Type type)
    {
        if (!_names.TryGetValue(name, out var nodes))
        {
            _faults.Add($"there is no object \"{name}\"");
            return null;
        }
        if (nodes.Count > 1) _faults.Add($"\"{name}\" is the name of {nodes.Count} objects");
        // Only the first node of the name is examined, even if a later one has the wanted
        // component; BindOne is more lenient.
        return Of(nodes[0], type) ?? Fault($"\"{name}\" is no {type.Name}");
    }

    private static object? Of(Node node, Type type) =>
        type == typeof(Node) ? node : node.Components.FirstOrDefault(type.IsInstanceOfType);

    private object? Fault(string text)
    {
        _faults.Add(text);
        return null;
    }

    /// <summary>A target written at the component: player_obj="hero", friend_obj.3="robin", or a plain value.</summary>
    public void Name(Component component, string field, string value)
    {
        int dot = field.IndexOf('.');
        string name = dot < 0 ? field : field[..dot];
        var info = component.GetType().GetField(name, Fields);
        if (info == null)
        {
            _faults.Add($"{component.GetType().Name} has no field \"{name}\"");
            return;
        }
        if (dot >= 0)
        {
            int index = int.Parse(field[(dot + 1)..]);
            var type = info.FieldType.GetElementType()!;
            var array = (Array?)info.GetValue(component);
            // The array grows just enough: index 3 on a null array makes four slots, and on one of
            // two slots keeps both and adds two.
            if (array == null || array.Length <= index)
            {
                var longer = Array.CreateInstance(type, index + 1);
                array?.CopyTo(longer, 0);
                info.SetValue(component, array = longer);
            }
            array.SetValue(IsReference(type) ? Find(value, type) : Values.Read(value, type), index);
            return;
        }
        // Noted before the search, so a target that isn't found is reported once and BindFields
        // doesn't put a guess in its place.
        _written.Add((component, name));
        info.SetValue(component, IsReference(info.FieldType) ? Find(value, info.FieldType) : Values.Read(value, info.FieldType));
    }

    private const BindingFlags Fields = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    /// <summary>Binds every marked field that the file has not named a target for.</summary>
    public void BindFields(Component component)
    {
        foreach (var (field, mark) in Marked(component.GetType()))
        {
            if (_written.Contains((component, field.Name))) continue;
            bool bound = field.FieldType.IsArray ? BindFamily(component, field) : BindOne(component, field);
            if (bound || mark.Optional) continue;
            _faults.Add($"{component.GetType().Name}.{field.Name} is bound to nothing");
            StandIn(component, field);
        }
    }

    /// <summary>
    /// Shared by all binders and a plain dictionary, hence the lock around each use.
    /// </summary>
    private static readonly Dictionary<Type, (FieldInfo, NodeAttribute)[]> MarkedFields = [];

    private static (FieldInfo, NodeAttribute)[] Marked(Type type)
    {
        lock (MarkedFields)
        {
            if (MarkedFields.TryGetValue(type, out var marked)) return marked;
            return MarkedFields[type] = [.. from field in type.GetFields(Fields)
                                            let mark = field.GetCustomAttribute<NodeAttribute>()
                                            where mark != null
                                            select (field, mark)];
        }
    }

    // A scene that lacks objects still runs: what its components would move and write on is there, but never seen.
    private void StandIn(Component component, FieldInfo field)
    {
        // A null array stays null, as nothing tells its length; in an existing one slot 0 is left
        // as it is.
        if (!field.FieldType.IsArray) field.SetValue(component, StandIn(field.Name, field.FieldType));
        else if (field.GetValue(component) is Array array)
            for (int i = 1; i < array.Length; i++) array.SetValue(StandIn($"{field.Name}_{i}", field.FieldType.GetElementType()!), i);
    }

    private object? StandIn(string name, Type type)
    {
        // Only nodes and concrete components from the engine's own assembly can be made up; for
        // other types the field gets null.
        if (type != typeof(Node) && (type.IsAbstract || type.Assembly != typeof(Component).Assembly)) return null;
        var hidden = _root.Children.FirstOrDefault(n => n.Name == Missing) ?? new Node(_root.World, Missing, _root) { Active = false };
        var node = new Node(_root.World, name, hidden) { IsStandIn = true };
        return type == typeof(Node) ? node : node.Add((Component)Activator.CreateInstance(type)!);
    }

    /// <summary>
    /// Takes the first candidate name under which some node offers the field's type; a name whose
    /// nodes all lack it is passed over.
    /// </summary>
    private bool BindOne(Component component, FieldInfo field)
    {
        foreach (string name in Candidates(field.Name))
        {
            if (!_names.TryGetValue(name, out var nodes)) continue;
            if (nodes.Select(n => Of(n, field.FieldType)).FirstOrDefault(o => o != null) is not { } target) continue;
            if (nodes.Count > 1) _faults.Add($"\"{name}\", wanted by {component.GetType().Name}, is the name of {nodes.Count} objects");
            field.SetValue(component, target);
            return true;
        }
        return false;
    }

    /// <summary>
    /// Fills an array from the first family with fitting members, each at its own number. Members 1
    /// and 3 give a length of 4 with slots 0 and 2 empty, unless the array was already longer.
    /// </summary>
    private bool BindFamily(Component component, FieldInfo field)
    {
        var type = field.FieldType.GetElementType()!;
        var written = (Array?)field.GetValue(component);
        foreach (string name in Candidates(field.Name))
        {
            if (!_families.TryGetValue(name, out var members)) continue;
            var found = members.Select(m => (m.Key, Target: Of(m.Value, type))).Where(m => m.Target != null).ToList();
            if (found.Count == 0) continue;
            var array = Array.CreateInstance(type, Math.Max(written?.Length ?? 0, found.Max(m => m.Key) + 1));
            foreach (var (index, target) in found) array.SetValue(target, index);
            // What the array already held wins over the family: with friend_obj.3="robin", slot 3
            // is robin and not friend_3_obj.
            for (int i = 0; i < written?.Length; i++)
                if (written.GetValue(i) is { } explicitTarget) array.SetValue(explicitTarget, i);
            field.SetValue(component, array);
            return true;
        }
        // Without a family, targets already in the array are enough to count as bound.
        return written?.Cast<object?>().Any(o => o != null) == true;
    }

    /// <summary>
    /// The full name comes first, then the shorter ones in the order of Endings: hero_skeleton_ani
    /// gives hero_skeleton_ani, hero_skeleton, hero.
    /// </summary>
    private static IEnumerable<string> Candidates(string field)
    {
        yield return field;
        foreach (string ending in Endings)
        {
            if (ending != "" && field.EndsWith(ending, StringComparison.Ordinal)) yield return field[..^ending.Length];
        }
    }

    /// <summary>"component.method" or "component.method(argument)".</summary>
    public Action? Action(string text)
    {
        var parts = Call().Match(text);
        if (!parts.Success || !_components.TryGetValue(parts.Groups[1].Value, out var component))
            return (Action?)Fault($"\"{text}\" names no component of this scene");
        // Empty entries are dropped, so "door.open()" means the same as "door.open"; a comma
        // always separates, so no argument can contain one.
        string[] written = parts.Groups[4].Success ? parts.Groups[4].Value.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries) : [];
        // Overloads are told apart by the number of values alone, not by their types.
        var method = Methods.GetOrAdd((component.GetType(), parts.Groups[2].Value, written.Length), static key =>
            key.Type.GetMethods(Fields).FirstOrDefault(m => m.Name == key.Name && m.GetParameters().Length == key.Values));
        if (method == null) return (Action?)Fault($"\"{text}\" names no method that takes {written.Length} values");

        var target = method.IsStatic ? null : component;
        // Without values or a result the method becomes a direct delegate, which spares reflection
        // at each call.
        if (written.Length == 0 && method.ReturnType == typeof(void)) return method.CreateDelegate<Action>(target);
        // The values are read once, here, so text that can't be converted shows up at binding and
        // not at the first call.
        var values = method.GetParameters().Select((p, i) => Values.Read(written[i], p.ParameterType)).ToArray();
        // A result is thrown away, and an exception from the method arrives as itself, not wrapped
        // by reflection.
        return () => method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, values, null);
    }

    /// <summary>
    /// Kept across binders; a failed search is remembered too, as null.
    /// </summary>
    private static readonly ConcurrentDictionary<(Type Type, string Name, int Values), MethodInfo?> Methods = [];

    [GeneratedRegex(@"^(\w+)\.(\w+)(\((.*)\))?$")]
    private static partial Regex Call();
}
