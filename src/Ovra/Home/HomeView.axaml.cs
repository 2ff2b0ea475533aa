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
