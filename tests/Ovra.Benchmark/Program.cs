using Avalonia;
using Avalonia.Controls;
using Avalonia.Threading;
using Avalonia.X11;
using Ovra.Benchmark;
using Ovra.Design;
using Ovra.Desktop;
using Ovra.Operator;

[assembly: System.Runtime.Versioning.SupportedOSPlatform("linux")]

// Opens real windows under the current display and prints what they cost. Usage: Ovra.Benchmark [app] [home] [pictures] [stairs]
switch (args)
{
    // ---- what the measures start as processes of their own

    case ["run", ..]: // the app itself
        return Ovra.Desktop.Program.Main(args[1..]);

    case ["blank", var options]: // "app" for the app's own options, else the toolkit as it comes
        return Show(async window => Console.WriteLine($"drawn {Drawing.SinceStart(await Drawing.Done(window)):0} ms after the start"), likeTheApp: options == "app");

    case ["operator", ..]: // perhaps with the file of its customers; ends with its input
        using (var server = Server.Start(args.ElementAtOrDefault(1), TimeProvider.System))
        {
            Console.WriteLine(server.Operator.Address);
            Console.ReadLine();
        }
        return 0;

    // ---- the measures

    case ["app"]:
        await AppMeasures.Print();
        return 0;
    case ["home"]:
        return Show(HomeFrames.Print, themed: true);
    case ["pictures"]:
        return Show(PictureList.Print, themed: true);
    case ["stairs"]:
        return Show(StairsFrames.Print, themed: true);
    default:
        foreach (var measure in args.Length > 0 ? args : ["app", "home", "pictures", "stairs"])
            using (var process = Self.Start(measure)) await process.WaitForExitAsync();
        return 0;
}

static int Show(Func<Window, Task> measure, bool themed = false, bool likeTheApp = false)
{
    var builder = AppBuilder.Configure<Application>().UsePlatformDetect();
    if (themed || likeTheApp)
    {
        NativeMemory.Share();
        builder = builder.With(new X11PlatformOptions { UseRetainedFramebuffer = true, RenderingMode = [X11RenderingMode.Software] }).WithInterFont();
    }
    builder.SetupWithoutStarting();
    if (themed) Application.Current!.Styles.Add(new OvraTheme());
    var window = new Window { Width = 390, Height = 844 };
    window.Show();
    using var end = new CancellationTokenSource();
    var measuring = Measure();
    Dispatcher.UIThread.MainLoop(end.Token);
    measuring.GetAwaiter().GetResult();
    return 0;

    async Task Measure()
    {
        try { await measure(window); }
        finally { end.Cancel(); }
    }
}
