/*
 * Shows a World in an SDL window and turns the system's events into pointer, key and text input
 * for it. Run shows the first frame and then repeats Pass, which handles waiting events, follows
 * the window's visibility and draws a frame if it is in sight. FramePacer waits between frames and
 * says how many seconds the world moves on. While the system holds up the loop, Watch draws from
 * inside SDL's event delivery; an exception there is kept in _fault and thrown again by Pass.
 */
using System.Runtime.CompilerServices;
using System.Runtime.ExceptionServices;
using System.Runtime.InteropServices;
using AshenBloom.Engine;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace AshenBloom;

/// <summary>The window: shows the world, passes on mouse, touch and keys, and tells the world when it is out of sight.</summary>
internal sealed unsafe class GameWindow : IDisposable
{
    /// <summary>
    /// The window starts hidden, so that Show can draw the first frame before anyone sees it.
    /// </summary>
    private const SDL_WindowFlags Usual = SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_HIDDEN;
    private const SDL_WindowFlags Away = SDL_WindowFlags.SDL_WINDOW_HIDDEN | SDL_WindowFlags.SDL_WINDOW_MINIMIZED;

    private const int IconSize = 128, Least = 200;

    private readonly World _world;
    private readonly Options _options;
    private readonly FramePacer _pacer = new();
    private readonly Screen _screen;
    private SDL_Window* _window;
    private bool _away, _running, _writing, _closing;
    /// <summary>
    /// Volatile because Close may set it from another thread while Run reads it; _closing is set by
    /// the loop's own event handling.
    /// </summary>
    private volatile bool _stop;
    /// <summary>
    /// Lets the native callback find this object although the collector may move it. It must
    /// outlive the event watch.
    /// </summary>
    private GCHandle _self;
    /// <summary>
    /// While it is set, Watch draws no more frames.
    /// </summary>
    private ExceptionDispatchInfo? _fault;
    /// <summary>
    /// Refreshes a second of the window's display; at 0 the pacer goes by the clock alone.
    /// </summary>
    private float _refresh;
    /// <summary>
    /// Game seconds since the frame rate was last written to the title, with _frames counted over
    /// the same stretch.
    /// </summary>
    private double _second;
    private int _frames;

    /// <exception cref="NotSupportedException">There is nothing to show a window on.</exception>
    public GameWindow(World world, Options options)
    {
        (_world, _options) = (world, options);
        _screen = OpenScreen();
        world.Log.Write($"Drawing with {_screen.Name} on {SDL_GetCurrentVideoDriver()}");
        SDL_SetWindowMinimumSize(_window, Least, Least);
        SetIcon();
        Message.Game = _window;
        _self = GCHandle.Alloc(this);
        // Comes after the screen and the handle, since the callback may use them as soon as it is
        // registered.
        SDL_AddEventWatch(&Watch, GCHandle.ToIntPtr(_self));
        world.Device.Copying += text => SDL_SetClipboardText(text);
        world.Device.Opening += page => SDL_OpenURL(page);
    }

