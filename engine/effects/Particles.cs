using System.Numerics;
using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>
/// Small pictures that fly: a burst when <see cref="Play"/> is called, a steady stream with a <see cref="Rate"/>.
/// Ranges are written "from to"; directions in degrees, 0 right, 90 up. Particles stay where they flew when the node moves on.
/// </summary>
public sealed class Particles : Visual
{
    private const float Fading = 0.35f; // last share of a life

    private struct Speck
    {
        public Vector2 At, Speed;
        public float Age, Life, Turn, Spin, Size;
        public int Sprite;
    }

    private string[] _sprites = [];
    private PictureSheet? _sheet;
    private Speck[] _specks = [];
    private int _count;
    private float _owed;
    private double _seen;

    public string[] Sprites
    {
        get => _sprites;
        set => (_sprites, _sheet) = (value, null);
    }

    /// <summary>Where they start, from the node; <see cref="Visual.Size"/> is the box around that.</summary>
    public Vector2 Offset { get; set; }

    /// <summary>Specks of one burst.</summary>
    public int Burst { get; set; } = 12;

    /// <summary>Specks a second, as long as it is on.</summary>
    public float Rate { get; set; }

    public Vector2 Life { get; set; } = new(0.3f, 0.5f);
    public Vector2 Speed { get; set; } = new(100, 300);
    public Vector2 Direction { get; set; } = new(0, 360);
    public Vector2 Spin { get; set; }
    public Vector2 SpeckSize { get; set; } = new(16, 24);

    /// <summary>Size at the end of a life, as a share of that at its start.</summary>
    public float Growth { get; set; } = 0.3f;

    /// <summary>Units per second²; y up.</summary>
    public Vector2 Pull { get; set; }

    /// <summary>Share of the speed that the air takes in a second.</summary>
    public float Drag { get; set; }

    /// <summary>Points along their way instead of turning.</summary>
    public bool Pointed { get; set; }

    /// <summary>Starts with a stream already on its way.</summary>
    public bool Warm { get; set; }

    /// <summary>Runs on real time, for pop-ups that stop the game.</summary>
    public bool RealTime { get; set; }

    public bool Playing
    {
        get
        {
            Update();
            return _count > 0;
        }
    }

    public void Play() => Play(Burst);

    public void Play(int specks)
    {
        Update();
        for (int i = 0; i < specks; i++) Add(0);
    }

    /// <summary>Plays at a place of the world.</summary>
    public void PlayAt(float x, float y)
    {
        Node.WorldPlace = Node.WorldPlace with { X = x, Y = y };
        Play();
    }

    protected internal override void Start()
    {
        _seen = Now;
        if (!Warm) return;
        int steady = (int)(Rate * (Life.X + Life.Y) / 2);
        for (int i = 0; i < steady; i++) Add(System.Random.Shared.NextSingle() * Life.Y);
    }

    private double Now => RealTime ? Time.Real : Time.Now;

    // What only decorates must not use up the game's own random numbers.
    private static float Between(Vector2 range) => float.Lerp(range.X, range.Y, System.Random.Shared.NextSingle());

    private void Add(float age)
    {
        if (_count == _specks.Length) Array.Resize(ref _specks, Math.Max(32, _specks.Length * 2));
        var (sin, cos) = MathF.SinCos(Between(Direction) * MathF.PI / 180);
        var centre = Node.WorldPlace;
        var at = new Vector2(centre.X, centre.Y) + Offset + new Vector2(Between(new(-Size.X / 2, Size.X / 2)), Between(new(-Size.Y / 2, Size.Y / 2)));
        var speck = new Speck
        {
            Speed = new Vector2(cos, sin) * Between(Speed), Life = Between(Life), Size = Between(SpeckSize),
            Turn = Spin == Vector2.Zero ? 0 : Between(new(0, 360)), Spin = Between(Spin), Sprite = System.Random.Shared.Next(Math.Max(1, Sprites.Length)),
        };
        speck.At = at;
        if (age > 0) Move(ref speck, Math.Min(age, speck.Life * 0.95f));
        _specks[_count++] = speck;
    }

    private void Move(ref Speck speck, float seconds)
    {
        speck.Age += seconds;
        speck.Speed = (speck.Speed + Pull * seconds) * MathF.Exp(-Drag * seconds);
        speck.At += speck.Speed * seconds;
        speck.Turn += speck.Spin * seconds;
    }

    private void Update()
    {
        double passed = Now - _seen;
        _seen = Now;
        if (passed <= 0) return;
        // Nobody looked for a while: a burst is over, and a stream goes on as if it had only just been seen.
        if (passed > Life.Y && Rate <= 0) _count = 0;
        float seconds = (float)Math.Min(passed, 0.25);
        for (int i = _count - 1; i >= 0; i--)
        {
            Move(ref _specks[i], seconds);
            if (_specks[i].Age >= _specks[i].Life) _specks[i] = _specks[--_count];
        }
        if (Rate <= 0) return;
        for (_owed += Rate * seconds; _owed >= 1; _owed--) Add(0);
    }

    protected internal override void Draw(SKCanvas canvas, in Brush brush)
    {
        Update();
        if (_sprites.Length == 0 || _count == 0) return;
        _sheet ??= PictureSheet.Of(_sprites);
        var place = canvas.TotalMatrix;
        var origin = Node.WorldPlace;
        for (int i = 0; i < _count; i++)
        {
            ref var speck = ref _specks[i];
            float age = speck.Age / speck.Life, size = speck.Size * float.Lerp(1, Growth, age);
            string sprite = _sprites[speck.Sprite];
            float scale = size / Pictures.Size(sprite).Width;
            float turn = Pointed ? -MathF.Atan2(speck.Speed.Y, speck.Speed.X) * 180 / MathF.PI : speck.Turn;
            var matrix = place.PreConcat(SKMatrix.CreateTranslation(speck.At.X - origin.X, origin.Y - speck.At.Y));
            if (turn != 0) matrix = matrix.PreConcat(SKMatrix.CreateRotationDegrees(turn));
            canvas.SetMatrix(matrix.PreConcat(SKMatrix.CreateScale(scale, scale)));
            _sheet.Draw(canvas, sprite, brush.FleetingScale * scale, Alpha * brush.Alpha * MathF.Min(1, (1 - age) / Fading), Colour);
        }
        canvas.SetMatrix(place);
    }
}
