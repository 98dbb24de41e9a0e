using System.Globalization;
using AshenBloom.Engine;
using SkiaSharp;

namespace AshenBloom.Tools;

/// <summary>Draws the contact sheets by which figures, animations and weapons are judged.</summary>
internal static class SheetCommand
{
    public const string Help = """
        sheet looks  tavish.soldier,golem.ashroot out.png    looks side by side, large and at game size
        sheet figure tavish.soldier out.png [options]        every animation, a row each
              --play run,attack_1   only these animations
              --columns 8           moments from start to end
              --scale 0.55          size of the figure
              --cell 210x200        size of a cell
              --weapon "Ember Leaf" held in the hand
        sheet swords out.png                                 all weapons
        """;

    private static readonly string Assets = FindAssets();
    private static readonly SKFont Label = new(SKTypeface.FromFamilyName("DejaVu Sans"), 12);
    private static readonly SKColor Ink = SKColor.Parse("#2A1E33");

    public static void Run(string[] args)
    {
        switch (args)
        {
            case ["looks", var names, var path]: DrawLooks(names.Split(','), path); break;
            case ["figure", var name, var path, .. var options]: DrawFigure(name, path, options); break;
            case ["swords", var path]: DrawSwords(path); break;
            default: Console.WriteLine(Help); break;
        }
    }

    private static string FindAssets()
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (folder != null && !Directory.Exists(Path.Combine(folder.FullName, "assets", "figures"))) folder = folder.Parent;
        return Path.Combine(folder?.FullName ?? throw new DirectoryNotFoundException("assets/figures"), "assets", "figures");
    }

    private static Figure Load(string name, float detail)
    {
        var look = FigureLook.Load(Path.Combine(Assets, "looks"), name, detail);
        return new Figure(FigureRig.Load(Path.Combine(Assets, "rigs", look.Rig + ".json")), look);
    }

    private static Dictionary<string, FigurePart> LoadSwords(float detail) => FigureLook.Bake(SwordLook.LoadAll(Path.Combine(Assets, "swords.csv"))
        .ToDictionary(s => s.Name, s => (SwordArt.Area, (Action<SKCanvas>)(canvas => SwordArt.Draw(canvas, s)))), detail);

    private static void Save(SKBitmap picture, string path)
    {
        using var file = File.Create(path);
        picture.Encode(file, SKEncodedImageFormat.Png, 90);
        Console.WriteLine($"{path}: {picture.Width} x {picture.Height}");
    }

    private static void DrawLooks(string[] names, string path)
    {
        using var picture = new SKBitmap(250 * names.Length, 520);
        using var canvas = new SKCanvas(picture);
        using var paint = new SKPaint { Shader = SKShader.CreateLinearGradient(new(0, 0), new(0, 520), [SKColor.Parse("#5B6FA8"), SKColor.Parse("#F3B27A")], SKShaderTileMode.Clamp) };
        canvas.DrawRect(0, 0, picture.Width, 520, paint);
        paint.Shader = null;
        paint.Color = SKColor.Parse("#6E6478");
        canvas.DrawRect(0, 340, picture.Width, 32, paint);
        canvas.DrawRect(0, 496, picture.Width, 24, paint);
        for (int i = 0; i < names.Length; i++)
        {
            Load(names[i], 1.1f).Draw(canvas, 125 + 250 * i, 352, 0.75f);
            Load(names[i], 0.45f).Draw(canvas, 125 + 250 * i, 504, 0.3f);
        }
        Save(picture, path);
    }

    private static void DrawFigure(string name, string path, string[] options)
    {
        string Option(string key, string otherwise) => Array.IndexOf(options, key) is >= 0 and var at ? options[at + 1] : otherwise;
        float scale = float.Parse(Option("--scale", "0.55"), CultureInfo.InvariantCulture);
        int columns = int.Parse(Option("--columns", "8"));
        int[] cell = [.. Option("--cell", "210x200").Split('x').Select(int.Parse)];
        string weapon = Option("--weapon", "");

        var look = FigureLook.Load(Path.Combine(Assets, "looks"), name, MathF.Max(1, scale * 1.5f));
        var rig = FigureRig.Load(Path.Combine(Assets, "rigs", look.Rig + ".json"));
        string[] animations = Option("--play", "") is { Length: > 0 } chosen ? chosen.Split(',') : [.. rig.Clips.Keys];
        var figure = new Figure(rig, look);
        if (weapon != "") figure.Attach("weapon", LoadSwords(scale * 1.5f)[weapon]);

        const int left = 80;
        int width = cell[0], height = cell[1];
        using var picture = new SKBitmap(left + columns * width, animations.Length * height);
        using var canvas = new SKCanvas(picture);
        using var paint = new SKPaint { IsAntialias = true };
        for (int row = 0; row < animations.Length; row++)
        {
            float ground = (row + 1) * height - 18;
            paint.Color = SKColor.Parse(row % 2 == 0 ? "#A795AE" : "#9C8AA4");
            canvas.DrawRect(0, row * height, picture.Width, height, paint);
            paint.Color = SKColor.Parse("#8A7893");
            canvas.DrawRect(0, ground, picture.Width, 18, paint);

            figure.ResetPose();
            figure.Play(animations[row], false);
            figure.Update(0);
            paint.Color = Ink;
            canvas.DrawText(animations[row], 5, row * height + 16, SKTextAlign.Left, Label, paint);
            canvas.DrawText($"{figure.Length:0.00} s", 5, row * height + 32, SKTextAlign.Left, Label, paint);
            float time = 0;
            for (int column = 0; column < columns; column++)
            {
                float moment = figure.Length * column / MathF.Max(1, columns - 1);
                for (; time < moment - 0.001f; time += 1 / 120f) figure.Update(1 / 120f);
                canvas.Save();
                canvas.ClipRect(SKRect.Create(left + column * width, row * height, width, height));
                figure.Draw(canvas, left + (column + 0.5f) * width, ground + 6, scale);
                canvas.Restore();
            }
        }
        Save(picture, path);
    }

    private static void DrawSwords(string path)
    {
        const int cell = 150, columns = 6;
        var all = SwordLook.LoadAll(Path.Combine(Assets, "swords.csv"));
        var parts = LoadSwords(2);
        using var picture = new SKBitmap(cell * columns, (cell + 20) * ((all.Length + columns - 1) / columns));
        using var canvas = new SKCanvas(picture);
        using var paint = new SKPaint { IsAntialias = true };
        canvas.Clear(SKColor.Parse("#4B3A55"));
        for (int i = 0; i < all.Length; i++)
        {
            float x = i % columns * cell, y = i / columns * (cell + 20);
            paint.Color = SKColor.Parse("#6A5673");
            canvas.DrawRoundRect(x + 5, y + 5, cell - 10, cell - 10, 14, 14, paint);
            SwordArt.DrawIcon(canvas, all[i], parts[all[i].Name], SKRect.Create(x + 12, y + 12, cell - 24, cell - 24));
            paint.Color = SKColor.Parse("#F3E4C8");
            canvas.DrawText(all[i].Name, x + cell / 2f, y + cell + 9, SKTextAlign.Center, Label, paint);
        }
        Save(picture, path);
    }
}
