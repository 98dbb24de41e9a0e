using System.Globalization;
using System.Text.Json;

namespace AshenBloom.Engine;

/// <summary>One animation: a list of poses at times, split on loading into one curve per number.</summary>
public sealed class FigureClip
{
    /// <summary>How a number travels to its next value; the names are those of the rig files.</summary>
    private enum Ease { Smooth, Lin, In, Out, Back, Hold }

    private readonly record struct Key(float Time, float Value, Ease Ease, float Slope);
    private readonly record struct Change(float Time, int Slot, string? Part);

    private readonly List<(int Channel, Key[] Keys)> _curves = [];
    private readonly List<Change> _changes = [];

    public float Length { get; internal init; }
    public bool Loops { get; private init; }

    /// <summary>Named moments, such as "hit": when the blow lands.</summary>
    public Dictionary<string, float> Marks { get; } = [];

    /// <summary>Writes the pose at a time into <paramref name="pose"/> and the parts to show into <paramref name="shown"/>.</summary>
    public void Sample(float time, float[] pose, string?[] shown)
    {
        foreach (var (channel, keys) in _curves) pose[channel] = Evaluate(keys, time);
        foreach (var c in _changes)
            if (c.Time <= time) shown[c.Slot] = c.Part;
    }

    private float Evaluate(Key[] keys, float time)
    {
        int next = 0;
        while (next < keys.Length && keys[next].Time <= time) next++;
        if (next == keys.Length) next = -1;
        if (!Loops && next <= 0) return next == 0 ? keys[0].Value : keys[^1].Value;

        // In a loop the last pose runs on into the first one.
        var a = keys[next > 0 ? next - 1 : ^1];
        var b = keys[next >= 0 ? next : 0];
        float start = next == 0 ? a.Time - Length : a.Time, end = next < 0 ? b.Time + Length : b.Time;
        float span = end - start;
        if (span <= 0) return b.Value;
        float u = (time - start) / span;
        if (b.Ease != Ease.Smooth) return a.Value + (b.Value - a.Value) * Progress(b.Ease, u);

        // No easing named: a smooth curve through the neighbouring poses.
        float u2 = u * u, u3 = u2 * u;
        return a.Value * (2 * u3 - 3 * u2 + 1) + b.Value * (3 * u2 - 2 * u3)
             + span * (a.Slope * (u3 - 2 * u2 + u) + b.Slope * (u3 - u2));
    }

    private static float Progress(Ease ease, float u) => ease switch
    {
        Ease.In => u * u * u,
        Ease.Out => 1 - MathF.Pow(1 - u, 3),
        Ease.Back => 1 + 2.7f * MathF.Pow(u - 1, 3) + 1.7f * MathF.Pow(u - 1, 2),
        Ease.Hold => 0,
        _ => u,
    };

    internal static FigureClip Read(FigureRig rig, JsonElement json, JsonElement poses)
    {
        var rows = json.GetProperty("keys").EnumerateArray().ToList();
        var clip = new FigureClip
        {
            Loops = json.TryGetProperty("loop", out var loop) && loop.GetBoolean(),
            Length = json.TryGetProperty("length", out var length) ? length.GetSingle() : rows[^1].GetProperty("t").GetSingle(),
        };

        // Every number any row touches gets a curve. The first row, and each row that
        // starts from a named pose, sets all of them, so nothing is left over from before.
        // Elsewhere an unnamed bone waits where it was; in a loop it swings on to its next row.
        var perRow = rows.Select(row => (Row: row, Own: ReadNumbers(rig, row),
            Base: row.TryGetProperty("use", out var use) ? ReadNumbers(rig, poses.GetProperty(use.GetString()!)) : null)).ToList();
        var channels = perRow.SelectMany(r => r.Own.Keys.Concat(r.Base?.Keys ?? Enumerable.Empty<int>())).Distinct().Order();
        foreach (int channel in channels)
        {
            var keys = new List<Key>();
            foreach (var (row, own, start) in perRow)
            {
                float value = rig.SetupPose[channel];
                if (!own.TryGetValue(channel, out float set))
                {
                    if (start == null && keys.Count > 0)
                    {
                        if (clip.Loops || !row.TryGetProperty("pose", out _)) continue;
                        value = keys[^1].Value;
                    }
                    else if (start != null && start.TryGetValue(channel, out float posed)) value = posed;
                }
                else value = set;
                keys.Add(new Key(row.GetProperty("t").GetSingle(), value,
                    row.TryGetProperty("ease", out var ease) ? Enum.Parse<Ease>(ease.GetString()!, ignoreCase: true) : Ease.Smooth, 0));
            }
            clip._curves.Add((channel, clip.Smooth(keys)));
        }

        foreach (var row in rows)
        {
            float time = row.GetProperty("t").GetSingle();
            if (row.TryGetProperty("use", out var start)) clip.AddChanges(rig, time, poses.GetProperty(start.GetString()!));
            clip.AddChanges(rig, time, row);
            if (row.TryGetProperty("mark", out var mark)) clip.Marks[mark.GetString()!] = time;
        }
        return clip;
    }

