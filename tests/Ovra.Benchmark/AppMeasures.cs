using System.Diagnostics;
using System.Text.RegularExpressions;

namespace Ovra.Benchmark;

/// <summary>The whole app, seen from outside: how soon it opens, how soon screens change, what it costs at rest.</summary>
static partial class AppMeasures
{
    const int Starts = 21;
    static readonly string[] Scenes = ["Settings", "makeKuvo", "BalanceCheck", "TopUp", "Portofolio", "Reward", "VidedEvizor", "Events", "Gameplay", "NewMM"];

    public static async Task Print()
    {
        var folder = SignedInCustomer.Folder();
        // As customers have it, the operator is somewhere else.
        using var operatorProcess = Self.Listen(null, "operator", Path.Combine(folder, "operator.json"));
        var address = await operatorProcess.StandardOutput.ReadLineAsync();
        await File.WriteAllTextAsync(Path.Combine(folder, "settings.json"), $$"""{"nationalLiveHost":"{{address}}national","groupLiveHost":"{{address}}group"}""");
        // The first start fetches the texts and pictures that all later ones have.
        await Open(folder, async (_, _) => await Task.Delay(3000));
        var (blank, alike) = (new List<double>(), new List<double>());
        var home = new List<double>();
        for (var i = 0; i < Starts; i++)
        {
            foreach (var (options, times) in new[] { ("app", alike), ("default", blank) })
            {
                using var window = Self.Listen(null, "blank", options);
                times.Add(Number(await window.StandardOutput.ReadToEndAsync(), AfterStart()));
                // Its end would slow the next start down.
                await window.WaitForExitAsync();
            }
            await Open(folder, (_, line) => { home.Add(Number(line, AfterStart())); return Task.CompletedTask; });
        }
        var ready = Meter.Median(home);
        Console.WriteLine($"start: home's first frame after {ready:0} ms");
        foreach (var (options, time) in new[] { ("the app's options", Meter.Median(alike)), ("the toolkit's defaults", Meter.Median(blank)) })
            Console.WriteLine($"  a blank window with {options} after {time:0} ms: {ready / time:0.00} times");

        await Open(folder, async (app, _) =>
        {
            await Task.Delay(4000);
            var before = app.TotalProcessorTime;
            await Task.Delay(10_000);
            app.Refresh();
            Console.WriteLine($"rest: {(app.TotalProcessorTime - before).TotalMilliseconds / 100:0.00} % of a core over 10 seconds, {app.WorkingSet64 >> 20} MB");
            foreach (var scene in Scenes.Concat(Scenes))
            {
                // What a second start does, without the load of starting one.
                Desktop.FrontDoor.Open(folder, ["ovra://" + scene]);
                Console.WriteLine($"scene: {scene} after {Number(await Drawn(app, scene), AfterLoad()):0} ms");
                await Task.Delay(1500);
            }
            app.Refresh();
            Console.WriteLine($"memory: {app.WorkingSet64 >> 20} MB after these screens");
        });
        operatorProcess.StandardInput.Close();
        await operatorProcess.WaitForExitAsync();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Starts the app, and ends it after the work.</summary>
    static async Task Open(string folder, Func<Process, string, Task> work)
    {
        using var app = Self.Listen(folder, "run");
        await work(app, await Drawn(app, "NewMM"));
        app.Kill();
        await app.WaitForExitAsync();
    }

    static async Task<string> Drawn(Process app, string scene)
    {
        while (await app.StandardError.ReadLineAsync() is { } line)
            if (line.StartsWith("Frame: " + scene, StringComparison.Ordinal)) return line;
        throw new InvalidOperationException($"The app ended before it showed {scene}.");
    }

    static double Number(string text, Regex where) => double.Parse(where.Match(text).Groups[1].Value);

    [GeneratedRegex(@"(\d+) ms after the start")]
    private static partial Regex AfterStart();
    [GeneratedRegex(@"drawn after (\d+) ms")]
    private static partial Regex AfterLoad();
}
