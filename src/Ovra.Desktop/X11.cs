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

    [LibraryImport(Library)]
    public static partial nint XOpenDisplay(nint name);

    [LibraryImport(Library)]
    public static partial int XCloseDisplay(nint display);

    [LibraryImport(Library)]
    public static partial int XDefaultScreen(nint display);

    [LibraryImport(Library)]
    public static partial int XDisplayHeight(nint display, int screen);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    public static partial nint XGetDefault(nint display, string program, string option);

    [LibraryImport(Library)]
    private static partial nint XDefaultRootWindow(nint display);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint XInternAtom(nint display, string name, int onlyIfKnown);

    [LibraryImport(Library)]
    private static partial int XSendEvent(nint display, nint window, int propagates, nint receivers, in Message message);
}
