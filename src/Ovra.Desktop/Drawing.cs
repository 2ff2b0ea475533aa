using System.Diagnostics;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Rendering.Composition;

namespace Ovra.Desktop;

/// <summary>How the window is drawn, and when something has really been drawn.</summary>
static class Drawing
{
    /// <summary>In software, which is ready sooner than a graphics card, and into one picture that is kept from frame to frame.</summary>
    public static X11PlatformOptions Options =>
        new()
        {
            UseRetainedFramebuffer = true,
            RenderingMode = [X11RenderingMode.Software],
            // What the desktop calls the program.
            WmClass = "Ovra",
            // A menu's round corners would be black in a window of its own.
            OverlayPopups = true,
        };

    /// <summary>The moment at which the window has drawn what it shows now.</summary>
    public static Task<long> Done(TopLevel window)
    {
        var drawn = new TaskCompletionSource<long>(TaskCreationOptions.RunContinuationsAsynchronously);
        window.RequestAnimationFrame(_ =>
            ElementComposition
                .GetElementVisual(window)!
                .Compositor.RequestCompositionBatchCommitAsync()
                .Rendered.ContinueWith(_ => drawn.SetResult(Stopwatch.GetTimestamp()), TaskContinuationOptions.ExecuteSynchronously)
        );
        return drawn.Task;
    }
}
