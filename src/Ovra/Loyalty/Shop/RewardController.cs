/*
 * Runs the subscriber's shop on top of RewardShop. Opening it creates the "All" list, then asks
 * for the favourites, the categories and the account. Each category gets a button with its own
 * Shelf, and Shown follows the active button. The account's answer sets the coins and decides
 * whether cards show them, in lists already loaded and in cards made later. Reading any list again
 * also fetches categories or account data that are still missing.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Platform;

namespace Ovra.Loyalty.Shop;

/// <summary>A subscriber's shop: the coins, a list for each category, and the favourites.</summary>
public sealed partial class RewardController : RewardShop
{
    /// <summary>
    /// Serves both as the page size of Favourites and as the limit in its request; the two have to
    /// agree.
    /// </summary>
    const int favoriteProductsRequestLimit = 10;

    readonly PreferenceStore store;
    readonly GeneralFunctions general;
    /// <summary>
    /// The latest request for the categories. ReadMissing waits for its end, since a second one
    /// running beside it would add each category twice.
    /// </summary>
    Task categoriesRead = Task.CompletedTask;

    public RewardController(Scene scene, Requests requests, SplashReader reader, PreferenceStore store, GeneralFunctions general)
        : base(scene, requests, reader)
    {
        this.store = store;
        this.general = general;
        Favourites = new(
            Texts,
            "more_favorites_empty",
            favoriteProductsRequestLimit,
            Run,
            page => getFavouritedProducts(page, favoriteProductsRequestLimit),
            CanBeHad
        );
        Favourites.AskedFor += ReadMissing;
        // Each move of a handle raises this, so dragging filters the results live.
        rangeMngr.PropertyChanged += (_, _) => viewFilteredResults();
        // After coins have moved, the balance is read anew rather than calculated here.
        CoinsMoved += () => Run(getRewardProfile);
    }

    public Shelf Favourites { get; }
    /// <summary>
    /// Relies on the "All" button being the first added; before addAllCategoryBtn has run, this
    /// throws.
    /// </summary>
    public Shelf All => categoryMenuItems[0].Shelf;

    /// <summary>"" until the account has been read.</summary>
    [ObservableProperty]
    public partial string userCoins { get; private set; } = "";

    [ObservableProperty]
    public partial bool ShowsCoins { get; private set; } = true;

    [ObservableProperty]
    public partial string registeredDateText { get; private set; } = "";

    static IEnumerable<rewardProductElementManager> CellsOf(Shelf shelf) => shelf.Pages.Rows.Cast<rewardProductElementManager>();

    /// <summary>
    /// One coupon can have a separate card in several lists. The query is lazy, so each use walks
    /// the rows as they are then.
    /// </summary>
    IEnumerable<rewardProductElementManager> EveryCell => categoryMenuItems.Select(c => c.Shelf).Append(Favourites).SelectMany(CellsOf);

    /// <summary>The cards of a coupon in all lists.</summary>
    protected override IEnumerable<rewardProductElementManager> TwinsOf(rewardProductElementManager cell) =>
        EveryCell.Where(c => c.returnCouponCode() == cell.returnCouponCode()).Append(cell);

    protected override void OnOpen()
    {
        // Has to come first: All is found by index 0, and getCategories appends behind it.
        addAllCategoryBtn();
        showFavouriteProducts();
        categoriesRead = Run(getCategories);
        Run(getRewardProfile);
    }

    /// <summary>With a list that is read again comes what else is missing since a failure.</summary>
    void ReadMissing()
    {
        // A count of 1 means that only "All" is there, so the categories have not come.
        if (categoriesRead.IsCompleted && categoryMenuItems.Count == 1)
            categoriesRead = Run(getCategories);
        if (userCoins == "")
            Run(getRewardProfile);
    }

    // ---- categories

    void addAllCategoryBtn()
    {
        addCategoryBtn(Texts["more_all"], "all", isOn: true, hasIcon: true);
        // Possible only once the button exists. Each reading of All that ends fits the slider to
        // the prices loaded so far.
        All.Read += FitRange;
    }

    async Task getCategories()
    {
        // Takes the retry command away while a request runs; it returns only if that fails.
        ReadCategories = null;
        if (await Ask(Http.prepareRewardGetCategories("category", "selfcare", "reward")) is not { } categories)
        {
            // Goes through ReadMissing, so the same tap also fetches the account if that is
            // missing.
            ReadCategories = new RelayCommand(ReadMissing);
            return;
        }
        foreach (var category in categories)
            addCategoryBtn(category["name"], category["id"][0]["value"], isOn: false, hasIcon: false);
    }

    void addCategoryBtn(string categoryName, string categoryId, bool isOn, bool hasIcon)
    {
        // NewShelf asks for the first page at once, so each button added sends a request of its
        // own.
        var button = new rewardMenuButtonManager(categoryName, categoryId, hasIcon, NewShelf(categoryId), Choose);
        button.Shelf.AskedFor += ReadMissing;
        categoryMenuItems.Add(button);
        if (isOn)
            showLocalProductElements(button);
    }

    void Choose(rewardMenuButtonManager button)
    {
        // An empty list, perhaps after a failed reading, is asked for again when chosen. IsLoading
        // keeps a tap from starting a second reading beside the first.
        if (button.Shelf.Pages is { Rows.Count: 0, IsLoading: false })
            _ = button.Shelf.StartOver();
        showLocalProductElements(button);
    }

    void showLocalProductElements(rewardMenuButtonManager categoryToShow)
    {
        // Switching the others off here keeps a single button active, whichever was active before.
        foreach (var other in categoryMenuItems.Where(c => c != categoryToShow))
            other.setInactive();
        categoryToShow.setActive();
        Shown = categoryToShow.Shelf;
    }

    // ---- favourites

    void showFavouriteProducts() => _ = Favourites.Refresh();

    /// <summary>
    /// Here count is the page number handed over by the Favourites shelf, not a number of rows.
    /// </summary>
    Task<IEnumerable<object>?> getFavouritedProducts(int count, int limit) => Cells(Http.prepareRewardGetFavouriteProducts(count, limit));

    /// <summary>
    /// Remove is false when this very card is not among the favourites, as after a tap on the heart
    /// in a category; the list is then read again. A card removed from a fully loaded list needs no
    /// request.
    /// </summary>
    protected override void FavouriteChanged(rewardProductElementManager cell)
    {
        // With pages still to come, a row less would make the next one skip a coupon.
        if (!Favourites.Pages.Rows.Remove(cell) || Favourites.Pages.HasMore)
            showFavouriteProducts();
    }

    // ---- the account

    async Task getRewardProfile()
    {
        // Known coins are read again only behind the news of where some went or came from, which no error may cover.
        var handling = LoyaltyAccount.Reading with
        {
            Blocks = false,
            Explains = userCoins == "",
        };
        if (await Ask(Http.prepareRewardGetUserProfile(), handling) is not { } record)
            return;
        var account = new LoyaltyAccount(record);
        // Coins are only ever switched off here. The field serves cards made later, while the
        // property informs the view and repeats an open search.
        if (account.HidesCoins(store.Line))
            ShowsCoins = shouldShowCoins = false;
        store.Set(Cons.rewardProfileFirstRegisteredDate, account.FirstRegistered);
        // From here on ReadMissing takes the account as read.
        userCoins = account.Coins;
        registeredDateText = $"{Texts["more_registered"]}\n{account.FirstRegistered}";

        // Cards loaded before this answer were made with the earlier setting.
        foreach (var cell in EveryCell)
            cell.manageCoinsBadgeShowing(shouldShowCoins);
    }

    [RelayCommand]
    public void openMoreInfoDetailsUrl() => general.OpenUrlExternaly(Texts["more_tc"]);
}
