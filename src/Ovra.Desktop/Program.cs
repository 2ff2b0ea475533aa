using System.Runtime.Versioning;
using Avalonia;
using Avalonia.Controls.ApplicationLifetimes;
using Avalonia.Skia;
using SkiaSharp;

[assembly: SupportedOSPlatform("linux")]

namespace Ovra.Desktop;

static class Program
{
    [STAThread]
    static int Main(string[] arguments)
    {
        NativeMemory.Share();
        var folders = Folders.FromEnvironment();
        KeyboardCache.KeepIn(folders.Data);
        // These get ready while the window does, on one thread of their own: starting the pool, or a second one, would hold this one up.
        var fonts = new TaskCompletionSource<SKFontManager>();
        var surroundings = Task.Factory.StartNew(() =>
        {
            try { fonts.SetResult(SKFontManager.Default); }
            catch (Exception e) { fonts.SetException(e); }
            return Surroundings.Open(folders, arguments);
        }, TaskCreationOptions.LongRunning);
        using var lifetime = new ClassicDesktopStyleApplicationLifetime { Args = arguments };
        AppBuilder.Configure(() => new App(folders.Data, arguments, surroundings))
            .UsePlatformDetect()
            .With(Drawing.Options)
            .With(AppFonts.Options)
            // Not before the windowing system but after it, which leaves the system's fonts time to be listed.
            .UseRenderingSubsystem(() => { }, "Skia")
            .AfterPlatformServicesSetup(_ =>
            {
                // Skia's types start each other in a circle, which two threads must not enter at once.
                fonts.Task.Wait();
                SkiaPlatform.Initialize();
            })
            .SetupWithLifetime(lifetime);
        // One app at a time: a second start has handed its link over by now.
        return lifetime.MainWindow == null ? 0 : lifetime.Start(arguments);
    }
}
