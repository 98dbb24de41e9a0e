/*
 * Runs the game from the command line to the exit code. Main answers simple questions itself and
 * otherwise hands over to Play, which sets up the save, the world, the window and the sound in
 * that order and takes them down in reverse. A fault in the first scene or the running game first
 * passes SaveAfterFault, while the world still exists; then Main logs it and tells the player. SDL
 * is shut down last, after everything that Play made.
 */
using System.Runtime.InteropServices;
using AshenBloom.Engine;
using AshenBloom.Game;
using SDL;
using static SDL.SDL3;

namespace AshenBloom;

internal static unsafe partial class Program
{
    /// <summary>
    /// Exit codes; 0 stands for a finished game or a printed answer.
    /// </summary>
    private const int Fault = 1, BadOption = 2;

    [STAThread]
    private static int Main(string[] args)
    {
        NativeMemory.KeepLean();
        if (OperatingSystem.IsWindows()) AttachConsole(-1); // so that a program with a window can answer where it was called
        Options options;
        try
        {
            options = Options.Read(args);
        }
        catch (ArgumentException e)
        {
            Console.Error.WriteLine(e.Message);
            return BadOption;
        }
        if (options.Answer != null)
        {
            Console.WriteLine(options.Answer);
            return 0;
        }

        var log = new LogFile(options.Save);
        // Exceptions on other threads don't pass the catch blocks below. This only gets them into
        // the log; it doesn't keep the program alive.
        AppDomain.CurrentDomain.UnhandledException += (_, e) => log.Write($"Error: {e.ExceptionObject}");
        try
        {
            Play(options, log);
            return 0;
        }
        catch (SaveException e)
        {
            Message.Error(e.Message);
        }
        catch (Exception e)
        {
            // Play may fail before it reaches its own log.Open, for instance when SDL finds no
            // desktop.
            log.Open();
            log.Write($"Error: {e}");
            Message.Error(e is NotSupportedException or DirectoryNotFoundException ? e.Message
                : $"Ashen Bloom has to close because of a fault in the game:\n{e.Message}\n\nWhat happened is written in {log.Path}");
        }
        finally
        {
            // Comes after the catch blocks, whose message boxes still need SDL.
            SDL_Quit();
        }
        return Fault;
    }

    private static void Play(Options options, LogFile log)
    {
        SDL_SetAppMetadata(Message.Title, typeof(Program).Assembly.GetName().Version!.ToString(3), "ashen-bloom");
        // Signals close the game as its window does.
        SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1"u8);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new NotSupportedException($"Ashen Bloom needs a desktop to show its window on, and none was found ({SDL_GetError()}).");

        // Declared first and so disposed last: the world, which works on this store, goes before
        // it.
        using var store = new SaveFolder(options.Save, log.Write);
        log.Open();
        if (store.Damage != "") Message.Error(store.Damage);
        if (store.Trouble != "") Message.Error($"{CannotSave(store)}\n\nYou can play, but nothing will be kept unless this is mended meanwhile.");
        if (options.Language != null) store.Set("LANGUAGE_STRING", options.Language);
        string folder = GameWorld.FindFolder();
        Settings.Folder = options.Save;
        Settings.Load(log.Write, Path.Combine(options.Save, "settings.json"), Path.Combine(folder, "settings.json"));
        using var world = GameWorld.Create(folder, store);
        world.Log.Written += log.Write;
        Assets.Report = world.Log.Once;
        FigureLook.Background = true;
        world.Developer = options.Developer;
        world.Hardy = true;
        world.Device.Language = SystemLanguage() ?? world.Device.Language;

        using var window = new GameWindow(world, options);
        using var speaker = new Speaker(world.Mixer, text => Message.Note(world.Log, text));
        using var live = LiveFiles.Watch(world);
        // Cancel keeps the signal from ending the process on the spot, so that closing the window
        // can lead to the save below.
        PosixSignalRegistration Closing(PosixSignal signal) => PosixSignalRegistration.Create(signal, context =>
        {
            context.Cancel = true;
            window.Close();
        });
        using var interrupted = Closing(PosixSignal.SIGINT);
        using var terminated = Closing(PosixSignal.SIGTERM);
        using var hungUp = Closing(PosixSignal.SIGHUP);

        try
        {
            world.Open(GameWorld.FirstScene);
            window.Run();
        }
        catch
        {
            // Must run here, before the using declarations dispose of the world and its store.
            SaveAfterFault(world);
            throw;
        }
        // Each round tries to save again, and CannotSave reads the store's trouble afresh. Ask
        // also gives false when no box can be shown, so this can't go round for ever with nobody
        // to answer.
        while (!world.Quit())
            if (!Message.Ask(CannotSave(store), "Try again", "Close without saving")) return;
    }

    private static string CannotSave(SaveFolder store) => $"Your progress can't be saved to {store.Folder}:\n{store.Trouble}";

    // A game that can still save is worth saving; one that fails at that, too, keeps its last save.
    private static void SaveAfterFault(World world)
    {
        // A second failure is only logged, so that the caller's throw still passes on the first
        // one.
        try
        {
            world.LoseKeyboard();
            world.Store.Flush();
        }
        catch (Exception e)
        {
            world.Log.Error($"The game could not be saved after the fault: {e.Message}");
        }
    }

    /// <summary>
    /// Gives a tag such as "de-DE", the language alone if no country is known, or null if nothing
    /// is. LC_ALL "de_DE.UTF-8" is cut at the dot to "de_DE" and becomes "de-DE"; the plain "C" is
    /// too short to count and leaves the choice to SDL's list.
    /// </summary>
    private static string? SystemLanguage()
    {
        // What a terminal says for this one program comes before the system's settings.
        if (Environment.GetEnvironmentVariable("LC_ALL") is { Length: > 1 } said && said is not ("POSIX" or "C.UTF-8")) return said.Split('.', '@')[0].Replace('_', '-');
        int count;
        var locales = SDL_GetPreferredLocales(&count);
        if (locales == null) return null;
        string? language = count == 0 ? null : Marshal.PtrToStringUTF8((IntPtr)locales[0]->language);
        string? country = count == 0 ? null : Marshal.PtrToStringUTF8((IntPtr)locales[0]->country);
        // The list is the caller's to free, but only once both strings are copied out of it.
        SDL_free(locales);
        return country == null ? language : $"{language}-{country}";
    }

    [LibraryImport("kernel32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AttachConsole(int process);
}
