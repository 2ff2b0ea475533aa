using Ovra.Engine;
using Ovra.Home.Offers;

namespace Ovra.Home.Earlier;

/// <summary>The second home screen: no stories, one strip of large tiles and one of the market's products.</summary>
public sealed class NewDB(
    Scene scene,
    HomeServices home,
    HomeVisits visits,
    TilesController tilesController,
    BalanceController balanceController,
    NewDBPromotionsFromBalance promotionsFromBalance,
    AppRatingHandler rating,
    FlowerController flowers,
    MainMenuPullToRefreshController mainMenupullToRefreshController,
    NewDBVidedEvizorController videdEvizorController
) : EarlierHome(scene, home, visits, tilesController, promotionsFromBalance, rating, flowers)
{
    /// <summary>The market draws the attention of somebody who has no line of ours.</summary>
    public bool videdEvizorPanelNonKNAnimator => !Home.General.isNumberKorvanet();

    protected override Task<bool> ReadEligibility() => videdEvizorController.getDailyRate();

    protected override void OnOpen()
    {
        base.OnOpen();
        // Only now has this visit been counted.
        videdEvizorController.Open();
        mainMenupullToRefreshController.registerPullToRefreshAction(finished =>
        {
            // As at the first visit, nothing that was read earlier is shown again.
            Visits.accessCounter = 1;
            videdEvizorController.Initialise();
            return balanceController.reloadBalance(finished);
        });
    }
}
