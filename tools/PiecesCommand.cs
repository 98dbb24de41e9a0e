/*
 * Renders contact sheets as PNG: either the SVG pictures of one asset folder or the text styles
 * against sample strings in several scripts. Run picks the sheet by the shape of the arguments.
 * Each sheet works out its own height and hands Draw a callback that only places things on a
 * canvas. Draw owns the surface, the background, the encoding and the file.
 */
using AshenBloom.Engine;
using SkiaSharp;

namespace AshenBloom.Tools;

/// <summary>Draws all pictures of a folder, each in the size it was made for, and small; and all styles of text.</summary>
internal static class PiecesCommand
{
    public const string Help = """
        pieces icons out.png [colours]    every picture of assets/icons on dark wood and on parchment
        pieces styles out.png             every text style
        """;

    private const int Width = 1200, Cell = 150;

    public static void Run(string[] args)
    {
        // The first match wins: "styles" with one more word means the text sheet, so an asset
        // folder of that name is reached only when colours follow.
        switch (args)
        {
            case ["styles", var path]: Styles(path); break;
            case [var folder, var path, .. var colours]: Folder(folder, path, string.Join(' ', colours)); break;
            default: Console.WriteLine(Help); break;
        }
    }

    private static void Folder(string folder, string path, string colours)
    {
        var names = Directory.GetFiles(Assets.File(folder), "*.svg").Select(f => folder + "/" + Path.GetFileNameWithoutExtension(f)).Order().ToArray();
        var label = TextStyle.Named("on-dark");
        // Rows round up: 8 pictures give (8 + 7) / 8 = 1 row, 9 give 2, each 180 high.
        Draw(path, (names.Length + 7) / 8 * (Cell + 30), canvas =>
        {
            using var parchment = new SKPaint { Color = SKColor.Parse("#F3E4C8") };
            for (int i = 0; i < names.Length; i++)
            {
                float x = i % 8 * Cell, y = i / 8 * (Cell + 30);
                canvas.DrawRect(x + 104, y + 4, 42, Cell - 8, parchment);
                var size = Pictures.Size(names[i]);
                // The box is never larger than the picture itself, so Fit can only shrink here:
                // 200 x 100 gets a box of 96 x 100 and comes out as 96 x 48.
                Fit(canvas, names[i], SKRect.Create(x + 4, y + 4, Math.Min(96, size.Width), Math.Min(Cell - 8, size.Height)), colours);
                Fit(canvas, names[i], SKRect.Create(x + 109, y + 10, 32, 32), colours);
                Fit(canvas, names[i], SKRect.Create(x + 109, y + 60, 32, 32), colours);
                using var text = new TextLayout(Path.GetFileName(names[i]), label, new(14, Width: Cell - 8));
                text.Draw(canvas, x + Cell / 2f, y + Cell + 12);
            }
        });
    }

    private static void Fit(SKCanvas canvas, string name, SKRect box, string colours)
    {
        var size = Pictures.Size(name);
        // The smaller ratio keeps the proportions and the whole picture inside the box; what is
        // left over stays free at the right or the bottom.
        float scale = Math.Min(box.Width / size.Width, box.Height / size.Height);
        Pictures.Draw(canvas, name, SKRect.Create(box.Left, box.Top, size.Width * scale, size.Height * scale), colours);
    }

    private static void Styles(string path)
    {
        string[] samples = ["Upgrade 128", "Улучшить", "强化武器 强化武器", "かたな 鍛冶", "검 강화하기", "ترقية السيف 12", "Zażółć İğüşöç"];
        var names = TextStyle.Names.ToArray();
        Draw(path, names.Length * 56, canvas =>
        {
            for (int i = 0; i < names.Length; i++)
            {
                using var name = new TextLayout(names[i], TextStyle.Named("soft"), new(18, Align.Left));
                name.Draw(canvas, 8, i * 56 + 28);
                for (int s = 0; s < samples.Length; s++)
                {
                    // Seven samples 155 apart start at 180, so the last stands at 1110, within the
                    // sheet's 1200.
                    using var text = new TextLayout(samples[s], TextStyle.Named(names[i]), new(26, Width: 146));
                    text.Draw(canvas, 180 + s * 155, i * 56 + 28);
                }
            }
        });
    }

    private static void Draw(string path, int height, Action<SKCanvas> draw)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Width, height));
        surface.Canvas.Clear(SKColor.Parse("#7A5A66"));
        // Must run before Snapshot, which takes what is on the surface at that moment.
        draw(surface.Canvas);
        using var image = surface.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 90);
        File.WriteAllBytes(path, data.ToArray());
        Console.WriteLine($"{path}: {Width} x {height}");
    }
}
