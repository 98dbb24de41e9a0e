/*
 * Runs an invisible X server and drives a window on it through Xlib and the XTest extension. The
 * constructor starts the server, learns its display number and connects; the caller passes Name on
 * to the program to be tested. Find gives the window that Box, Picture, Resize, Click and Close
 * work on. Requests go to the server and not to the program, so a caller has to wait for the
 * program's reaction itself. Dispose ends the connection first and the server after it.
 */
using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace AshenBloom.Window.Tests;

/// <summary>A screen that nobody sees (Xvfb), with a mouse: what a person would do with the game's window.</summary>
internal sealed unsafe partial class VirtualScreen : IDisposable
{
    /// <summary>
    /// Values from the X headers: the event type of a client message, a mask with every bit set,
    /// and the image format that stores whole pixels.
    /// </summary>
    private const int ClientMessage = 33, AllPlanes = -1, ZPixmap = 2;

    private readonly Process _server;
    private readonly IntPtr _display;
    private readonly nuint _root;

    /// <summary>
    /// With -displayfd the server picks a free display itself and writes its number to the given
    /// descriptor, here standard output, once it is ready. Reading that line therefore both waits
    /// for the start and avoids a clash with other servers.
    /// </summary>
    public VirtualScreen(int width, int height)
    {
        _server = Process.Start(new ProcessStartInfo("Xvfb", $"-displayfd 1 -screen 0 {width}x{height}x24 -nolisten tcp")
            { RedirectStandardOutput = true, RedirectStandardError = true })!;
        Name = ":" + _server.StandardOutput.ReadLine();
        // While the game looks for a graphics card, windows come and go; asking for one that is gone would end the tests.
        XSetErrorHandler(&Ignore);
        _display = XOpenDisplay(Name);
        _root = XDefaultRootWindow(_display);
    }

    /// <summary>
    /// Xlib calls this through a plain function pointer, which needs a static method with the C
    /// calling convention. It ignores the returned value.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static int Ignore(IntPtr display, IntPtr error) => 0;

    /// <summary>
    /// The display in the form X programs expect, such as ":7" when the server reported 7. It
    /// belongs into the DISPLAY variable of the program under test.
    /// </summary>
    public string Name { get; }

    /// <summary>The window with this title, or 0.</summary>
    public nuint Find(string title)
    {
        // Lists the direct children of the root window. No window manager runs here that would put
        // a frame around them, so a program's main window is among them.
        XQueryTree(_display, _root, out _, out _, out var children, out uint count);
        for (uint i = 0; i < count; i++)
        {
            // A result of 0 means that the window has no name, or is gone since the list was made.
            if (XFetchName(_display, children[i], out var name) == 0) continue;
            // Only the beginning has to match, so a title with something added is found too. The
            // text is copied into a string before Xlib's memory is freed.
            bool found = Marshal.PtrToStringUTF8(name)!.StartsWith(title, StringComparison.Ordinal);
            XFree(name);
            if (found) return children[i];
        }
        return 0;
    }

    /// <summary>
    /// The position is relative to the parent. For a window directly under the root that is its
    /// place on the screen, which Picture and Click rely on.
    /// </summary>
    public (int X, int Y, int Width, int Height) Box(nuint window)
    {
        XGetGeometry(_display, window, out _, out int x, out int y, out uint width, out uint height, out _, out _);
        return (x, y, (int)width, (int)height);
    }

    /// <summary>What the window shows, a number a pixel; nothing if it is gone.</summary>
    public uint[] Picture(nuint window)
    {
        // Taken from the screen: a window that is not shown yet has no picture.
        var (left, top, width, height) = Box(window);
        // Fails when the rectangle reaches beyond the screen, and then gives the null pointer that
        // is turned into an empty array below. The mask needs unchecked because a negative
        // constant doesn't fit an unsigned type.
        var image = XGetImage(_display, _root, left, top, (uint)width, (uint)height, unchecked((nuint)AllPlanes), ZPixmap);
        if (image == 0) return [];
        var pixels = new uint[width * height];
        // Row by row from the top left: in a picture 900 wide, index 1805 is column 5 of row 2.
        for (int i = 0; i < pixels.Length; i++) pixels[i] = (uint)XGetPixel(image, i % width, i / width);
        // Frees the pixels along with the image; they are copied by then.
        XDestroyImage(image);
        return pixels;
    }

    /// <summary>Drags the window to another size.</summary>
    public void Resize(nuint window, int width, int height)
    {
        // Also moves the window to the corner, so that a size up to that of the screen fits on it
        // whole.
        XMoveResizeWindow(_display, window, 0, 0, (uint)width, (uint)height);
        // Waits until the server has handled the request. The program learns of its new size later
        // and draws in its own time.
        XSync(_display, 0);
    }

