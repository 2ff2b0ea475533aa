using System.Diagnostics;
using Avalonia.Controls;

namespace Ovra.Benchmark;

static class Meter
{
    public static Task NextFrame(TopLevel window)
    {
        var drawn = new TaskCompletionSource(TaskCreationOptions.RunContinuationsAsynchronously);
        window.RequestAnimationFrame(_ => drawn.SetResult());
        return drawn.Task;
    }

    /// <summary>A figure, and whether it keeps to what the project allows itself.</summary>
    public static string Against(double limit, double value, string format) =>
        value.ToString(format) + (value <= limit ? $" (at most {limit})" : $" (OVER THE LIMIT of {limit})");

    public static double Median(IEnumerable<double> values)
    {
        var sorted = values.Order().ToList();
        return sorted[sorted.Count / 2];
    }

    /// <summary>How evenly frames follow each other while something moves.</summary>
    /// <param name="move">Gets the part of the time that is over.</param>
    public static async Task<string> Frames(TopLevel window, double seconds, Action<double> move)
    {
        var frames = new List<double>();
        var watch = Stopwatch.StartNew();
        while (watch.Elapsed.TotalSeconds < seconds)
        {
            await NextFrame(window);
            frames.Add(watch.Elapsed.TotalMilliseconds);
            move(Math.Min(1, watch.Elapsed.TotalSeconds / seconds));
        }
        // While nothing changes, frames are not drawn and follow each other at once.
        var lengths = frames.Zip(frames.Skip(1), (a, b) => b - a).Where(length => length > 4).Order().ToList();
        return $"{1000 / lengths.Average():0.0} frames a second, 99 % within {lengths[lengths.Count * 99 / 100]:0} ms, the longest {lengths[^1]:0} ms";
    }
}
