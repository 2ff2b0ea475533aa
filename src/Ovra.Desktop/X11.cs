using System.Runtime.InteropServices;

namespace Ovra.Desktop;

/// <summary>What the toolkit leaves out of its talk with the screen.</summary>
static partial class X11
{
    const string Library = "libX11.so.6";

    [StructLayout(LayoutKind.Sequential)]
    struct Message
    {
        public int Type;
        public nuint Serial;
        public int IsSent;
        public nint Display;
        public nint Window;
        public nint Name;
        public int Bits;

        // Five numbers: who asks, when, and for which window.
        public nint From,
            Time,
            Active,
            Unused,
            Unused2;
    }

    /// <summary>
    /// Asks for the front without saying when, which is always granted. The toolkit says when a key was last typed in the window, and
    /// GNOME finds that too old once another window has been used since.
    /// </summary>
    public static void BringToFront(nint window)
    {
        const int message = 33,
            toWindowManager = 1 << 19 | 1 << 20;
        var display = XOpenDisplay(0);
        if (display == 0)
            return;
        var request = new Message
        {
            Type = message,
            Window = window,
            Name = XInternAtom(display, "_NET_ACTIVE_WINDOW", 0),
            Bits = 32,
        };
        _ = XSendEvent(display, XDefaultRootWindow(display), 0, toWindowManager, request);
        _ = XCloseDisplay(display);
    }

    /// <summary>What the desktop's panels leave of the screen, in pixels. The toolkit fits its windows into the same.</summary>
    public static int FreeHeight(nint display)
    {
        const int height = 3;
        var root = XDefaultRootWindow(display);
        var name = XInternAtom(display, "_NET_WORKAREA", 0);
        _ = XGetWindowProperty(display, root, name, 0, height + 1, 0, 0, out _, out _, out var count, out _, out var area);
        var free = count > height ? (int)Marshal.ReadIntPtr(area, height * nint.Size) : 0;
        if (area != 0)
            _ = XFree(area);
        return free > 0 ? free : XDisplayHeight(display, XDefaultScreen(display));
    }

    [LibraryImport(Library)]
    public static partial nint XOpenDisplay(nint name);

    [LibraryImport(Library)]
    public static partial int XCloseDisplay(nint display);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    public static partial nint XGetDefault(nint display, string program, string option);

    [LibraryImport(Library)]
    private static partial int XDefaultScreen(nint display);

    [LibraryImport(Library)]
    private static partial int XDisplayHeight(nint display, int screen);

    [LibraryImport(Library)]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XInternAtom(nint display, string name, int onlyIfKnown);

    [LibraryImport(Library)]
    private static partial int XSendEvent(nint display, nint window, int propagates, nint receivers, in Message message);

    [LibraryImport(Library)]
    private static partial int XGetWindowProperty(
        nint display,
        nint window,
        nint name,
        nint from,
        nint length,
        int delete,
        nint wantedType,
        out nint type,
        out int bits,
        out nint count,
        out nint left,
        out nint value
    );

    [LibraryImport(Library)]
    private static partial int XFree(nint value);
}
