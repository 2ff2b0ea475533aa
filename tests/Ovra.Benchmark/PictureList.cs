using System.Diagnostics;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Templates;
using Ovra.Backend;
using Ovra.Design.Controls;
using Ovra.Design.Touch;
using Ovra.Desktop;
using Ovra.Engine;

namespace Ovra.Benchmark;

/// <summary>Scrolls from end to end through a thousand remote pictures, as a market shows them.</summary>
static class PictureList
{
    const int Pictures = 1000;
    const double Seconds = 20;

    public static async Task Measure()
    {
        using var operatorProcess = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, ["operator"]) { RedirectStandardInput = true, RedirectStandardOutput = true })!;
        var address = new Uri((await operatorProcess.StandardOutput.ReadLineAsync())!);
        var folder = Directory.CreateTempSubdirectory("ovra-benchmark-").FullName;
        var window = new Window { Width = 390, Height = 844 };
        var device = DesktopDevice.Make(folder, () => window, () => [], () => { });
        var app = new OvraApp(device, new Settings(Json.Missing, address), Transport.Network(new AcceptAllCertificatesSignedWithASpecificKeyPublicKey("")), TimeProvider.System);
        app.Texts.Take("""{"config":{"imagesCache":{"hash":"1","active":true,"deltaTimeToDeleteCacheInSeconds":-1},"texture_scale_quality_factor":"1"}}""");

        var list = new LongList { Columns = 2, Spacing = 14, ItemTemplate = new FuncDataTemplate<string>((_, _) => Card(), supportsRecycling: true), ItemsSource = Array.Empty<string>() };
        var scroll = new Scroll { Content = list };
        RemotePicture.SetPictures(window, app.Pictures);
        window.Content = scroll;
        window.Show();
        await Task.Delay(1500);
        var empty = Memory();

        string[] names = ["tile-box", "tile-data", "tile-market", "tile-games", "tile-student", "tile-phones", "tile-flowers", "tile-tickets"];
        list.ItemsSource = Enumerable.Range(0, Pictures).Select(n => $"{address}pictures/{names[n % names.Length]}.png?{n}").ToList();
        await Task.Delay(500);

        var frames = new List<double>();
        var peak = 0L;
        var watch = Stopwatch.StartNew();
        var done = new TaskCompletionSource();
        void Step(TimeSpan now)
        {
            frames.Add(watch.Elapsed.TotalMilliseconds);
            if (frames.Count % 30 == 0) peak = Math.Max(peak, Memory());
            var part = watch.Elapsed.TotalSeconds / Seconds;
            scroll.Offset = new Vector(0, Math.Min(1, part) * (scroll.Extent.Height - scroll.Viewport.Height));
            if (part < 1) window.RequestAnimationFrame(Step);
            else done.SetResult();
        }
        window.RequestAnimationFrame(Step);
        await done.Task;

        var lengths = frames.Zip(frames.Skip(1), (a, b) => b - a).Order().ToList();
        Console.WriteLine($"pictures: {Pictures} in {Seconds} s at {lengths.Count / (frames[^1] - frames[0]) * 1000:0.0} frames a second, "
            + $"99 % within {lengths[lengths.Count * 99 / 100]:0} ms; {(peak - empty) / 1048576.0:0} MB above the empty list ({empty / 1048576.0:0} MB)");

        operatorProcess.StandardInput.Close();
        await operatorProcess.WaitForExitAsync();
        window.Close();
        Directory.Delete(folder, recursive: true);
    }

    static long Memory()
    {
        using var process = Process.GetCurrentProcess();
        return process.WorkingSet64;
    }

    static Border Card()
    {
        var picture = new RemotePicture { Height = 130, [!RemotePicture.SourceProperty] = new Avalonia.Data.Binding() };
        return new Border { Classes = { "tile" }, Child = new StackPanel { Spacing = 8, Children = { picture, new TextBlock { Classes = { "label" }, Text = "3.490 ALL", Margin = new(8, 0, 8, 8) } } } };
    }
}
