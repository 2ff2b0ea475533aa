using Avalonia.Controls;

namespace Ovra.Engine;

/// <summary>Calls back before each drawn frame, and lets the window rest while nobody asks.</summary>
public sealed class Frames
{
    readonly Action<Exception> report;
    readonly Action<TimeSpan> next;

    // Replaced, never changed: steps come and go while a frame runs through them.
    Action<double>[] steps = [];

    /// <summary>It may fail at every frame: telling once is enough.</summary>
    Action<double>? faulty;
    TopLevel? window;
    TimeSpan last;
    bool asked;

    public Frames(Action<Exception> report)
    {
        this.report = report;
        next = Step;
    }

    /// <summary>No more steps than that; not set, each frame that the window draws is one.</summary>
    public int? MostPerSecond { get; set; }

    /// <summary>Pixels of the screen for one of the layout.</summary>
    public double Scaling => window?.RenderScaling ?? 1;

    public void Attach(TopLevel top)
    {
        window = top;
        Ask();
    }

    /// <summary>Runs a step on each frame with the seconds since the one before, until disposed.</summary>
    public IDisposable Each(Action<double> step)
    {
        steps = [.. steps, step];
        Ask();
        return new Subscription(() =>
        {
            var at = Array.IndexOf(steps, step);
            steps = [.. steps[..at], .. steps[(at + 1)..]];
        });
    }

    /// <summary>Ends once the customer sees what has been changed until now.</summary>
    public Task Drawn()
    {
        if (window == null)
            return Task.CompletedTask;
        // The first step comes before that frame is laid out, the second before it is surely on the screen.
        var left = 3;
        var drawn = new TaskCompletionSource();
        IDisposable? counting = null;
        counting = Each(_ =>
        {
            if (--left > 0)
                return;
            counting!.Dispose();
            drawn.TrySetResult();
        });
        return drawn.Task;
    }

    void Ask()
    {
        if (asked || steps.Length == 0 || window == null)
            return;
        asked = true;
        last = TimeSpan.Zero;
        window.RequestAnimationFrame(next);
    }

    void Step(TimeSpan now)
    {
        // A hair early still counts: frames never come to the millisecond.
        if (last != TimeSpan.Zero && (now - last).TotalSeconds * MostPerSecond < 0.9)
        {
            window!.RequestAnimationFrame(next);
            return;
        }
        // After a pause the first step moves nothing: there is no frame before it.
        var seconds = last == TimeSpan.Zero ? 0 : Math.Min(0.1, (now - last).TotalSeconds);
        last = now;
        foreach (var step in steps)
        {
            try
            {
                step(seconds);
            }
            // Otherwise no frame would be asked for again, and whatever else moves would stand still.
            catch (Exception e)
            {
                if (faulty != step)
                    report(e);
                faulty = step;
            }
        }
        asked = steps.Length > 0;
        if (asked)
            window!.RequestAnimationFrame(next);
    }

    sealed class Subscription(Action end) : IDisposable
    {
        Action? end = end;

        public void Dispose()
        {
            end?.Invoke();
            end = null;
        }
    }
}
