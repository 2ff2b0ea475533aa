using Ovra.Foundation.Bubbles;
using Ovra.Home.Bubbles;

namespace Ovra.Home.Earlier;

/// <summary>The areas of the second home screen.</summary>
public sealed record SecondHome(
    NewDB Dashboard,
    BalanceController Balance,
    TilesController Tiles,
    NewDBVidedEvizorController Market,
    MainMenuPullToRefreshController Pull,
    LeftSlidingBubble Survey,
    Drawer Drawer
);

/// <summary>The areas of the oldest home screen.</summary>
public sealed record OldestHome(NewMM Dashboard, MaineMenu Menu, LeftSlidingBubble Survey, Drawer Drawer, Balance Balance);
