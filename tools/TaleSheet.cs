/*
 * Plays one scene, or the prologue, in a rehearsed game world and tiles pictures of it into a
 * single PNG. The constructor does the playing: it reads the options, builds the world, and lets
 * Play or PlayPrologue step through while Shoot adds named pictures to _shots. Save then cuts that
 * list to the wanted range and draws the sheet. Time is the world's own, read from
 * _world.Time.Real, so the waits and the distances between pictures are in its seconds.
 */
using System.Globalization;
using AshenBloom.Engine;
using AshenBloom.Game;
using SkiaSharp;

namespace AshenBloom.Tools;

/// <summary>Plays a scene and draws it as a sheet of pictures, so that it can be directed.</summary>
internal sealed class TaleSheet
{
    public const string Help = """
        story shots 22 [7 | 7-9] [-o out.png]   a scene, or some of its steps, as pictures: one when a step has played, more of a long one
        story shots prologue [-o out.png]       a new game's beginning; the fight is fought
              --language CHINA
              --every 0.2           seconds between two pictures of a step (0.7)
              --after 2             go on for so long after the scene's end (0)
              --scale 0.6           size of a picture
              --columns 6
              --pictures 9-16       only these, counted from 1
              --whole               with the black bar below
        """;

    /// <summary>
    /// How much of the canvas's height a picture shows without --whole, before scaling: at scale
    /// 0.6 it is 462 pixels.
    /// </summary>
    private const float Above = 770;
    /// <summary>
    /// Seconds: the longest wait for a step to fall silent, the run before a step's picture, and
    /// the least time between two taps.
    /// </summary>
    private const double Typing = 4, Settling = 0.4, Tapping = 0.3;

    private readonly List<(SKImage Picture, string Name)> _shots = [];
    private readonly Dictionary<string, string> _options = [];
    private readonly World _world;
    private readonly SKSurface _surface;
    private readonly float _scale, _height;

    public static void Run(string[] args) => new TaleSheet(args).Save();

    private string Option(string name, string otherwise) => _options.GetValueOrDefault(name, otherwise);

    /// <summary>
    /// Read without regard to the computer's language, so that "0.6" means the same where a comma
    /// is usual.
    /// </summary>
    private double Number(string name, double otherwise) => _options.TryGetValue(name, out string? text) ? double.Parse(text, CultureInfo.InvariantCulture) : otherwise;

    private TaleSheet(string[] args)
    {
        int from = 1, to = int.MaxValue;
        for (int i = 1; i < args.Length; i++)
        {
            // Only --whole stands alone; any other option takes the next argument, whatever it
            // looks like. If there is none, the option itself was the last argument, which is why
            // args[^1] names it.
            if (args[i] == "--whole") _options[args[i]] = "";
            else if (args[i].StartsWith('-')) _options[args[i]] = ++i < args.Length ? args[i] : throw new ArgumentException($"{args[^1]} lacks its value.");
            else
            {
                // "7-9" gives the first and last step. "7" gives a single number that serves as
                // both, so just that step is shown.
                int[] steps = [.. args[i].Split('-').Select(TaleCommand.Number)];
                (from, to) = (steps[0], steps[^1]);
            }
        }
        // 0 stands for the prologue from here on; other scenes must be known to the book.
        int stage = args[0] == "prologue" ? 0 : TaleCommand.Stage(args[0]);
        _scale = (float)Number("--scale", 0.6);
        _height = _options.ContainsKey("--whole") ? Canvas.Height : Above;

        var store = new PreferenceStore();
        // The language goes into the store before the world is created from it.
        store.Set("LANGUAGE_STRING", Texts.LanguageCode(Option("--language", StoryBook.Home)));
        _world = GameWorld.Create(GameWorld.FindFolder(), store, seed: 1);
        _world.Log.Written += line =>
        {
            if (line.StartsWith("Error", StringComparison.Ordinal)) Console.Error.WriteLine(line);
        };
        // Has the canvas's full height even without --whole; the lower part is cut off only when
        // Save lays out the sheet.
        _surface = SKSurface.Create(new SKImageInfo((int)(Canvas.Width * _scale), (int)(Canvas.Height * _scale)));
        var scene = new Rehearsal(_world);
        if (stage == 0) PlayPrologue(scene);
        else
        {
            scene.Open(stage);
            scene.Begin(stage);
            Play(scene, from, to);
        }
    }

