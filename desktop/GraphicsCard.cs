using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace AshenBloom;

/// <summary>Where there is no graphics card, drivers imitate one, which takes several times the work and memory of drawing without.</summary>
internal static unsafe class GraphicsCard
{
    private const uint Renderer = 0x1F01;

    private static readonly string[] Imitations = ["llvmpipe", "softpipe", "swrast", "SwiftShader", "Software", "GDI Generic"];

    /// <summary>Known before OpenGL is touched: an imitation stays in memory once it has been loaded.</summary>
    public static bool MayExist => !OperatingSystem.IsLinux() || new[] { "/dev/dri", "/dev/nvidiactl", "/dev/dxg" }.Any(Path.Exists);

    /// <summary>What the driver of the current context says.</summary>
    public static bool IsImitated
    {
        get
        {
            var getString = (delegate* unmanaged<uint, IntPtr>)SDL_GL_GetProcAddress("glGetString");
            string name = getString == null ? "" : Marshal.PtrToStringUTF8(getString(Renderer)) ?? "";
            return Imitations.Any(name.Contains);
        }
    }
}
