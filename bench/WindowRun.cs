/*
 * Plays the game in its window by a fixed script and prints memory, processor load and the longest
 * gap between frames. Play builds the world, window and speaker and hooks onto the world's Ticked
 * event, which moves the script in Player on. A number that the script yields is the pause in
 * seconds before its next step, and the window closes when the script ends. Begin opens a measured
 * stretch and Tell reports on it.
 */
using System.Diagnostics;
using AshenBloom.Engine;
using AshenBloom.Game;
using SDL;
using static SDL.SDL3;

namespace AshenBloom.Bench;

/// <summary>The game in its real window at its real pace: what it takes of a machine on which people work beside it.</summary>
internal sealed class WindowRun
{
    private readonly Stopwatch _watch = new();
    /// <summary>
    /// Runs from one tick to the next, so it holds the waiting and drawing between them as well as
    /// the work.
    /// </summary>
    private readonly Stopwatch _frame = new();
    private TimeSpan _worked;
    private double _longest;

    public static void Play(Options options)
    {
        NativeMemory.KeepLean();
        SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO);
        using var world = Program.NewWorld();
        // Hooked up before the window is made, because GameWindow writes this line in its
        // constructor.
        world.Log.Written += line => { if (line.StartsWith("Drawing")) Console.WriteLine(line); };
        using var window = new GameWindow(world, options);
        using var speaker = new Speaker(world.Mixer, _ => { });
        world.Open(GameWorld.FirstScene);

        var player = new WindowRun();
        var steps = player.Player(world);
        double next = 0;
        world.Ticked += () =>
        {
            player._longest = Math.Max(player._longest, player._frame.Elapsed.TotalMilliseconds);
            player._frame.Restart();
            if (world.Time.Real < next) return;
            if (steps.MoveNext()) next = world.Time.Real + steps.Current;
            else window.Close();
        };
        window.Run();
    }

    /// <summary>What the player does, and the seconds that he waits after it.</summary>
    private IEnumerator<double> Player(World world)
    {
        yield return 3;
        Begin();
        yield return 5;
        Tell("title");

        game_manager.event_ok_count = Program.AllOpen;
        // Cleared just before the scene is loaded: the load holds up the ticks, so it shows as the
        // longest gap.
        _longest = 0;
        world.LoadScene("play");
        yield return 5;
        Program.Tell("window, title to village stands still", _longest, "ms", 250);
        Begin();
        yield return 5;
        Tell("village");

        // Every panel once: what they leave behind counts, too.
        var home = home_ui_script.instance;
        foreach (var open in Program.Panels(home))
        {
            open.Open();
            yield return 2;
            home.pop_close();
            yield return 1;
        }
        Begin();
        yield return 5;
        Tell("village after all panels");

        Program.Tap(world, "menu_battle");
        yield return 5;
        player_act.instance.auto_play_pop_open();
        player_act.instance.auto_play_btn();
        // Forty seconds of fighting pass before the measured twenty begin.
        yield return 40;
        Begin();
        yield return 20;
        Tell("fight");
    }

    private void Begin()
    {
        _longest = 0;
        _worked = Process.GetCurrentProcess().TotalProcessorTime;
        _watch.Restart();
    }

    private void Tell(string place)
    {
        using var process = Process.GetCurrentProcess();
        Program.Tell($"window, {place}: memory", process.WorkingSet64 / 1e6, "MB", 300);
        // Processor time adds up over all cores: 3 s of it in a stretch of 5 s gives 60 %, and
        // several busy cores can pass 100 %.
        Program.Tell($"window, {place}: processor", (process.TotalProcessorTime - _worked) / _watch.Elapsed * 100, "%", 50);
        Program.Tell($"window, {place}: longest between frames", _longest, "ms", 50);
    }
}
