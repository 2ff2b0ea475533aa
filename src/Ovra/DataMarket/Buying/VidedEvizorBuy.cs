/*
 * Lets the customer buy data in three steps: pick a category, pick one of its offers, confirm the
 * order. Read reloads the offers while BuyMainPanel is set and the categories otherwise, and both
 * lists fetch through the functions given to them in the constructor. A chosen offer is asked for
 * once more before the confirmation opens, and ConfirmBuy orders what that answer put into Chosen.
 * While offers are open, a single loop ticks their clocks.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Design.Controls;
using Ovra.Engine;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Requesting;
using Ovra.Platform;

namespace Ovra.DataMarket.Buying;

/// <summary>Buying data for KCoins: the sizes, the offers of one size, and the order.</summary>
public sealed partial class VidedEvizorBuy : MarketTab
{
    const int PageSize = 10;

    readonly Analytics analytics;
    readonly Action openTab;
    bool isTicking;

    /// <param name="openTab">Shows this tab from its start.</param>
    public VidedEvizorBuy(Scene scene, DataMarketServices market, Generation generation, Action openTab)
        : base(scene, market, generation)
    {
        analytics = market.Analytics;
        this.openTab = openTab;
        // The reader ignores the page number, so the categories come in one read.
        Categories = new(int.MaxValue, _ => ReadCategories());
        // Category is looked up when a page is fetched, not here, so it must be set before Offers
        // is loaded.
        Offers = new(PageSize, page => GetBuyProductsByCagtegoryId(Category!.Id, page.ToString())) { Shows = offer => offer.IsReadable };
    }

    public PagedList<DataCategory> Categories { get; }
    public PagedList<DataOffer> Offers { get; }

    [ObservableProperty]
    public partial DataCategory? Category { get; private set; }

    /// <summary>The offers of a category show in place of the categories.</summary>
    [ObservableProperty]
    public partial bool BuyMainPanel { get; private set; }

    [ObservableProperty]
    public partial bool buyLoadMoreBtn { get; private set; }

    [ObservableProperty]
    public partial bool buyConfirmation { get; set; }

    [ObservableProperty]
    public partial DataOffer? Chosen { get; private set; }

    [ObservableProperty]
    public partial IReadOnlyList<ReceiptLine> Lines { get; private set; } = [];
    public Prompt sellAndbuySuccessPanel { get; } = new();

    protected override void Read() => _ = BuyMainPanel ? RefreshOffers() : GetBuyCategories();

    // ---- categories

    [RelayCommand]
    public Task GetBuyCategories() => Run(() => Categories.Reload(keepRows: true));

    async Task<IReadOnlyList<DataCategory>?> ReadCategories() =>
        await Ask(Http.prepareGetbBuyCagtegories(), Beside) is { } records
            ? [.. records.Select(record => new DataCategory(new(record), Texts["videdevizor_buy_available_product"]))]
            : null;

    [RelayCommand]
    void ChooseCategory(DataCategory category)
    {
        // Set before the reload, because the page reader and the count check in ReadOffers both
        // take the category from here.
        Category = category;
        BuyMainPanel = true;
        // The button belongs to the category shown before; ReadOffers decides on it again once the
        // new rows are in.
        buyLoadMoreBtn = false;
        ReadOffers(() => Offers.Reload());
    }

    [RelayCommand]
    public void CloseCategory() => BuyMainPanel = false;

    // ---- offers

    [RelayCommand]
    Task RefreshOffers() => ReadOffers(() => Offers.Reload(keepRows: true));

    [RelayCommand]
    Task LoadMore() => ReadOffers(Offers.LoadMore);

    Task ReadOffers(Func<Task> read) =>
        Run(async () =>
        {
            await read();
            // A group counts with its Size: rows of sizes 1, 1 and 3 make 5, so a Count of 5 hides
            // the button. A null Count differs from any sum, which leaves the decision to HasMore.
            buyLoadMoreBtn = Offers.HasMore && Offers.Rows.Sum(offer => offer.Size) != Category!.Count;
            // Not awaited, since the loop lasts as long as an offer is on and would keep the read
            // from ending.
            _ = Run(updateTimers);
        });

    /// <summary>
    /// Despite its name, limit carries the page number that the list asks for.
    /// </summary>
    async Task<IReadOnlyList<DataOffer>?> GetBuyProductsByCagtegoryId(string categoryId, string limit)
    {
        // A pull and the button for more show their own waiting.
        var handling = Offers.Rows.Count == 0 ? Blocking : Beside;
        if (await Ask(Http.prepareGetBuyProductsByCagtegoryId(categoryId, limit), handling) is not { } records)
            return null;
        foreach (var record in records)
            analytics.Track("TMBundleCategories", "BundleCategory", record["desc"]);
        return [.. records.Select(Offer)];
    }

    DataOffer Offer(Json record) => new(new(record), Scene.Time.GetUtcNow(), Texts["videdevizor_buy_days_left"]);

    async Task updateTimers()
    {
        // Every finished read comes here, so a loop that still runs has to stay alone, or the rows
        // would be ticked several times a second.
        if (isTicking)
            return;
        isTicking = true;
        // Rows is looked up anew on each pass, so a reload needs no new loop. Closing the category
        // or the end of the last offer stops it, and the next read starts it again.
        while (BuyMainPanel && Offers.Rows.Any(offer => offer.IsOn))
        {
            await Wait(1);
            RunEvery1Sec();
        }
        isTicking = false;
    }

    void RunEvery1Sec()
    {
        // Tick works from the end time and not from the last figure, so a late tick catches up:
        // after 5 seconds 00:01:00 turns into 00:00:55.
        foreach (var offer in Offers.Rows)
            offer.Tick(Scene.Time.GetUtcNow());
    }

    // ---- buying

    [RelayCommand]
    Task ChooseOffer(DataOffer offer) => Run(() => GetBuyProductById(offer.Id, offer.CategoryId));

    async Task GetBuyProductById(string productId, string categoryId)
    {
        if (await Ask(Http.prepareGetBuyProductById(productId, categoryId), Blocking) is not { } found)
            return;
        // An empty answer and an offer that cannot be read are treated alike: the customer is
        // told, and the list is read again.
        if (found.Count == 0 || Offer(found[0]) is not { IsReadable: true } offer)
        {
            Complain("videdevizor_buy_gone");
            await RefreshOffers();
            return;
        }
        Chosen = offer;
        // Chosen is a new object outside Offers.Rows, so the loop does not tick it; the time shown
        // here stays that of the moment it was read.
        Lines = [new(Texts["videdevizor_buy_seller"], offer.Creator), new(Texts["videdevizor_buy_runs"], $"{offer.Days} {offer.Clock}")];
        buyConfirmation = true;
    }

    [RelayCommand]
    public void closeBuyConfirmationPanel()
    {
        buyConfirmation = false;
        openTab();
    }

    [RelayCommand]
    public Task ConfirmBuy() => Run(() => BuyTheProduct(Chosen!.Id, Chosen.CategoryId));

    async Task BuyTheProduct(string productId, string categoryId)
    {
        var order = Ordering("buy data " + productId) with { SeenAt = Whereabouts.Balance };
        // Without a reply the confirmation stays open and no success is told.
        if (await Place(Http.prepareBuyTheProduct(productId, categoryId), order) is not { } reply)
            return;
        analytics.Track("ActivateVidedEvizorBundle", "", "");
        buyConfirmation = false;
        sellAndbuySuccessPanel.Tell(
            Texts["videdevizor_buy_done"],
            reply["desc"],
            Texts["videdevizor_done_button"],
            () =>
            {
                openTab();
                // The purchase may have changed how many offers a category has.
                GetBuyCategories();
            }
        );
    }
}
