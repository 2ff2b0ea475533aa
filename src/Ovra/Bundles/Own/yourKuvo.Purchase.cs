using CommunityToolkit.Mvvm.Input;
using Ovra.Bundles.Buying;
using Ovra.Engine;
using Ovra.Foundation.Records;

namespace Ovra.Bundles.Own;

// From the buy button to the running bundle.
partial class yourKuvo
{
    /// <summary>What is bought is what the receipt shows, wherever the carousels stand by then.</summary>
    Purchase? onReceipt;

    sealed record Purchase(Combination Pair, int CouponIndex, CouponRecord? Coupon)
    {
        public OfferRecord Product => Pair.Product!;
        public CouponPricedOffer? Priced => Pair.PricedWith(CouponIndex);

        public string getProductIDForCurrentCombination() =>
            Coupon == null ? Pair.ProductId : Pair.Set.getProductWithCouponId(Pair.SmsMinIndex, Pair.DataIndex, CouponIndex);

        public bool userHasBalanceForCombination() => !(Priced?.NeedsCredit ?? Product.NeedsCredit);
    }

    bool HasPrice => Price != null;

    [RelayCommand(CanExecute = nameof(HasPrice))]
    void BuyNow()
    {
        Shop.Analytics.Track("EventsScene", "EventType", "DavuzEzed - Buy_Now");
        if (OnShow is { } pair)
            OpenReceipt(pair);
    }

    void OpenReceipt(Combination pair)
    {
        if (!productExistsOnLocalMemoryForCombination(pair))
            return;
        fillReceiptForCombination(onReceipt = new(pair, selectedDropdownCouponIndex, Coupons.Chosen));
        receiptPanel.IsOpen = true;
    }

    void fillReceiptForCombination(Purchase purchase)
    {
        var plain = new ReceiptContent(
            receiptPanel.LinesOf(purchase.Pair.Components),
            [],
            new(purchase.Product.FinalPrice, purchase.Product.UnitOfMeasure),
            Texts[$"kuvo_receipt_{purchase.Pair.Set.packageType}_validity"]
        );
        receiptPanel.Content = purchase is not { Coupon: { } coupon, Priced: { } priced }
            ? plain
            : plain with
            {
                Amounts =
                [
                    new(Texts["kuvo_receipt_price"], $"{priced.OriginalPrice} {priced.Currency}"),
                    new(Texts["kuvo_receipt_coupon_row"], $"-{coupon.Discount} {coupon.DiscountUnit}"),
                ],
                Price = new(priced.FinalPrice, priced.Currency),
                Remark = Texts["kuvo_receipt_note"],
            };
    }

    [RelayCommand]
    Task receiptActivateBTN() =>
        Run(async () =>
        {
            if (onReceipt is not { } purchase)
                return;
            if (purchase.userHasBalanceForCombination())
                await checkForBundleOverrideAndActivate(purchase);
            else
                ShowNoCredit();
        });

    async Task checkForBundleOverrideAndActivate(Purchase purchase)
    {
        Task Again() => checkForBundleOverrideAndActivate(purchase);
        var search = Http.prepareCheckForOverrideBundles(purchase.Pair.ProductId);
        if (await AskFor(IsList, search, Repeating(Again) with { Reports = false }, Again) is not { } found)
            return;
        TrackActivation();
        var productID = purchase.getProductIDForCurrentCombination();
        var category = purchase.Pair.ProductCategory;
        if (ConflictIn(found) is { } running)
            bundleOverridePanel.Ask(
                Texts["kuvo_overwrite_title"],
                Texts["kuvo_overwrite_description"],
                Texts["kuvo_overwrite_button"],
                () => overrideBundleBTN(running.Id, productID, purchase.Coupon),
                Texts["kuvo_overwrite_cancel"],
                subject: running.Name
            );
        else if (purchase.Coupon is { } coupon)
            await activateBundleWithCoupon(productID, category, coupon.Code);
        else
            await activateBundle(productID, category);
    }

    void overrideBundleBTN(string selectedProductIdForOverride, string newProductID, CouponRecord? coupon) =>
        _ = Run(() =>
            coupon != null
                ? replaceBundleWhenCouponIsApplied(selectedProductIdForOverride, newProductID, coupon.Code)
                : replaceBundle(selectedProductIdForOverride, newProductID)
        );

    Task activateBundle(string productID, string productCategory) =>
        Order(
            Http.prepareActivateBundle(productID, productCategory),
            productID,
            Repeating(() => activateBundle(productID, productCategory))
        );

    Task replaceBundle(string existingProductID, string newProductID) =>
        Order(
            Http.prepareReplaceBundle(existingProductID, newProductID),
            newProductID,
            Repeating(() => replaceBundle(existingProductID, newProductID)),
            replaces: true
        );

    protected override void OnBought(Json reply, bool replaced, bool withCoupon)
    {
        if (!replaced)
            TrackActivation();
        specialOfferReceiptPanel.IsOpen = false;
        HandleBundleActivationOkSituation(reply["desc"], seconds: 2);
    }

    void TrackActivation() => Shop.Analytics.Track("ActivateDavuzEzedBundle", "", "");
}
