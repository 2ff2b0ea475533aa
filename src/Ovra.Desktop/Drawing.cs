using System.Diagnostics;
using Avalonia.Controls;
using Avalonia.Rendering.Composition;
using SkiaSharp;

namespace Ovra.Desktop;

/// <summary>Gets drawing going, and tells when something has really been drawn.</summary>
static class Drawing
{
    /// <summary>Draws a few shapes that nobody sees: the first frame then finds their code loaded.</summary>
    public static void Rehearse()
    {
        using var surface = SKSurface.Create(new SKImageInfo(64, 64));
        using var paint = new SKPaint { IsAntialias = true };
        using var card = new SKRoundRect(new SKRect(1, 1, 50, 50), 8);
        var canvas = surface.Canvas;
        canvas.Clear();
        canvas.ClipRoundRect(card, antialias: true);
        canvas.DrawRoundRect(card, paint);
        canvas.SaveLayer(paint);
        (paint.IsStroke, paint.StrokeWidth) = (true, 3);
        canvas.DrawOval(20, 20, 10, 10, paint);
        canvas.Restore();
    }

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