    /// <summary>
    /// Takes pixels from the window's upper left corner and adds its position: in a window at (100,
    /// 50), the point (20.7, 30) is clicked at (120, 80) on the screen.
    /// </summary>
    public void Click(nuint window, float x, float y)
    {
        var box = Box(window);
        XTestFakeMotionEvent(_display, -1, box.X + (int)x, box.Y + (int)y, 0);
        XTestFakeButtonEvent(_display, 1, 1, 0);
        XSync(_display, 0);
        // Holds the button for a while, so that a program which looks at the mouse once a frame
        // can notice it between press and release.
        Thread.Sleep(100);
        XTestFakeButtonEvent(_display, 1, 0, 0);
        XSync(_display, 0);
    }

    /// <summary>Asks the window to close, as its title bar's button does.</summary>
    public void Close(nuint window)
    {
        // XClientMessageEvent: type, serial, sent, display, window, message, format, data.
        var message = stackalloc nint[24];
        // Leaves serial, sender flag, display and the unused data at zero. An X event takes 24
        // machine words, hence the length.
        new Span<nint>(message, 24).Clear();
        message[0] = ClientMessage;
        message[4] = (nint)window;
        message[5] = (nint)XInternAtom(_display, "WM_PROTOCOLS", 0);
        // The data counts as 32-bit items, but Xlib keeps each in a whole machine word, so the
        // first one lies in the next slot.
        message[6] = 32;
        message[7] = (nint)XInternAtom(_display, "WM_DELETE_WINDOW", 0);
        // With an empty event mask the server sends the message to the program that created the
        // window.
        XSendEvent(_display, window, 0, 0, (IntPtr)message);
        XSync(_display, 0);
    }

    public void Dispose()
    {
        // Before the server is killed: Xlib ends the whole process when it finds its connection
        // broken.
        XCloseDisplay(_display);
        _server.Kill();
        _server.WaitForExit();
        _server.Dispose();
    }

    private const string X11 = "libX11.so.6", Test = "libXtst.so.6";

    /// <summary>
    /// Window, atom and pixel values are unsigned long in C, as wide as a pointer on 64-bit Linux,
    /// hence nuint.
    /// </summary>
    [LibraryImport(X11, StringMarshalling = StringMarshalling.Utf8)] private static partial IntPtr XOpenDisplay(string name);
    [LibraryImport(X11)] private static partial IntPtr XSetErrorHandler(delegate* unmanaged[Cdecl]<IntPtr, IntPtr, int> handler);
    [LibraryImport(X11)] private static partial int XCloseDisplay(IntPtr display);
    [LibraryImport(X11)] private static partial nuint XDefaultRootWindow(IntPtr display);
    [LibraryImport(X11)] private static partial int XQueryTree(IntPtr display, nuint window, out nuint root, out nuint parent, out nuint* children, out uint count);
    [LibraryImport(X11)] private static partial int XFetchName(IntPtr display, nuint window, out IntPtr name);
    [LibraryImport(X11)] private static partial int XFree(IntPtr data);
    [LibraryImport(X11)] private static partial int XGetGeometry(IntPtr display, nuint window, out nuint root, out int x, out int y, out uint width, out uint height, out uint border, out uint depth);
    [LibraryImport(X11)] private static partial int XMoveResizeWindow(IntPtr display, nuint window, int x, int y, uint width, uint height);
    [LibraryImport(X11)] private static partial IntPtr XGetImage(IntPtr display, nuint window, int x, int y, uint width, uint height, nuint planes, int format);
    [LibraryImport(X11)] private static partial nuint XGetPixel(IntPtr image, int x, int y);
    [LibraryImport(X11)] private static partial int XDestroyImage(IntPtr image);
    [LibraryImport(X11, StringMarshalling = StringMarshalling.Utf8)] private static partial nuint XInternAtom(IntPtr display, string name, int onlyIfExists);
    [LibraryImport(X11)] private static partial int XSendEvent(IntPtr display, nuint window, int propagate, nint mask, IntPtr message);
    [LibraryImport(X11)] private static partial int XSync(IntPtr display, int discard);
    /// <summary>
    /// A screen of -1 means the one the pointer is on; the delay is in milliseconds.
    /// </summary>
    [LibraryImport(Test)] private static partial int XTestFakeMotionEvent(IntPtr display, int screen, int x, int y, nuint delay);
    [LibraryImport(Test)] private static partial int XTestFakeButtonEvent(IntPtr display, uint button, int press, nuint delay);
}
