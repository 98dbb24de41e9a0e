using System.Text.Json;
using System.Text.Json.Nodes;
using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>The skeleton shared by all figures of one build: bones, draw order and animations.</summary>
public sealed class FigureRig
{
    /// <param name="At">Joint position, in the same coordinates the look's SVG is drawn in.</param>
    /// <param name="Turn">Angle at which something held (a weapon) sits on this bone.</param>
    /// <param name="Aim">A bone this one always points at and stretches to (legs reach for the feet), or -1.</param>
    /// <param name="Tip">Free end of a loose part (hair, scarf); the part then swings by itself.</param>
    /// <param name="Stiffness">How strongly a loose part is pulled back into place.</param>
    public sealed record Bone(string Name, int Parent, SKPoint At, float Turn, int Aim, SKPoint? Tip, float Stiffness);

    public sealed record Slot(string Name, int Bone);

    public required string Name { get; init; }
    public required Bone[] Bones { get; init; }
    public required Slot[] Slots { get; init; }
    public required Dictionary<string, FigureClip> Clips { get; init; }

    /// <summary>The pose every number starts from: no turn, no shift, full size, full colour.</summary>
    public required float[] SetupPose { get; init; }

    // A pose is one flat list of numbers, so blending two poses is a single loop:
    // five per bone (turn, x, y, width, height), then four per slot (alpha, red, green, blue).
    public const int PerBone = 5, PerSlot = 4;
    public int SlotStart => Bones.Length * PerBone;

    public int FindBone(string name) => Find(Array.FindIndex(Bones, b => b.Name == name), "bone", name);
    public int FindSlot(string name) => Find(Array.FindIndex(Slots, s => s.Name == name), "slot", name);

    private static int Find(int index, string kind, string name) =>
        index >= 0 ? index : throw new InvalidDataException($"The rig has no {kind} \"{name}\".");

    /// <summary>No bones, and one animation in which nothing moves.</summary>
    internal static FigureRig Bare { get; } = new() { Name = "bare", Bones = [], Slots = [], SetupPose = [], Clips = new() { ["idle"] = new FigureClip { Length = 1 } } };

    private static readonly Dictionary<string, FigureRig> All = [];

    /// <summary>Gives the rig of a file; all figures of a build share it.</summary>
    public static FigureRig Find(string path)
    {
        lock (All)
        {
            if (!All.TryGetValue(path, out var rig)) All[path] = rig = Load(path);
            return rig;
        }
    }

    internal static void ForgetAll()
    {
        lock (All) All.Clear();
    }

    /// <summary>The animation of this name; where it is missing, the figure idles instead.</summary>
    public FigureClip FindClip(string name)
    {
        if (Clips.TryGetValue(name, out var clip)) return clip;
        lock (_missed)
            if (_missed.Add(name)) Assets.Report($"Rig {Name} has no animation \"{name}\"");
        return Clips.GetValueOrDefault("idle") ?? Clips.Values.First();
    }

    private readonly HashSet<string> _missed = [];

    private static FigureRig Load(string path)
    {
        using var json = JsonDocument.Parse(ReadFamily(path).ToJsonString());
        var root = json.RootElement;

        var given = root.GetProperty("bones");
        var names = ParentsFirst(given);
        var bones = names.Select(name => (Name: name, Value: given.GetProperty(name))).Select(b => new Bone(
            b.Name,
            b.Value.TryGetProperty("parent", out var parent) ? names.IndexOf(parent.GetString()!) : -1,
            ReadPoint(b.Value.GetProperty("at")),
            b.Value.TryGetProperty("turn", out var turn) ? turn.GetSingle() : 0,
            b.Value.TryGetProperty("aim", out var aim) ? names.IndexOf(aim.GetString()!) : -1,
            b.Value.TryGetProperty("tip", out var tip) ? ReadPoint(tip) : null,
            b.Value.TryGetProperty("stiffness", out var stiff) ? stiff.GetSingle() : 160)).ToArray();
        var slots = root.GetProperty("slots").EnumerateObject()
            .Select(s => new Slot(s.Name, names.IndexOf(s.Value.GetString()!))).ToArray();
        if (slots.FirstOrDefault(s => s.Bone < 0) is { } lost)
            throw new InvalidDataException($"{path}: slot \"{lost.Name}\" hangs on a bone that does not exist.");

        var setup = new float[bones.Length * PerBone + slots.Length * PerSlot];
        Array.Fill(setup, 1f);
        for (int b = 0; b < bones.Length; b++) setup.AsSpan(b * PerBone, 3).Clear();

        var rig = new FigureRig { Name = Path.GetFileNameWithoutExtension(path), Bones = bones, Slots = slots, Clips = [], SetupPose = setup };
        root.TryGetProperty("poses", out var poses);
        foreach (var clip in root.GetProperty("animations").EnumerateObject())
            rig.Clips[clip.Name] = FigureClip.Read(rig, clip.Value, poses);
        if (root.TryGetProperty("as", out var aliases))
            foreach (var alias in aliases.EnumerateObject())
            {
                string source = alias.Value.ValueKind == JsonValueKind.Object ? alias.Value.GetProperty("play").GetString()! : alias.Value.GetString()!;
                if (!rig.Clips.TryGetValue(source, out var clip))
                    throw new InvalidDataException($"{path}: \"{alias.Name}\" stands for \"{source}\", which does not exist.");
                rig.Clips[alias.Name] = alias.Value.ValueKind == JsonValueKind.Object
                    ? FigureClip.Read(rig, Vary(root.GetProperty("animations").GetProperty(source), alias.Value), poses) : clip;
            }
        return rig;
    }

