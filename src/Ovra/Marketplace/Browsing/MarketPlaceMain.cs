/*
 * Runs the marketplace's front page and holds the pages that open from it. On opening it follows a
 * shared product or a link to the customer's own profile, then loads categories, newest products
 * and balances side by side. The categories are passed on to ProductList, and each tile opens that
 * list by the index of its category. Products from the front page and from the list open in the
 * same Details page. GoBack closes one page at a time and finally leads to the main menu.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Records;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Marketplace.Details;
using Ovra.Marketplace.Products;
using Ovra.Marketplace.Profiles;
using Ovra.Marketplace.Selling;

namespace Ovra.Marketplace.Browsing;

/// <summary>The front of the marketplace: what the customer can spend, the categories, the newest products, and the way back from every page.</summary>
public sealed partial class MarketPlaceMain : MarketScreen
{
    public MarketPlaceMain(
        MarketServices market,
        MarketPlaceBuyProductDetails details,
        MarketPlaceProductDetails ownProduct,
        ProfileManager profile
    )
        : base(market)
    {
        Details = details;
        OwnProduct = ownProduct;
        Profile = profile;
        Add = new(market);
        ProductList = new(market, details.getProductDetails);
        Newest = Pages(GetAllProducts, record => CardOf(record, details.getProductDetails));
    }

    public MarketPlaceProductsViewController ProductList { get; }
    public MarketPlaceBuyProductDetails Details { get; }
    public MarketPlaceProductDetails OwnProduct { get; }
    public ProfileManager Profile { get; }
    public MarketPlaceAddProductMainController Add { get; }
    public PagedList<productModelMngr> Newest { get; }

    [ObservableProperty]
    public partial bool IsShown { get; private set; }

    [ObservableProperty]
    public partial bool AreTermsShown { get; private set; }

    [ObservableProperty]
    public partial IReadOnlyList<CategoryPage> CategoryPages { get; private set; } = [];

    [ObservableProperty, NotifyCanExecuteChangedFor(nameof(GetAllProductsWideViewCommand))]
    public partial IReadOnlyList<categoryDataModel> categoryDataList { get; private set; } = [];

    /// <summary>
    /// The dash stands until a balance of this type arrives. An answer without this type leaves the
    /// last text in place.
    /// </summary>
    [ObservableProperty]
    public partial string Credit { get; private set; } = "–";

    [ObservableProperty]
    public partial string Coins { get; private set; } = "–";

    [ObservableProperty]
    public partial string Data { get; private set; } = "–";

    /// <summary>
    /// True only when the request brought no answer. An answer without any entry leaves it false.
    /// </summary>
    [ObservableProperty]
    public partial bool HasNoBalance { get; private set; }
    public string NoBalanceText => Market.Texts.Page("balance")["balance_failed"];
    public string AgainText => Market.Texts.getFaultFromSplash("error_panel_try_again_button");
    public bool ShowsCoins => Market.Store.Line.HasCredit;

    /// <summary>
    /// Split at blank lines at first use and then kept: "A\nx\n\nB\ny" gives section A with text x
    /// and section B with text y.
    /// </summary>
    public IReadOnlyList<TermsSection> Terms => field ??= [.. Texts["videdevizor_terms"].Split("\n\n").Select(TermsSection.From)];

    protected override void OnOpen()
    {
        IsShown = true;
        if (Scene.OpenedWith<ProductOpening>() is { } shared)
            Details.getProductDetails(shared.shareProductId);
        if (Scene.OpenedWith<OwnProfileOpening>() is { } own)
        {
            // The profile is shown first, and its purchases are then opened within it.
            Profile.Show();
            if (own.AtPurchases)
                Profile.openPurchases();
        }
        // Not awaited, so Add opens without waiting for the answers.
        _ = Read();
        Add.Open();
    }

    /// <summary>
    /// Reads everything again, while ReadBalance repeats the balance alone.
    /// </summary>
    [RelayCommand]
    Task Read() => Task.WhenAll(mainScreenServiceCalls(), ReadBalance());

    [RelayCommand]
    Task ReadBalance() => Run(getAvailableBalanceToSell);

    async Task mainScreenServiceCalls()
    {
        HasFailed = false;
        // Both must have finished before HasFailed is worked out from their results.
        await Task.WhenAll(Run(GetCategories), Newest.Reload());
        // Categories from an earlier reading still count, so a failed repeat of that request alone
        // does not mark the page as failed.
        HasFailed = !HasCategories || Newest.HasFailed;
    }

    /// <summary>
    /// The argument is the number of the page, despite its name: it stands where the product list
    /// passes its page, just before PageSize.
    /// </summary>
    Task<Json?> GetAllProducts(int limit) => Ask(Http.prepareGetProductsByCategoryOrSubCategory("all", limit, PageSize), Browsing);

    async Task GetCategories()
    {
        // Without an answer the categories and tiles already there remain.
        if (await Ask(Http.prepareGetMarketPlaceBuyCagtegories(), Unreported) is not { } categories)
            return;
        categoryDataList = categoryDataModel.From(categories, Market.Texts);
        // ProductList must get the same list in the same order, because the tiles address its
        // entries by index.
        ProductList.initViewWithCategoryDataList(categoryDataList);
        // The first entry is the whole market, which has no tile.
        var tiles = Enumerable.Range(1, categoryDataList.Count - 1).Select(instantiateCategoryChilds);
        // Four tiles to a page, the last one taking the rest: 10 categories make 9 tiles, on pages
        // of 4, 4 and 1.
        CategoryPages = [.. tiles.Chunk(4).Select(four => new CategoryPage(four))];
    }

    /// <summary>
    /// The index counts from the whole market at 0, so the first tile carries 1.
    /// </summary>
    CategoryTile instantiateCategoryChilds(int index) =>
        new(categoryDataList[index], new RelayCommand(() => ProductList.openScreenForCategory(index)));

    async Task getAvailableBalanceToSell()
    {
        // The request itself explains nothing to the customer; a failure shows through
        // HasNoBalance.
        var balances = await Ask(Http.prepareGetAvailableBalanceToSell("balance"), new() { Explains = false });
        HasNoBalance = balances == null;
        foreach (var item in balances ?? Json.Missing)
        {
            // Only the first allowance of each entry is read.
            var allowance = item["details"]["balanceAllowance"][0]["allowance"];
            switch (item["type"].Text)
            {
                case "balance":
                    Credit = $"{Quantity.Measured(allowance["value"], allowance["unitCode"]).Grouped()}";
                    break;
                case "kcoins":
                    Coins = TextHelperTools.getPriceInCommaSeparated(allowance["value"]);
                    break;
                case "data":
                    // Shown just as the backend sends it: a value of 5 with the unit GB reads "5
                    // GB".
                    Data = $"{allowance["value"]} {allowance["unitCode"]}";
                    break;
            }
        }
    }

    /// <summary>
    /// The view of all products opens entry 0 of the list, so its command stays disabled until
    /// there is an entry.
    /// </summary>
    bool HasCategories => categoryDataList.Count > 0;

    [RelayCommand(CanExecute = nameof(HasCategories))]
    void GetAllProductsWideView() => ProductList.openScreenForAllProducts();

    [RelayCommand]
    void OpenTerms() => AreTermsShown = true;

    /// <summary>Closes the page that lies on top; without one it leads home.</summary>
    [RelayCommand]
    public void GoBack()
    {
        // The order is that of the layers, topmost first, and the chain stops at the first page
        // that reports having closed something. From a product opened out of the list, the first
        // call closes the product and the next one the list.
        if (OwnProduct.GoBack() || Profile.GoBack() || Details.GoBack() || ProductList.GoBack())
            return;
        if (AreTermsShown)
            AreTermsShown = false;
        else
            Market.Navigation.openMainMenu();
    }

    protected override bool OnBack()
    {
        GoBack();
        // GoBack finds something to do in every case, if only the main menu, so the step back
        // counts as handled.
        return true;
    }
}

public sealed record CategoryTile(categoryDataModel Category, IRelayCommand Open);

/// <summary>Up to four tiles: wide, narrow, narrow, wide.</summary>
public sealed record CategoryPage(CategoryTile[] Tiles)
{
    /// <summary>
    /// Null for a place that the page does not fill: with one tile, places 1 to 3 are null.
    /// </summary>
    public CategoryTile? this[int place] => Tiles.ElementAtOrDefault(place);
}

/// <summary>
/// Only the first line break divides the two, so later ones stay in Text. A section of a single
/// line becomes a title with an empty text.
/// </summary>
public sealed record TermsSection(string Title, string Text)
{
    /// <summary>The first line is the title.</summary>
    public static TermsSection From(string lines) => lines.Split('\n', 2) is [var title, var text] ? new(title, text) : new(lines, "");
}
