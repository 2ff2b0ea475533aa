using System.Runtime.Versioning;
using Avalonia;
using Avalonia.Controls.ApplicationLifetimes;
using Avalonia.Media;
using Avalonia.X11;

[assembly: SupportedOSPlatform("linux")]

namespace Ovra.Desktop;

static class Program
{
    [STAThread]
    internal static int Main(string[] arguments)
    {
        NativeMemory.Share();
        var folders = Folders.FromEnvironment();
        // Gets ready while the window does.
        var surroundings = Task.Run(() => Surroundings.Open(folders, arguments));
        using var lifetime = new ClassicDesktopStyleApplicationLifetime { Args = arguments };
        AppBuilder.Configure(() => new App(folders.Data, arguments, surroundings))
            .UsePlatformDetect()
            .With(new X11PlatformOptions { UseRetainedFramebuffer = true, RenderingMode = [X11RenderingMode.Software] })
            .With(new FontManagerOptions { DefaultFamilyName = "avares://Avalonia.Fonts.Inter/Assets#Inter" })
            .SetupWithLifetime(lifetime);
        // One app at a time: a second start has handed its link over by now.
        return lifetime.MainWindow == null ? 0 : lifetime.Start(arguments);
    }
}
