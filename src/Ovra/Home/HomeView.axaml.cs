using Avalonia;
using Avalonia.Controls;
using Ovra.Foundation.Bubbles;
using Ovra.Foundation.Updates;
using Ovra.Home.Bubbles;
using Ovra.Home.Stories;
using Ovra.Home.Tiles;

namespace Ovra.Home;

public partial class HomeView : UserControl
{
    public HomeView() => InitializeComponent();

    // Container queries would do the same, but are taken out one by one when the screen goes, which takes several frames.
    protected override Size MeasureOverride(Size available)
    {
        Classes.Set("short", available.Height < 840);
        Classes.Set("shortest", available.Height < 700);
        return base.MeasureOverride(available);
    }
}

/// <summary>The areas of the home screen.</summary>
public sealed record HomeScene(
    DashboardV3Controller Dashboard,
    BalanceController Balance,
    StoryLoaderControllerV3 Stories,
    TilesControllerV3 Tiles,
    MainMenuPullToRefreshController Pull,
    LeftSlidingBubble Survey,
    Drawer Drawer,
    NewMMAppChecker Update
);