    private void AddChanges(FigureRig rig, float time, JsonElement row)
    {
        if (!row.TryGetProperty("show", out var show)) return;
        foreach (var s in show.EnumerateObject())
            _changes.Add(new Change(time, rig.FindSlot(s.Name), s.Value.GetString() switch
            {
                "" => s.Name,
                "none" => null,
                var variant => s.Name + "." + variant,
            }));
    }

    /// <summary>Gives each key the slope of its neighbours; turning points stay flat, so curves never overshoot by accident.</summary>
    private Key[] Smooth(List<Key> keys)
    {
        var result = keys.ToArray();
        for (int i = 0; i < result.Length; i++)
        {
            if (!Loops && (i == 0 || i == result.Length - 1)) continue;
            var before = keys[(i + keys.Count - 1) % keys.Count];
            var after = keys[(i + 1) % keys.Count];
            float toBefore = keys[i].Time - before.Time + (i == 0 ? Length : 0);
            float toAfter = after.Time - keys[i].Time + (i == keys.Count - 1 ? Length : 0);
            float rise = keys[i].Value - before.Value, go = after.Value - keys[i].Value;
            if (rise * go <= 0 || keys[i].Ease != Ease.Smooth || after.Ease != Ease.Smooth) continue;
            float slope = (rise + go) / (toBefore + toAfter);
            float limit = 3 * MathF.Min(MathF.Abs(rise / toBefore), MathF.Abs(go / toAfter));
            result[i] = keys[i] with { Slope = Math.Clamp(slope, -limit, limit) };
        }
        return result;
    }

    private static Dictionary<int, float> ReadNumbers(FigureRig rig, JsonElement row)
    {
        var numbers = new Dictionary<int, float>();
        if (row.TryGetProperty("pose", out var pose))
            foreach (var bone in pose.EnumerateObject())
            {
                int at = rig.FindBone(bone.Name) * FigureRig.PerBone;
                if (bone.Value.ValueKind == JsonValueKind.Number) numbers[at] = bone.Value.GetSingle();
                else foreach (var n in bone.Value.EnumerateArray()) numbers[at++] = n.GetSingle();
            }
        if (row.TryGetProperty("alpha", out var alpha))
            foreach (var slot in alpha.EnumerateObject())
                numbers[rig.SlotStart + rig.FindSlot(slot.Name) * FigureRig.PerSlot] = slot.Value.GetSingle();
        if (row.TryGetProperty("tint", out var tint))
            foreach (var slot in tint.EnumerateObject())
            {
                int at = rig.SlotStart + rig.FindSlot(slot.Name) * FigureRig.PerSlot;
                int rgb = int.Parse(slot.Value.GetString()!.AsSpan(1), NumberStyles.HexNumber);
                for (int c = 0; c < 3; c++) numbers[at + 1 + c] = (rgb >> (16 - 8 * c) & 255) / 255f;
            }
        return numbers;
    }
}
