using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>A figure on screen: plays its rig's animations with the parts of one look.</summary>
public sealed class Figure
{
    private const float MaxSwing = 0.6f; // radians a loose part may lag behind

    private readonly Dictionary<string, string> _held = [];
    private readonly SKPaint _paint = new();
    private FigureRig _rig = null!;
    private float[] _pose = [], _fadeFrom = [];
    private string?[] _shown = [];
    private SKMatrix[] _bones = [];
    private (SKPoint At, SKPoint Speed)[] _loose = [];
    private bool _posed, _fading;
    private int _started;
    private double _unposed; // seconds since the bones were last placed

    public Figure(FigureLook look)
    {
        Look = look;
        Track = new FigureTrack(look.Rig.FindClip);
        UseRig(look.Rig);
    }

    public FigureLook Look { get; private set; }
    public FigureTrack Track { get; }

    public float Alpha { get; set; } = 1;

    /// <summary>Multiplies every colour; white leaves the figure as drawn.</summary>
    public SKColor Tint { get; set; } = SKColors.White;

    /// <summary>Lifts the dark colours towards this one; black leaves the figure as drawn, white blanks it out.</summary>
    public SKColor Flash { get; set; } = SKColors.Black;

    /// <summary>Changes the clothes in the middle of a movement.</summary>
    public void Dress(FigureLook look)
    {
        Look = look;
        if (look.Rig == _rig) return;
        UseRig(look.Rig);
        Track.Rebind(look.Rig.FindClip);
    }

    private void UseRig(FigureRig rig)
    {
        _rig = rig;
        _pose = [.. rig.SetupPose];
        _fadeFrom = [.. rig.SetupPose];
        _shown = new string?[rig.Slots.Length];
        _bones = new SKMatrix[rig.Bones.Length];
        _loose = new (SKPoint, SKPoint)[rig.Bones.Length];
        Reset();
    }

    /// <summary>Stands as drawn until the next animation, without a soft passage into it.</summary>
    public void Reset()
    {
        _rig.SetupPose.CopyTo(_pose, 0);
        for (int s = 0; s < _shown.Length; s++) _shown[s] = _rig.Slots[s].Name;
        _posed = false;
    }

    /// <summary>Puts a thing such as "weapon/036" into a slot, its own origin on the bone; null takes it away.</summary>
    public void Attach(string slot, string? thing)
    {
        if (thing == null) _held.Remove(slot);
        else _held[slot] = thing;
    }

    /// <summary>What was put into a slot.</summary>
    public string? Attached(string slot) => _held.GetValueOrDefault(slot);

    /// <summary>Lets time pass; the bones follow when the figure is drawn.</summary>
    public void Advance(double seconds)
    {
        Track.Advance(seconds);
        _unposed += seconds;
    }

    private void Pose()
    {
        if (Track.Clip is { } clip)
        {
            if (_started != Track.Started) _pose.CopyTo(_fadeFrom, 0);
            _rig.SetupPose.CopyTo(_pose, 0);
            for (int s = 0; s < _shown.Length; s++) _shown[s] = _rig.Slots[s].Name;
            clip.Sample(Track.Time, _pose, _shown);
            if (_started != Track.Started) (_fading, _started) = (_posed, Track.Started);
            if (_fading) FadeIn(Track.Fade);
        }
        PlaceBones((float)Math.Min(_unposed, 0.25));
        (_posed, _unposed) = (true, 0);
    }

    private void FadeIn(float rest)
    {
        if (!(_fading = rest > 0)) return;
        for (int i = 0; i < _pose.Length; i++)
        {
            float way = _fadeFrom[i] - _pose[i];
            bool turn = i < _rig.SlotStart && i % FigureRig.PerBone == 0;
            _pose[i] += (turn ? MathF.IEEERemainder(way, 360) : way) * rest; // turns take the short way round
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
        if (!_posed) end = (goal, SKPoint.Empty);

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

    /// <summary>Draws the figure, its ground point on the canvas' origin.</summary>
    public void Draw(SKCanvas canvas)
    {
        var place = canvas.TotalMatrix;
        float pixels = MathF.Sqrt(MathF.Abs(place.ScaleX * place.ScaleY - place.SkewX * place.SkewY));
        if (Alpha <= 0 || pixels == 0 || Look.Draw(pixels) is not { } parts) return;
        Pose();

        // Parts overlap, so a see-through figure is drawn whole first and then faded as one picture.
        if (Alpha < 1)
        {
            _paint.ColorFilter = null;
            _paint.Color = SKColors.White.WithAlpha((byte)(255 * Alpha));
            canvas.SaveLayer(parts.Reach, _paint);
        }
        for (int s = 0; s < _shown.Length; s++)
        {
            var color = _pose.AsSpan(_rig.SlotStart + s * FigureRig.PerSlot, FigureRig.PerSlot);
            if (color[0] <= 0 || _shown[s] is not { } shown) continue;

            var slot = _rig.Slots[s];
            var matrix = _bones[slot.Bone];
            FigurePart? part;
            if (_held.Count > 0 && _held.TryGetValue(slot.Name, out var thing))
            {
                var bone = _rig.Bones[slot.Bone];
                part = Weapon.Find(Look.Folder, thing)?.Draw(pixels);
                matrix = matrix.PreConcat(SKMatrix.CreateTranslation(bone.At.X, bone.At.Y)).PreConcat(SKMatrix.CreateRotationDegrees(bone.Turn));
            }
            else part = parts[shown] ?? parts[slot.Name];
            if (part == null) continue;

            _paint.Color = SKColors.White.WithAlpha((byte)(255 * MathF.Min(1, color[0])));
            _paint.ColorFilter = ColourFilters.Find(color[1] * Tint.Red / 255, color[2] * Tint.Green / 255, color[3] * Tint.Blue / 255, Flash);
            canvas.SetMatrix(place.PreConcat(matrix));
            canvas.DrawImage(part.Sheet, part.Source, part.Box, Smooth, _paint);
        }
        canvas.SetMatrix(place);
        if (Alpha < 1) canvas.Restore();
    }

    // Plain bilinear reading: on a software canvas, mipmaps made the same figure seven times slower.
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);
}

internal static class PointMath
{
    public static SKPoint Times(this SKPoint p, float factor) => new(p.X * factor, p.Y * factor);
}
