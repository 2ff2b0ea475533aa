using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.ApplicationLifetimes;
using Avalonia.Markup.Xaml;
using Avalonia.Media;
using Avalonia.Threading;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Operator;
using Ovra.Platform;

namespace Ovra.Desktop;

sealed partial class App(string dataFolder, string[] arguments, Task<Surroundings?> surroundings) : Application
{
    public override void Initialize() => AvaloniaXamlLoader.Load(this);

    /// <summary>They are ready by the time the first screen wants them.</summary>
    void LoadFonts()
    {
        FontFamily[] families = [(FontFamily)this.FindResource("FontText")!, (FontFamily)this.FindResource("FontDisplay")!, new("avares://FluentIcons.Resources.Avalonia/Assets#Fluent System Icons")];
        Task.Run(() =>
        {
            foreach (var family in families) FontManager.Current.TryGetGlyphTypeface(new Typeface(family), out _);
        });
    }

    public override void OnFrameworkInitializationCompleted()
    {
        var desktop = (IClassicDesktopStyleApplicationLifetime)ApplicationLifetime!;
        LoadFonts();
        if (surroundings.GetAwaiter().GetResult() is not { } around) return;
        var (door, settings, stored, network, operatorAtHome) = around;

        var device = DesktopDevice.Make(dataFolder, () => desktop.MainWindow!, () => operatorAtHome?.Operator.People.Select(p => new Contact(p.Name, [p.Number])) ?? [], () => desktop.Shutdown());
        var app = new OvraApp(device, settings, network, TimeProvider.System, stored);
        Dispatcher.UIThread.UnhandledException += (_, e) =>
        {
            // One faulty handler must not take the customer's app away.
            e.Handled = true;
            if (e.Exception is not OperationCanceledException) app.Stage.Report(e.Exception);
        };

        // For engineers: OVRA_LOG=1 shows the debug log, without secrets, while the app runs.
        if (Environment.GetEnvironmentVariable("OVRA_LOG") == "1") app.Log.Written += Console.Error.WriteLine;

        var window = new PhoneWindow(app, operatorAtHome?.Operator);
        desktop.MainWindow = window;
        desktop.Exit += (_, _) =>
        {
            app.End();
            around.Dispose();
        };
        door.Knocked += link => Dispatcher.UIThread.Post(() =>
        {
            window.Activate();
            if (link != "") device.Links.Deliver(link);
        });
        app.Start();
        if (arguments is [{ Length: > 0 } first, ..]) device.Links.Deliver(first);
        base.OnFrameworkInitializationCompleted();
    }
}
