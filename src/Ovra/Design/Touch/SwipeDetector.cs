using Avalonia;
using Avalonia.Controls;
using Avalonia.Layout;

namespace Ovra.Design.Touch;

/// <summary>
/// A page without a list of its own that is refreshed by a long pull downwards, begun in its upper part. It takes no other pull
/// until the refresh has said that it is done, and a moment more.
/// </summary>
public class SwipeDetector : ContentControl
{
    /// <summary>How much of the way to a refresh is done, 0 to 1.</summary>
    public static readonly DirectProperty<SwipeDetector, double> pullPercentageProperty = AvaloniaProperty.RegisterDirect<
        SwipeDetector,
        double
    >(nameof(pullPercentage), s => s.pullPercentage);
    public static readonly DirectProperty<SwipeDetector, bool> IsBusyProperty = AvaloniaProperty.RegisterDirect<SwipeDetector, bool>(
        nameof(IsBusy),
        s => s.IsBusy
    );

    readonly Motion release;
    readonly Drag drag;
    Action<Action>? pullToRefreshAction;
    double pull;
    bool detectSwipeOnlyAfterRelease;

    public SwipeDetector()
    {
        release = new(this);
        GestureRecognizers.Add(
            drag = new()
            {
                Axis = Orientation.Vertical,
                Wants = way => way > 0 && canInvokeAction && drag!.Start.Y < (1 - StartZone) * ScreenHeight,
                Began = () =>
                {
                    release.Stop();
                    pull = Drag.Slop;
                },
                Moved = by => Follow(pull += by),
                Ended = _ =>
                {
                    detectSwipeOnlyAfterRelease = false;
                    release.Go(pullPercentage, 0, 0.2, part => pullPercentage = part);
                },
            }
        );
    }

    protected override Type StyleKeyOverride => typeof(SwipeDetector);

    public double SWIPE_THRESHOLD { get; set; } = 20;

    /// <summary>Pixels beyond the threshold that make a whole pull.</summary>
    public virtual double SWIPE_TOTAL_AMOUNT { get; set; } = 200;
    public double pullPercentage
    {
        get;
        private set => SetAndRaise(pullPercentageProperty, ref field, value);
    }
    public bool IsBusy
    {
        get;
        private set => SetAndRaise(IsBusyProperty, ref field, value);
    }
    public bool canInvokeAction { get; private set; } = true;
    public TimeProvider Time { get; set; } = TimeProvider.System;

    protected double ScreenHeight => TopLevel.GetTopLevel(this)?.ClientSize.Height ?? 0;

    /// <summary>The lowest part of the screen, in which no pull begins.</summary>
    protected virtual double StartZone => 0.33;
    protected virtual TimeSpan Pause => TimeSpan.FromSeconds(2);

    /// <param name="pullToRefreshAction">Reads afresh what the page shows, and then calls what it is handed.</param>
    public void registerPullToRefreshAction(Action<Action> pullToRefreshAction) => this.pullToRefreshAction = pullToRefreshAction;

    void Follow(double pull)
    {
        if (detectSwipeOnlyAfterRelease || pull <= SWIPE_THRESHOLD)
            return;
        pullPercentage = Math.Clamp((pull - SWIPE_THRESHOLD) / SWIPE_TOTAL_AMOUNT, 0, 1);
        if (pullPercentage < 1)
            return;
        canInvokeAction = false;
        detectSwipeOnlyAfterRelease = true;
        IsBusy = pullToRefreshAction != null;
        pullToRefreshAction?.Invoke(makeAvailableAgainWhenFinishes);
    }

    async void makeAvailableAgainWhenFinishes()
    {
        await Task.Delay(Pause, Time);
        IsBusy = false;
        canInvokeAction = true;
    }
}

/// <summary>The same with a pull of a quarter of the screen.</summary>
public class SwipeDetector2 : SwipeDetector
{
    public override double SWIPE_TOTAL_AMOUNT => Math.Floor(ScreenHeight / 4);
    protected override double StartZone => 0.37;
    protected override TimeSpan Pause => TimeSpan.FromSeconds(2.3);
}
