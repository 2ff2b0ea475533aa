using System.Runtime.Versioning;
using Avalonia;
using Avalonia.X11;
using Ovra.Backend;
using Ovra.Operator;

[assembly: SupportedOSPlatform("linux")]

namespace Ovra.Desktop;

static class Program
{
    [STAThread]
    internal static int Main(string[] arguments)
    {
        NativeMemory.Share();
        var folders = Folders.FromEnvironment();
        // One app at a time: a second start hands its link over and ends.
        using var door = FrontDoor.Open(folders.Data, arguments);
        if (door == null) return 0;
        var settings = folders.ReadSettings();
        // Gets ready while the window does.
        var operatorAtHome = Settings.NeedsLocalOperator(settings) ? Task.Run(() => Server.Start(Path.Combine(folders.Data, "operator.json"), TimeProvider.System)) : null;
        return AppBuilder.Configure(() => new App(folders, door, arguments, settings, operatorAtHome))
            .UsePlatformDetect()
            .With(new X11PlatformOptions { UseRetainedFramebuffer = true, RenderingMode = [X11RenderingMode.Software] })
            .WithInterFont()
            .StartWithClassicDesktopLifetime(arguments);
    }
}
