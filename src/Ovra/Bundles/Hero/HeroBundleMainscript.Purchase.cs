using CommunityToolkit.Mvvm.Input;
using Ovra.Bundles.Buying;
using Ovra.Design.Controls;
using Ovra.Engine;
using Ovra.Foundation.Records;
using Ovra.Foundation.Requesting;

namespace Ovra.Bundles.Hero;

// From a card's buy button to the running bundle.
partial class HeroBundleMainscript
{
    int selectedHeroProductIndex;

    OfferRecord Selected => heroData.heroBundlesPackagesList[selectedHeroProductIndex];

    /// <summary>Null without a coupon, and until its price has been read.</summary>
    CouponPricedOffer? SelectedWithCoupon =>
        heroData.couponHeroBundlesPackagesList.GetValueOrDefault((selectedHeroProductIndex, selectedDropdownCouponIndex));

    public Task BuyNowBtnPresser(int productIndex) =>
        Run(() =>
        {
            Shop.Analytics.Track("SceneButton", "ButtonType", "HeroBundle - Buy_Now");
            return checkToGetProduct(productIndex);
        });

    async Task checkToGetProduct(int productIndex)
    {
        selectedHeroProductIndex = productIndex;
        if (Coupons.IsChosen && SelectedWithCoupon == null)
        {
            await GetHeroBundleByVoucherID(productIndex, selectedDropdownCouponIndex);
            return;
        }
        fillReceiptForCombination(Selected, SelectedWithCoupon);
        receiptPanel.IsOpen = true;
    }

    async Task GetHeroBundleByVoucherID(int productIndex, int couponIndex)
    {
        var request = Http.prepareGetHeroBundleByVoucherID(Coupons[couponIndex].Code, heroData.heroBundlesPackagesList[productIndex].Id);
        if (await AskFor(IsPriced, request, Handling.Renewing, () => checkToGetProduct(productIndex)) is not { } priced)
            return;
        heroData.couponHeroBundlesPackagesList[(productIndex, couponIndex)] = new(priced);
        await checkToGetProduct(productIndex);
    }

    void fillReceiptForCombination(OfferRecord offer, CouponPricedOffer? priced)
    {
        var price = new Quantity(offer.FinalPrice, offer.FinalCurrency);
        var priceRow = new ReceiptLine(Texts["kuvo_receipt_price"], price.ToString());
        receiptPanel.Content =
            priced == null
                ? new(receiptPanel.LinesOf(offer.Components), [priceRow], price)
                : new(
                    receiptPanel.LinesOf(offer.Components),
                    [priceRow, new(Texts["kuvo_receipt_coupon"], CouponLabel)],
                    new(priced.FinalPrice, priced.Currency),
                    Remark: Texts["kuvo_receipt_app_note"]
                );
    }

    /// <summary>With a coupon it is the backend that decides.</summary>
    bool userHasBalanceForCombination() => Coupons.IsChosen || !Selected.NeedsCredit;

    [RelayCommand]
    Task ReceiptBuyNowBtnPresser() =>
        Run(async () =>
        {
            if (userHasBalanceForCombination())
                await checkForBundleOverrideAndActivate(Selected, Coupons.Chosen);
            else
                ShowNoCredit();
        });

    async Task checkForBundleOverrideAndActivate(OfferRecord offer, CouponRecord? coupon)
    {
        var productID = SelectedWithCoupon?.Id ?? offer.Id;
        var search = Http.prepareGetHeroKUVOBundleOverwrite(productID);
        if (await AskFor(IsList, search, Handling.Renewing, () => checkForBundleOverrideAndActivate(offer, coupon)) is not { } found)
            return;
        if (ConflictIn(found) is { } running)
            bundleOverridePanel.Ask(
                Texts["kuvo_activation_overwrite_title"],
                Texts["kuvo_activation_overwrite_desc"],
                Texts["kuvo_save_overwrite_yes"],
                () => overrideBundleBTN(running.Id, productID, coupon),
                Texts["kuvo_save_overwrite_no"]
            );
        else if (coupon != null)
            await activateBundleWithCoupon(productID, offer.Category, coupon.Code);
        else
            await activateBundle(offer);
    }

    void overrideBundleBTN(string runningID, string productID, CouponRecord? coupon) =>
        _ = Run(() =>
            coupon != null ? replaceBundleWhenCouponIsApplied(runningID, productID, coupon.Code) : replaceBundle(productID, runningID)
        );

    Task activateBundle(OfferRecord offer) =>
        Order(
            Http.prepareHeroActivateBundle(offer.Id, offer.Name, offer.Desc, offer.Status, offer.Type, offer.Category),
            offer.Id,
            Handling.Renewing
        );

    /// <param name="activeProductID">The bundle to activate.</param>
    Task replaceBundle(string activeProductID, string inactiveProductID) =>
        Order(Http.prepareHeroReplaceBundle(activeProductID, inactiveProductID), activeProductID, Handling.Renewing, replaces: true);

    protected override void OnBought(Json reply, bool replaced, bool withCoupon) =>
        Celebrate(Selected, withCoupon ? "Hero_Bundle_Coupon" : "Hero_Bundle");

    void Celebrate(OfferRecord bought, string kind)
    {
        Shop.Analytics.Track("Activate", "ActivateBundle", kind);
        cvmConfirmPanel.IsOpen = false;
        HandleBundleActivationOkSituation(bought.Name, seconds: 3);
    }
}
