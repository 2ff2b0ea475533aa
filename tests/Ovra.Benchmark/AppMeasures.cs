using System.Diagnostics;
using System.Text.RegularExpressions;

namespace Ovra.Benchmark;

/// <summary>
/// The whole app, seen from outside: how soon it opens, how soon screens change, what it costs at rest. A missed limit wants its
/// cause found; it is not bought back with a trick that no customer notices.
/// </summary>
static partial class AppMeasures
{
    const int Starts = 41,
        MillisecondsAway = 30;
    const double MostBlankWindows = 2,
        MostMilliseconds = 100,
        MostMillisecondsBusy = 200,
        MostPercent = 1,
        MostMegabytes = 250;
    static readonly string[] Scenes =
    [
        "Settings",
        "makeKuvo",
        "BalanceCheck",
        "TopUp",
        "Portofolio",
        "Reward",
        "VidedEvizor",
        "Events",
        "Gameplay",
        "NewMM",
    ];

    public static async Task Print()
    {
        var folder = SignedInCustomer.Folder();
        // As customers have it, the operator is somewhere else: in a process of its own, and as many milliseconds away as a city.
        // Answers that came at once would be worked in before the first frame, and hold it back by some 100 ms.
        using var operatorProcess = Programs.Operator(Path.Combine(folder, "operator.json"));
        var address = await operatorProcess.StandardOutput.ReadLineAsync();
        using (var web = new HttpClient())
            await web.GetStringAsync($"{address}control/set?delay={MillisecondsAway}");
        var hosts = new Dictionary<string, string>
        {
            ["nationalLiveHost"] = "national",
            ["nationalSandboxHost"] = "sandbox",
            ["groupLiveHost"] = "group",
            ["compressionHost"] = "compression",
            ["processorHost"] = "processor",
            ["tokenisationHost"] = "tokenisation",
            ["paymentListenerHost"] = "payments",
        };
        await File.WriteAllTextAsync(
            Path.Combine(folder, "settings.json"),
            $$"""{{{string.Join(',', hosts.Select(h => $"\"{h.Key}\":\"{address}{h.Value}\""))}}}"""
        );
        // The first start fetches the texts and pictures that all later ones have.
        await Open(folder, async (_, _) => await Task.Delay(3000));
        var blank = new List<double>();
        var alike = new List<double>();
        var home = new List<double>();
        for (var i = 0; i < Starts; i++)
        {
            foreach (var (options, times) in new[] { ("app", alike), ("default", blank) })
            {
                var watch = await Quiet();
                using var window = Programs.Blank(options);
                _ = window.StandardOutput.ReadLine() ?? throw new InvalidOperationException("The blank window was not drawn.");
                times.Add(watch.Elapsed.TotalMilliseconds);
                await window.WaitForExitAsync();
            }
            await Open(
                folder,
                (_, start) =>
                {
                    home.Add(start.TotalMilliseconds);
                    return Task.CompletedTask;
                }
            );
        }
        var ready = Meter.Median(home);
        Console.WriteLine($"start: home's first frame after {ready:0} ms");
        var same = Meter.Median(alike);
        var usual = Meter.Median(blank);
        Console.WriteLine(
            $"  a blank window with the app's options after {same:0} ms: {Meter.Against(MostBlankWindows, ready / same, "0.00")} times"
        );
        Console.WriteLine($"  a blank window with the toolkit's defaults after {usual:0} ms: {ready / usual:0.00} times");

        await Open(
            folder,
            async (app, _) =>
            {
                await Task.Delay(4000);
                var before = app.TotalProcessorTime;
                await Task.Delay(10_000);
                app.Refresh();
                var rest = (app.TotalProcessorTime - before).TotalMilliseconds / 100;
                Console.WriteLine(
                    $"rest: {Meter.Against(MostPercent, rest, "0.00")} % of a core over 10 seconds, {app.WorkingSet64 >> 20} MB"
                );
                foreach (var scene in Scenes.Concat(Scenes))
                {
                    // What a second start does, without the load of starting one.
                    Desktop.FrontDoor.Open(folder, ["ovra://" + scene]);
                    var drawn = Milliseconds(Drawn(app, scene));
                    // The former screen is taken apart after the first frame, and until then nothing takes a tap.
                    var free = Milliseconds(Logged(app, $"Free: {scene} after"));
                    Console.WriteLine(
                        $"scene: {scene} after {Meter.Against(MostMilliseconds, drawn, "0")} ms, takes taps after {Meter.Against(MostMillisecondsBusy, free, "0")} ms"
                    );
                    await Task.Delay(1500);
                }
                app.Refresh();
                Console.WriteLine(
                    $"memory: {Meter.Against(MostMegabytes, app.WorkingSet64 >> 20, "0")} MB after these screens, without web pages, video and camera"
                );
            }
        );
        operatorProcess.StandardInput.Close();
        await operatorProcess.WaitForExitAsync();
        SignedInCustomer.Delete(folder);
    }

    /// <summary>Starts the app, and ends it after the work.</summary>
    /// <param name="work">Also gets the time that the start took.</param>
    static async Task Open(string folder, Func<Process, TimeSpan, Task> work)
    {
        var watch = await Quiet();
        using var app = Programs.App(folder);
        Drawn(app, "NewMM");
        await work(app, watch.Elapsed);
        app.Kill();
        await app.WaitForExitAsync();
    }

    /// <summary>The end of the last process would slow the next start down.</summary>
    static async Task<Stopwatch> Quiet()
    {
        await Task.Delay(100);
        return Stopwatch.StartNew();
    }

    /// <summary>The line of the log that tells so. A screen that is drawn after a fault does not count.</summary>
    static string Drawn(Process app, string scene) => Logged(app, $"Frame: {scene} drawn");

    static string Logged(Process app, string beginning)
    {
        while (app.StandardError.ReadLine() is { } line)
        {
            if (line.StartsWith("Unexpected", StringComparison.Ordinal))
                throw new InvalidOperationException(line);
            if (line.StartsWith(beginning, StringComparison.Ordinal))
                return line;
        }
        throw new InvalidOperationException($"The app ended before its log said \"{beginning}\".");
    }

    static double Milliseconds(string line) => double.Parse(AfterLoad().Match(line).Groups[1].Value);

    [GeneratedRegex(@"after (\d+) ms")]
    private static partial Regex AfterLoad();
}
