/*
 * Gives the earlier home screens, NewDB and NewMM, summer promo names for the inherited power-up
 * promo. The members pass straight to their power-up counterparts and store nothing, so both sets
 * of names show the same state, and a change to the power-up promo reaches these screens too.
 */
using Ovra.Engine;
using Ovra.Home.Offers;

namespace Ovra.Home.Earlier;

/// <summary>What the earlier home screens share: they know the power-up as the summer promo.</summary>
public abstract class EarlierHome(
    Scene scene,
    HomeServices home,
    HomeVisits visits,
    IHomeMenu menu,
    NewDBPromotionsFromBalance? promotionsFromBalance,
    AppRatingHandler rating,
    FlowerController flowers
) : HomeController(scene, home, visits, menu, promotionsFromBalance, rating, flowers)
{
    public string summerPromoID => powerUpPromoID;
    public string summerPromoCategoryID => powerUpPromoCategoryID;
    public bool summerPromoSuccessPanel => powerUpPromoSuccessPanel;

    public void callActivateSummerPromo() => callActivatePowerUpPromo();

    public Task activateSummerPromo(string productID) => activatePowerUpPromo(productID);

    public void closeSummerPromoSuccessPanel() => closePowerUpPromoSuccessPanel();
}
