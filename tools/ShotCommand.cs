/*
 * Plays a scene without a window and saves what it looks like as PNG. Run fills the store with
 * saved values, creates the world from it, opens the scene, and then lets Do carry out the actions
 * in the order given. Actions move time on by ticks of one fixed frame, so the same options give
 * the same steps. Sound, list and pictures follow at the end, even after an action has failed; the
 * exit code then tells of the error.
 */
using System.Globalization;
using AshenBloom.Engine;
using AshenBloom.Game;
using SkiaSharp;

namespace AshenBloom.Tools;

/// <summary>Runs a scene without a window, does what it is told, and draws pictures of it.</summary>
internal sealed class ShotCommand
{
    /// <summary>
    /// Read looks options up in this text, so it also decides what is accepted: a new option must
    /// stand here with a space after it, and one without a value must be in Switches as well.
    /// </summary>
    public const string Help = """
        shot SCENE [options and actions, in the order in which they happen] [-o out.png]
          before the scene opens
              --save FILE           start from this save (only read)
              --set KEY=VALUE       change a saved value; INTRO_CHK=0 begins with the prologue, which is else over
              --language CHINA      any of the game's language codes
              --size 720x1280       size of the picture
              --seed 1              of the random numbers
              --fps 60
              --developer           with developer controls
              --sound FILE          also record what is heard, as .wav, and tell how loud it is each second
          then, each a step
              --press sword_btn     tap an object by its name
              --show abyss_pop_obj  switch an object on as it stands in its scene
              --tap 100,-200        tap a place; the middle is 0,0 and y runs up
              --drag 0,0,0,300      press, move in a quarter of a second, release
              --key Left            Left Right Up Down Back Enter Erase
              --type TEXT
              --wait 0.5            let time pass, in seconds
              --taps 10             from now on fight: this many right commands a second
              --to FILE             a picture of this moment
          at the end
              --every 0.1 --frames 12   a strip of pictures instead of one
              --languages           this moment in every language, side by side
              --crop X,Y,W,H        only this part, in canvas units from its middle
              -o FILE               out.png if not given
              --list                all named objects that show, with place, control and text
              --log                 all of the game's log, not only faults
        """;

    private const int MostFaults = 3;

    private readonly World _world;
    private readonly SKSizeI _size;
    private readonly double _frame;
    /// <summary>
    /// Taps per second, where 0 means no fighting, and the world time from which the next one is
    /// due.
    /// </summary>
    private double _taps, _nextTap;
    private readonly SKRect? _crop;

