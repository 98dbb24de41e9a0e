using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace AshenBloom;

/// <summary>What the game draws on: a surface as large as the window in pixels, and a way to show it.</summary>
internal abstract unsafe class Screen(SDL_Window* window) : IDisposable
{
    protected readonly SDL_Window* Window = window;
    private int _width, _height;
    private SKSurface? _surface;

    public abstract string Name { get; }

    /// <summary>Whether showing a frame waits for the display.</summary>
    public abstract bool Synced { get; set; }

    public void Show(Action<SKCanvas, int, int> draw)
    {
        int width, height;
        SDL_GetWindowSizeInPixels(Window, &width, &height);
        if (width <= 0 || height <= 0) return;
        if (_surface == null || (width, height) != (_width, _height) || !Fits)
        {
            _surface?.Dispose();
            _surface = Create(_width = width, _height = height);
        }
        draw(_surface.Canvas, width, height);
        Present(_surface);
    }

    /// <summary>Whether the surface still belongs to the window.</summary>
    protected virtual bool Fits => true;

    protected abstract SKSurface Create(int width, int height);
    protected abstract void Present(SKSurface surface);

    public virtual void Dispose() => _surface?.Dispose();
}

/// <summary>Drawing by the graphics card.</summary>
internal sealed unsafe class GlScreen : Screen
{
    private const uint Rgba8 = 0x8058;
    private const long IdleTime = 10_000; // ms that a picture stays on the card out of use

    private readonly SDL_GLContextState* _context;
    private readonly GRContext _skia;
    private GRBackendRenderTarget? _target;

    /// <param name="evenImitated">Also where no graphics card is behind it.</param>
    /// <exception cref="NotSupportedException">There is no usable OpenGL.</exception>
    public GlScreen(SDL_Window* window, bool evenImitated) : base(window)
    {
        _context = SDL_GL_CreateContext(window);
        if (_context == null) throw new NotSupportedException(SDL_GetError());
        // With GLX, the look-up finds EGL's names as well, and they crash when called.
        using var gl = GRGlInterface.Create(name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name));
        bool refused = !evenImitated && GraphicsCard.IsImitated;
        var skia = gl == null || refused ? null : GRContext.CreateGl(gl);
        if (skia == null)
        {
            SDL_GL_DestroyContext(_context);
            throw new NotSupportedException(refused ? "no graphics card is behind it" : "the driver's is too old");
        }
        _skia = skia;
        Synced = true;
    }

    public override string Name => "OpenGL";

    public override bool Synced
    {
        get;
        set => field = SDL_GL_SetSwapInterval(value ? 1 : 0) && value;
    }

    protected override SKSurface Create(int width, int height)
    {
        _target?.Dispose();
        _target = new GRBackendRenderTarget(width, height, 0, 8, new GRGlFramebufferInfo(0, Rgba8));
        return SKSurface.Create(_skia, _target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888)
            ?? throw new NotSupportedException("the window can't be drawn on");
    }

    protected override void Present(SKSurface surface)
    {
        _skia.Flush();
        SDL_GL_SwapWindow(Window);
        _skia.PurgeUnusedResources(IdleTime);
    }

    public override void Dispose()
    {
        base.Dispose();
        _target?.Dispose();
        _skia.Dispose();
        SDL_GL_DestroyContext(_context);
    }
}

/// <summary>Drawing by the processor, for machines without a working graphics driver.</summary>
internal sealed unsafe class SoftwareScreen : Screen
{
    private IntPtr _pixels;

    public SoftwareScreen(SDL_Window* window) : base(window)
    {
        // Else the picture would go to the window through OpenGL after all, which without a graphics card costs more than drawing it.
        if (SDL_GetCurrentVideoDriver() == "x11") SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8);
        if (SDL_GetWindowSurface(window) == null) throw new NotSupportedException(SDL_GetError());
    }

    public override string Name => "software";
    public override bool Synced { get => false; set { } }

    // The window may get new memory at any time, not only when its size changes.
    protected override bool Fits => SDL_GetWindowSurface(Window) is var surface && surface != null && surface->pixels == _pixels;

    protected override SKSurface Create(int width, int height)
    {
        var surface = SDL_GetWindowSurface(Window);
        if (surface == null) throw new NotSupportedException(SDL_GetError());
        _pixels = surface->pixels;
        var colours = surface->format switch
        {
            SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888 => SKColorType.Bgra8888,
            SDL_PixelFormat.SDL_PIXELFORMAT_XBGR8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888 => SKColorType.Rgba8888,
            SDL_PixelFormat.SDL_PIXELFORMAT_RGB565 => SKColorType.Rgb565,
            var other => throw new NotSupportedException($"the screen's colours ({other}) are unknown"),
        };
        return SKSurface.Create(new SKImageInfo(surface->w, surface->h, colours, SKAlphaType.Opaque), _pixels, surface->pitch);
    }

    protected override void Present(SKSurface surface) => SDL_UpdateWindowSurface(Window);
}
