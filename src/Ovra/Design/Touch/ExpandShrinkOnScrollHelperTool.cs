namespace Ovra.Design.Touch;

/// <summary>Tells a screen that a list has been moved a good way on or back, so that it can give it more room or less.</summary>
public sealed class ExpandShrinkOnScrollHelperTool
{
    Action? expandAction,
        shrinkAction;
    double lastScrollValue,
        deltaCatcher;
    bool expanded;

    public double deltaCatcherInPXToPerformActions { get; set; } = 78;

    public void setExpandShrinkActions(Action expandAction, Action shrinkAction)
    {
        this.expandAction = expandAction;
        this.shrinkAction = shrinkAction;
    }

    /// <param name="position">0 at the top, 1 at the end.</param>
    /// <param name="place">Pixels scrolled.</param>
    public void expandShrinkOnListScroll(double position, double place)
    {
        if (place <= 0)
        {
            // At the top everything is back, however short the last way was: nobody could scroll further up for it.
            lastScrollValue = 0;
            if (expanded)
                Act(on: false);
            return;
        }
        if (position >= 1)
            return;
        var way = place - lastScrollValue;
        lastScrollValue = place;
        deltaCatcher += Math.Abs(way);
        if (deltaCatcher >= deltaCatcherInPXToPerformActions)
            Act(on: way > 0);
    }

    void Act(bool on)
    {
        deltaCatcher = 0;
        expanded = on;
        (on ? expandAction : shrinkAction)?.Invoke();
    }
}
