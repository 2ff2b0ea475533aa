/*
 * Takes a pair from the buy button to its receipt and supplies the steps that are special to
 * buying here. OpenReceipt lets a pair through only when its bundle, and its price under a chosen
 * coupon, are known. It keeps the pair in pairOnReceipt, which the receipt's text and its save
 * button read. The overrides provide the receipt's content, the credit check, the question about a
 * running bundle, the requests and the closing message.
 */
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Bundles.Buying;
using Ovra.Engine;
using Ovra.Foundation.Records;
using Ovra.Foundation.Requesting;

namespace Ovra.Bundles.Own;

// From the buy button to the receipt, and what is special about buying here.
partial class yourKuvo
{
    /// <summary>For saving from the receipt.</summary>
    Combination? pairOnReceipt;

    protected override Handling Search => base.Search with { Reports = false };

    bool HasPrice => Price != null;

    /// <summary>
    /// Enabled only while a price is known; Price notifies this command when it changes.
    /// </summary>
    [RelayCommand(CanExecute = nameof(HasPrice))]
    void BuyNow()
    {
        Shop.Analytics.Track("EventsScene", "EventType", "DavuzEzed - Buy_Now");
        if (OnShow is { } pair)
            OpenReceipt(pair);
    }

    void OpenReceipt(Combination pair)
    {
        // OpenAwaitedReceipt comes here too, without the button's check: its search may have
        // failed or found nothing, or the coupon price may still be missing. No receipt opens
        // then.
        if (!productExistsOnLocalMemoryForCombination(pair))
            return;
        // Set first, because fillReceiptForCombination reads the set's period from it without a
        // null check.
        pairOnReceipt = pair;
        OpenReceipt(new Purchase(pair.Product!, Coupons.Chosen, pair.PricedWith(selectedDropdownCouponIndex)));
    }

    protected override ReceiptContent fillReceiptForCombination(Purchase purchase)
    {
        var bundle = purchase.Bundle;
        var plain = new ReceiptContent(
            bundle.Name,
            Allowance.In(bundle, Shop).Select(part => part.Line),
            [],
            Quantity.Price(bundle.FinalPrice, bundle.UnitOfMeasure),
            Texts[$"kuvo_receipt_{pairOnReceipt!.Set.packageType}_validity"]
        );
        // The extra rows need both the coupon and the price under it. They show the original price
        // and the discount with a minus sign, and the final price then comes from the coupon's
        // answer instead of the bundle.
        return purchase is not { Coupon: { } coupon, Priced: { } priced }
            ? plain
            : plain with
            {
                Amounts =
                [
                    new(Texts["kuvo_receipt_price"], $"{priced.OriginalPrice}"),
                    new(Texts["kuvo_receipt_coupon_row"], $"-{Quantity.Price(coupon.Discount, coupon.DiscountUnit)}"),
                ],
                Price = priced.FinalPrice,
                Remark = Texts["kuvo_receipt_note"],
            };
    }

    [RelayCommand]
    Task receiptActivateBTN() => BuyWhatIsOnReceipt();

    /// <summary>
    /// When there is a price under a coupon, its word on credit counts; otherwise the bundle's own
    /// does.
    /// </summary>
    protected override bool userHasBalanceForCombination(Purchase purchase) =>
        !(purchase.Priced?.NeedsCredit ?? purchase.Bundle.NeedsCredit);

    protected override WebRequest OverwriteSearch(Purchase purchase) => Http.prepareCheckForOverrideBundles(purchase.Bundle.Id);

    protected override void OnSearched() => TrackActivation();

    protected override void AskToReplace(OfferRecord running, Action overrideBundleBTN) =>
        bundleOverridePanel.Ask(
            Texts["kuvo_overwrite_title"],
            Texts["kuvo_overwrite_description"],
            Texts["kuvo_overwrite_button"],
            overrideBundleBTN,
            Texts["kuvo_overwrite_cancel"],
            subject: running.Name
        );

    protected override WebRequest Activation(OfferRecord bundle) => Http.prepareActivateBundle(bundle.Id, bundle.Category);

    protected override WebRequest Replacement(string existingProductID, string newProductID) =>
        Http.prepareReplaceBundle(existingProductID, newProductID);

    protected override void OnBought(Purchase purchase, Json reply, bool replaced)
    {
        if (!replaced)
            TrackActivation();
        // Closed whichever receipt the purchase came from, since the special offer has a receipt
        // of its own.
        specialOfferReceiptPanel.IsOpen = false;
        HandleBundleActivationOkSituation(reply["desc"], seconds: 2);
    }

    void TrackActivation() => Shop.Analytics.Track("ActivateDavuzEzedBundle", "", "");
}
