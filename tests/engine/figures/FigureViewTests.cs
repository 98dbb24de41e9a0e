/*
 * Runs the game's own figures, looks and weapons through the engine, so these tests depend on the
 * files in the assets folder as well as on the code. Some put a FigureView into a world and tick
 * it, to check its timing, its reports and its memory use. Others draw straight into small bitmaps
 * and compare pixels. Assets.Report and Pictures.Missing are static, so what they gather is
 * searched by name and not taken as a whole.
 */
using System.Collections.Concurrent;
using SkiaSharp;
using Xunit;

namespace AshenBloom.Engine.Tests;

/// <summary>The game's own figures, in a world.</summary>
public sealed class FigureViewTests
{
    [Fact]
    public void TimePassesUnseenAndUnknownNamesAreLoggedOnce()
    {
        using var world = new World("", new PreferenceStore());
        var view = new Node(world, "hero", world.Root).Add(new FigureView { Skin = "mdefault" });
        // A hidden figure must still keep time: the attack is running after 0.5 s and has given
        // way to idle after 1 s.
        view.Node.Active = false;
        view.Set("attack_1", loop: false);
        view.Queue("idle", loop: true);
        Assert.InRange(view.FindMark("attack_1", "hit")!.Value, 0.1f, 0.5f);
        world.Tick(0.5);
        Assert.Equal("attack_1", view.Animation);
        world.Tick(0.5);
        Assert.Equal("idle", view.Animation);

        // Other test classes may run at the same time and report from their own threads, hence a
        // concurrent queue and the search for one name.
        var reports = new ConcurrentQueue<string>();
        var report = Assets.Report;
        Assets.Report = reports.Enqueue;
        view.Set("moonwalk", loop: true);
        view.Set("moonwalk", loop: true);
        // Puts the old receiver back, since the field is shared by the whole process.
        Assets.Report = report;
        Assert.Single(reports, r => r.Contains("moonwalk"));
        // The name that was asked for is kept, even though no clip has it.
        Assert.Equal("moonwalk", view.Animation);
    }

    [Fact]
    public void A_figure_whose_files_are_gone_is_not_seen_and_does_no_harm()
    {
        var figure = new Figure(FigureLook.Nobody);
        figure.Track.Set("attack_1", loop: false);
        figure.Attach("weapon", "weapon/036");
        figure.Advance(3);
        using var picture = new SKBitmap(40, 40);
        using var canvas = new SKCanvas(picture);
        figure.Draw(canvas);
        Assert.All(picture.Pixels, p => Assert.Equal(0, p.Alpha));
    }

    [Fact]
    public void DrawingAllocatesNothing()
    {
        using var world = new World("", new PreferenceStore());
        var view = new Node(world, "hero", world.Root).Add(new FigureView { Skin = "mdefault" });
        // Running, armed, faded and coloured, so that the measured frames pass through these
        // branches too.
        view.Animation = "run";
        view.Attach("weapon", "weapon/003");
        view.Alpha = 0.5f;
        view.Colour = SKColors.Orange;
        using var picture = new SKBitmap(720, 1280);
        using var canvas = new SKCanvas(picture);
        canvas.Translate(360, 700);
        canvas.Scale(175);
        void Frames(int count)
        {
            for (int i = 0; i < count; i++)
            {
                world.Tick(1 / 60.0);
                view.Draw(canvas, new Brush(world, 1, 1));
            }
        }
        // The first 60 frames are not counted: they let the code compile and fill what is made on
        // first use. The second 60 must then get by without new objects.
        Frames(60);
        // Counts this thread alone; what helping threads allocate is not seen here.
        long before = GC.GetAllocatedBytesForCurrentThread();
        Frames(60);
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 100);
    }

    /// <summary>
    /// Makes one test case of each look in the folder, so a new file is tested without a change
    /// here.
    /// </summary>
    public static TheoryData<string> Looks => [.. Directory.GetFiles(Assets.File("figures/looks"), "*.svg").Select(f => Path.GetFileNameWithoutExtension(f))];

    [Theory]
    [MemberData(nameof(Looks))]
    public void EveryLookCanBeDrawn(string name)
    {
        var look = FigureLook.Find(Assets.File("figures"), name);
        var parts = look.Draw(0.5f)!;
        // A part's name up to its first dot is the slot that carries it, which is what the check
        // below compares.
        Assert.NotEmpty(parts.Names);
        // A part that no slot carries would never be seen.
        Assert.DoesNotContain(parts.Names, p => look.Rig.Slots.All(s => s.Name != p.Split('.')[0]));
    }

    [Fact]
    public void ALookLendsItsFaceAsARoundPicture()
    {
        using var picture = new SKBitmap(64, 64);
        // The circle has its centre at (32, 32) and a radius of 32. The point (1, 62) is about 43
        // away and must stay clear, while (32, 50) is 18 away and must be filled.
        using (var canvas = new SKCanvas(picture)) Pictures.Draw(canvas, "faces/slime.slime", new SKRect(0, 0, 64, 64));
        Assert.Equal(0, picture.GetPixel(1, 62).Alpha);   // the body goes on here, outside the circle
        Assert.Equal(255, picture.GetPixel(32, 50).Alpha);
        Assert.DoesNotContain("faces/slime.slime", Pictures.Missing);
        using (var canvas = new SKCanvas(picture)) Pictures.Draw(canvas, "faces/slime.nobody", new SKRect(0, 0, 64, 64));
        Assert.Contains("faces/slime.nobody", Pictures.Missing);
    }

    [Fact]
    public void EveryWeaponFitsTheHandAndHasItsOwnPictures()
    {
        string folder = Assets.File("figures");
        // The index in this array is the weapon's number, as used for its pictures below.
        var all = Weapon.All(folder);
        // These two swords go by each other's name in the hand.
        Assert.Equal((all[63], all[65]), (Weapon.Find(folder, "weapon/065"), Weapon.Find(folder, "weapon/063")));
        Assert.Equal(all.Length, all.Select(w => w.Look.Hand).Distinct().Count());

        // Holds the pixels of the pictures drawn so far as text. Whole and broken ones share the
        // set, so a broken weapon must also differ from its whole self, and two blank pictures
        // would collide.
        var seen = new HashSet<string>();
        foreach (int number in Enumerable.Range(0, all.Length))
        {
            Assert.NotNull(all[number].Draw(0.25f));
            foreach (string name in (string[])[$"weapons/{number}", $"weapons/{number}-broken"])
            {
                using var picture = new SKBitmap(32, 32);
                using (var canvas = new SKCanvas(picture)) Pictures.Draw(canvas, name, new SKRect(0, 0, 32, 32));
                Assert.True(seen.Add(Convert.ToHexString(picture.GetPixelSpan())), name);
            }
        }
        // A single blank picture would pass as unique, so the names that were not found are
        // checked as well.
        Assert.DoesNotContain(Pictures.Missing, m => m.StartsWith("weapons"));
    }
}
