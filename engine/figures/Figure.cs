using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>A figure on screen: plays its rig's animations with the parts of one look.</summary>
public sealed class Figure
{
    private const float FadeTime = 0.1f;
    private const float MaxSwing = 0.6f; // radians a loose part may lag behind

    private readonly FigureRig _rig;
    private readonly Queue<(string Name, bool Loop)> _queue = new();
    private readonly Dictionary<int, FigurePart> _held = [];
    private readonly float[] _pose, _fadeFrom;
    private readonly string?[] _shown;
    private readonly SKMatrix[] _bones;
    private readonly (SKPoint At, SKPoint Speed)[] _loose;
    private FigureClip? _clip;
    private bool _loop, _holding, _looseReady;
    private float _fade;

    public Figure(FigureRig rig, FigureLook look)
    {
        _rig = rig;
        Look = look;
        _pose = (float[])rig.SetupPose.Clone();
        _fadeFrom = (float[])_pose.Clone();
        _shown = new string?[rig.Slots.Length];
        _bones = new SKMatrix[rig.Bones.Length];
        _loose = new (SKPoint, SKPoint)[rig.Bones.Length];
        Update(0);
    }

    public FigureLook Look { get; set; }
    public float Alpha { get; set; } = 1;

    /// <summary>Multiplies every colour; white leaves the figure as drawn.</summary>
    public SKColor Tint { get; set; } = SKColors.White;

    /// <summary>Paints the figure over, as strongly as this colour's alpha says (a white blink when hit).</summary>
    public SKColor Flash { get; set; } = SKColors.Transparent;

    public string Animation { get; private set; } = "";
    public float Time { get; private set; }
    public float Length => _clip?.Length ?? 0;

    /// <summary>Raised when an animation reaches its end, also after each round of a loop.</summary>
    public event Action<string>? Ended;

    /// <summary>Starts an animation now and forgets the queued ones.</summary>
    public void Play(string name, bool loop)
    {
        _queue.Clear();
        Start(name, loop, 0);
    }

    /// <summary>Plays an animation once the current one is over; a loop first finishes its round.</summary>
    public void Then(string name, bool loop)
    {
        if (_clip == null || _holding) Start(name, loop, 0);
        else _queue.Enqueue((name, loop));
    }

    /// <summary>Stops everything and stands as drawn.</summary>
    public void ResetPose()
    {
        _queue.Clear();
        (_clip, Animation, _fade, _looseReady) = (null, "", 0, false);
        Update(0);
    }

    /// <summary>Puts a picture into a slot, its own origin on the bone; null takes it away.</summary>
    public void Attach(string slot, FigurePart? part)
    {
        int index = _rig.FindSlot(slot);
        if (part == null) _held.Remove(index);
        else _held[index] = part;
    }

    public void Update(float seconds)
    {
        Advance(seconds);

        _rig.SetupPose.CopyTo(_pose, 0);
        for (int s = 0; s < _shown.Length; s++) _shown[s] = _rig.Slots[s].Name;
        _clip?.Sample(Time, _pose, _shown);
        FadeIn(seconds);

        PlaceBones(seconds);
    }

    private void FadeIn(float seconds)
    {
        if (_fade == 0) return;
        for (int i = 0; i < _pose.Length; i++)
        {
            float way = _fadeFrom[i] - _pose[i];
            bool turn = i < _rig.SlotStart && i % FigureRig.PerBone == 0;
            _pose[i] += (turn ? MathF.IEEERemainder(way, 360) : way) * _fade; // turns take the short way round
        }
        _fade = MathF.Max(0, _fade - seconds / FadeTime);
    }

    private void Start(string name, bool loop, float time)
    {
        if (!_rig.Clips.TryGetValue(name, out var clip)) throw new ArgumentException($"The figure has no animation \"{name}\".");
        _pose.CopyTo(_fadeFrom, 0);
        _fade = _clip == null ? 0 : 1;
        (_clip, _loop, _holding, Animation, Time) = (clip, loop, false, name, time);
    }

    private void Advance(float seconds)
    {
        if (_clip == null || _holding) return;
        Time += seconds;
        while (!_holding && Time >= _clip.Length)
        {
            string ended = Animation;
            float rest = Time - _clip.Length;
            if (_queue.TryDequeue(out var next)) Start(next.Name, next.Loop, rest);
            else if (_loop) Time = rest;
            else (_holding, Time) = (true, _clip.Length);
            Ended?.Invoke(ended);
        }
    }

    // Each matrix carries the art from where it was drawn to where it is now,
    // so a bone at rest is the identity and children simply multiply on.
    private void PlaceBones(float seconds)
    {
        for (int b = 0; b < _bones.Length; b++)
        {
            var bone = _rig.Bones[b];
            var parent = bone.Parent < 0 ? SKMatrix.Identity : _bones[bone.Parent];
            if (bone.Aim >= 0)
            {
                _bones[b] = Reach(parent.MapPoint(bone.At), bone.At, _bones[bone.Aim].MapPoint(_rig.Bones[bone.Aim].At), _rig.Bones[bone.Aim].At);
                continue;
            }
            var p = _pose.AsSpan(b * FigureRig.PerBone, FigureRig.PerBone);
            _bones[b] = parent
                .PreConcat(SKMatrix.CreateTranslation(bone.At.X + p[1], bone.At.Y + p[2]))
                .PreConcat(SKMatrix.CreateRotationDegrees(p[0]))
                .PreConcat(SKMatrix.CreateScale(p[3], p[4]))
                .PreConcat(SKMatrix.CreateTranslation(-bone.At.X, -bone.At.Y));
            if (bone.Tip is { } tip) Swing(b, tip, seconds);
        }
        _looseReady = true;
    }

