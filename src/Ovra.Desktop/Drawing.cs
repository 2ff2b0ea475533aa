using System.Diagnostics;
using Avalonia.Controls;
using Avalonia.Rendering.Composition;

namespace Ovra.Desktop;

/// <summary>Tells when something has really been drawn.</summary>
static class Drawing
{
    /// <summary>The moment at which the window has drawn what it shows now.</summary>
    public static Task<long> Done(TopLevel window)
    {
        var drawn = new TaskCompletionSource<long>(TaskCreationOptions.RunContinuationsAsynchronously);
        window.RequestAnimationFrame(_ => ElementComposition.GetElementVisual(window)!.Compositor.RequestCompositionBatchCommitAsync().Rendered
            .ContinueWith(_ => drawn.SetResult(Stopwatch.GetTimestamp()), TaskContinuationOptions.ExecuteSynchronously));
        return drawn.Task;
    }

    /// <summary>How long the process had been running at that moment.</summary>
    public static double SinceStart(long moment)
    {
        using var process = Process.GetCurrentProcess();
        return (DateTime.Now - process.StartTime).TotalMilliseconds - Stopwatch.GetElapsedTime(moment).TotalMilliseconds;
    }
}
