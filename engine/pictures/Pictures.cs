using System.Collections.Concurrent;
using SkiaSharp;

namespace AshenBloom.Engine;

/// <summary>
/// Draws the picture files of the game by name ("ui/button"), re-coloured if wanted: "ui/button:leaf", "icons/music:dim".
/// Each is turned into pixels once for the size at which it is shown, so it is sharp in every window and cheap to draw.
/// </summary>
public static class Pictures
{
    /// <summary>Bytes of pixel copies to keep. What was drawn in the last seconds stays even beyond it.</summary>
    public static long Budget { get; set; } = 36L << 20;
    internal static int InUse { get; set; } = 3000; // ms
    private const int LargestCopy = 4096; // pixels

    private static readonly ConcurrentDictionary<string, PictureFile> Files = [];
    private static readonly ConcurrentDictionary<(string Name, string Swaps), PictureSource> Sources = [];
    private static readonly ConcurrentDictionary<string, bool> Absent = [];
    private static readonly ConcurrentDictionary<uint, SKColorFilter> Tints = [];
    private static readonly Lock Gate = new();
    private static readonly SKPaint Paint = new();
    // No mipmaps: without a graphics card they take twenty times as long, and the copies are close to the wanted size.
    private static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear), Exact = new(SKFilterMode.Nearest);
    private static long _kept, _shed;

    /// <summary>Names that were asked for and have no file.</summary>
    public static IReadOnlyCollection<string> Missing => [.. Absent.Keys.Order()];

    public static bool IsMissing(string name) => Find(name).IsMissing;

    /// <summary>The size a picture was drawn for, in units.</summary>
    public static SKSize Size(string name) => Find(name).Area.Size;

    /// <summary>Whether its corners keep their shape when it is stretched.</summary>
    public static bool IsFrame(string name) => Find(name).SliceX > 0;

    /// <summary>Where nothing shines through a picture from edge to edge, as shares of its height.</summary>
    internal static (float Top, float Bottom) Solid(string name, string swaps) => Source(name, swaps).Solid;

    /// <summary>Where a picture lies around its file's own origin.</summary>
    public static SKRect Area(string name) => Find(name).Area;

    /// <summary>Reads pictures beside the running game, so that their first showing doesn't wait.</summary>
    public static Task Preload(IEnumerable<(string Name, string Colours)> pictures)
    {
        var wanted = pictures.Distinct().ToArray();
        return Task.Run(() => Parallel.ForEach(Partitioner.Create(wanted, loadBalance: true), new ParallelOptions { MaxDegreeOfParallelism = 4 }, p => Source(p.Name, p.Colours).Prepare()));
    }

    /// <summary>Forgets a picture, so that the changed file shows with the next frame.</summary>
    public static void Reload(string name)
    {
        lock (Gate)
        {
            bool all = name == "ui/colours";
            if (all) Colours.Reload();
            Absent.TryRemove(name, out _);
            PictureSheet.Reload(name);
            foreach (var key in Files.Keys.Where(k => all || k.Split(':')[0] == name)) Files.TryRemove(key, out _);
            foreach (var key in Sources.Keys.Where(k => all || k.Name.Split(':')[0] == name))
                if (Sources.TryRemove(key, out var old))
                    foreach (var copy in old.Copies) Drop(copy);
        }
    }

    /// <summary>Draws the shapes themselves, for those who keep copies of their own. Callable from any thread.</summary>
    internal static void DrawShapes(SKCanvas canvas, string name, SKRect box) => Source(name, "").DrawShapes(canvas, box, null);

    /// <summary>Draws a picture into a box.</summary>
    public static void Draw(SKCanvas canvas, string name, SKRect box, string swaps = "", float alpha = 1, SKColor? tint = null)
    {
        var grid = new PixelGrid(canvas);
        if (grid.Empty || alpha <= 0 || box.Width <= 0 || box.Height <= 0) return;
        var source = Source(name, swaps);
        int width = PixelGrid.Pixels(box.Width, grid.ScaleX), height = PixelGrid.Pixels(box.Height, grid.ScaleY);
        if (grid.Upright)
            box = SKRect.Create(grid.SnapX(box.Left), grid.SnapY(box.Top), width / grid.ScaleX, height / grid.ScaleY);
        lock (Gate)
        {
            Prepare(alpha, tint);
            var copy = Choose(source, width, height, atOnce: false);
            if (copy is { Image: { } image })
                canvas.DrawImage(image, box, copy.Width == width && copy.Height == height && grid.Upright ? Exact : Smooth, Paint);
            else source.DrawShapes(canvas, box, alpha < 1 || tint != null ? Paint : null);
        }
    }

    /// <summary>Draws a frame whose corners keep their shape while its middle stretches (`data-slice` in the file).</summary>
    public static void Frame(SKCanvas canvas, string name, SKRect box, string swaps = "", float alpha = 1, SKColor? tint = null)
    {
        var source = Source(name, swaps);
        if (source.File.SliceX == 0) { Draw(canvas, name, box, swaps, alpha, tint); return; }
        var grid = new PixelGrid(canvas);
        if (grid.Empty || alpha <= 0 || box.Width <= 0 || box.Height <= 0) return;

        var (cornerX, cornerY, width, height) = Corners(source.File, box.Size, Math.Min(grid.ScaleX, grid.ScaleY));
        var pixels = new SKRect(0, 0, Math.Max(PixelGrid.Pixels(box.Width, grid.ScaleX), 2 * cornerX), Math.Max(PixelGrid.Pixels(box.Height, grid.ScaleY), 2 * cornerY));
        lock (Gate)
        {
            Prepare(alpha, tint);
            var image = Choose(source, width, height, atOnce: true)!.Image!;
            canvas.Save();
            canvas.Translate(grid.SnapX(box.Left), grid.SnapY(box.Top));
            canvas.Scale(1 / grid.ScaleX, 1 / grid.ScaleY);
            canvas.DrawImageNinePatch(image, new SKRectI(cornerX, cornerY, width - cornerX, height - cornerY), pixels, grid.Upright ? SKFilterMode.Nearest : SKFilterMode.Linear, Paint);
            canvas.Restore();
        }
    }

    // The corners of a frame's copy, and the copy's size
    private static (int CornerX, int CornerY, int Width, int Height) Corners(PictureFile file, SKSize size, float pixels)
    {
        // A frame smaller than its two corners gets smaller corners, so that they never cross.
        float shrink = Math.Min(1, Math.Min(size.Width / (2 * file.SliceX + 2), size.Height / (2 * file.SliceY + 2)));
        // The corners are whole pixels: they set the exact scale of the copy.
        float longest = Math.Max(file.SliceX, file.SliceY);
        float scale = Math.Max(1, MathF.Round(longest * shrink * pixels)) / longest;
        int cornerX = PixelGrid.Pixels(file.SliceX, scale), cornerY = PixelGrid.Pixels(file.SliceY, scale);
        return (cornerX, cornerY, Math.Max(2 * cornerX + 1, PixelGrid.Pixels(file.Area.Width, scale)), Math.Max(2 * cornerY + 1, PixelGrid.Pixels(file.Area.Height, scale)));
    }

    /// <summary>Makes the copy that a picture of this size will want, so that its first showing costs nothing. Callable from any thread.</summary>
    internal static void Bake(string name, string swaps, SKSize size, float pixels)
    {
        var source = Source(name, swaps);
        int width = PixelGrid.Pixels(size.Width, pixels), height = PixelGrid.Pixels(size.Height, pixels);
        if (source.File.SliceX > 0) (_, _, width, height) = Corners(source.File, size, pixels);
        if (Math.Max(width, height) <= LargestCopy) Bake(source, width, height);
    }

    private static void Bake(PictureSource source, int width, int height)
    {
        lock (Gate)
            if (source.Copies.Any(c => c.Width == width && c.Height == height && c.Image != null)) return;
        var image = source.Bake(width, height);
        lock (Gate)
        {
            var copy = source.Copies.FirstOrDefault(c => c.Width == width && c.Height == height);
            if (copy?.Image != null)
            {
                image.Dispose();
                return;
            }
            if (copy == null) source.Copies.Add(copy = new(width, height));
            copy.Image = image;
            _kept += copy.Bytes;
        }
    }

    /// <summary>Makes again what a picture once showed and what has been let go since. Callable from any thread.</summary>
    internal static void Recall(string name, string swaps)
    {
        var source = Source(name, swaps);
        PictureSource.Copy[] gone;
        lock (Gate) gone = [.. source.Copies.Where(c => c.Image == null && c.LastUse > 0)];
        foreach (var copy in gone) Bake(source, copy.Width, copy.Height);
    }

    private static PictureSource Source(string name, string swaps)
    {
        if (Sources.TryGetValue((name, swaps), out var known)) return known;
        int colon = name.IndexOf(':');
        string own = colon < 0 ? "" : name[(colon + 1)..].Replace(',', ' ') + " ";
        return Sources.GetOrAdd((name, swaps), new PictureSource(name, Find(name), own + swaps));
    }

    private static PictureFile Find(string name)
    {
        if (Files.TryGetValue(name, out var known)) return known;
        int colon = name.IndexOf(':');
        return Files.GetOrAdd(name, colon < 0 ? Read(name) : Find(name[..colon]));
    }

    private static PictureFile Read(string name)
    {
        var path = Assets.File(name + ".svg");
        try
        {
            if (File.Exists(path)) return new PictureFile(File.ReadAllText(path));
            if (name.StartsWith(Weapon.Icons) && Weapon.DrawIcon(name) is { } icon) return new PictureFile(icon);
            if (name.StartsWith(FigureLook.Faces) && FigureLook.DrawFace(name) is { } face) return new PictureFile(face);
            if (Absent.TryAdd(name, true)) Assets.Report($"No picture {name}");
        }
        catch (Exception fault)
        {
            if (Absent.TryAdd(name, true)) Assets.Report($"Picture {name} can't be read: {fault.Message}");
        }
        return new PictureFile();
    }

    /// <summary>
    /// The copy to draw, or nothing if the shapes should be drawn. Pictures that grow or shrink pass through many sizes,
    /// so only the first size and those wanted twice get a copy of their own.
    /// </summary>
    private static PictureSource.Copy? Choose(PictureSource source, int width, int height, bool atOnce)
    {
        long now = Environment.TickCount64;
        PictureSource.Copy? exact = null, larger = null;
        foreach (var copy in source.Copies)
            if (copy.Width == width && copy.Height == height) exact = copy;
            else if (copy.Image != null && copy.Width >= width && copy.Height >= height && (larger == null || copy.Width < larger.Width)) larger = copy;

        if (exact == null)
        {
            if (source.Copies.Count >= 24) source.Copies.RemoveAll(c => c.Image == null);
            exact = new(width, height);
            atOnce |= source.Copies.Count == 0;
            source.Copies.Add(exact);
            if (!atOnce)
            {
                if (larger != null) larger.LastUse = now;
                return larger;
            }
        }
        if (exact.Image == null && Math.Max(width, height) > LargestCopy) return null;
        exact.LastUse = now; // before any are let go: one made again would be the oldest
        if (exact.Image == null)
        {
            exact.Image = source.Bake(width, height);
            _kept += exact.Bytes;
            if (_kept > Budget) Shed(now);
        }
        return exact;
    }

    /// <summary>Called after each frame: what was in use when the last copy was made may not be any more.</summary>
    internal static void Tidy()
    {
        long now = Environment.TickCount64;
        if (_kept <= Budget || now - _shed < InUse) return;
        lock (Gate) Shed(now);
    }

    private static void Shed(long now)
    {
        _shed = now;
        var idle = Sources.Values.SelectMany(s => s.Copies).Where(c => c.Image != null && c.LastUse > 0 && now - c.LastUse > InUse).OrderBy(c => c.LastUse).ToList();
        foreach (var copy in idle)
        {
            if (_kept <= Budget * 7 / 8) break;
            Drop(copy);
        }
    }

    /// <summary>Lets go of copies that were made for a showing that never came: the window has another size now.</summary>
    internal static void DropUnused()
    {
        lock (Gate)
            foreach (var source in Sources.Values)
            {
                foreach (var copy in source.Copies.Where(c => c.LastUse == 0)) Drop(copy);
                source.Copies.RemoveAll(c => c.Image == null); // nobody recalls the old window's sizes
            }
    }

    private static void Drop(PictureSource.Copy copy)
    {
        _kept -= copy.Bytes;
        copy.Image?.Dispose();
        copy.Image = null;
    }

    private static void Prepare(float alpha, SKColor? tint)
    {
        Paint.Color = SKColors.White.WithAlpha((byte)(Math.Clamp(alpha, 0, 1) * 255 + 0.5f));
        Paint.ColorFilter = tint is { } colour && colour != SKColors.White ? Tint(colour) : null;
    }

    private static SKColorFilter Tint(SKColor colour)
    {
        if (Tints.TryGetValue((uint)colour, out var known)) return known;
        if (Tints.Count > 512) Tints.Clear();
        return Tints[(uint)colour] = SKColorFilter.CreateBlendMode(colour, SKBlendMode.Modulate);
    }
}
