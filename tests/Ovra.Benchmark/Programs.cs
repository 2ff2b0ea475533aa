using System.Diagnostics;

namespace Ovra.Benchmark;

/// <summary>The processes that the measures start. The app and the blank window lie in folders beside this program's.</summary>
static class Programs
{
    /// <summary>This program once more, for one measure.</summary>
    public static Process Start(string measure) => Process.Start(Environment.ProcessPath!, measure);

    /// <summary>Tells its address, and ends with its input.</summary>
    public static Process Operator(params string[] file) =>
        Process.Start(
            new ProcessStartInfo(Environment.ProcessPath!, ["operator", .. file])
            {
                RedirectStandardInput = true,
                RedirectStandardOutput = true,
            }
        )!;

    public static Process Blank(string options) =>
        Process.Start(new ProcessStartInfo(Beside("blank/Ovra.Blank"), options) { RedirectStandardOutput = true })!;

    /// <summary>The app as customers get it, with its log to be read.</summary>
    public static Process App(string dataFolder) =>
        Process.Start(
            new ProcessStartInfo(Beside("app/Ovra.Desktop"))
            {
                RedirectStandardError = true,
                Environment = { ["OVRA_DATA"] = dataFolder, ["OVRA_LOG"] = "short" },
            }
        )!;

    static string Beside(string program) => Path.Combine(AppContext.BaseDirectory, "..", program);
}
