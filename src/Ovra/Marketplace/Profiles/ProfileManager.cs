/*
 * Runs the customer's own page: product lists by status, the reviews received, and the editing of
 * the profile. Show copies the stored profile into Trader and opens the page, which selects the
 * on-sale list and starts reading products and reviews. The three product tabs share one
 * PagedList, so a switch changes the status field and reloads that list. Editing goes through
 * ProfileForm, which calls back after a successful save so that Trader can be refreshed from the
 * store.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Requesting;
using Ovra.Marketplace.Details;
using Ovra.Marketplace.Products;
using Ovra.Values;

namespace Ovra.Marketplace.Profiles;

public enum ShopTab
{
    OnSale,
    Sold,
    Purchases,
    Reviews,
}

/// <summary>The customer's own profile and shop: what is on sale, sold and bought.</summary>
public sealed partial class ProfileManager(MarketServices market, MarketPlaceProductDetails ownProduct) : TraderPage(market)
{
    public ProfileForm Form { get; } = new(market);

    /// <summary>As the gate has read it.</summary>
    public Rating Rating { get; set; } = Rating.None;

    [ObservableProperty]
    public partial bool IsShown { get; private set; }

    [ObservableProperty]
    public partial bool IsEditing { get; private set; }

    [
        ObservableProperty,
        NotifyPropertyChangedFor(
            nameof(InShop),
            nameof(InOnSale),
            nameof(InSold),
            nameof(InPurchases),
            nameof(InReviews),
            nameof(EmptyTitle),
            nameof(EmptyText)
        )
    ]
    public partial ShopTab Tab { get; private set; }

    public override string Whereabouts => $"{Trader.Town} · {PhoneNumbers.Readable(Trader.Contact)}";
    public bool InShop => InOnSale || InSold;
    public bool InOnSale => Tab == ShopTab.OnSale;
    public bool InSold => Tab == ShopTab.Sold;
    public bool InPurchases => Tab == ShopTab.Purchases;
    public bool InReviews => Tab == ShopTab.Reviews;
    /// <summary>
    /// Built from status, not from Tab: "sold" gives the key "videdevizor_empty_sold_title".
    /// </summary>
    public string EmptyTitle => Texts[$"videdevizor_empty_{status}_title"];
    public string EmptyText => Texts[$"videdevizor_empty_{status}_text"];

    /// <summary>Of the products in the list: "active", "sold" or "bought".</summary>
    string status = "active";

    /// <summary>
    /// Made at the first use and kept. GetTransactionHistory reads status at the time of a request,
    /// so the same list serves the three product tabs.
    /// </summary>
    public PagedList<OwnCard> Products => field ??= Pages(GetTransactionHistory, Card);

    protected override void OnOpen()
    {
        openShop();
        _ = ReadReviews();
    }

    [RelayCommand]
    public void Show()
    {
        // Must come before Open: the reviews are requested with Trader.Id, which would otherwise
        // be empty or out of date.
        refreshProfileDataLocally();
        Open();
        IsShown = true;
    }

    /// <summary>
    /// The store keeps no rating, so the one read at the gate is put back in.
    /// </summary>
    void refreshProfileDataLocally() => Trader = Own with { Rating = Rating };

    /// <summary>
    /// Closes one layer at a time, the form before the page. False says that nothing was open here,
    /// so the caller can go back in its own way.
    /// </summary>
    public bool GoBack()
    {
        if (IsEditing)
            IsEditing = false;
        else if (IsShown)
            IsShown = false;
        else
            return false;
        return true;
    }

    // ---- the profile

    [RelayCommand]
    void editProfile()
    {
        Form.Fill(Own);
        IsEditing = true;
    }

    [RelayCommand]
    Task updateProfile() =>
        Form.UpdateProfile(
            saved: () =>
            {
                IsEditing = false;
                refreshProfileDataLocally();
            },
            pictured: ReadAgain
        );

    // ---- the shop

    [RelayCommand]
    void openShop() => openOnSale();

    [RelayCommand]
    void openOnSale() => List(ShopTab.OnSale, "active");

    [RelayCommand]
    void openSold() => List(ShopTab.Sold, "sold");

    [RelayCommand]
    public void openPurchases() => List(ShopTab.Purchases, "bought");

    [RelayCommand]
    void openComments()
    {
        // No products are read here, and status stays with the product list shown last.
        Tab = ShopTab.Reviews;
        // The first ones came while they were hidden. Where they all fit, nothing scrolls that would ask for older ones.
        if (Reviews.More is { } more)
            more.scrollChanged(double.IsFinite(more.scrollAvailableLeft) ? more.scrollAvailableLeft : 0);
    }

    void List(ShopTab tab, string status)
    {
        // Set before Tab, whose change announces EmptyTitle and EmptyText. In the other order,
        // going from "active" to "sold" would show the texts for "active" under the sold tab. The
        // reload runs even if the tab stays the same.
        this.status = status;
        Tab = tab;
        _ = ReadProducts();
    }

    [RelayCommand]
    Task ReadProducts() => Products.Reload();

    Task<Json?> GetTransactionHistory(int page) =>
        Ask(Http.prepareGetTransactionHistory(status, page, PageSize), InProfile with { Reports = true });

    OwnCard Card(Json record)
    {
        var product = new Product(record);
        // Fixed when the card is made, so its action doesn't depend on a later change of tab.
        var isOnSale = status == "active";
        // The id that CardOf hands over is ignored, because the details page takes the whole
        // record.
        var card = CardOf(record, _ => ownProduct.initViewForProduct(record, isOnSale));
        return new(
            card,
            $"{Texts["videdevizor_timeline_" + status]} {card.Age.ToLowerInvariant()}".Trim(),
            Texts["videdevizor_mark_sold"],
            isOnSale && product.IsPhysical ? new AsyncRelayCommand(() => updateProduct(product)) : null
        );
    }

    Task updateProduct(Product product) =>
        Run(async () =>
        {
            // Only a successful request leads back to the on-sale list, which is then read again
            // from the server.
            if (await Tell(product.Ending(Http, "sold"), new() { Resends = true }))
                openOnSale();
        });
}

/// <param name="Status">What happened to it, and when.</param>
/// <param name="MarkSold">Only goods on sale have it: what is bought in the app is marked by the market.</param>
public sealed record OwnCard(productModelMngr Card, string Status, string MarkSoldText, IRelayCommand? MarkSold)
{
    public bool CanMarkSold => MarkSold != null;
}
