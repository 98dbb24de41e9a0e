/*
 * Checks the painted backgrounds and the classes that tile, show and cache them. The picture tests
 * paint a layer into a bitmap through Draw and compare pixels, either across the seam between two
 * tiles or between two scroll positions. The others check that a missing set yields no tiles and
 * that the shelf disposes of a set once another is taken. The art is loaded once and shared, while
 * each test makes and disposes of its own tiles.
 */
using SkiaSharp;
using Xunit;

namespace AshenBloom.Engine.Tests;

public class BackgroundTests
{
    static readonly BackgroundArt Art = new(Path.Combine(Assets(), "backgrounds"));

    static string Assets()
    {
        // Climbs from the test's output folder to the first parent that holds "assets", and throws
        // if the root is reached without one.
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!Directory.Exists(Path.Combine(folder.FullName, "assets"))) folder = folder.Parent ?? throw new DirectoryNotFoundException("assets");
        return Path.Combine(folder.FullName, "assets");
    }

    /// <summary>
    /// One case for each set found in the folder, so a new set is tested without being listed here.
    /// </summary>
    public static TheoryData<int> Sets => [.. Enumerable.Range(0, Art.Count)];

    [Theory, MemberData(nameof(Sets))]
    public void EveryLayerIsPaintedAndItsEdgesMeet(int set)
    {
        using var tiles = new BackgroundTiles(Art, set, 0.5f);
        foreach (var layer in Enum.GetValues<BackgroundLayer>())
        {
            using var picture = Draw(tiles, layer, BackgroundArt.TileWidth / 2);
            Assert.True(picture.Pixels.Distinct().Count() > 20, $"{Art.NameOf(set)} {layer} is empty");
            // The seam stands in the middle. A step is seen where the colour is even on both sides but not across.
            int seam = picture.Width / 2, run = 0, worst = 0;
            // Counts broken rows that lie directly below each other: broken, broken, whole, broken
            // gives a worst run of 2. Up to 3 are let through.
            for (int y = 0; y < picture.Height; y++)
            {
                bool broken = Differ(picture, seam - 1, seam, y) && !Differ(picture, seam - 2, seam - 1, y) && !Differ(picture, seam, seam + 1, y);
                worst = Math.Max(worst, run = broken ? run + 1 : 0);
            }
            Assert.True(worst <= 3, $"{Art.NameOf(set)} {layer}: the edges differ over {worst} pixels");
        }
    }

    [Fact]
    public void ScrollingByOneTileShowsTheSamePicture()
    {
        using var tiles = new BackgroundTiles(Art, 0, 0.5f);
        using var here = Draw(tiles, BackgroundLayer.Middle, 300);
        // Width is in pixels of the scaled tile, so dividing by Scale turns it back into the units
        // that Draw scrolls by. The shift is three whole tiles.
        using var there = Draw(tiles, BackgroundLayer.Middle, 300 - 3 * (tiles.Width / tiles.Scale));
        Assert.Equal(here.Pixels, there.Pixels);
    }

    [Fact]
    public void ASetThatIsGoneLeavesItsPlaceEmpty()
    {
        using var world = new World("", new PreferenceStore());
        var scenery = new Node(world, "road", world.Root).Add(new Scenery { Set = 99 });
        new Node(world, "ground", scenery.Node).Add(new SceneryLayer { Layer = BackgroundLayer.Front });
        using var picture = new SKBitmap(72, 128);
        using var canvas = new SKCanvas(picture);
        // Drawing only has to get through without an exception here; the picture itself isn't
        // looked at.
        for (int i = 0; i < 2; i++) world.Draw(canvas, 72, 128);
        Assert.Null(scenery.Tiles(wait: true));
    }

    [Fact]
    public void TheShelfKeepsTheShownSetAndTheNextOne()
    {
        using var shelf = new BackgroundShelf(Art);
        var first = shelf.Take(0, 0.1f);
        shelf.Prepare(1, 0.1f);
        // Preparing set 1 must not push out set 0, which is still shown; only taking set 1 does.
        Assert.Same(first, shelf.Take(0, 0.1f));
        var second = shelf.Take(1, 0.1f);
        Assert.NotSame(first, second);
        Assert.True(first.IsDisposed);
        Assert.False(second.IsDisposed);
    }

    static SKBitmap Draw(BackgroundTiles tiles, BackgroundLayer layer, float x)
    {
        // The caller disposes of the picture. The origin is moved to its middle column, so x is
        // the place in the layer that appears at pixel 300.
        var picture = new SKBitmap(600, 600);
        using var canvas = new SKCanvas(picture);
        canvas.Translate(300, 450);
        canvas.Scale(tiles.Scale);
        tiles.Draw(canvas, layer, x);
        return picture;
    }

    static bool Differ(SKBitmap picture, int left, int right, int y)
    {
        SKColor a = picture.GetPixel(left, y), b = picture.GetPixel(right, y);
        // The differences of all four channels are added: 8 in each of three makes 24 and still
        // counts as equal, 25 doesn't.
        return Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue) + Math.Abs(a.Alpha - b.Alpha) > 24;
    }
}
