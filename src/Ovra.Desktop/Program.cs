using System.Runtime.Versioning;
using Avalonia;
using Avalonia.Controls.ApplicationLifetimes;
using Avalonia.Media;
using Avalonia.Skia;
using Avalonia.X11;
using SkiaSharp;

[assembly: SupportedOSPlatform("linux")]

namespace Ovra.Desktop;

static class Program
{
    [STAThread]
    internal static int Main(string[] arguments)
    {
        NativeMemory.Share();
        var folders = Folders.FromEnvironment();
        using var headStart = new HeadStart(folders.Data);
        // These get ready while the window does.
        var fonts = Task.Run(() => SKFontManager.Default);
        var surroundings = Task.Run(() => Surroundings.Open(folders, arguments));
        using var lifetime = new ClassicDesktopStyleApplicationLifetime { Args = arguments };
        AppBuilder.Configure(() => new App(folders.Data, arguments, surroundings))
            .UsePlatformDetect()
            .UseRenderingSubsystem(() =>
            {
                // Skia's types start each other in a circle, which two threads must not enter at once.
                fonts.Wait();
                SkiaPlatform.Initialize();
            }, "Skia")
            .With(new X11PlatformOptions { UseRetainedFramebuffer = true, RenderingMode = [X11RenderingMode.Software] })
            .With(new FontManagerOptions { DefaultFamilyName = "avares://Avalonia.Fonts.Inter/Assets#Inter" })
            .SetupWithLifetime(lifetime);
        // One app at a time: a second start has handed its link over by now.
        if (lifetime.MainWindow is not PhoneWindow window) return 0;
        _ = headStart.KeepAfter(window.FirstScreen);
        return lifetime.Start(arguments);
    }
}
