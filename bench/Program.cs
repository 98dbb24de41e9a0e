/*
 * Measures start time, memory, frame times and allocation of the game and prints the figures
 * beside their limits, marking those above. Main picks one of three ways from the arguments: the
 * real window through WindowRun, the list and panel openings alone, or the full sequence. NewWorld
 * gives the worlds the same preferences and seed, and Fight brings one into automatic battle.
 * Measure times the updates first, then hands the same world to Draw, which opens a window of its
 * own. Game state is read through static members such as game_manager, and one world is disposed
 * before the next is created.
 */
using System.Diagnostics;
using AshenBloom.Engine;
using AshenBloom.Game;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace AshenBloom.Bench;

/// <summary>What players feel, each beside its aim. Run it with tools/bench, on a machine that does nothing else.</summary>
internal static unsafe class Program
{
    /// <summary>
    /// The world moves by this fixed step, however long the real frame took, so a run covers the
    /// same game time on a slow machine as on a fast one.
    /// </summary>
    private const double Frame = 1 / 60.0;
    /// <summary>
    /// At 1/60 s a frame, 600 frames are ten seconds of game time; Draw counts half as many.
    /// </summary>
    private const int Frames = 600;

    /// <summary>The story has opened every panel.</summary>
    public const int AllOpen = 400;

    private static void Main(string[] args)
    {
        FigureLook.Background = true; // as the program does
        if (args is ["window", .. var options])
        {
            WindowRun.Play(Options.Read(options));
            return;
        }

        if (args is ["list"])
        {
            SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO);
            OpenList();
            OpenPanels();
            return;
        }

        using (var title = NewWorld())
        {
            // One tick and one drawing come before the clock is read, so the figure covers the
            // runtime's start, the building of the world and the first picture.
            title.Open(GameWorld.FirstScene);
            title.Tick(Frame);
            using var surface = SKSurface.Create(new SKImageInfo(720, 1280));
            title.Draw(surface.Canvas, 720, 1280);
            Tell("start to title", (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds, "s", 2);

            // Before windows are opened: a graphics driver that draws in software takes as much again.
            title.Open("play");
            Fight(title);
            for (int i = 0; i < Frames; i++)
            {
                title.Tick(Frame);
                title.Draw(surface.Canvas, 720, 1280);
            }
            Tell("memory in a fight", Process.GetCurrentProcess().WorkingSet64 / 1e6, "MB", 300);
        }

        SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO);
        OpenList();
        OpenPanels();
        using (var world = NewWorld())
        {
            world.Open("play");
            // The limit for new objects is in KB a second, so 1024 below allows 1 MB a second in a
            // fight.
            Measure("village", world, newObjects: 1);
            Fight(world);
            Measure("fight", world, newObjects: 1024);
            Draw("boss's entrance: drawn by the processor", world, 0, aim: 12, BossComes(world));
            Measure("bosses' showers", world, newObjects: 1024, static frame =>
            {
                if (frame % 60 == 0) gold_get_script.instance.boss_drop_test();
            });
        }

