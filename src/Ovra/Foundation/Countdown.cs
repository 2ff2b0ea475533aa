using CommunityToolkit.Mvvm.ComponentModel;

namespace Ovra.Foundation;

/// <summary>The time that is left until a moment, second by second. It rests once that has come.</summary>
public sealed partial class Countdown(TimeProvider time) : ObservableObject
{
    int run;

    /// <summary>In whole seconds, rounded up.</summary>
    [ObservableProperty, NotifyPropertyChangedFor(nameof(Text))]
    public partial TimeSpan Left { get; private set; }

    public string Text => Clock(Left);

    /// <summary>"26:05:09": the hours do not start over after a day.</summary>
    public static string Clock(TimeSpan left) => $"{(long)left.TotalHours:D2}:{left.Minutes:D2}:{left.Seconds:D2}";

    /// <summary>True when the moment has come, false when it was stopped or started anew before.</summary>
    public async Task<bool> RunUntil(DateTimeOffset end, CancellationToken closed)
    {
        var mine = ++run;
        while (mine == run)
        {
            var exact = end - time.GetUtcNow();
            Left = TimeSpan.FromSeconds(Math.Max(0, Math.Ceiling(exact.TotalSeconds)));
            if (Left == TimeSpan.Zero)
                return true;
            // Timers count whole milliseconds: less than one would not wait at all.
            await Task.Delay(exact - Left + TimeSpan.FromMilliseconds(1001), time, closed);
        }
        return false;
    }

    /// <summary>The same until a time of day on the customer's clock: today's if it is still ahead, else tomorrow's.</summary>
    public Task<bool> RunUntilNext(TimeSpan timeOfDay, CancellationToken closed)
    {
        var now = time.GetLocalNow();
        var wait = timeOfDay - now.TimeOfDay;
        return RunUntil(now + (wait > TimeSpan.Zero ? wait : wait + TimeSpan.FromDays(1)), closed);
    }

    public void Stop() => run++;
}
