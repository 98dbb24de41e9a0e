using System.Globalization;
using System.Runtime.InteropServices;
using System.Xml.Linq;
using SkiaSharp;
using Svg.Skia;

namespace AshenBloom.Engine;

/// <summary>A picture cut from a sheet, and the box it fills in figure units.</summary>
public sealed record FigurePart(SKImage Sheet, SKRect Source, SKRect Box);

/// <summary>How a figure looks: every named group of one SVG, drawn once onto a shared sheet.</summary>
public sealed class FigureLook
{
    public required string Rig { get; init; }
    public required Dictionary<string, FigurePart> Parts { get; init; }

    /// <summary>Reads "tavish.soldier.svg". Groups it lacks come from the look named in data-base.</summary>
    /// <param name="detail">Pixels per figure unit; use the largest size the figure is shown at.</param>
    public static FigureLook Load(string folder, string name, float detail)
    {
        var svg = XDocument.Load(Path.Combine(folder, name + ".svg")).Root!;
        var drawings = ReadGroups(svg);
        for (var from = svg; from.Attribute("data-base") is { } next;)
        {
            from = XDocument.Load(Path.Combine(folder, next.Value + ".svg")).Root!;
            foreach (var (id, drawing) in ReadGroups(from)) drawings.TryAdd(id, drawing);
        }
        return new FigureLook
        {
            Rig = svg.Attribute("data-rig")?.Value ?? throw new InvalidDataException($"{name}.svg names no data-rig."),
            Parts = Bake(drawings.ToDictionary(d => d.Key, d => Drawing(d.Value)), detail),
        };
    }

    /// <summary>Splits a drawing into one small SVG per top-level named group.</summary>
    private static Dictionary<string, XElement> ReadGroups(XElement svg)
    {
        var ns = svg.Name.Namespace;
        return svg.Elements(ns + "g").Where(g => g.Attribute("id") != null).ToDictionary(g => g.Attribute("id")!.Value, g =>
        {
            var visible = new XElement(g);
            visible.SetAttributeValue("display", null); // variants are hidden so that the file shows one face
            return new XElement(svg.Name, svg.Attributes(), svg.Elements(ns + "defs"), visible);
        });
    }

    private static (SKRect Area, Action<SKCanvas> Draw) Drawing(XElement group)
    {
        var view = group.Attribute("viewBox")!.Value.Split(' ').Select(n => float.Parse(n, CultureInfo.InvariantCulture)).ToArray();
        return (SKRect.Create(view[0], view[1], view[2], view[3]), canvas =>
        {
            using var svg = new SKSvg();
            svg.FromSvg(group.ToString());
            canvas.Translate(view[0], view[1]);
            canvas.DrawPicture(svg.Picture);
        });
    }

    /// <summary>Draws each piece once, trims it and packs all of them onto one sheet.</summary>
    public static Dictionary<string, FigurePart> Bake(Dictionary<string, (SKRect Area, Action<SKCanvas> Draw)> drawings, float detail)
    {
        var cut = new List<(string Id, SKBitmap Page, SKRectI Used, SKPoint Origin)>();
        foreach (var (id, (area, draw)) in drawings)
        {
            var page = new SKBitmap((int)(area.Width * detail), (int)(area.Height * detail), SKImageInfo.PlatformColorType, SKAlphaType.Premul);
            using (var canvas = new SKCanvas(page))
            {
                canvas.Scale(detail);
                canvas.Translate(-area.Left, -area.Top);
                draw(canvas);
            }
            var used = FindInk(page);
            if (used.IsEmpty) page.Dispose(); // an empty group hides the part of the base look
            else cut.Add((id, page, used, area.Location));
        }

        // Tall pieces first, in rows, with a gap so that neighbours never bleed into each other.
        const int width = 1024, gap = 2;
        int x = gap, y = gap, row = 0;
        var places = new Dictionary<string, SKPointI>();
        foreach (var piece in cut.OrderByDescending(c => c.Used.Height))
        {
            if (x + piece.Used.Width + gap > width) { x = gap; y += row + gap; row = 0; }
            places[piece.Id] = new SKPointI(x, y);
            x += piece.Used.Width + gap;
            row = Math.Max(row, piece.Used.Height);
        }

        using var sheet = new SKBitmap(width, y + row + gap, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        using (var canvas = new SKCanvas(sheet))
            foreach (var (id, page, used, _) in cut)
            {
                var at = places[id];
                canvas.DrawBitmap(page, used, SKRect.Create(at.X, at.Y, used.Width, used.Height), SKSamplingOptions.Default);
                page.Dispose();
            }
        var image = SKImage.FromBitmap(sheet);
        return cut.ToDictionary(c => c.Id, c => new FigurePart(image,
            SKRect.Create(places[c.Id].X, places[c.Id].Y, c.Used.Width, c.Used.Height),
            SKRect.Create(c.Origin.X + c.Used.Left / detail, c.Origin.Y + c.Used.Top / detail, c.Used.Width / detail, c.Used.Height / detail)));
    }

    private static SKRectI FindInk(SKBitmap page)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(page.GetPixelSpan());
        int left = page.Width, top = page.Height, right = 0, bottom = 0;
        for (int y = 0; y < page.Height; y++)
        {
            var line = pixels.Slice(y * page.Width, page.Width);
            int first = line.IndexOfAnyExcept(0u);
            if (first < 0) continue;
            left = Math.Min(left, first);
            right = Math.Max(right, line.LastIndexOfAnyExcept(0u) + 1);
            top = Math.Min(top, y);
            bottom = y + 1;
        }
        // One clear pixel all round keeps turned edges soft.
        return right == 0 ? SKRectI.Empty
            : new SKRectI(Math.Max(0, left - 1), Math.Max(0, top - 1), Math.Min(page.Width, right + 1), Math.Min(page.Height, bottom + 1));
    }
}