    /// <summary>Reads a rig file with everything it takes over from the rig it extends.</summary>
    private static JsonObject ReadFamily(string path)
    {
        var own = JsonNode.Parse(File.ReadAllText(path), null,
            new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true })!.AsObject();
        if (own["extends"]?.GetValue<string>() is not { } parent) return own;

        var family = ReadFamily(Path.Combine(Path.GetDirectoryName(path)!, parent + ".json"));
        foreach (string section in (string[])["bones", "slots", "poses", "animations", "as"])
        {
            if (own[section] is not JsonObject added) continue;
            if (family[section] is not JsonObject all) family[section] = all = [];
            int after = all.Count - 1;
            foreach (var (name, value) in added)
            {
                // A new slot is drawn right in front of the one written above it.
                if (all.IndexOf(name) is >= 0 and var known) (all[name], after) = (value?.DeepClone(), known);
                else all.Insert(++after, name, value?.DeepClone());

                // The latest word on a name holds, whether it was an animation or an alias before.
                if (section == "animations") (family["as"] as JsonObject)?.Remove(name);
                if (section == "as") (family["animations"] as JsonObject)?.Remove(name);
            }
        }
        return family;
    }

    /// <summary>The same animation with some bones held still at values of their own (a spear carried level on the run), or at another pace.</summary>
    private static JsonElement Vary(JsonElement animation, JsonElement change)
    {
        var copy = JsonNode.Parse(animation.GetRawText())!;
        if (change.TryGetProperty("pace", out var pace)) Hurry(copy.AsObject(), pace.GetSingle());
        if (!change.TryGetProperty("pose", out var still)) return JsonSerializer.SerializeToElement(copy);
        foreach (var row in copy["keys"]!.AsArray().Where(row => row!["pose"] != null || row["use"] != null))
        {
            if (row!["pose"] is not JsonObject pose) row["pose"] = pose = [];
            foreach (var bone in still.EnumerateObject()) pose[bone.Name] = JsonNode.Parse(bone.Value.GetRawText());
        }
        return JsonSerializer.SerializeToElement(copy);
    }

    // Below 0 a loop runs backwards.
    private static void Hurry(JsonObject loop, float pace)
    {
        float length = loop["length"]!.GetValue<float>();
        var rows = loop["keys"]!.AsArray().Select(row => row!.DeepClone().AsObject()).ToList();
        foreach (var row in rows)
        {
            float time = row["t"]!.GetValue<float>();
            if (pace < 0) row.Remove("ease");
            row["t"] = (pace < 0 && time > 0 ? length - time : time) / MathF.Abs(pace);
        }
        loop["length"] = length / MathF.Abs(pace);
        loop["keys"] = new JsonArray([.. rows.OrderBy(row => row["t"]!.GetValue<float>())]);
    }

    /// <summary>Orders the bones so that each comes after those it hangs on or aims at.</summary>
    private static List<string> ParentsFirst(JsonElement bones)
    {
        var order = new List<string>();
        void Add(string name, int depth)
        {
            if (order.Contains(name)) return;
            if (!bones.TryGetProperty(name, out var bone)) throw new InvalidDataException($"The rig has no bone \"{name}\".");
            if (depth > 100) throw new InvalidDataException($"Bone \"{name}\" hangs on itself.");
            if (bone.TryGetProperty("parent", out var parent)) Add(parent.GetString()!, depth + 1);
            if (bone.TryGetProperty("aim", out var aim)) Add(aim.GetString()!, depth + 1);
            order.Add(name);
        }
        foreach (var bone in bones.EnumerateObject()) Add(bone.Name, 0);
        return order;
    }

    private static SKPoint ReadPoint(JsonElement e) => new(e[0].GetSingle(), e[1].GetSingle());
}
