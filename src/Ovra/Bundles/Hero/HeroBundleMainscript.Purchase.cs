/*
 * Turns a pressed card and the chosen coupon into a receipt, and supplies what the shared purchase
 * steps leave open. Without a coupon the bundle goes on the receipt as it is; with one, its coupon
 * price comes from heroData or is requested, stored there and looked up again. The overrides then
 * provide the credit test, the requests and the question about replacing. Celebrate ends these
 * purchases and the personal offer's alike.
 */
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Bundles.Buying;
using Ovra.Design.Controls;
using Ovra.Engine;
using Ovra.Foundation.Records;
using Ovra.Foundation.Requesting;

namespace Ovra.Bundles.Hero;

// From a card's buy button to its receipt, and what is special about buying here.
partial class HeroBundleMainscript
{
    /// <summary>
    /// Takes Repeat from the overwrite search and from orders without a coupon; coupon orders keep
    /// it.
    /// </summary>
    protected override bool RepeatsRefusedSteps => false;

    public Task BuyNowBtnPresser(int productIndex) =>
        Run(() =>
        {
            Shop.Analytics.Track("SceneButton", "ButtonType", "HeroBundle - Buy_Now");
            // Passes the coupon index as it is at the press, so a choice made during the request
            // does not alter this receipt.
            return checkToGetProduct(productIndex, selectedDropdownCouponIndex);
        });

    async Task checkToGetProduct(int productIndex, int couponIndex)
    {
        // Both indexes are list positions. None has to be ruled out before Coupons is indexed, as
        // it would throw there.
        var bundle = heroData.heroBundlesPackagesList[productIndex];
        if (couponIndex == CouponChooser.None)
            OpenReceipt(new(bundle));
        else if (heroData.couponHeroBundlesPackagesList.TryGetValue((productIndex, couponIndex), out var priced))
            OpenReceipt(new(bundle, Coupons[couponIndex], priced));
        else
            await GetHeroBundleByVoucherID(productIndex, couponIndex);
    }

    async Task GetHeroBundleByVoucherID(int productIndex, int couponIndex)
    {
        // Goes back to the lookup, both after a success and as the retry for an unusable reply.
        Task Again() => checkToGetProduct(productIndex, couponIndex);
        var request = Http.prepareGetHeroBundleByVoucherID(Coupons[couponIndex].Code, heroData.heroBundlesPackagesList[productIndex].Id);
        if (await AskFor(IsPriced, request, Handling.BeforeOrder, Again) is not { } priced)
            return;
        // Must be stored before Again runs, or the lookup would miss and request without end. The
        // key (2, 0) holds the third bundle under the first coupon.
        heroData.couponHeroBundlesPackagesList[(productIndex, couponIndex)] = new(priced);
        await Again();
    }

    protected override ReceiptContent fillReceiptForCombination(Purchase purchase)
    {
        var (bundle, coupon, priced) = purchase;
        // The price before the coupon. If it is 500 and the coupon makes it 400, the price line
        // shows 500 and the total 400; without a coupon both show 500.
        var price = Quantity.Price(bundle.FinalPrice, bundle.FinalCurrency);
        return new(
            bundle.Name,
            Allowance.In(bundle, Shop).Select(part => part.Line),
            [
                new(Texts["kuvo_receipt_price"], $"{price}"),
                .. coupon == null ? [] : new[] { new ReceiptLine(Texts["kuvo_receipt_coupon"], coupon.Code) },
            ],
            priced?.FinalPrice ?? price,
            Remark: coupon == null ? "" : Texts["kuvo_receipt_app_note"]
        );
    }

    [RelayCommand]
    Task ReceiptBuyNowBtnPresser() => BuyWhatIsOnReceipt();

    /// <summary>With a coupon it is the backend that decides.</summary>
    protected override bool userHasBalanceForCombination(Purchase purchase) => purchase.Coupon != null || !purchase.Bundle.NeedsCredit;

    /// <summary>
    /// Searches with the id that will be ordered, which under a coupon may differ from the bundle's
    /// own.
    /// </summary>
    protected override WebRequest OverwriteSearch(Purchase purchase) =>
        Http.prepareGetHeroKUVOBundleOverwrite(purchase.getProductIDForCurrentCombination());

    protected override void AskToReplace(OfferRecord running, Action overrideBundleBTN) =>
        bundleOverridePanel.Ask(
            Texts["kuvo_activation_overwrite_title"],
            Texts["kuvo_activation_overwrite_desc"],
            Texts["kuvo_save_overwrite_yes"],
            overrideBundleBTN,
            Texts["kuvo_save_overwrite_no"],
            subject: running.Name
        );

    protected override WebRequest Activation(OfferRecord bundle) =>
        Http.prepareHeroActivateBundle(bundle.Id, bundle.Name, bundle.Desc, bundle.Status, bundle.Type, bundle.Category);

    /// <summary>
    /// The names run against intuition: the new bundle is the active one, the running one inactive.
    /// Both are strings, so the compiler would not notice a swap.
    /// </summary>
    protected override WebRequest Replacement(string existingProductID, string newProductID) =>
        Http.prepareHeroReplaceBundle(activeProductID: newProductID, inactiveProductID: existingProductID);

    /// <summary>
    /// Ignores replaced: a replacement is tracked and celebrated like a new purchase.
    /// </summary>
    protected override void OnBought(Purchase purchase, Json reply, bool replaced) =>
        Celebrate(purchase.Bundle, purchase.Coupon != null ? "Hero_Bundle_Coupon" : "Hero_Bundle");

    void Celebrate(OfferRecord bought, string kind)
    {
        Shop.Analytics.Track("Activate", "ActivateBundle", kind);
        // Matters for the personal offer, which has no receipt; the receipt of the others is
        // closed by the call below.
        cvmConfirmPanel.IsOpen = false;
        HandleBundleActivationOkSituation(bought.Name, seconds: 3);
    }
}
