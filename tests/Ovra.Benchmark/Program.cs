using Avalonia;
using Avalonia.Controls;
using Avalonia.Threading;
using Ovra.Benchmark;
using Ovra.Design;
using Ovra.Desktop;
using Ovra.Operator;

[assembly: System.Runtime.Versioning.SupportedOSPlatform("linux")]

// Opens real windows under the current display and prints what they cost. Usage: Ovra.Benchmark [app] [home] [pictures] [stairs]
switch (args)
{
    case ["operator", ..]: // for the measures, in a process of its own; perhaps with the file of its customers; ends with its input
        using (var server = Server.Start(args.ElementAtOrDefault(1), TimeProvider.System))
        {
            Console.WriteLine(server.Operator.Address);
            Console.ReadLine();
        }
        return 0;
    case ["app"]:
        await AppMeasures.Print();
        return 0;
    case ["home"]:
        return Show(HomeFrames.Print);
    case ["pictures"]:
        return Show(PictureList.Print);
    case ["stairs"]:
        return Show(StairsFrames.Print);
    default:
        foreach (var measure in args.Length > 0 ? args : ["app", "home", "pictures", "stairs"])
            using (var process = Programs.Start(measure))
                await process.WaitForExitAsync();
        return 0;
}

static int Show(Func<Window, Task> measure)
{
    AppBuilder.Configure<Application>().UsePlatformDetect().With(Drawing.Options).With(AppFonts.Options).SetupWithoutStarting();
    Avalonia.Media.FontManager.Current.AddFontCollection(new AppFonts());
    Application.Current!.Styles.Add(new OvraTheme());
    var window = new Window { Width = 390, Height = 844 };
    window.Show();
    using var end = new CancellationTokenSource();
    var measuring = Measure();
    Dispatcher.UIThread.MainLoop(end.Token);
    measuring.GetAwaiter().GetResult();
    return 0;

    async Task Measure()
    {
        try
        {
            await measure(window);
        }
        finally
        {
            end.Cancel();
        }
    }
}
