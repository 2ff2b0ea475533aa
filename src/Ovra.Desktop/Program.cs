using System.Runtime.Versioning;
using Avalonia;
using Avalonia.Controls.ApplicationLifetimes;
using Avalonia.Media;
using Avalonia.Skia;

[assembly: SupportedOSPlatform("linux")]

namespace Ovra.Desktop;

static class Program
{
    [STAThread]
    static int Main(string[] arguments)
    {
        WebKit.StayWithWindow();
        var folders = Folders.FromEnvironment();
        AppFonts? fonts = null;
        using var lifetime = new ClassicDesktopStyleApplicationLifetime { Args = arguments };
        var code = 0;
        try
        {
            Platform.PrivateFolder.Create(folders.Data);
            // They get ready while the window does, on a thread of their own: starting the pool would hold this one up.
            var surroundings = Task.Factory.StartNew(() => Surroundings.Open(folders, arguments), TaskCreationOptions.LongRunning);
            SmallScreen.Fit();
            AppBuilder
                .Configure(() => new App(folders.Data, arguments, surroundings))
                .UsePlatformDetect()
                .With(Drawing.Options)
                .With(AppFonts.Options)
                .UseRenderingSubsystem(
                    () =>
                    {
                        SkiaPlatform.Initialize();
                        FontManager.Current.AddFontCollection(fonts = new AppFonts());
                    },
                    "Skia"
                )
                .SetupWithLifetime(lifetime);
        }
        catch (Exception e)
        {
            Console.Error.WriteLine(NoStartException.Explain(e, folders));
            code = 1;
        }
        if (code == 0 && lifetime.MainWindow != null)
            return lifetime.Start(arguments);
        // One app at a time: this start has handed its link over. Skia crashes when the process ends while it reads a font.
        fonts?.Reading.Wait();
        return code;
    }
}
