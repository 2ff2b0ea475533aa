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
        // These get ready while the window does.
        var headStart = Aside(() => new HeadStart(folders.Data));
        var fonts = Aside(() => SKFontManager.Default);
        fonts.ContinueWith(_ => Drawing.Rehearse(), TaskScheduler.Default);
        var surroundings = Aside(() => Surroundings.Open(folders, arguments));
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
        using var notes = headStart.Result;
        // One app at a time: a second start has handed its link over by now.
        if (lifetime.MainWindow is not PhoneWindow window) return 0;
        _ = notes.KeepAfter(window.FirstScreen);
        return lifetime.Start(arguments);
    }

    /// <summary>On a thread of its own: starting the pool would hold this one up.</summary>
    static Task<T> Aside<T>(Func<T> work) => Task.Factory.StartNew(work, CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);
}
