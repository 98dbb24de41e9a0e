/*
 * Composes test pictures of the fight's backgrounds, one cell for each combination of background
 * set, distance walked and effect frame. Run reads the options, sizes one bitmap for the whole
 * grid and paints the cells in loop order, three to a row. Within a cell the order of drawing is
 * the depth: far, middle and ground layers, then the figures, the effect, and the front layer over
 * all. Stand places a figure without disturbing the cell's transform.
 */
using System.Globalization;
using AshenBloom.Engine;
using SkiaSharp;

namespace AshenBloom.Tools;

/// <summary>Draws the places of the fight as players see them, with a hero and a foe in front, and effects over them.</summary>
internal static class PlacesCommand
{
    public const string Help = """
        places out.png [options]                             the backgrounds of the fight, three in a row
              --sets 0,4            only these
              --way 0,1400          how far the hero has walked: one picture each
              --effect slash_1      a flipbook over the foe, all its frames
              --at 220,110          its place, seen from the hero
        """;

    private const int Width = 720, Height = 768, Columns = 3, Gap = 6;
    private const float Scale = 640f / 770;

    public static void Run(string[] args)
    {
        if (args.Length == 0) { Console.WriteLine(Help); return; }
        // An option's value is the word after its key; a key that is missing or stands last gives
        // the default.
        string Option(string key, string otherwise) => Array.IndexOf(args, key) is >= 0 and var at && at + 1 < args.Length ? args[at + 1] : otherwise;
        float[] Numbers(string key, string otherwise) => [.. Option(key, otherwise).Split(',').Select(n => float.Parse(n, CultureInfo.InvariantCulture))];

        var art = new BackgroundArt(Assets.File("backgrounds"));
        var sets = Numbers("--sets", string.Join(',', Enumerable.Range(0, art.Count)));
        var ways = Numbers("--way", "0");
        var place = Numbers("--at", "220,110");
        string book = Option("--effect", "");
        // Without an effect there is still one empty frame, or the innermost loop would draw
        // nothing. Frames are addressed by number, so the files must be named 0, 1, 2 and so on
        // without gaps.
        string[] frames = book == "" ? [""] : [.. Enumerable.Range(0, Directory.GetFiles(Assets.File("effects/" + book), "*.svg").Length).Select(i => $"effects/{book}/{i}")];

        // Two sets, three ways and no effect make 6 cells: 3 columns and (6 + 2) / 3 = 2 rows.
        int count = sets.Length * ways.Length * frames.Length, columns = Math.Min(count, Columns);
        using var picture = new SKBitmap(columns * (Width + Gap), (count + columns - 1) / columns * (Height + Gap));
        using var canvas = new SKCanvas(picture);
        var folder = Assets.File("figures");
        Figure hero = new(FigureLook.Find(folder, "tavish.mdefault")), foe = new(FigureLook.Find(folder, "cinderling.plain"));
        int cell = 0;
        foreach (int set in sets)
        {
            using var tiles = new BackgroundTiles(art, set, Scale);
            foreach (float way in ways)
                foreach (var frame in frames)
                {
                    float left = cell % columns * (Width + Gap), top = cell / columns * (Height + Gap);
                    cell++;
                    canvas.Save();
                    // Layers may reach past their cell; the clip keeps them off the neighbours
                    // until Restore.
                    canvas.ClipRect(SKRect.Create(left, top, Width, Height));
                    // From here on the origin is the middle of the cell, 640 pixels down, and 770
                    // units measure 640 pixels.
                    canvas.Translate(left + Width / 2f, top + 640);
                    canvas.Scale(Scale);
                    // Nearer layers move faster: at a way of 1400 the far one shifts by 210, the
                    // middle by 490, the ground by 1400 and the front by 2100.
                    tiles.Draw(canvas, BackgroundLayer.Far, -way * 0.15f);
                    tiles.Draw(canvas, BackgroundLayer.Middle, -way * 0.35f);
                    tiles.Draw(canvas, BackgroundLayer.Ground, -way);
                    Stand(canvas, hero, -66);
                    Stand(canvas, foe, 234);
                    if (frame != "")
                    {
                        var size = Pictures.Size(frame);
                        // The place counts from the hero at -66 and upwards, while the canvas
                        // counts downwards: 220,110 puts the effect's middle at 154,-110.
                        Pictures.Draw(canvas, frame, SKRect.Create(place[0] - 66 - size.Width / 2, -place[1] - size.Height / 2, size.Width, size.Height));
                    }
                    tiles.Draw(canvas, BackgroundLayer.Front, -way * 1.5f);
                    canvas.Restore();
                }
        }
        using var file = File.Create(args[0]);
        picture.Encode(file, SKEncodedImageFormat.Png, 90);
        Console.WriteLine($"{args[0]}: {picture.Width} x {picture.Height}");
    }

    private static void Stand(SKCanvas canvas, Figure figure, float x)
    {
        canvas.Save();
        canvas.Translate(x, 6);
        figure.Draw(canvas);
        canvas.Restore();
    }
}