    /// <summary>
    /// Tries OpenGL first unless the options ask for software. A NotSupportedException on that way
    /// leads to the processor's drawing; one from the second Open leaves the constructor.
    /// </summary>
    private Screen OpenScreen()
    {
        if (!_options.Software)
        {
            // macOS gives its newer OpenGL only to those who ask.
            if (OperatingSystem.IsMacOS())
            {
                SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
                SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
                SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 2);
            }
            // SDL takes these attributes into account for what is created afterwards, so they are
            // set before Open.
            SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_STENCIL_SIZE, 8);
            try
            {
                // The OpenGl option skips this check and is also handed to GlScreen.
                if (!_options.OpenGl && !GraphicsCard.MayExist) throw new NotSupportedException("there is no graphics card");
                Open(SDL_WindowFlags.SDL_WINDOW_OPENGL);
                return new GlScreen(_window, _options.OpenGl);
            }
            catch (NotSupportedException e)
            {
                Message.Note(_world.Log, $"No OpenGL ({e.Message}): the processor draws instead.");
                // The window is still null if the check or its creation failed. Otherwise it was
                // made for OpenGL and must go before Open(0) overwrites the field.
                if (_window != null) SDL_DestroyWindow(_window);
            }
        }
        Open(0);
        return new SoftwareScreen(_window);
    }

    private void Open(SDL_WindowFlags kind)
    {
        var size = StartSize();
        _window = SDL_CreateWindow(Message.Title, size.Width, size.Height, Usual | kind);
        if (_window == null) throw new NotSupportedException(SDL_GetError());
    }

    // As large as the canvas, or what the screen has room for beside the window's frame and the task bar.
    private static SKSizeI StartSize()
    {
        var display = SDL_GetPrimaryDisplay();
        SDL_Rect room;
        if (!SDL_GetDisplayUsableBounds(display, &room)) return new((int)Canvas.Width / 2, (int)Canvas.Height / 2);
        // The room's width is turned into a limit for the height, so the canvas keeps its shape. A
        // canvas of 720 by 1280 in a room of 1920 by 1040 at scale 1 gets the height 956.8, then
        // the width 538.2, cut to 538 by 956.
        float height = Math.Min(Canvas.Height * Math.Max(1, SDL_GetDisplayContentScale(display)), room.h * 0.92f);
        height = Math.Min(height, room.w * 0.96f * Canvas.Height / Canvas.Width);
        return new((int)(height * Canvas.Width / Canvas.Height), (int)height);
    }

    private void SetIcon()
    {
        using var icon = new SKBitmap(new SKImageInfo(IconSize, IconSize, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(icon)) Pictures.Draw(canvas, "ui/logo-flower", SKRect.Create(IconSize, IconSize));
        // The surface borrows the bitmap's pixels, so it is destroyed while the bitmap still
        // lives. SDL names the order within a 32-bit number, which on little-endian machines is
        // the same bytes as Skia's Rgba8888.
        var surface = SDL_CreateSurfaceFrom(IconSize, IconSize, SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888, icon.GetPixels(), icon.RowBytes);
        SDL_SetWindowIcon(_window, surface);
        SDL_DestroySurface(surface);
    }

    // While the player drags the window's edge, Windows and macOS keep the loop waiting and only ask for new pictures.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Watch(IntPtr self, SDL_Event* e)
    {
        // The pattern lets nothing through before Show has finished, after Run has ended, or while
        // a fault waits to be thrown. The rate 0 makes the pacer go by the clock.
        if (e->Type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED && e->window.data1 == 1 && GCHandle.FromIntPtr(self).Target is GameWindow { _running: true, _fault: null } window)
            try { window.Frame(window._pacer.Wait(window._world.FrameRate, 0)); }
            catch (Exception fault) { window._fault = ExceptionDispatchInfo.Capture(fault); } // the system's own code must not meet it: that would end the game unsaved
        return true;
    }

    internal SDL_Window* Native => _window;

    /// <summary>Ends the game as closing the window does. Callable from any thread.</summary>
    public void Close() => _stop = true;

    /// <summary>Plays until the window is closed.</summary>
    public void Run()
    {
        Show();
        while (!_stop && !_closing && !_world.QuitAsked) Pass(_away ? 0 : _pacer.Wait(_world.FrameRate, _screen.Synced ? _refresh : 0));
        _running = false;
    }

    /// <summary>
    /// The pacer forgets the time spent on loading, then a frame of 0 seconds is drawn into the
    /// hidden window. _running comes last, so that events raised by showing the window don't draw
    /// from Watch.
    /// </summary>
    internal void Show()
    {
        _pacer.Restart();
        Frame(0);
        SDL_ShowWindow(_window);
        _running = true;
    }

    /// <summary>What the system has to tell, and one frame; out of sight no time passes.</summary>
    internal void Pass(double seconds)
    {
        SDL_Event e;
        // Out of sight there is no pacer to wait for, so this rests up to 100 ms. With null the
        // event stays in the queue for the loop below.
        if (_away) SDL_WaitEventTimeout(null, 100);
        while (SDL_PollEvent(&e)) Handle(e);
        _fault?.Throw();
        // After the events and before drawing, so a window that has just been hidden gets no
        // frame. On the way back Run has passed 0 seconds, and the first frame moves nothing.
        FollowVisibility();
        if (!_away) Frame(seconds);
    }

    private void Frame(double seconds)
    {
        _world.Tick(seconds);
        // After the tick, which may have begun or ended writing in a text field.
        FollowWriting();
        _screen.Show(_world.Draw);
        if (_options.Fps) CountFrame(seconds);
    }

    private void CountFrame(double seconds)
    {
        _frames++;
        // Counts on until a second is full: 61 frames in 1.02 s show as 60 fps.
        if ((_second += seconds) < 1) return;
        SDL_SetWindowTitle(_window, $"{Message.Title}  {_frames / _second:0} fps");
        (_second, _frames) = (0, 0);
    }

    private void FollowVisibility()
    {
        bool away = (SDL_GetWindowFlags(_window) & Away) != 0;
        if (away == _away) return;
        _away = away;
        if (away)
        {
            _world.Pause(true);
            _world.Focus(false);
        }
        else
        {
            _world.Pause(false);
            _world.Focus(true);
            // Otherwise the hidden time would count in the next wait, up to the pacer's limit of a
            // quarter of a second.
            _pacer.Restart();
        }
    }

    private void FollowWriting()
    {
        bool writing = _world.Writing != null;
        if (writing == _writing) return;
        _writing = writing;
        if (writing) SDL_StartTextInput(_window);
        else SDL_StopTextInput(_window);
    }

    private void Handle(in SDL_Event e)
    {
        switch (e.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT or SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED:
                _closing = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                // A window that is hidden or minimized is left to FollowVisibility, which takes
                // the focus from the world itself.
                if ((SDL_GetWindowFlags(_window) & Away) == 0) _world.LoseKeyboard();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_SHOWN or SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_CHANGED:
                // Read anew when the window appears or changes display. Without a known mode the
                // rate is 0.
                var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(_window));
                _refresh = mode == null ? 0 : mode->refresh_rate;
                break;
            // Showing a frame of a covered window may wait for ever.
            case SDL_EventType.SDL_EVENT_WINDOW_OCCLUDED: _screen.Synced = false; break;
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED: _screen.Synced = true; break;

            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when e.button.Button == SDLButton.SDL_BUTTON_LEFT:
                Point(PointerAct.Down, e.button.x, e.button.y);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when e.button.Button == SDLButton.SDL_BUTTON_LEFT:
                Point(PointerAct.Up, e.button.x, e.button.y);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION: Point(PointerAct.Move, e.motion.x, e.motion.y); break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL: Point(PointerAct.Wheel, e.wheel.mouse_x, e.wheel.mouse_y, e.wheel.y); break;

            case SDL_EventType.SDL_EVENT_TEXT_INPUT: _world.Keys.Type(e.text.GetText() ?? ""); break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN: KeyDown(e.key); break;
            case SDL_EventType.SDL_EVENT_KEY_UP when KeyOf(e.key.key) is { } key: _world.Keys.Up(key); break;
        }
    }

    // Touch arrives as mouse events, too.
    private void Point(PointerAct act, float x, float y, float wheel = 0)
    {
        // SDL gives window units, which density turns into pixels. The world wants canvas units
        // from the middle, with y upwards. If a canvas 720 wide fills a box of 360 pixels, the
        // scale is 2, and a point 90 pixels right of the middle becomes 180.
        int width, height;
        SDL_GetWindowSizeInPixels(_window, &width, &height);
        float density = SDL_GetWindowPixelDensity(_window);
        var box = _world.CanvasBox(width, height);
        float scale = Canvas.Width / box.Width;
        _world.Pointer(act, (x * density - box.MidX) * scale, (box.MidY - y * density) * scale, wheel);
    }

    private void KeyDown(in SDL_KeyboardEvent e)
    {
        // Pasting comes first and accepts a held key. Switching to full screen ignores repeats, or
        // holding F11 would flip the window back and forth.
        bool command = (e.mod & (SDL_Keymod.SDL_KMOD_CTRL | SDL_Keymod.SDL_KMOD_GUI)) != 0, alt = (e.mod & SDL_Keymod.SDL_KMOD_ALT) != 0;
        if (command && e.key == SDL_Keycode.SDLK_V && _writing) _world.Keys.Type(SDL_GetClipboardText() ?? "");
        else if (!e.repeat && (e.key == SDL_Keycode.SDLK_F11 || (alt && e.key == SDL_Keycode.SDLK_RETURN)))
            SDL_SetWindowFullscreen(_window, (SDL_GetWindowFlags(_window) & SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) == 0);
        else if (KeyOf(e.key) is { } key) _world.Keys.Down(key, e.repeat);
    }

    /// <summary>
    /// Null leaves a key unhandled here; letters reach the world as text input instead.
    /// </summary>
    private static Key? KeyOf(SDL_Keycode code) => code switch
    {
        SDL_Keycode.SDLK_LEFT => Key.Left,
        SDL_Keycode.SDLK_RIGHT => Key.Right,
        SDL_Keycode.SDLK_UP => Key.Up,
        SDL_Keycode.SDLK_DOWN => Key.Down,
        SDL_Keycode.SDLK_PAGEUP => Key.PageUp,
        SDL_Keycode.SDLK_PAGEDOWN => Key.PageDown,
        SDL_Keycode.SDLK_HOME => Key.Home,
        SDL_Keycode.SDLK_END => Key.End,
        SDL_Keycode.SDLK_ESCAPE or SDL_Keycode.SDLK_AC_BACK => Key.Back,
        SDL_Keycode.SDLK_RETURN or SDL_Keycode.SDLK_KP_ENTER => Key.Enter,
        SDL_Keycode.SDLK_BACKSPACE => Key.Erase,
        SDL_Keycode.SDLK_SPACE => Key.Space,
        _ => null,
    };

    public void Dispose()
    {
        // The watch goes before the handle that it reads, and the screen before the window into
        // which it draws.
        SDL_RemoveEventWatch(&Watch, GCHandle.ToIntPtr(_self));
        _self.Free();
        Message.Game = null;
        _screen.Dispose();
        SDL_DestroyWindow(_window);
    }
}