    public static void Run(string[] args)
    {
        if (args.Length == 0 || args[0].StartsWith('-'))
        {
            Console.WriteLine(Help);
            return;
        }
        var options = Read(args[1..]);
        // The last occurrence wins. When there is none, the default pair has a null value and the
        // fallback is used.
        string One(string name, string otherwise) => options.LastOrDefault(o => o.Name == name).Value ?? otherwise;
        bool Has(string name) => options.Any(o => o.Name == name);

        var store = new PreferenceStore();
        // Set ahead of the loop, so that a --set INTRO_CHK=0 can still override it.
        if (!Has("--save")) store.Set("INTRO_CHK", 100);
        // The order given matters: a --set after a --save changes the loaded value, and SetValue
        // can then see what kind of value is stored.
        foreach (var (name, value) in options)
        {
            if (name == "--save") store.Import(File.ReadAllText(value));
            else if (name == "--set") SetValue(store, value);
            else if (name == "--language") store.Set("LANGUAGE_STRING", Texts.LanguageCode(value));
        }
        int? seed = Has("--seed") ? int.Parse(One("--seed", "")) : null;
        var world = GameWorld.Create(GameWorld.FindFolder(), store, seed);
        world.Developer = Has("--developer");
        // Created before the scene opens, so that its first tick is heard too.
        var recording = Has("--sound") ? new Recording(world) : null;
        bool all = Has("--log");
        int errors = 0, faults = 0;
        world.Log.Written += line =>
        {
            bool error = line.StartsWith("Error", StringComparison.Ordinal), fault = line.StartsWith("Scene ", StringComparison.Ordinal);
            if (error) errors++;
            if (fault) faults++;
            // Errors are always shown and are what makes the exit code 1. Faults of the scene show
            // only three times unless --log is given, because they can repeat with each frame; the
            // rest are counted and told at the end.
            if (error || all || (fault && faults <= MostFaults)) Console.Error.WriteLine(line);
        };

        var size = Numbers(One("--size", "720x1280"));
        var shot = new ShotCommand(world, new SKSizeI((int)size[0], (int)size[1]), 1 / double.Parse(One("--fps", "60"), CultureInfo.InvariantCulture), Has("--crop") ? Crop(One("--crop", "")) : null);
        try
        {
            world.Open(args[0]);
            world.Tick(0);
            // The whole list goes through Do, which passes over options of the setup and the end.
            // An exception skips the remaining actions.
            foreach (var (name, value) in options) shot.Do(name, value);
        }
        catch (Exception e)
        {
            // The picture of the moment before tells more than the error alone.
            Console.Error.WriteLine(e is ArgumentException { ParamName: null } ? e.Message : e);
            // Counted like a logged error, so the exit code is 1 although the picture is still
            // drawn.
            errors++;
        }
        if (faults > MostFaults && !all) Console.Error.WriteLine($"{faults - MostFaults} more faults in the scene; --log tells all.");
        // Written before the pictures, so the time that a strip of frames lets pass is not in the
        // sound.
        recording?.Write(One("--sound", ""));
        if (Has("--list")) shot.List();
        double every = double.Parse(One("--every", "0.1"), CultureInfo.InvariantCulture);
        if (Has("--languages")) shot.Draw(One("-o", "out.png"), Texts.Languages.Length, i => shot.Speak(Texts.Languages[i]), across: 1800);
        else shot.Draw(One("-o", "out.png"), int.Parse(One("--frames", "1")), i => shot.Pass(i > 0 ? every : 0));
        Environment.ExitCode = errors > 0 ? 1 : 0;
    }

    private ShotCommand(World world, SKSizeI size, double frame, SKRect? crop) => (_world, _size, _frame, _crop) = (world, size, frame, crop);

    private static readonly string[] Switches = ["--list", "--log", "--developer", "--languages"];

    private static List<(string Name, string Value)> Read(string[] args)
    {
        var options = new List<(string, string)>();
        for (int i = 0; i < args.Length; i++)
        {
            // The added space demands the end of the word, so --frame is refused though --frames
            // is known.
            if (!Help.Contains(args[i] + " ", StringComparison.Ordinal) || !args[i].StartsWith('-')) throw new ArgumentException($"What is \"{args[i]}\"? Without arguments, shot tells what it can do.");
            if (Switches.Contains(args[i])) options.Add((args[i], ""));
            else if (i + 1 < args.Length) options.Add((args[i], args[++i]));
            else throw new ArgumentException($"{args[i]} needs a value.");
        }
        return options;
    }

    /// <summary>
    /// Splits at commas and at x alike, so 720x1280 gives two numbers and 0,0,0,300 four. The
    /// decimal mark is a point whatever the system's language.
    /// </summary>
    private static float[] Numbers(string text) => [.. text.Split(',', 'x').Select(n => float.Parse(n, CultureInfo.InvariantCulture))];

    private static SKRect Crop(string text)
    {
        var n = Numbers(text);
        // Turns a middle with y running up into a left and top edge with y running down:
        // 100,200,50,40 becomes left 75, top -220.
        return SKRect.Create(n[0] - n[2] / 2, -n[1] - n[3] / 2, n[2], n[3]);
    }

    private static void SetValue(PreferenceStore store, string text)
    {
        // No equals sign gives -1 and an empty key gives 0; both are refused. An empty value is
        // allowed, and further equals signs belong to the value.
        if (text.IndexOf('=') is var end && end < 1) throw new ArgumentException($"--set wants KEY=VALUE, not \"{text}\".");
        string key = text[..end], value = text[(end + 1)..];
        // A key known as text, by its declared kind or by what is stored, keeps its digits as a
        // string. For other keys a whole number is stored as a number, and the rest as text.
        bool asText = SavedKeys.All.FirstOrDefault(k => k.Names.Contains(key))?.Kind == typeof(string) || store.Get(key) is string;
        if (!asText && int.TryParse(value, CultureInfo.InvariantCulture, out int whole)) store.Set(key, whole);
        else store.Set(key, value);
    }

