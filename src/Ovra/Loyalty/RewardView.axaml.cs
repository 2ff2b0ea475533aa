/*
 * Connects the lists in the body with the fold that holds the coins. Both handlers sit on Body and
 * catch events rising from whatever panel is inside, so a new tab needs no wiring of its own.
 */
using Avalonia.Controls;
using Avalonia.Layout;
using Ovra.Design.Touch;

namespace Ovra.Loyalty;

public partial class RewardView : UserControl
{
    public RewardView()
    {
        InitializeComponent();
        Body.AddHandler(
            ScrollViewer.ScrollChangedEvent,
            (_, e) =>
            {
                // Sideways lists are left out; only reading up or down moves the coins.
                if (e.Source is Scroll { Orientation: Orientation.Vertical } list)
                    rewardExpandMngr.onvaluechanged(list, e);
            }
        );
        // Another list may be too short to scroll the coins back.
        Body.AddHandler(
            Button.ClickEvent,
            (_, e) =>
            {
                if (e.Source is RadioButton)
                    rewardExpandMngr.expandCircle();
            }
        );
        Body.PropertyChanged += (_, e) =>
        {
            // A new panel starts with the coins in view, also when no button was tapped.
            if (e.Property == ContentProperty)
                rewardExpandMngr.expandCircle();
        };
    }
}
