/*
 * Tests the built desktop program from outside, as a process with a window on a VirtualScreen. The
 * test writes a save, starts the game, clicks the start button, resizes and closes the window, and
 * then reads the log and the save that remain. The game can't be asked for its state, so Until
 * keeps taking pictures until one meets a condition. The position of the button comes from a
 * second world that is created inside the test process.
 */
using System.Diagnostics;
using System.Numerics;
using AshenBloom.Engine;
using AshenBloom.Game;

[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace AshenBloom.Window.Tests;

/// <summary>Plays the real program in a real window.</summary>
public sealed class WindowTests : IDisposable
{
    /// <summary>
    /// A folder for each test, given to the game with --save. It holds save.xml and log.txt, so no
    /// real save is touched.
    /// </summary>
    private readonly string _save = Directory.CreateTempSubdirectory("ashen-bloom-").FullName;
    /// <summary>
    /// Kept in a field so that Dispose can end the game when an assertion fails halfway.
    /// </summary>
    private Process? _game;

    /// <summary>
    /// The name serves twice: in lower case as the option, such as --opengl, and as written in the
    /// line expected in the log.
    /// </summary>
    [Theory]
    [InlineData("OpenGL", 1920, 1080)]
    [InlineData("software", 900, 700)]
    public void A_player_starts_the_game_plays_and_closes_the_window(string drawing, int width, int height)
    {
        // The intro is marked as seen, and the gold is a value that can be recognised in the save
        // afterwards.
        var before = new PreferenceStore();
        before.Set("INTRO_CHK", 100);
        before.Set("GOLD_TOTAL", "1234");
        File.WriteAllText(Path.Combine(_save, "save.xml"), before.Export());

        using var screen = new VirtualScreen(width, height);
        var game = _game = Start(screen, ["--" + drawing.ToLowerInvariant()]);
        nuint window = 0;
        // The window appears some time after the start, so it is searched again for each picture.
        // The assignment inside the lambda leaves its number for the steps that follow.
        var title = Until(() => screen.Picture(window = screen.Find("Ashen Bloom")), IsDrawn, game);

        var start = StartButton();
        var box = screen.Box(window);
        Assert.InRange(box.Height, 300, height);
        // The first window has to keep the shape of the canvas; only then does the scaling below
        // hit the button.
        Assert.Equal(Canvas.Width / Canvas.Height, (float)box.Width / box.Height, 0.01f);
        // The canvas has its origin in the middle with y upwards, the window at the upper left
        // with y downwards. A button a quarter of the canvas height below the middle, y = -0.25,
        // thus lies at 0.75 of the window's height.
        screen.Click(window, box.Width / 2f + start.X * box.Width / Canvas.Width, box.Height / 2f - start.Y * box.Height / Canvas.Height);
        // More than half of the pixels must differ from the title, so a button that merely lights
        // up doesn't count as a new scene.
        Until(() => screen.Picture(window), p => IsDrawn(p) && Difference(title, p) > 0.5, game);

        // Any shape: what the canvas leaves free takes on its colours.
        var (wide, low) = (width - 40, height / 2);
        screen.Resize(window, wide, low);
        // Indices into the picture, row times width plus column. With 1920 × 1080 the window
        // becomes 1880 × 540: left is 135 × 1880 + 20 = 253820 near the edge, middle is 270 × 1880
        // + 940 = 508540.
        int left = low / 4 * wide + 20, middle = low / 2 * wide + wide / 2;
        // The length is checked first, since an empty or differently sized picture would make the
        // two indices invalid.
        Until(() => screen.Picture(window), p => p.Length == wide * low && IsDrawn(p) && IsLit(p[left]) && IsLit(p[middle]), game);

        screen.Close(window);
        Assert.True(game.WaitForExit(10_000), "the window doesn't close");
        Assert.Equal(0, game.ExitCode);

        string log = File.ReadAllText(Path.Combine(_save, "log.txt"));
        Assert.Contains("Drawing with " + drawing, log);
        Assert.DoesNotContain("Error", log);
        var after = new PreferenceStore();
        // Read only after the game has ended, when nothing writes to the file any more.
        after.Import(File.ReadAllText(Path.Combine(_save, "save.xml")));
        Assert.Equal("1234", after.GetString("GOLD_TOTAL"));
        Assert.True(after.Has("SAVE_GAME_CLOSE_TIME"), "the game was not saved when it closed");
    }

    private Process Start(VirtualScreen screen, string[] options)
    {
        string folder = GameWorld.FindFolder();
        // The base directory ends in a slash; without trimming it, GetDirectoryName would remove
        // just the slash and the result would be the framework's folder.
        string build = Path.GetFileName(Path.GetDirectoryName(AppContext.BaseDirectory.TrimEnd('/')))!; // Debug or Release
        var start = new ProcessStartInfo(Path.Combine(folder, "desktop", "bin", build, "net10.0", "AshenBloom"), ["--save", _save, .. options]);
        start.Environment["DISPLAY"] = screen.Name;
        // Otherwise the game could open its window on the desktop of whoever runs the tests
        // instead of the virtual screen.
        start.Environment.Remove("WAYLAND_DISPLAY");
        // SDL's dummy driver lets the game run on a machine without a sound device.
        start.Environment["SDL_AUDIO_DRIVER"] = "dummy";
        return Process.Start(start)!;
    }

    /// <summary>
    /// Opens the first scene without a window and asks it for the place of the button, so a changed
    /// layout needs no change here. The result is in canvas units from the middle.
    /// </summary>
    private static Vector2 StartButton()
    {
        using var world = GameWorld.Create(GameWorld.FindFolder(), new PreferenceStore());
        world.Open(GameWorld.FirstScene);
        return world.OnCanvas(world.Root.Find("start_btn") ?? throw new InvalidOperationException("The title has no start_btn."));
    }

    /// <summary>
    /// Looks about ten times a second for up to 20 seconds and returns the first value that is
    /// good. A game that has ended fails the test at once instead of using up the time.
    /// </summary>
    private static T Until<T>(Func<T> look, Predicate<T> good, Process game)
    {
        for (var watch = Stopwatch.StartNew(); watch.Elapsed.TotalSeconds < 20; Thread.Sleep(100))
        {
            Assert.False(game.HasExited, "the game has ended");
            // The pattern with var matches any value; it is there to name the result, so that the
            // very picture that was checked is returned.
            if (look() is var seen && good(seen)) return seen;
        }
        throw new TimeoutException("The window never showed what was waited for.");
    }

    /// <summary>A real picture has many colours, and no one of them covers nearly all.</summary>
    private static bool IsDrawn(uint[] picture)
    {
        var counts = picture.CountBy(p => p).Select(c => c.Value).ToList();
        // The count comes first, so Max is not reached for an empty picture, where it would throw.
        return counts.Count > 200 && counts.Max() < picture.Length * 0.8;
    }

    /// <summary>
    /// Adds the three colour channels and ignores the top byte: 0x040404 makes 12 and is still
    /// dark, 0x050404 makes 13 and is lit.
    /// </summary>
    private static bool IsLit(uint pixel) => (pixel & 0xFF) + (pixel >> 8 & 0xFF) + (pixel >> 16 & 0xFF) > 12;

    /// <summary>
    /// The share of positions whose pixels differ, from 0 to 1. Zip stops at the shorter picture,
    /// while the division uses the length of the first.
    /// </summary>
    private static double Difference(uint[] a, uint[] b) => a.Zip(b).Count(p => p.First != p.Second) / (double)a.Length;

    public void Dispose()
    {
        if (_game is { HasExited: false }) _game.Kill();
        // The folder is deleted only after the process is gone, as it may write there until its
        // end.
        _game?.WaitForExit();
        _game?.Dispose();
        Directory.Delete(_save, recursive: true);
    }
}