    private void Play(Rehearsal scene, int from, int to)
    {
        double every = Number("--every", 0.7);
        for (int step = 1; !scene.IsOver && step <= to; step++)
        {
            // Steps before the first wanted one are played as well, without pictures, since the
            // scene has to pass through them.
            bool wanted = step >= from;
            // When the next picture within this step is due. A step that can go on before then
            // gets only its closing picture.
            double next = _world.Time.Real + every;
            scene.Until(() =>
            {
                if (scene.CanGoOn || scene.IsOver) return true;
                if (wanted && _world.Time.Real >= next)
                {
                    next += every;
                    Shoot($"{step} ...");
                }
                return false;
            });
            if (scene.IsOver) break;
            if (wanted)
            {
                // The limit of 4 seconds counts from before the settling. A step that falls silent
                // sooner is pictured at once, and one that does not is pictured anyway.
                double end = _world.Time.Real + Typing;
                scene.Run(Settling);
                scene.Until(() => _world.Time.Real > end || event_script.instance.silent);
                Shoot($"{step}");
            }
            scene.Next();
        }
        // Takes whole intervals until the time is used up: 2 seconds at 0.7 give three pictures,
        // the last at 2.1.
        for (double after = Number("--after", 0); after > 0; after -= every)
        {
            scene.Run(every);
            Shoot("end");
        }
    }

    private void PlayPrologue(Rehearsal scene)
    {
        double every = Number("--every", 0.7), next = every, tap = 0;
        scene.Prologue(
            read: step =>
            {
                scene.Run(Settling);
                Shoot(step);
                // Counts the interval from the picture just taken, so that the play callback does
                // not add another right behind it.
                next = _world.Time.Real + every;
            },
            play: () =>
            {
                // Taps only once the scene is over and command_start is set, and then at most
                // every 0.3 seconds; this is how the fight gets fought.
                if (scene.IsOver && game_manager.command_start && _world.Time.Real > tap)
                {
                    tap = _world.Time.Real + Tapping;
                    Rehearsal.TapRight();
                }
                if (_world.Time.Real < next) return;
                next += every;
                Shoot($"{game_manager.intro_chk} ...");
            });
        scene.Run(1);
        Shoot("end");
    }

    private void Shoot(string name)
    {
        _world.Draw(_surface.Canvas, (int)(Canvas.Width * _scale), (int)(Canvas.Height * _scale));
        // The surface is drawn over for each picture, but a snapshot keeps what it showed when it
        // was taken.
        _shots.Add((_surface.Snapshot(), name));
    }

    private void Save()
    {
        if (Option("--pictures", "").Split('-') is [var first, var last])
        {
            // "9-16" gives from 8 and count 8: the first eight pictures go, then all behind the
            // eight that follow. Math.Min and Math.Max keep both cuts inside the list when it is
            // shorter.
            int from = int.Parse(first) - 1, count = int.Parse(last) - from;
            _shots.RemoveRange(0, Math.Min(from, _shots.Count));
            _shots.RemoveRange(Math.Min(count, _shots.Count), Math.Max(0, _shots.Count - count));
        }
        if (_shots.Count == 0) throw new ArgumentException("There is no such step or picture.");
        int columns = Math.Min(_shots.Count, (int)Number("--columns", 6));
        int width = (int)(Canvas.Width * _scale), height = (int)(_height * _scale);
        // The number of rows is rounded up: 8 pictures in 3 columns give (8 + 2) / 3 = 3 rows.
        using var sheet = new SKBitmap(columns * width, (_shots.Count + columns - 1) / columns * height);
        using var canvas = new SKCanvas(sheet);
        using var font = new SKFont(SKTypeface.FromFamilyName("DejaVu Sans", SKFontStyle.Bold), 15);
        using var ink = new SKPaint { Color = SKColors.White, IsAntialias = true };
        using var shade = new SKPaint { Color = new SKColor(0, 0, 0, 160) };
        for (int i = 0; i < _shots.Count; i++)
        {
            var place = SKRect.Create(i % columns * width, i / columns * height, width, height);
            canvas.Save();
            // Keeps the part below the wanted height, and a name wider than its picture, out of
            // the neighbouring places.
            canvas.ClipRect(place);
            canvas.DrawImage(_shots[i].Picture, place.Left, place.Top, new SKSamplingOptions(SKFilterMode.Linear));
            canvas.DrawRect(place.Left, place.Top, font.MeasureText(_shots[i].Name) + 10, 22, shade);
            canvas.DrawText(_shots[i].Name, place.Left + 5, place.Top + 16, SKTextAlign.Left, font, ink);
            canvas.Restore();
        }
        string path = Option("-o", "out.png");
        using var file = File.Create(path);
        sheet.Encode(file, SKEncodedImageFormat.Png, 90);
        Console.WriteLine($"{path}: {sheet.Width} x {sheet.Height}, {_shots.Count} pictures");
    }
}
