using System.Diagnostics;
using Avalonia;
using Avalonia.Threading;
using Avalonia.X11;
using Ovra.Benchmark;
using Ovra.Design;
using Ovra.Desktop;
using Ovra.Operator;

[assembly: System.Runtime.Versioning.SupportedOSPlatform("linux")]

// Opens real windows under the current display and prints what they cost. Usage: Ovra.Benchmark [measure ...]
var measures = new Dictionary<string, Func<Task>> { ["pictures"] = PictureList.Measure };

switch (args)
{
    // The operator in a process of its own, so that its memory is not the app's. It ends with its input.
    case ["operator"]:
        using (var server = Server.Start(null, TimeProvider.System))
        {
            Console.WriteLine(server.Operator.Address);
            Console.ReadLine();
        }
        return 0;

    case ["measure", var name]:
        NativeMemory.Share();
        AppBuilder.Configure<Application>().UsePlatformDetect().With(new X11PlatformOptions { UseRetainedFramebuffer = true }).WithInterFont().SetupWithoutStarting();
        Application.Current!.Styles.Add(new OvraTheme());
        using (var end = new CancellationTokenSource())
        {
            var measuring = Measure(measures[name], end);
            Dispatcher.UIThread.MainLoop(end.Token);
            await measuring;
        }
        return 0;

    default:
        foreach (var name in args.Length > 0 ? args : [.. measures.Keys])
            using (var one = Process.Start(Environment.ProcessPath!, ["measure", name])) await one.WaitForExitAsync();
        return 0;
}

static async Task Measure(Func<Task> measure, CancellationTokenSource end)
{
    try { await measure(); }
    finally { end.Cancel(); }
}
