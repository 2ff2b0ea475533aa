using Avalonia;
using Avalonia.Controls;
using Ovra.Design.Controls;
using Ovra.Design.Touch;

namespace Ovra.Loyalty;

/// <summary>The coins at the top make room while any list of the screen is read downwards, and come back on the way up.</summary>
public sealed class RewardExpandMngr : Fold
{
    const double deltaToAnim = 0.04;

    double lastScrollValue,
        deltaCatcher;

    public RewardExpandMngr() => IsOpen = true;

    public void onvaluechanged(Scroll list, ScrollChangedEventArgs e)
    {
        // Folding changes the list's room, and with it the position: that is not the customer's doing.
        if (e.OffsetDelta.Y == 0 || e.ViewportDelta != Vector.Zero || e.ExtentDelta != Vector.Zero)
        {
            lastScrollValue = list.Position;
            return;
        }
        if (list.Position <= 0)
            expandCircle();
        if (list.Position is <= 0 or >= 1)
            return;
        deltaCatcher += Math.Abs(list.Position - lastScrollValue);
        lastScrollValue = list.Position;
        if (deltaCatcher < deltaToAnim)
            return;
        deltaCatcher = 0;
        if (e.OffsetDelta.Y < 0)
            expandCircle();
        // A list that would then fit whole could never be scrolled to bring the coins back.
        else if (list.Extent.Height - list.Viewport.Height > Bounds.Height + 24)
            IsOpen = false;
    }

    public void expandCircle() => IsOpen = true;
}
