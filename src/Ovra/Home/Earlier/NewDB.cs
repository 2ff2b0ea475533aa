using Ovra.Engine;
using Ovra.Home.Offers;

namespace Ovra.Home.Earlier;

/// <summary>The second home screen: no stories, and one strip of large tiles.</summary>
public sealed class NewDB(
    Scene scene, HomeServices home, HomeVisits visits, TilesController tilesController, BalanceController balanceController,
    NewDBPromotionsFromBalance promotionsFromBalance, AppRatingHandler rating, FlowerController flowers, MainMenuPullToRefreshController mainMenupullToRefreshController)
    : HomeController(scene, home, visits, tilesController, promotionsFromBalance, rating, flowers)
{
    protected override void OnOpen()
    {
        base.OnOpen();
        mainMenupullToRefreshController.pullToRefreshAction = finished =>
        {
            // As at the first visit, nothing that was read earlier is shown again.
            Visits.accessCounter = 1;
            return balanceController.reloadBalance(finished);
        };
    }
}
