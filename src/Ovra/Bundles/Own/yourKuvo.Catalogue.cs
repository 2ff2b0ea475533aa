/*
 * Fetches what the bundle builder works with: two package lists for each set, the coupons, the
 * credit, and the bundle and coupon price of a pair. The lists size the grids in
 * kuvodatabycategory, so a pair can be searched only when both lists of its set are there, and its
 * coupon price is asked for only after its bundle is found. Lists and prices go through AskOnce,
 * which keeps the same thing from being asked for twice at a time. Both price requests end in
 * ShowWhatIsKnown, which redraws from the stored answers.
 */
using Ovra.Backend;
using Ovra.Bundles.Buying;
using Ovra.Engine;
using Ovra.Foundation.Records;
using Ovra.Foundation.Requesting;

namespace Ovra.Bundles.Own;

// Reading packages, coupons, the credit and prices. What has arrived is kept as long as the screen is open.
partial class yourKuvo
{
    /// <summary>
    /// Two sets, weekly and monthly, with a minutes and SMS list and an internet list each.
    /// </summary>
    const int AllCategories = 4;

    /// <summary>After a refusal that may pass, the error panel's button takes this step again.</summary>
    Handling Repeating(Func<Task> step) => Handling.BeforeOrder with { Repeat = () => _ = Run(step) };

    /// <summary>What is on its way, so that nothing is asked twice: a list by its category, a price by its pair and coupon.</summary>
    readonly HashSet<object> asking = [];
    /// <summary>
    /// Counts lists that have arrived. A refused one does not count, so the saved or advertised
    /// pair is looked for only after a later try has brought it.
    /// </summary>
    int nrCategoriesLoaded;

    /// <summary>Blocks the screen until a list of each kind is there.</summary>
    IDisposable? startup;

    /// <summary>
    /// Null means either that the same thing is already on its way or that AskFor brought nothing.
    /// Callers cannot tell the two apart.
    /// </summary>
    async Task<Json?> AskOnce(object what, Func<WebRequest> request, Handling handling, Predicate<Json> isUsable)
    {
        // Keys compare by value: strings for lists, tuples with a Combination record for prices. A
        // newly made pair of the same set and places is therefore recognised.
        if (!asking.Add(what))
            return null;
        try
        {
            return await AskFor(isUsable, request(), handling);
        }
        finally
        {
            // Runs after a failure too, or the thing could never be asked for again. The key is
            // gone before the caller goes on, so what it shows next no longer counts this request.
            asking.Remove(what);
        }
    }

    static string SmsMinCategory(yourKuvoData set) => "kuvo_min_sms_" + set.packageType;

    static string InternetCategory(yourKuvoData set) => "kuvo_internet_" + set.packageType;

    bool AreListsComing(yourKuvoData set) => asking.Contains(SmsMinCategory(set)) || asking.Contains(InternetCategory(set));

    /// <summary>
    /// Called at opening and at each choice of a set, which gives a refused list another try.
    /// </summary>
    void LoadMissingLists(yourKuvoData set)
    {
        if (!set.smsMinCategoriesLoaded)
            _ = Run(() => getKUVOSmsMinProducts(set, SmsMinCategory(set)));
        if (!set.dataCategoriesLoaded)
            _ = Run(() => getKUVOInternetProducts(set, InternetCategory(set)));
    }

    async Task getKUVOSmsMinProducts(yourKuvoData set, string category)
    {
        if (await AskForPackages(category) is not { } packages)
            return;
        set.smsMinPackagesList = packages;
        set.smsMinCategoryName = category;
        // A list of the other set is only stored. Show fills the carousels from it when that set
        // is chosen.
        if (set == selectedKUVOData)
            showSmsMinCategoryItems();
        OnListArrived(set);
    }

    async Task getKUVOInternetProducts(yourKuvoData set, string category)
    {
        if (await AskForPackages(category) is not { } packages)
            return;
        set.dataPackagesList = packages;
        set.dataCategoryName = category;
        if (set == selectedKUVOData)
            showDataCategoryItems();
        OnListArrived(set);
    }

    async Task<Json?> AskForPackages(string category)
    {
        // While the startup block covers the screen, the request does without one of its own.
        var packages = await AskOnce(
            category,
            () => Http.prepareGetKUVOCategoryItemValuesRequest(category),
            new() { Blocks = startup == null },
            IsList
        );
        if (packages != null)
            return packages;
        // Without this a refused list would keep the startup block up, as it may be the one that
        // OnListArrived waits for.
        EndStartup();
        ShowWhatIsKnown();
        return null;
    }

    void OnListArrived(yourKuvoData set)
    {
        // The grids must be there before a pair is looked at, because WasSearched and PricedWith
        // index them without a null check.
        KUVODataByCategory.checkToInitProductsList(set);
        kuvodatabycategory.checkToInitProductsWithCouponsList(set);
        // The two kinds may come from different sets: weekly minutes and monthly internet are
        // enough to lift the block.
        if (kuvodatabycategory.Sets.Any(s => s.smsMinCategoriesLoaded) && kuvodatabycategory.Sets.Any(s => s.dataCategoriesLoaded))
            EndStartup();
        // Only at the fourth list are the pairs of both sets complete. Looking earlier could miss
        // the saved or advertised one.
        if (++nrCategoriesLoaded == AllCategories)
        {
            if (opening.shouldOpenMostSoldCombinationFromMainMenu)
                checkToShowMostSoldCombination();
            else
                checkToShowSavedCombination();
        }
        if (set == selectedKUVOData)
            showProductItemForMainScene();
    }

