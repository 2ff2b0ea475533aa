using CommunityToolkit.Mvvm.ComponentModel;
using Ovra.Foundation.Texts;
using Ovra.Values;

namespace Ovra.Home.Tiles;

/// <summary>Days, hours and minutes that are left on a tile.</summary>
public sealed partial class TileCountdown(TimeProvider time, PageTexts texts) : ObservableObject
{
    DateTimeOffset end;

    /// <summary>What the three numbers count.</summary>
    public PageTexts Texts => texts;

    /// <summary>Shown once a countdown runs.</summary>
    [ObservableProperty]
    public partial bool countDownPanel { get; private set; }

    [ObservableProperty]
    public partial string countDownDaysText { get; private set; } = "";

    [ObservableProperty]
    public partial string countDownHoursText { get; private set; } = "";

    [ObservableProperty]
    public partial string countDownMinsText { get; private set; } = "";

    /// <summary>False when the end is no time: such a tile shows no countdown.</summary>
    public bool setCountDownTimer(string endTime)
    {
        if (Days.Moment(endTime, time) is not { } moment)
            return false;
        end = moment;
        countDownPanel = true;
        return true;
    }

    /// <summary>Writes what is left, and returns the seconds until it reads differently; null once nothing is left.</summary>
    public double? CalculateTimeLeft()
    {
        var left = end - time.GetUtcNow();
        if (left < TimeSpan.Zero)
            left = TimeSpan.Zero;
        countDownDaysText = left.Days.ToString("00");
        countDownHoursText = left.Hours.ToString("00");
        countDownMinsText = left.Minutes.ToString("00");
        // A moment later than the full minute, which still counts as one.
        return left == TimeSpan.Zero ? null : left.TotalSeconds % 60 + 0.05;
    }
}