    /// <summary>Turns and stretches a limb from its joint to the bone it aims at.</summary>
    private static SKMatrix Reach(SKPoint joint, SKPoint drawnJoint, SKPoint end, SKPoint drawnEnd)
    {
        var (now, drawn) = (end - joint, drawnEnd - drawnJoint);
        return SKMatrix.CreateTranslation(joint.X, joint.Y)
            .PreConcat(SKMatrix.CreateRotation(MathF.Atan2(now.Y, now.X)))
            .PreConcat(SKMatrix.CreateScale(now.Length / drawn.Length, 1))
            .PreConcat(SKMatrix.CreateRotation(-MathF.Atan2(drawn.Y, drawn.X)))
            .PreConcat(SKMatrix.CreateTranslation(-drawnJoint.X, -drawnJoint.Y));
    }

    /// <summary>Lets the free end of a loose part trail behind on a spring.</summary>
    private void Swing(int b, SKPoint tip, float seconds)
    {
        var joint = _bones[b].MapPoint(_rig.Bones[b].At);
        var goal = _bones[b].MapPoint(tip);
        ref var end = ref _loose[b];
        if (!_looseReady) end = (goal, SKPoint.Empty);

        float stiffness = _rig.Bones[b].Stiffness, drag = 0.7f * MathF.Sqrt(stiffness);
        for (float left = MathF.Min(seconds, 0.25f); left > 0; left -= 1 / 120f)
        {
            float step = MathF.Min(left, 1 / 120f);
            end.Speed += new SKPoint((goal.X - end.At.X) * stiffness - end.Speed.X * drag, (goal.Y - end.At.Y) * stiffness - end.Speed.Y * drag).Times(step);
            end.At += end.Speed.Times(step);
        }
        var (now, drawn) = (end.At - joint, goal - joint);
        float turn = MathF.IEEERemainder(MathF.Atan2(now.Y, now.X) - MathF.Atan2(drawn.Y, drawn.X), MathF.Tau);
        turn = Math.Clamp(turn, -MaxSwing, MaxSwing);
        _bones[b] = SKMatrix.CreateRotation(turn, joint.X, joint.Y).PreConcat(_bones[b]);
    }

    /// <summary>Draws the figure with its ground point at x, y.</summary>
    public void Draw(SKCanvas canvas, float x, float y, float scale = 1, bool flip = false)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(flip ? -scale : scale, scale);

        // Parts overlap, so a see-through figure is drawn whole first and then faded as one picture.
        using var paint = new SKPaint();
        if (Alpha < 1)
        {
            paint.Color = SKColors.White.WithAlpha((byte)(255 * MathF.Max(0, Alpha)));
            canvas.SaveLayer(Extent, paint);
        }

        var place = canvas.TotalMatrix;
        for (int s = 0; s < _shown.Length; s++)
        {
            var color = _pose.AsSpan(_rig.SlotStart + s * FigureRig.PerSlot, FigureRig.PerSlot);
            if (color[0] <= 0 || FindPart(s) is not { } part) continue;

            var (bone, matrix) = (_rig.Bones[_rig.Slots[s].Bone], _bones[_rig.Slots[s].Bone]);
            if (_held.ContainsKey(s))
                matrix = matrix.PreConcat(SKMatrix.CreateTranslation(bone.At.X, bone.At.Y)).PreConcat(SKMatrix.CreateRotationDegrees(bone.Turn));
            paint.Color = SKColors.White.WithAlpha((byte)(255 * MathF.Min(1, color[0])));
            paint.ColorFilter = MakeFilter(color[1], color[2], color[3]);
            canvas.SetMatrix(place.PreConcat(matrix));
            canvas.DrawImage(part.Sheet, part.Source, part.Box, Smooth, paint);
        }
        if (Alpha < 1) canvas.Restore();
        canvas.Restore();
    }

    // No figure is drawn beyond this box; a fading layer need not be larger.
    private static readonly SKRect Extent = new(-320, -480, 320, 80);

    // Plain bilinear reading: on a software canvas, mipmaps made the same figure seven times slower.
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    private FigurePart? FindPart(int slot)
    {
        if (_held.TryGetValue(slot, out var held)) return held;
        if (_shown[slot] is not { } name) return null;
        return Look.Parts.GetValueOrDefault(name) ?? Look.Parts.GetValueOrDefault(_rig.Slots[slot].Name);
    }

    private SKColorFilter? MakeFilter(float red, float green, float blue)
    {
        if (Flash.Alpha == 0 && Tint == SKColors.White && red == 1 && green == 1 && blue == 1) return null;
        float flash = Flash.Alpha / 255f, keep = (1 - flash) / 255;
        return SKColorFilter.CreateColorMatrix([
            red * Tint.Red * keep, 0, 0, 0, Flash.Red / 255f * flash,
            0, green * Tint.Green * keep, 0, 0, Flash.Green / 255f * flash,
            0, 0, blue * Tint.Blue * keep, 0, Flash.Blue / 255f * flash,
            0, 0, 0, 1, 0]);
    }
}

internal static class PointMath
{
    public static SKPoint Times(this SKPoint p, float factor) => new(p.X * factor, p.Y * factor);
}
