/*
 * Turns the words after the command into PNG contact sheets. Run picks a sheet by the shape of its
 * arguments; a sheet sizes its bitmap from the number of things to show, places them in a grid by
 * remainder and quotient, and hands the result to Save. Figures go through Draw, after being
 * reset, given an animation and advanced to the wanted moment. The languages sheet is passed on to
 * ShotCommand instead.
 */
using System.Globalization;
using AshenBloom.Engine;
using SkiaSharp;

namespace AshenBloom.Tools;

/// <summary>Draws the contact sheets by which figures, animations and weapons are judged.</summary>
internal static class SheetCommand
{
    public const string Help = """
        sheet looks  tavish.soldier,boss_2.golem out.png [width]  looks side by side, large and at game size
        sheet faces  tavish.soldier,boss_2.golem out.png     the round portraits
        sheet figure tavish.soldier out.png [options]        every animation, a row each
              --play run,attack_1   only these animations
              --columns 8           moments from start to end
              --scale 0.55          size of the figure
              --cell 210x200        size of a cell
              --weapon "Ember Leaf" held in the hand, by name or number
        sheet swords out.png [from to]                       weapons, whole and broken
        sheet languages play --press menu_battle --wait 2 -o out.png   a screen in every language; see shot
        sheet hands out.png                                  the hero with every weapon, at rest, running, striking
        """;

    private static readonly string Folder = Assets.File("figures");
    private static readonly SKFont Label = new(SKTypeface.FromFamilyName("DejaVu Sans"), 12);
    private static readonly SKColor Ink = SKColor.Parse("#2A1E33");

    /// <summary>
    /// The patterns match the number of words too, so one word too many or too few ends at the
    /// help. Only figure and languages accept a tail of any length.
    /// </summary>
    public static void Run(string[] args)
    {
        switch (args)
        {
            case ["looks", var names, var path]: DrawLooks(names.Split(','), path, 250); break;
            case ["looks", var names, var path, var width]: DrawLooks(names.Split(','), path, int.Parse(width)); break;
            case ["faces", var names, var path]: DrawFaces(names.Split(','), path); break;
            case ["figure", var name, var path, .. var options]: DrawFigure(name, path, options); break;
            // The upper end is cut to the number of weapons in DrawSwords, so this means all of
            // them.
            case ["swords", var path]: DrawSwords(path, 0, int.MaxValue); break;
            case ["swords", var path, var from, var to]: DrawSwords(path, int.Parse(from), int.Parse(to)); break;
            // The added switch makes ShotCommand draw one picture per language. With no scene
            // given, that switch becomes its first word and it prints its own help.
            case ["languages", .. var shot]: ShotCommand.Run([.. shot, "--languages"]); break;
            case ["hands", var path]: DrawHands(path); break;
            default: Console.WriteLine(Help); break;
        }
    }