    void EndStartup()
    {
        // Clearing the field makes a second call harmless and lets later list requests block for
        // themselves.
        startup?.Dispose();
        startup = null;
    }

    protected override Task ReadCoupons() => getActiveCoupons();

    async Task getActiveCoupons()
    {
        // Whoever asks for them again waits for the answer.
        var handling = Repeating(getActiveCoupons) with
        {
            Blocks = Coupons.AreUnread,
        };
        var reply = await Ask(Http.prepareGetCouponListRequest(CouponsStatuses.presented), handling);
        kuvodatabycategory.couponsList = reply is { } coupons ? CouponRecord.List(coupons) : null;
        // Coupons and lists arrive in either order, so both sides try to make the coupon grids.
        // This comes before the coupons are shown, since a chosen one is looked up there.
        foreach (var set in kuvodatabycategory.Sets)
            kuvodatabycategory.checkToInitProductsWithCouponsList(set);
        Coupons.showCouponItems(kuvodatabycategory.couponsList);
        if (Coupons.HasAny)
            cuponChoosedText = Texts["kuvo_coupon_field"];
    }

    async Task getBalance()
    {
        var balances = await Ask(
            Http.prepareGetBalanceCheck(),
            new()
            {
                Blocks = false,
                Reports = false,
                AfterRefusal = Handling.OnlyClose,
            }
        );
        // Without a credit in the answer, the receipts and the listener keep what they had.
        if (balances == null || ShopServices.CreditIn(balances) is not { } credit)
            return;
        receiptPanel.Credit = specialOfferReceiptPanel.Credit = credit;
        creditArrived(credit);
    }

    /// <summary>The pair's bundle is known and, with a coupon chosen, its price under that coupon.</summary>
    bool productExistsOnLocalMemoryForCombination(Combination pair) =>
        pair.productExists && (!Coupons.IsChosen || pair.PricedWith(selectedDropdownCouponIndex) != null);

    /// <summary>
    /// Picks the next request for a pair. A pair not yet searched is searched; a found bundle
    /// without its price under the chosen coupon gets that price asked for. A search that found no
    /// bundle leads to no request.
    /// </summary>
    void checkOrGetProductForCombination(Combination pair)
    {
        if (!pair.WasSearched)
            startGetProduct(pair);
        else if (pair.productExists && !productExistsOnLocalMemoryForCombination(pair))
            _ = Run(() => getProductWhenCouponIsApplied(pair, selectedDropdownCouponIndex));
    }

    /// <summary>
    /// The search uses CouponChooser.None as its key, which sets it apart from the price requests
    /// with a coupon's index.
    /// </summary>
    bool IsBeingSearched(Combination pair) => asking.Contains((pair, CouponChooser.None));

    void startGetProduct(Combination pair) => _ = Run(() => getKUOVProduct(pair));

    async Task getKUOVProduct(Combination pair)
    {
        var found = await AskOnce(
            (pair, CouponChooser.None),
            () => Http.prepareGetKUVOProductsRequest(pair.SmsMinPackage.Id, pair.DataPackage.Id),
            Repeating(() => getKUOVProduct(pair)) with
            {
                Blocks = false,
            },
            IsFound
        );
        // An empty reply is stored as well. It makes WasSearched true without a Product, so the
        // pair is known to be unsold and is not searched again.
        if (found != null)
            pair.Set.productsList![pair.SmsMinIndex, pair.DataIndex] = found;
        // With the bundle known, the price under a chosen coupon can follow. WasSearched is
        // checked because after a refusal this call would start the same search again at once.
        if (pair.WasSearched && pair == OnShow)
            checkOrGetProductForCombination(pair);
        ShowWhatIsKnown();
        // Comes after the answer is stored, because the receipt opens only for a bundle that is
        // known.
        OpenAwaitedReceipt();
    }

    /// <summary>A bundle that can be ordered, or the news that the pair makes none.</summary>
    static bool IsFound(Json reply) => IsList(reply) && (reply.Count == 0 || new OfferRecord(reply[0]).Id != "");

    /// <summary>
    /// The index is the one chosen when asking, so an answer that arrives after another choice
    /// still lands in its own place.
    /// </summary>
    async Task getProductWhenCouponIsApplied(Combination pair, int couponIndex)
    {
        var priced = await AskOnce(
            (pair, couponIndex),
            () => Http.prepareGetProductWhenCouponIsAppliedRequest(pair.ProductId, Coupons[couponIndex].Code),
            Repeating(() => getProductWhenCouponIsApplied(pair, couponIndex)) with
            {
                Blocks = false,
            },
            IsPriced
        );
        if (priced != null)
            pair.Set.productsWithCouponsList![pair.SmsMinIndex, pair.DataIndex, couponIndex] = priced;
        ShowWhatIsKnown();
    }
}
