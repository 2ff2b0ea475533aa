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
        window.Closing += (_, _) =>
        {
            // It would stay as long as the app waits.
            if (app.RefreshTokenHandler.Renewal != null)
                window.Hide();
        };
        desktop.Exit += (_, e) =>
        {
            door.Close();
            app.End();
            if (app.RefreshTokenHandler.Renewal is { } renewal)
                Await(renewal);
            around.Dispose();
            // Next the UI thread would cancel what still waits for it, and a web view that is just starting crashes over that.
            Environment.Exit(e.ApplicationExitCode);
        };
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

    /// <summary>Keeps this thread running for what has yet to be done on it, but not for long: the window has gone.</summary>
    static void Await(Task work)
    {
        var frame = new DispatcherFrame();
        _ = Task.WhenAny(work, Task.Delay(TimeSpan.FromSeconds(5))).ContinueWith(_ => frame.Continue = false, TaskScheduler.Default);
        Dispatcher.UIThread.PushFrame(frame);
    }
}