    private void Do(string action, string value)
    {
        switch (action)
        {
            case "--wait": Pass(double.Parse(value, CultureInfo.InvariantCulture)); break;
            case "--press": Press(value); break;
            case "--show":
                // Climbs to the root, because an object under a parent that is switched off would
                // still not show.
                for (var node = Named(value); node != null; node = node.Parent) node.Active = true;
                break;
            case "--tap":
                var at = Numbers(value);
                Tap(at[0], at[1]);
                break;
            case "--drag": Drag(Numbers(value)); break;
            case "--key":
                // The tick between down and up lets the game see the key held for one frame.
                _world.Keys.Down(Enum.Parse<Key>(value, ignoreCase: true));
                _world.Tick(_frame);
                _world.Keys.Up(Enum.Parse<Key>(value, ignoreCase: true));
                break;
            case "--type":
                _world.Keys.Type(value);
                _world.Tick(_frame);
                break;
            // Only sets the pace. The taps themselves happen in Pass, so a --wait has to follow;
            // the 0 makes the first one due at once.
            case "--taps": (_taps, _nextTap) = (double.Parse(value, CultureInfo.InvariantCulture), 0); break;
            case "--to": Draw(value, 1, _ => { }); break;
        }
    }

    private void Pass(double seconds)
    {
        // The small tolerance keeps rounding from adding a frame: half a second at 60 frames is 30
        // ticks, even if the sum ends a hair below 0.5.
        for (double passed = 0; passed < seconds - 1e-9; passed += _frame)
        {
            if (_taps > 0 && _world.Time.Real >= _nextTap)
            {
                // A tap is never scheduled in the past, so a pace faster than the frames does not
                // pile up; at most one falls in each frame.
                _nextTap = Math.Max(_nextTap + 1 / _taps, _world.Time.Real);
                TapCommand(_world);
            }
            _world.Tick(_frame);
        }
    }

    // Answers the arrow at the marker, or the one whose turn it is in a boss's command attack.
    internal static void TapCommand(World world)
    {
        int arrow = game_manager.command_attack_step;
        // The instance is only touched during a command attack. In both cases 0 means left and any
        // other number right.
        int side = arrow > 0 ? game_manager.instance.command_attack_what[arrow] : game_manager.command_now_num;
        world.Keys.Down(side == 0 ? Key.Left : Key.Right);
        world.Keys.Up(side == 0 ? Key.Left : Key.Right);
    }

    private void Tap(float x, float y)
    {
        _world.Tap(x, y);
        _world.Tick(_frame);
    }

    private void Drag(float[] way)
    {
        // Fifteen frames, a quarter of a second at 60 a second; another --fps changes how long the
        // drag lasts.
        const int steps = 15;
        _world.Pointer(PointerAct.Down, way[0], way[1]);
        for (int i = 1; i <= steps; i++)
        {
            _world.Tick(_frame);
            _world.Pointer(PointerAct.Move, float.Lerp(way[0], way[2], i / (float)steps), float.Lerp(way[1], way[3], i / (float)steps));
        }
        // The last move lands exactly on the end point, and this tick lets the game see it there
        // before the release.
        _world.Tick(_frame);
        _world.Pointer(PointerAct.Up, way[2], way[3]);
        _world.Tick(_frame);
    }

    private Node Named(string name) =>
        _world.Root.Find(name) ?? throw new ArgumentException($"There is no object \"{name}\"; --list shows what there is.");

