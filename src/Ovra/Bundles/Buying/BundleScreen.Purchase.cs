/*
 * Carries a purchase from the open receipt to a placed order. OpenReceipt stores it, and
 * BuyWhatIsOnReceipt checks the credit and then searches for a running bundle that the new one
 * would replace. Without such a bundle the order goes out at once; otherwise AskToReplace gets an
 * action that orders the replacement. All four kinds of order, with or without a coupon, new or
 * replacing, meet in Order, which hands a reply to OnBought. Once read from the receipt, the
 * purchase travels as an argument, so later steps no longer depend on onReceipt.
 */
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Records;
using Ovra.Foundation.Requesting;

namespace Ovra.Bundles.Buying;

// From a receipt to the running bundle: one road, on which the two sides of the shop differ only in what they ask and say.
partial class BundleScreen
{
    Purchase? onReceipt;

    /// <summary>False where the button after a refusal reads the shop again instead.</summary>
    protected virtual bool RepeatsRefusedSteps => true;
    /// <summary>
    /// Only the starting point: the search sets Repeat on a copy, so a Repeat given here would be
    /// overwritten.
    /// </summary>
    protected virtual Handling Search => Handling.BeforeOrder;

    protected abstract bool userHasBalanceForCombination(Purchase purchase);

    /// <summary>Asks which running bundles it would replace.</summary>
    protected abstract WebRequest OverwriteSearch(Purchase purchase);

    protected virtual void OnSearched() { }

    protected abstract void AskToReplace(OfferRecord running, Action overrideBundleBTN);

    protected abstract WebRequest Activation(OfferRecord bundle);

    protected abstract WebRequest Replacement(string existingProductID, string newProductID);

    protected abstract void OnBought(Purchase purchase, Json reply, bool replaced);

    protected void OpenReceipt(Purchase purchase)
    {
        onReceipt = purchase;
        receiptPanel.Content = fillReceiptForCombination(purchase);
        receiptPanel.IsOpen = true;
    }

    protected abstract ReceiptContent fillReceiptForCombination(Purchase purchase);

    protected Task BuyWhatIsOnReceipt() =>
        Run(async () =>
        {
            // Without an opened receipt the press does nothing. The local copy keeps this purchase
            // even if another receipt is opened while a request is under way.
            if (onReceipt is not { } purchase)
                return;
            if (userHasBalanceForCombination(purchase))
                await checkForBundleOverrideAndActivate(purchase);
            else
                ShowNoCredit();
        });

    async Task checkForBundleOverrideAndActivate(Purchase purchase)
    {
        // Starts again from the search, with a newly built request, because a retry must not order
        // on an old answer.
        Task Again() => checkForBundleOverrideAndActivate(purchase);
        var handling = Search with { Repeat = RepeatsRefusedSteps ? () => _ = Run(Again) : null };
        // Null covers both a failed request and a reply that is no array, and then nothing is
        // ordered. An empty array is a usable answer: it names no conflict, so activation follows.
        if (await AskFor(IsList, OverwriteSearch(purchase), handling, Again) is not { } found)
            return;
        OnSearched();
        // This run ends once the question is put; consent starts a run of its own.
        if (ConflictIn(found) is { } running)
            AskToReplace(running, () => _ = Run(() => Replace(purchase, running.Id)));
        else
            await Activate(purchase);
    }

    /// <summary>The running bundle that an overwrite search names; of several the last one. An element may name none.</summary>
    static OfferRecord? ConflictIn(Json found) =>
        OfferRecord.List(found).Select(offer => offer.Replaced).LastOrDefault(running => running.Id != "");

    Task Activate(Purchase purchase) =>
        purchase.Coupon is { } coupon ? activateBundleWithCoupon(purchase, coupon.Code) : activateBundle(purchase);

    Task Replace(Purchase purchase, string existingProductID) =>
        purchase.Coupon is { } coupon
            ? replaceBundleWhenCouponIsApplied(purchase, existingProductID, coupon.Code)
            : replaceBundle(purchase, existingProductID);

    /// <summary>
    /// The id goes unused in the lambda because Activation builds its request from the whole
    /// record; Order still names the order by it.
    /// </summary>
    protected Task activateBundle(Purchase purchase) => Order(purchase, id => Activation(purchase.Bundle));

    Task activateBundleWithCoupon(Purchase purchase, string couponID) =>
        Order(purchase, id => Http.prepareActivateBundleWithCoupon(id, purchase.Bundle.Category, couponID));

    Task replaceBundle(Purchase purchase, string existingProductID) =>
        Order(purchase, id => Replacement(existingProductID, id), replaces: true);

    Task replaceBundleWhenCouponIsApplied(Purchase purchase, string existingProductID, string couponID) =>
        Order(purchase, id => Http.prepareReplaceBundleWithCoupon(existingProductID, id, couponID), replaces: true);

    /// <summary>
    /// Takes a function rather than a finished request, so that each repeat sends a new one. The id
    /// is the coupon's where there is one: bundle "A" priced as "B" is ordered as "B".
    /// </summary>
    async Task Order(Purchase purchase, Func<string, WebRequest> request, bool replaces = false)
    {
        var id = purchase.getProductIDForCurrentCombination();
        var order = Ordering(id);
        // A coupon order can be repeated even on a screen that turns RepeatsRefusedSteps off.
        if (RepeatsRefusedSteps || purchase.Coupon != null)
            order = order with { Repeat = () => _ = Run(() => Order(purchase, request, replaces)) };
        if (await Place(request(id), order) is { } reply)
            OnBought(purchase, reply, replaces);
    }

    protected Order Ordering(string productID) =>
        new("bundle " + productID) { Waiting = Texts["kuvo_activating"], SeenAt = Whereabouts.Balance };
}