        using (var world = NewWorld())
        {
            world.Open("play");
            Fight(world);
            // Read before the run, because the run itself moves the stage on. An hour of 3600 s is
            // about 216,000 ticks, none of them drawn.
            int from = game_manager.stage_num;
            var watch = Stopwatch.StartNew();
            Run(world, 3600);
            Tell("an hour of auto-play", watch.Elapsed.TotalSeconds, "s", 10);
            Console.WriteLine($"  from stage {from} to {game_manager.stage_num}");
        }
    }

    // The 72 swords: what the frame costs in which they show for the first time, and the ones after it
    private static void OpenList()
    {
        using var world = NewWorld();
        world.Open("parts");
        var window = SDL_CreateWindow("bench", 720, 1280, 0);
        using (var screen = new SoftwareScreen(window))
        {
            double usual = 0, longest = 0;
            // Frames 0 to 59 warm up, 60 to 119 give the usual time, and the tap at 120 opens the
            // list, whose slowest frame is sought up to 239.
            for (int i = 0; i < 240; i++)
            {
                if (i == 120) Tap(world, "parts_cells_tab");
                SDL_PumpEvents();
                var watch = Stopwatch.StartNew();
                world.Tick(Frame);
                screen.Show(world.Draw);
                double time = watch.Elapsed.TotalMilliseconds;
                if (i is >= 60 and < 120) usual += time / 60;
                if (i >= 120) longest = Math.Max(longest, time);
                // Waits out the rest of the 16.7 ms: a frame of 4.2 ms sleeps for 12, and one of
                // 20 ms doesn't sleep, as the negative rest becomes 0.
                Thread.Sleep(Math.Max(0, (int)(Frame * 1000 - time)));
            }
            Tell("longest list opens", longest, "ms", 16);
            Console.WriteLine($"  before: {usual:0.0} ms");
        }
        // The screen draws into this window, so it is disposed at the end of its block before the
        // window goes.
        SDL_DestroyWindow(window);
    }

    /// <summary>
    /// Pairs the names for the report with the calls that open the panels. Nothing opens until an
    /// action is invoked, and the game's home screen must exist by then.
    /// </summary>
    public static (string Name, Action Open)[] Panels(home_ui_script home) =>
    [
        .. new[] { "weapon", "blacksmith", "cloth", "shop", "artifact", "archive", "summon" }.Select(panel => (panel, (Action)(() => home.menu_click(panel)))),
        ("rebirth", home.btn_revival_click), ("character", home.state_pop_click), ("settings", home.option_click),
    ];

    // The slowest frame of each panel's opening
    private static void OpenPanels()
    {
        using var world = NewWorld();
        var window = SDL_CreateWindow("bench", 720, 1280, 0);
        using (var screen = new SoftwareScreen(window))
        {
            // One whole frame with events, update and drawing, used both for the timed stretches
            // and for letting things settle.
            void Show()
            {
                SDL_PumpEvents();
                world.Tick(Frame);
                screen.Show(world.Draw);
            }
            world.Open(GameWorld.FirstScene);
            Show();
            game_manager.event_ok_count = AllOpen;
            world.Open("play");
            // 300 frames, five seconds of game time, let the scene settle so that its own start
            // isn't charged to the first panel.
            for (int i = 0; i < 300; i++)
            {
                Show();
                Thread.Sleep(10);
            }
            // Everything owned: the lists are as long as they get.
            Array.Fill(game_manager.sword_level, 1);
            game_manager.armor_save_string = "abcdefghijklmnopqrst";
            game_manager.summon_save_string = "abcdefghijklmno";
            treasure_script.treasure_save_string = "abcdefghijklmnopqrstuvwxABCD123";
            var home = home_ui_script.instance;
            foreach (var (name, open) in Panels(home))
            {
                double longest = 0;
                open();
                for (int i = 0; i < 90; i++)
                {
                    var watch = Stopwatch.StartNew();
                    Show();
                    longest = Math.Max(longest, watch.Elapsed.TotalMilliseconds);
                    Thread.Sleep(Math.Max(0, (int)(Frame * 1000 - watch.Elapsed.TotalMilliseconds)));
                }
                double scrolled = 0;
                float farthest = 0;
                // Twelve wheel steps go down, at frames 0 to 44, and eleven come back up, at
                // frames 48 to 88.
                for (int i = 0; i < 90; i++)
                {
                    // Down to the end and back, as with a wheel
                    if (i % 4 == 0) world.Pointer(PointerAct.Wheel, 0, -200, i < 45 ? -1 : 1);
                    var watch = Stopwatch.StartNew();
                    Show();
                    scrolled = Math.Max(scrolled, watch.Elapsed.TotalMilliseconds);
                    // Objects without a list count as 0, so a panel in which nothing moved leaves
                    // farthest at 0 and gets no line for scrolling.
                    farthest = Math.Max(farthest, world.Root.Tree().Where(n => n.Shown).Max(n => n.Get<ScrollList>()?.Offset ?? 0));
                }
                if (farthest > 0) Tell($"{name} scrolls", scrolled, "ms", 16);
                // Checked before the time is printed: a panel that stayed shut would otherwise
                // pass with the quick frames of the bare village.
                if (home_ui_script.pop_open_name == "") throw new InvalidOperationException($"The panel \"{name}\" did not open.");
                Tell($"panel opens: {name}", longest, "ms", 33);
                home.pop_close();
                // Untimed frames for the closing, so that its work doesn't fall into the next
                // panel's figure.
                for (int i = 0; i < 60; i++) Show();
            }
        }
        SDL_DestroyWindow(window);
    }

    /// <summary>
    /// The preferences are filled in before the world is created from them, and the seed is fixed,
    /// so that runs can be compared.
    /// </summary>
    public static World NewWorld()
    {
        var store = new PreferenceStore();
        store.Set("INTRO_CHK", 100);
        store.Set("STAGE_NUM", 20);
        store.Set("PLAYER_LEVEL", 300);
        store.Set("SWORD_NOW_NUM", 40);
        store.Set("SWORD_40_LEVEL", 60);
        return GameWorld.Create(GameWorld.FindFolder(), store, seed: 1);
    }

    /// <summary>
    /// Needs the "play" scene to be open. The game gets five seconds after the tap and five after
    /// the button; then the check stops the run if the hero stands idle or time goes at another
    /// pace, since the fight figures would mean nothing.
    /// </summary>
    private static void Fight(World world)
    {
        Tap(world, "menu_battle");
        Run(world, 5);
        player_act.instance.auto_play_pop_open();
        player_act.instance.auto_play_btn();
        Run(world, 5);
        if (!game_manager.auto_play || world.Time.Scale != 1) throw new InvalidOperationException("The hero doesn't fight by himself.");
    }

    /// <summary>
    /// Goes through the object's place on the canvas, as a finger would, so the named button must
    /// be in the open scene.
    /// </summary>
    public static void Tap(World world, string button)
    {
        var place = world.OnCanvas(world.Root.Find(button)!);
        world.Tap(place.X, place.Y);
    }

    private static void Run(World world, double seconds)
    {
        for (double t = 0; t < seconds; t += Frame) world.Tick(Frame);
    }

    // The view is near and widens; both take the scenery out of its usual scale.
    private static Action<int> BossComes(World world) => frame =>
    {
        // Draw begins at frame -60, so this acts at frames 0 and 180 of its 300. It ticks unseen
        // until the present boss is gone and the next has come, which needs a running fight. Draw
        // starts its watch afterwards, so these ticks cost nothing in the figure.
        if (frame % 180 != 0) return;
        while (monster_script.instance.BossHere) world.Tick(Frame);
        while (!monster_script.instance.BossHere) world.Tick(Frame);
    };

    private static void Measure(string what, World world, double newObjects, Action<int>? meanwhile = null)
    {
        // Five seconds first, so that work done once after a change of scene stays out of the
        // average.
        Run(world, 5);
        // Counts what this thread allocates, and includes what meanwhile allocates in the loop.
        long before = GC.GetAllocatedBytesForCurrentThread();
        var watch = Stopwatch.StartNew();
        for (int i = 0; i < Frames; i++)
        {
            meanwhile?.Invoke(i);
            world.Tick(Frame);
        }
        Tell($"{what}: update", watch.Elapsed.TotalMilliseconds / Frames, "ms", 1);
        // Frames * Frame is ten seconds: 102,400 new bytes give 10 KB a second.
        Tell($"{what}: new objects a second", (GC.GetAllocatedBytesForCurrentThread() - before) / (Frames * Frame) / 1024, "KB", newObjects);
        Draw($"{what}: drawn by the processor", world, 0, aim: 20, meanwhile);
        Draw($"{what}: drawn with OpenGL", world, SDL_WindowFlags.SDL_WINDOW_OPENGL, aim: 12, meanwhile);
    }

    /// <summary>
    /// A kind of 0 draws by the processor, another with OpenGL. If no window can be had, it says so
    /// and the other measurements go on.
    /// </summary>
    private static void Draw(string what, World world, SDL_WindowFlags kind, double aim, Action<int>? meanwhile)
    {
        var window = SDL_CreateWindow("bench", 720, 1280, kind);
        if (window == null)
        {
            Console.WriteLine($"{what}: not measured ({SDL_GetError()})");
            return;
        }
        // Without Synced = false, waiting for the display would be counted as drawing.
        using (Screen screen = kind == 0 ? new SoftwareScreen(window) : new GlScreen(window, evenImitated: true) { Synced = false })
        {
            double time = 0, longest = 0;
            // The 60 frames below zero warm up and aren't counted; the 300 from zero on match the
            // divisor Frames / 2.
            for (int i = -60; i < Frames / 2; i++)
            {
                SDL_PumpEvents();
                meanwhile?.Invoke(i);
                world.Tick(Frame);
                var watch = Stopwatch.StartNew();
                screen.Show(world.Draw);
                if (i < 0) continue;
                time += watch.Elapsed.TotalMilliseconds;
                longest = Math.Max(longest, watch.Elapsed.TotalMilliseconds);
            }
            Tell(what, time / (Frames / 2), "ms", aim);
            Console.WriteLine($"  longest {longest:0.0} ms");
        }
        SDL_DestroyWindow(window);
    }

    /// <summary>
    /// The aim is an upper limit that may be reached: 16 against 16 passes, 16.2 is marked.
    /// </summary>
    public static void Tell(string what, double value, string unit, double aim) =>
        Console.WriteLine($"{what,-36}{value,9:0.###} {unit,-3} aim {aim:0.##}{(value > aim ? "   TOO MUCH" : "")}");
}