    private void Press(string name)
    {
        var found = _world.Root.Tree().Where(n => n.Name == name).ToList();
        // Several objects can share a name, so a visible one with a control comes first. Failing
        // that, Named takes what the tree finds, or throws.
        var node = found.Find(n => n.Shown && n.Get<Control>() != null) ?? Named(name);
        if (!node.Shown) throw new ArgumentException($"\"{name}\" is hidden.");
        var at = _world.OnCanvas(node);
        var control = node.Get<Control>();
        // A tap reaches whatever control lies at that place, so it is used only if that is the
        // wanted one. Otherwise a button is pressed directly, with a note, since a tap would go to
        // the one covering it.
        if (_world.ControlAt(at) is var hit && hit != control)
        {
            // Lists keep most of their rows outside the picture.
            Console.Error.WriteLine($"\"{name}\" is covered by {(hit == null ? "nothing, but out of reach" : hit.Node)}; pressed all the same.");
            (control as Button)?.Press();
            _world.Tick(_frame);
        }
        else Tap(at.X, at.Y);
    }

    private void List()
    {
        foreach (var node in _world.Root.Tree().Where(n => n.Shown))
        {
            int depth = 0;
            for (var above = node.Parent; above != null; above = above.Parent) depth++;
            var at = _world.OnCanvas(node);
            var parts = node.Components.Select(c => c.GetType().Name);
            // Reads a Text property by name from whichever component has one, and takes the first
            // that is not null. Line breaks are written out so that each object stays on one line.
            string text = node.Components.Select(c => c.GetType().GetProperty("Text")?.GetValue(c) as string).FirstOrDefault(t => t != null) is { } t ? $" \"{t.ReplaceLineEndings("\\n")}\"" : "";
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{new string(' ', depth * 2)}{node.Name}  {at.X:0},{at.Y:0}  {string.Join(' ', parts)}{text}"));
        }
    }

    private void Speak(string language)
    {
        // What EGYPT lacks shows as it would in a game that begins with it.
        text_script.language_string = Texts.First;
        // Fills all texts in the first language, then the wanted one goes over them, so a missing
        // text keeps the first language and not that of the previous picture.
        _world.FillTexts();
        if (text_script.instance is { } texts) texts.fill(language);
        else
        {
            text_script.language_string = language;
            _world.FillTexts();
        }
        // What a panel makes of several texts is written when it opens.
        foreach (var panel in home_ui_script.panels)
            if (_world.Root.Find(panel.Object) is { Shown: true }) panel.Fill?.Invoke();
    }

    private void Draw(string path, int frames, Action<int> before, int across = 4000)
    {
        // The crop is given in canvas units and becomes pixels through Scale; without one, each
        // frame is the full size.
        var area = _crop is { } crop ? new SKSizeI((int)(crop.Width * Scale), (int)(crop.Height * Scale)) : _size;
        // As many columns as fit into the width allowed, but at least one: frames 720 wide give 5
        // columns within 4000 and 2 within 1800. Twelve frames in 5 columns make 3 rows.
        int columns = Math.Min(frames, Math.Max(1, across / area.Width));
        using var strip = new SKBitmap(area.Width * columns, area.Height * ((frames + columns - 1) / columns));
        using var target = new SKCanvas(strip);
        using var surface = SKSurface.Create(new SKImageInfo(_size.Width, _size.Height));
        for (int i = 0; i < frames; i++)
        {
            // Changes the world first, by time or by language, so the picture shows the result.
            before(i);
            _world.Draw(surface.Canvas, _size.Width, _size.Height);
            float left = i % columns * area.Width, top = i / columns * area.Height;
            target.Save();
            target.ClipRect(SKRect.Create(left, top, area.Width, area.Height));
            // The crop counts from the middle, so half the size is added to find its corner. At
            // 720 wide and scale 1, a left edge of -50 moves the frame by -310, which brings pixel
            // 310 to the edge. The clip was set before this and stays on the frame's place in the
            // strip.
            if (_crop is { } part) target.Translate(-_size.Width / 2f - part.Left * Scale, -_size.Height / 2f - part.Top * Scale);
            surface.Draw(target, left, top, null);
            target.Restore();
        }
        using var file = File.Create(path);
        strip.Encode(file, SKEncodedImageFormat.Png, 90);
        Console.WriteLine($"{path}: {strip.Width} x {strip.Height}");
    }

    /// <summary>
    /// Pixels per canvas unit, from the width of the box that the canvas gets in a picture of this
    /// size.
    /// </summary>
    private float Scale => _world.CanvasBox(_size.Width, _size.Height).Width / Canvas.Width;
}
