using System.Runtime.InteropServices;
using AshenBloom.Engine;
using SDL;
using static SDL.SDL3;

namespace AshenBloom;

/// <summary>Tells the player something outside the game's own window.</summary>
internal static unsafe class Message
{
    public const string Title = "Ashen Bloom";

    /// <summary>The game's window, while there is one: a message that falls behind it leaves a game that seems to hang.</summary>
    public static SDL_Window* Game;

    /// <summary>For what the player may wonder about but need not answer: it stands in the log and where the game was called.</summary>
    public static void Note(Log log, string text)
    {
        log.Write(text);
        Console.Error.WriteLine(text);
    }

    public static void Error(string text)
    {
        Console.Error.WriteLine(text);
        SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, Title, text, Owner());
    }

    /// <summary>True for the first answer; false for the second, or if nobody can be asked.</summary>
    public static bool Ask(string text, string yes, string no)
    {
        Console.Error.WriteLine(text);
        byte* title = Utf8(Title), message = Utf8(text), first = Utf8(yes), second = Utf8(no);
        var buttons = stackalloc SDL_MessageBoxButtonData[2];
        buttons[0] = new() { buttonID = 1, text = first, flags = SDL_MessageBoxButtonFlags.SDL_MESSAGEBOX_BUTTON_RETURNKEY_DEFAULT };
        buttons[1] = new() { buttonID = 0, text = second, flags = SDL_MessageBoxButtonFlags.SDL_MESSAGEBOX_BUTTON_ESCAPEKEY_DEFAULT };
        var box = new SDL_MessageBoxData { window = Owner(), flags = SDL_MessageBoxFlags.SDL_MESSAGEBOX_WARNING, title = title, message = message, numbuttons = 2, buttons = buttons };
        int answer = 0;
        bool asked = SDL_ShowMessageBox(&box, &answer);
        foreach (var text8 in new[] { (IntPtr)title, (IntPtr)message, (IntPtr)first, (IntPtr)second }) Marshal.FreeCoTaskMem(text8);
        return asked && answer == 1;
    }

    // What belongs to a minimised window may stay as hidden as that.
    private static SDL_Window* Owner()
    {
        if (Game != null && (SDL_GetWindowFlags(Game) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0) SDL_RestoreWindow(Game);
        return Game;
    }

    private static byte* Utf8(string text) => (byte*)Marshal.StringToCoTaskMemUTF8(text);
}
