using CommunityToolkit.Mvvm.Input;
using Ovra.Bundles.Buying;
using Ovra.Engine;
using Ovra.Foundation;

namespace Ovra.Bundles.Own;

// From the buy button to the running bundle.
partial class yourKuvo
{
    /// <summary>What is bought is what the receipt shows, wherever the carousels stand by then.</summary>
    Purchase? onReceipt;

    sealed record Purchase(OfferRecord Product, CouponRecord? Coupon, CouponPricedOffer? Priced)
    {
        public string getProductIDForCurrentCombination() => Priced?.Id ?? Product.Id;
        public bool userHasBalanceForCombination() => !(Priced?.NeedsCredit ?? Product.NeedsCredit);
    }

    bool HasPrice => Price != null;

    [RelayCommand(CanExecute = nameof(HasPrice))]
    void BuyNow()
    {
        Shop.Analytics.Track("EventsScene", "EventType", "DavuzEzed - Buy_Now");
        if (OnShow is { } pair) OpenReceipt(pair);
    }

    void OpenReceipt(Combination pair)
    {
        if (!productExistsOnLocalMemoryForCombination(pair)) return;
        fillReceiptForCombination(onReceipt = new(pair.Product!, Coupons.Chosen, pair.PricedWith(selectedDropdownCouponIndex)));
        receiptPanel.IsOpen = true;
    }

    void fillReceiptForCombination(Purchase purchase)
    {
        var plain = new ReceiptContent(receiptPanel.LinesOf(purchase.Product), [], new(purchase.Product.FinalPrice, purchase.Product.UnitOfMeasure),
            Texts[$"kuvo_receipt_{selectedPackageType}_validity"]);
        receiptPanel.Content = purchase is not { Coupon: { } coupon, Priced: { } priced } ? plain : plain with
        {
            Amounts =
            [
                new(Texts["kuvo_receipt_price"], $"{priced.OriginalPrice} {priced.Currency}"),
                new(Shop.Text("kuvo_receipt_coupon", "Kuponi"), $"-{coupon.Discount} {coupon.DiscountUnit}"),
            ],
            Price = new(priced.FinalPrice, priced.Currency),
            Remark = Texts["kuvo_receipt_note"],
        };
    }

    [RelayCommand]
    Task receiptActivateBTN() => Run(async () =>
    {
        if (onReceipt is not { } purchase) return;
        if (purchase.userHasBalanceForCombination()) await checkForBundleOverrideAndActivate(purchase);
        else ShowNoCredit();
    });

    async Task checkForBundleOverrideAndActivate(Purchase purchase)
    {
        var handling = Repeating(() => checkForBundleOverrideAndActivate(purchase)) with { Reports = false };
        if (await Ask(Http.prepareCheckForOverrideBundles(purchase.Product.Id), handling) is not { } found) return;
        TrackActivation();
        if (ConflictIn(found) is { } running)
            bundleOverridePanel.Ask(Texts["kuvo_overwrite_title"], Texts["kuvo_overwrite_description"],
                Texts["kuvo_overwrite_button"], () => overrideBundleBTN(running.Id, purchase), Texts["kuvo_overwrite_cancel"], subject: running.Name);
        else if (purchase.Coupon is { } coupon) await activateBundleWithCoupon(purchase.getProductIDForCurrentCombination(), purchase.Product.Category, coupon.Code);
        else await activateBundle(purchase.Product.Id, purchase.Product.Category);
    }

    void overrideBundleBTN(string selectedProductIdForOverride, Purchase purchase) => _ = Run(() => purchase.Coupon is { } coupon
        ? replaceBundleWhenCouponIsApplied(selectedProductIdForOverride, purchase.getProductIDForCurrentCombination(), coupon.Code)
        : replaceBundle(selectedProductIdForOverride, purchase.Product.Id));

    Task activateBundle(string productID, string productCategory) =>
        Order(Http.prepareActivateBundle(productID, productCategory), productID, Repeating(() => activateBundle(productID, productCategory)));

    Task replaceBundle(string existingProductID, string newProductID) =>
        Order(Http.prepareReplaceBundle(existingProductID, newProductID), newProductID, Repeating(() => replaceBundle(existingProductID, newProductID)), replaces: true);

    protected override void OnBought(Json reply, bool replaced, bool withCoupon)
    {
        if (!replaced) TrackActivation();
        specialOfferReceiptPanel.IsOpen = false;
        HandleBundleActivationOkSituation(reply["desc"], seconds: 2);
    }

    void TrackActivation() => Shop.Analytics.Track("ActivateDavuzEzedBundle", "", "");
}