    /// <summary>
    /// Puts the figure's origin at x, y in picture pixels. The move must come before the scaling,
    /// or x and y would shrink along with the figure. Save and Restore keep both from leaking into
    /// the next drawing.
    /// </summary>
    private static void Draw(Figure figure, SKCanvas canvas, float x, float y, float scale)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(scale);
        figure.Draw(canvas);
        canvas.Restore();
    }

    private static void Save(SKBitmap picture, string path)
    {
        // An existing picture at this path is replaced.
        using var file = File.Create(path);
        picture.Encode(file, SKEncodedImageFormat.Png, 90);
        Console.WriteLine($"{path}: {picture.Width} x {picture.Height}");
    }

    private static void DrawLooks(string[] names, string path, int width)
    {
        using var picture = new SKBitmap(width * names.Length, 520);
        using var canvas = new SKCanvas(picture);
        using var paint = new SKPaint { Shader = SKShader.CreateLinearGradient(new(0, 0), new(0, 520), [SKColor.Parse("#5B6FA8"), SKColor.Parse("#F3B27A")], SKShaderTileMode.Clamp) };
        canvas.DrawRect(0, 0, picture.Width, 520, paint);
        // A shader takes the place of the paint's colour, so it has to go before the flat floor
        // bands can be drawn.
        paint.Shader = null;
        paint.Color = SKColor.Parse("#6E6478");
        canvas.DrawRect(0, 340, picture.Width, 32, paint);
        canvas.DrawRect(0, 496, picture.Width, 24, paint);
        for (int i = 0; i < names.Length; i++)
        {
            var figure = new Figure(FigureLook.Find(Folder, names[i]));
            // The feet stand inside the two floor bands: 352 lies in 340 to 372, and 504 below
            // lies in 496 to 520. Half a column is added to centre the figure, so at width 250 the
            // second one stands at 375.
            Draw(figure, canvas, (i + 0.5f) * width, 352, 0.75f);
            Draw(figure, canvas, (i + 0.5f) * width, 504, 0.3f);
        }
        Save(picture, path);
    }

    private static void DrawFaces(string[] names, string path)
    {
        // Ten faces a row, with the rows rounded up: 11 names give (11 + 9) / 10 = 2 rows, 260
        // pixels high. The width stays 1300 even for a single face.
        using var picture = new SKBitmap(10 * 130, (names.Length + 9) / 10 * 130);
        using var canvas = new SKCanvas(picture);
        canvas.Clear(SKColor.Parse("#7D667F"));
        // Column is the remainder and row the quotient: index 12 goes to column 2, row 1, at 265,
        // 135 with the margin of 5.
        for (int i = 0; i < names.Length; i++)
            Pictures.Draw(canvas, "faces/" + names[i], SKRect.Create(i % 10 * 130 + 5, i / 10 * 130 + 5, 120, 120), "");
        Save(picture, path);
    }

    private static void DrawFigure(string name, string path, string[] options)
    {
        // The value is the word right after the key, and the first occurrence counts. Words that
        // match no key are passed over without a message.
        string Option(string key, string otherwise) => Array.IndexOf(options, key) is >= 0 and var at ? options[at + 1] : otherwise;
        float scale = float.Parse(Option("--scale", "0.55"), CultureInfo.InvariantCulture);
        int columns = int.Parse(Option("--columns", "8"));
        int[] cell = [.. Option("--cell", "210x200").Split('x').Select(int.Parse)];
        string weapon = Option("--weapon", "");

        var figure = new Figure(FigureLook.Find(Folder, name));
        // Without --play the rows are all of the rig's clips. Chosen names are checked here,
        // before any drawing, so a misspelt one stops the command with its name and leaves no
        // picture.
        string[] animations = Option("--play", "") is { Length: > 0 } chosen ? chosen.Split(',') : [.. figure.Look.Rig.Clips.Keys];
        if (animations.FirstOrDefault(a => !figure.Look.Rig.Clips.ContainsKey(a)) is { } unknown)
            throw new ArgumentException($"{name} has no animation \"{unknown}\".");
        if (weapon != "") figure.Attach("weapon", FindWeapon(weapon).Look.Hand);

        const int left = 80;
        int width = cell[0], height = cell[1];
        using var picture = new SKBitmap(left + columns * width, animations.Length * height);
        using var canvas = new SKCanvas(picture);
        using var paint = new SKPaint { IsAntialias = true };
        for (int row = 0; row < animations.Length; row++)
        {
            // The floor strip is the lowest 18 pixels of the row, and the feet are set 6 pixels
            // into it. With cells 200 high, the first row has its ground at 182 and the feet at
            // 188.
            float ground = (row + 1) * height - 18;
            paint.Color = SKColor.Parse(row % 2 == 0 ? "#A795AE" : "#9C8AA4");
            canvas.DrawRect(0, row * height, picture.Width, height, paint);
            paint.Color = SKColor.Parse("#8A7893");
            canvas.DrawRect(0, ground, picture.Width, 18, paint);

            // One figure serves all rows, so it is reset before each animation, and the time below
            // starts at zero again with it.
            figure.Reset();
            // The last column falls on the full length of the clip, where a looping animation
            // would be back at its start.
            figure.Track.Set(animations[row], loop: false);
            float length = figure.Track.Clip!.Length;
            paint.Color = Ink;
            canvas.DrawText(animations[row], 5, row * height + 16, SKTextAlign.Left, Label, paint);
            canvas.DrawText($"{length:0.00} s", 5, row * height + 32, SKTextAlign.Left, Label, paint);
            float time = 0;
            for (int column = 0; column < columns; column++)
            {
                // Spreads the columns from first to last moment inclusive: 8 columns over 0.7
                // seconds fall 0.1 apart. Max keeps a single column from dividing by zero and
                // shows it at the start.
                float moment = length * column / MathF.Max(1, columns - 1);
                // Moves on from the previous column in small steps instead of one jump; 0.1
                // seconds takes 12 of them. The tolerance of 0.001 keeps rounding in the summed
                // time from adding a step too many.
                for (; time < moment - 0.001f; time += 1 / 120f) figure.Advance(1 / 120f);
                canvas.Save();
                // Cuts off whatever reaches beyond the cell, so that a wide swing does not paint
                // over its neighbours.
                canvas.ClipRect(SKRect.Create(left + column * width, row * height, width, height));
                Draw(figure, canvas, left + (column + 0.5f) * width, ground + 6, scale);
                canvas.Restore();
            }
        }
        Save(picture, path);
    }

    /// <summary>By name or by number.</summary>
    private static Weapon FindWeapon(string wanted)
    {
        var all = Weapon.All(Folder);
        // Anything that parses as a number is taken as an index from 0, the same one that the
        // swords and hands sheets print beside each name. Names are only tried after that, without
        // regard to case.
        if (int.TryParse(wanted, out int number)) return all[number];
        return all.FirstOrDefault(w => w.Look.Name.Equals(wanted, StringComparison.OrdinalIgnoreCase))
            ?? throw new ArgumentException($"There is no weapon \"{wanted}\".");
    }

    /// <summary>Icons whole and broken, large and as small as lists show them.</summary>
    private static void DrawSwords(string path, int from, int to)
    {
        const int cell = 128, height = cell + 62, columns = 6;
        // The end is exclusive: 10 20 draws weapons 10 to 19. An end beyond the list is cut to its
        // length; a start beyond it throws.
        var all = Weapon.All(Folder)[from..Math.Min(to, Weapon.All(Folder).Length)];
        // A weapon takes two cells side by side, whole and broken. Rows are rounded up: 7 weapons
        // give (7 + 5) / 6 = 2 rows of 190 pixels.
        using var picture = new SKBitmap(cell * 2 * columns, height * ((all.Length + columns - 1) / columns));
        using var canvas = new SKCanvas(picture);
        using var paint = new SKPaint { IsAntialias = true };
        canvas.Clear(SKColor.Parse("#4B3A55"));
        for (int i = 0; i < all.Length; i++)
        {
            float x = i % columns * cell * 2, y = i / columns * height;
            for (int broken = 0; broken < 2; broken++)
            {
                using var icon = all[i].DrawIcon(broken == 1);
                paint.Color = SKColor.Parse(broken == 0 ? "#5B4266" : "#4A3456");
                canvas.DrawRoundRect(x + broken * cell + 3, y + 3, cell - 6, cell - 6, 14, 14, paint);
                // Each icon is drawn twice: 112 pixels large in its own cell, and 44 pixels small
                // in the line below. The small pair starts at 4 and 52, so it stands close
                // together at the left and leaves room for the name from 102 on.
                foreach (var (left, top, size) in new[] { (8, 8, cell - 16), (broken * 48 + 4, cell + 2, 44) })
                {
                    canvas.Save();
                    // Only the large icon moves a whole cell over when broken; the small one
                    // already has its shift in left.
                    canvas.Translate(x + left + (size < 100 ? 0 : broken * cell), y + top);
                    canvas.Scale(size / 128f);
                    // Set after the scaling, so the 128 are units of the icon and the same clip
                    // fits both sizes.
                    canvas.ClipRect(SKRect.Create(128, 128));
                    canvas.DrawPicture(icon);
                    canvas.Restore();
                }
            }
            paint.Color = SKColor.Parse("#F3E4C8");
            // Adding from gives the index in the full list, so the number also works for --weapon
            // when only a part is drawn.
            canvas.DrawText($"{from + i} {all[i].Look.Name}", x + 102, y + cell + 28, SKTextAlign.Left, Label, paint);
        }
        Save(picture, path);
    }

    private static void DrawHands(string path)
    {
        const int cell = 150, height = 170, columns = 4;
        (string Animation, double Time)[] moments = [("idle", 0), ("run", 0.2), ("attack_1", 0.25)];
        var all = Weapon.All(Folder);
        // Each weapon fills three cells, one per moment, so a row of four is 1800 pixels wide.
        using var picture = new SKBitmap(cell * moments.Length * columns, height * ((all.Length + columns - 1) / columns));
        using var canvas = new SKCanvas(picture);
        using var paint = new SKPaint { IsAntialias = true, Color = Ink };
        canvas.Clear(SKColor.Parse("#A795AE"));
        var figure = new Figure(FigureLook.Find(Folder, "tavish.mdefault"));
        for (int i = 0; i < all.Length; i++)
        {
            float x = i % columns * cell * moments.Length, y = i / columns * height;
            figure.Attach("weapon", all[i].Look.Hand);
            // The position m picks the cell: the running figure, m = 1, stands 225 pixels from the
            // left edge of its weapon's block.
            foreach (var (m, moment) in moments.Index())
            {
                figure.Reset();
                figure.Track.Set(moment.Animation, loop: true);
                figure.Advance(moment.Time);
                // The feet stay 22 pixels above the lower edge, which leaves the line beneath them
                // for the name.
                Draw(figure, canvas, x + (m + 0.5f) * cell, y + height - 22, 0.45f);
            }
            canvas.DrawText($"{i} {all[i].Look.Name}", x + 8, y + height - 4, SKTextAlign.Left, Label, paint);
        }
        Save(picture, path);
    }
}
