using System.Diagnostics;
using AshenBloom.Engine;
using SDL;
using static SDL.SDL3;

namespace AshenBloom.Tools;

/// <summary>The random player's games in real windows: every frame is drawn, hardly a picture may be kept, and the window never stays as it is.</summary>
internal sealed unsafe class WhimWindow : IDisposable
{
    private static readonly (int Width, int Height)[] Sizes = [(720, 1280), (200, 200), (405, 720), (1280, 720), (810, 1440), (2560, 1440), (3840, 2160)];

    private readonly Options _options;
    private readonly Random _random = new(1);
    private readonly Stopwatch _still = new();
    private int _changes;
    private GameWindow? _window;
    private Speaker? _speaker;

    public WhimWindow(Options options)
    {
        _options = options;
        NativeMemory.KeepLean();
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO)) throw new ArgumentException($"there is no screen for a window: {SDL_GetError()}");
        FigureLook.Background = true;
        Pictures.Budget = 0;
    }

    /// <summary>What the windows have gone through, and what memory they take.</summary>
    public string State => $"{Environment.WorkingSet / 1_000_000} MB after {_changes} changes of the window; ";

    /// <summary>Opens a window for this world in place of the last one.</summary>
    public Action<double> Show(World world)
    {
        Close();
        _window = new GameWindow(world, _options);
        _speaker = new Speaker(world.Mixer, _ => { });
        _window.Show();
        _still.Restart();
        return Pass;
    }

    private void Pass(double seconds)
    {
        if (_still.Elapsed.TotalSeconds > 3) Change();
        _window!.Pass(seconds);
    }

    private void Change()
    {
        _changes++;
        _still.Restart();
        if (_random.Next(8) == 0)
        {
            SDL_HideWindow(_window!.Native);
            for (int i = 0; i < 3; i++) _window.Pass(0);
            SDL_ShowWindow(_window.Native);
        }
        var (width, height) = _random.Next(3) == 0 ? (_random.Next(200, 1500), _random.Next(200, 1500)) : Sizes[_random.Next(Sizes.Length)];
        SDL_SetWindowSize(_window!.Native, width, height);
    }

    private void Close()
    {
        _speaker?.Dispose();
        _window?.Dispose();
        (_speaker, _window) = (null, null);
    }

    public void Dispose()
    {
        Close();
        SDL_Quit();
    }
}
