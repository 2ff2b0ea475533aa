using System.Runtime.Versioning;
using Avalonia;
using Avalonia.X11;

[assembly: SupportedOSPlatform("linux")]

namespace Ovra.Desktop;

static class Program
{
    [STAThread]
    static int Main(string[] arguments)
    {
        var folders = Folders.FromEnvironment();
        // One app at a time: a second start hands its link over and ends.
        using var door = FrontDoor.Open(folders.Data, arguments);
        if (door == null) return 0;
        return AppBuilder.Configure(() => new App(folders, door, arguments))
            .UsePlatformDetect()
            .With(new X11PlatformOptions { UseRetainedFramebuffer = true })
            .WithInterFont()
            .StartWithClassicDesktopLifetime(arguments);
    }
}
