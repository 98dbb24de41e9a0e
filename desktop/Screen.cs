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
        if (_surface == null || (width, height) != (_width, _height))
        {
            _surface?.Dispose();
            _surface = Create(_width = width, _height = height);
        }
        draw(_surface.Canvas, width, height);
        Present(_surface);
    }

    protected abstract SKSurface Create(int width, int height);
    protected abstract void Present(SKSurface surface);

    public virtual void Dispose() => _surface?.Dispose();
}

/// <summary>Drawing by the graphics card.</summary>
internal sealed unsafe class GlScreen : Screen
{
    private const uint Rgba8 = 0x8058;

    private readonly SDL_GLContextState* _context;
    private readonly GRContext _skia;
    private GRBackendRenderTarget? _target;

    /// <exception cref="NotSupportedException">There is no usable OpenGL.</exception>
    public GlScreen(SDL_Window* window) : base(window)
    {
        _context = SDL_GL_CreateContext(window);
        if (_context == null) throw new NotSupportedException(SDL_GetError());
        // With GLX, the look-up finds EGL's names as well, and they crash when called.
        using var gl = GRGlInterface.Create(name => name.StartsWith("egl", StringComparison.Ordinal) ? 0 : SDL_GL_GetProcAddress(name));
        var skia = gl == null ? null : GRContext.CreateGl(gl);
        if (skia == null)
        {
            SDL_GL_DestroyContext(_context);
            throw new NotSupportedException("the driver's OpenGL is too old");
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
    private readonly SDL_Renderer* _renderer;
    private SDL_Texture* _texture;

    public SoftwareScreen(SDL_Window* window) : base(window)
    {
        _renderer = SDL_CreateRenderer(window, "software");
        if (_renderer == null) throw new NotSupportedException(SDL_GetError());
    }

    public override string Name => "software";
    public override bool Synced { get => false; set { } }

    protected override SKSurface Create(int width, int height)
    {
        if (_texture != null) SDL_DestroyTexture(_texture);
        _texture = SDL_CreateTexture(_renderer, SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888, SDL_TextureAccess.SDL_TEXTUREACCESS_STREAMING, width, height);
        return SKSurface.Create(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Premul));
    }

    protected override void Present(SKSurface surface)
    {
        using var pixels = surface.PeekPixels();
        SDL_UpdateTexture(_texture, null, pixels.GetPixels(), pixels.RowBytes);
        SDL_RenderTexture(_renderer, _texture, null, null);
        SDL_RenderPresent(_renderer);
    }

    public override void Dispose()
    {
        base.Dispose();
        SDL_DestroyRenderer(_renderer);
    }
}
