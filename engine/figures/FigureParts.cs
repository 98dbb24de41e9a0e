using System.Runtime.InteropServices;
using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>A picture cut from a sheet, and the box it fills in figure units.</summary>
public sealed record FigurePart(SKImage Sheet, SKRect Source, SKRect Box);

/// <summary>The parts of one figure, drawn once at some detail and packed onto one sheet.</summary>
public sealed class FigureParts : IDisposable
{
    /// <summary>A drawing in figure units, and the area it may fill.</summary>
    public readonly record struct Drawing(string Id, SKRect Area, Action<SKCanvas> Draw);

    private const int Gap = 2; // keeps neighbours from bleeding into each other
    private const int HighestSheet = 4096; // what every graphics card can hold
    private static readonly int[] SheetWidths = [128, 192, 256, 384, 512, 640, 768, 896, 1024, 1280, 1536];

    private readonly Dictionary<string, FigurePart> _parts = [];
    private readonly SKImage _sheet;

    /// <param name="detail">Pixels per figure unit.</param>
    public FigureParts(IEnumerable<Drawing> drawings, float detail)
    {
        Detail = detail;
        var pieces = drawings.Select(d => Cut(d, detail)).OfType<Piece>().OrderByDescending(p => p.Picture.Height).ToList();
        var (places, size) = SheetWidths.Select(width => Pack(pieces, width)).MinBy(p => (p.Size.Height > HighestSheet, p.Size.Width * p.Size.Height));
        using var sheet = new SKBitmap(size.Width, size.Height, SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        using (var canvas = new SKCanvas(sheet))
            foreach (var (piece, at) in pieces.Zip(places))
            {
                canvas.DrawBitmap(piece.Picture, at.X, at.Y, SKSamplingOptions.Default);
                piece.Picture.Dispose();
            }
        sheet.SetImmutable(); // lets the image share the pixels instead of copying them
        _sheet = SKImage.FromBitmap(sheet);
        Bytes = sheet.ByteCount;
        foreach (var (piece, at) in pieces.Zip(places))
            _parts[piece.Id] = new FigurePart(_sheet, SKRect.Create(at.X, at.Y, piece.Size.Width, piece.Size.Height), piece.Box);

        var whole = pieces.Aggregate(SKRect.Empty, (all, piece) => SKRect.Union(all, piece.Box));
        float room = MathF.Max(whole.Width, whole.Height) * 0.7f;
        Reach = SKRect.Inflate(whole, room, room);
    }

    public float Detail { get; }
    public int Bytes { get; }

    /// <summary>A box that the figure stays in however it moves, also with something in its hand.</summary>
    public SKRect Reach { get; }

    public FigurePart? this[string id] => _parts.GetValueOrDefault(id);

    public IEnumerable<string> Names => _parts.Keys;

    public void Dispose() => _sheet.Dispose();

    /// <summary>Puts the pieces, which come tall ones first, into rows.</summary>
    private static (List<SKPointI> Places, SKSizeI Size) Pack(List<Piece> pieces, int most)
    {
        int x = Gap, y = Gap, row = 0, width = 1;
        var places = new List<SKPointI>();
        foreach (var picture in pieces.Select(p => p.Picture))
        {
            if (x > Gap && x + picture.Width + Gap > most) (x, y, row) = (Gap, y + row + Gap, 0);
            places.Add(new SKPointI(x, y));
            x += picture.Width + Gap;
            row = Math.Max(row, picture.Height);
            width = Math.Max(width, x);
        }
        return (places, new SKSizeI(width, y + row + Gap));
    }

    private sealed record Piece(string Id, SKBitmap Picture, SKRect Box)
    {
        public SKSizeI Size { get; } = new(Picture.Width, Picture.Height); // outlives the picture
    }

    /// <summary>Draws one part and trims it; null if nothing is there.</summary>
    private static Piece? Cut(Drawing drawing, float detail)
    {
        var area = drawing.Area;
        using var page = new SKBitmap((int)(area.Width * detail), (int)(area.Height * detail), SKImageInfo.PlatformColorType, SKAlphaType.Premul);
        using (var canvas = new SKCanvas(page))
        {
            canvas.Scale(detail);
            canvas.Translate(-area.Left, -area.Top);
            drawing.Draw(canvas);
        }
        var used = FindInk(page);
        if (used.IsEmpty) return null;
        var piece = new SKBitmap(used.Width, used.Height, page.ColorType, page.AlphaType);
        using (var canvas = new SKCanvas(piece)) canvas.DrawBitmap(page, -used.Left, -used.Top, SKSamplingOptions.Default);
        return new Piece(drawing.Id, piece, SKRect.Create(
            area.Left + used.Left / detail, area.Top + used.Top / detail, used.Width / detail, used.Height / detail));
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
