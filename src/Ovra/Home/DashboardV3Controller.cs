/*
 * Opens the newest home screen and ties pulling down to the balance. OnOpen lets HomeController
 * open first, then registers the refresh action.
 */
using Ovra.Engine;
using Ovra.Home.Offers;
using Ovra.Home.Tiles;

namespace Ovra.Home;

/// <summary>The newest home screen: stories, balance, and tiles by category.</summary>
public sealed partial class DashboardV3Controller(
    Scene scene,
    HomeServices home,
    HomeVisits visits,
    TilesControllerV3 tilesController,
    BalanceController balanceController,
    NewDBPromotionsFromBalance promotionsFromBalance,
    AppRatingHandler rating,
    FlowerController flowers,
    MainMenuPullToRefreshController mainMenupullToRefreshController
) : HomeController(scene, home, visits, tilesController, promotionsFromBalance, rating, flowers)
{
    protected override void OnOpen()
    {
        base.OnOpen();
        // The method itself is handed over, so the balance is reloaded at a pull and not here.
        mainMenupullToRefreshController.registerPullToRefreshAction(balanceController.reloadBalance);
    }
}
