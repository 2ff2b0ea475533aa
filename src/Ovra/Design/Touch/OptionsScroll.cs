using Avalonia.Input;

namespace Ovra.Design.Touch;

/// <summary>The open list of a drop-down. It brings an option into view by itself: the form behind it stays where it is.</summary>
public class OptionsScroll : Scroll
{
    public OptionsScroll()
    {
        Stretches = false;
        AddHandler(RequestBringIntoViewEvent, (_, e) => e.Handled = true);
    }

    protected override Type StyleKeyOverride => typeof(Scroll);

    // The keys are the drop-down's: they go from option to option, and the list follows.
    protected override void OnKeyDown(KeyEventArgs e) { }
}
