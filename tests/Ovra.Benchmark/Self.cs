using System.Diagnostics;

namespace Ovra.Benchmark;

/// <summary>Starts this program once more, for one purpose.</summary>
static class Self
{
    public static Process Start(params string[] purpose) => Process.Start(Environment.ProcessPath!, purpose);

    /// <summary>The same, with its words read and its input held.</summary>
    /// <param name="data">The app's data folder.</param>
    public static Process Listen(string? data, params string[] purpose)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!, purpose) { RedirectStandardInput = true, RedirectStandardOutput = true, RedirectStandardError = data != null };
        if (data != null) (start.Environment["OVRA_DATA"], start.Environment["OVRA_LOG"]) = (data, "1");
        return Process.Start(start)!;
    }
}
