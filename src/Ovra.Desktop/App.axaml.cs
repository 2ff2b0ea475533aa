using System.Runtime.InteropServices;
using Avalonia;
using Avalonia.Controls.ApplicationLifetimes;
using Avalonia.Markup.Xaml;
using Avalonia.Threading;
using Ovra.Platform;

namespace Ovra.Desktop;

sealed partial class App(string dataFolder, string[] arguments, Task<Surroundings?> surroundings) : Application
{
    public override void Initialize() => AvaloniaXamlLoader.Load(this);

    public override void OnFrameworkInitializationCompleted()
    {
        var desktop = (IClassicDesktopStyleApplicationLifetime)ApplicationLifetime!;
        if (surroundings.GetAwaiter().GetResult() is not { } around)
            return;
        var (door, settings, stored, network, operatorAtHome) = around;

        IEnumerable<Contact> People() => operatorAtHome?.Operator.People.Select(p => new Contact(p.Name, [p.Number])) ?? [];
        var device = DesktopDevice.Make(dataFolder, () => desktop.MainWindow!, People, () => desktop.Shutdown(), settings.Camera);
        var app = new OvraApp(device, settings, network, TimeProvider.System, stored);
        Dispatcher.UIThread.UnhandledException += (_, e) =>
        {
            // One faulty handler must not take the customer's app away.
            e.Handled = true;
            if (e.Exception is not OperationCanceledException)
                app.Stage.Report(e.Exception);
        };

        // For engineers: OVRA_LOG=1 shows the debug log, without secrets, while the app runs. "short" costs no time worth measuring.
        if (Environment.GetEnvironmentVariable("OVRA_LOG") is ("1" or "short") and var length)
        {
            app.Log.IsShort = length == "short";
            app.Log.Written += Console.Error.WriteLine;
            app.Log.Write("Scenes", string.Join(' ', app.Scenes.Names));
        }

        var window = new PhoneWindow(app, operatorAtHome?.Operator);
        // Drawing the icon may wait for the first screen.
        window.ScreenDrawn += DrawIcon;
        void DrawIcon()
        {
            window.ScreenDrawn -= DrawIcon;
            Dispatcher.UIThread.Post(window.DrawIcon, DispatcherPriority.Background);
        }
        desktop.MainWindow = window;
        PrepareEnd(desktop, window, app, around);
        door.Answer(link =>
            Dispatcher.UIThread.Post(() =>
            {
                window.Activate();
                if (window.TryGetPlatformHandle() is { } handle)
                    X11.BringToFront(handle.Handle);
                if (link != "")
                    device.Links.Deliver(link);
            })
        );
        app.Start();
        if (arguments is [{ Length: > 0 } first, ..])
            device.Links.Deliver(first);
        // The window opens with its first screen in it, not empty for a moment.
        Dispatcher.UIThread.RunJobs(DispatcherPriority.Normal);
        base.OnFrameworkInitializationCompleted();
    }

    /// <summary>
    /// The process ends at once, unless the sign-in is being renewed: then the window goes, and the process waits for the answer, which
    /// is taken on this thread.
    /// </summary>
    static void PrepareEnd(IClassicDesktopStyleApplicationLifetime desktop, PhoneWindow window, OvraApp app, Surroundings around)
    {
        var patience = TimeSpan.FromSeconds(5);
        // Ctrl-C, and the end of the session or of the terminal.
        PosixSignalRegistration[] signals =
        [
            PosixSignalRegistration.Create(PosixSignal.SIGINT, Heard),
            PosixSignalRegistration.Create(PosixSignal.SIGTERM, Heard),
            PosixSignalRegistration.Create(PosixSignal.SIGHUP, Heard),
        ];
        window.Closing += (_, _) =>
        {
            // It would stay as long as the process.
            if (app.RefreshTokenHandler.Renewal != null)
                window.Hide();
        };
        desktop.Exit += (_, e) =>
        {
            around.Door.Close();
            app.End();
            if (app.RefreshTokenHandler.Renewal is { } renewal)
            {
                var waiting = new DispatcherFrame();
                _ = Wait(renewal, waiting);
                Dispatcher.UIThread.PushFrame(waiting);
            }
            // Collected before, they would hear nothing.
            GC.KeepAlive(signals);
            around.Dispose();
            // Next the UI thread would cancel what still waits for it, and a web view that is just starting crashes over that.
            Environment.Exit(e.ApplicationExitCode);
        };

        void Heard(PosixSignalContext signal)
        {
            signal.Cancel = app.RefreshTokenHandler.Renewal != null;
            if (signal.Cancel)
                Dispatcher.UIThread.Post(End);
        }

        void End()
        {
            var isEnding = app.Stage.Current == null;
            if (!isEnding)
                desktop.Shutdown();
        }

        async Task Wait(Task renewal, DispatcherFrame waiting)
        {
            await Task.WhenAny(renewal, Task.Delay(patience));
            waiting.Continue = false;
        }
    }
}
