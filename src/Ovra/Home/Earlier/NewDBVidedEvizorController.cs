/*
 * Fills the market strip on the second home screen, or marks the customer as not registered.
 * Initialise chooses between the two by a stored flag, and asks the backend for the profile when
 * there is no flag yet. For a registered customer the strip is drawn from PreloadedProducts if
 * that holds anything, and otherwise page by page through GetAllProducts. The load-more helper
 * calls GetAllProducts for further pages. Each new start raises readings, by which late answers to
 * an earlier start are recognised and dropped.
 */
using System.Collections.ObjectModel;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Design.Touch;
using Ovra.Engine;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Marketplace.Products;
using Ovra.Marketplace.Profiles;
using Ovra.Platform;

namespace Ovra.Home.Earlier;

/// <summary>What the strip has read, kept from one visit of the home screen to the next.</summary>
public sealed class PreloadedProducts
{
    /// <summary>
    /// Kept as raw records, from which the next visit builds its cards without a request.
    /// </summary>
    public List<Json> preloadedVidedEvizorItems { get; } = [];

    /// <summary>The next page.</summary>
    public int getAllProductsCallCounter { get; set; }
    /// <summary>
    /// True once a page came back with fewer products than were asked for.
    /// </summary>
    public bool IsComplete { get; set; }
}

/// <summary>The marketplace on the second home screen: a strip of products, or for a customer without a profile a way to get one.</summary>
public sealed partial class NewDBVidedEvizorController(
    Scene scene,
    HomeServices home,
    HomeVisits visits,
    PreloadedProducts known,
    Settings settings
) : Screen(scene, home.Requests)
{
    const int itemsRequestedPerLoad = 7;

    /// <summary>
    /// Counts the starts of the strip. A page belongs to it only if this number is the same after
    /// the request as before.
    /// </summary>
    int readings;

    public PageTexts Texts { get; } = home.Texts.Page("videdEvizor");
    public ObservableCollection<StripProduct> videdevizorItems { get; } = [];
    public LoadMoreHelperTool allItemsLoadMoreHelperTool { get; } = new(scene.Time, home.Analytics.Track);

    [ObservableProperty]
    public partial bool videdevizorProductsPanel { get; private set; }

    [ObservableProperty]
    public partial bool IsNotRegistered { get; private set; }

    [ObservableProperty]
    public partial bool IsLoading { get; private set; }

    /// <summary>
    /// NewDB opens this by hand, because the visit number read in startUserAlreadyActiveJourney
    /// must be up to date by then.
    /// </summary>
    protected override bool OpensWithScene => false;

    protected override void OnOpen()
    {
        // Set before Initialise, which may switch the helper on at once when kept products are
        // shown.
        allItemsLoadMoreHelperTool.setCallback(() => Run(GetAllProducts));
        Initialise();
    }

    public void Initialise()
    {
        // Loading more stays off until products have been placed, so the helper cannot ask for a
        // page while the strip is starting over.
        allItemsLoadMoreHelperTool.setLoadMoreToolStatus(false);
        if (!home.Store.Has(Cons.MarketPlaceUserProfileActivated))
            _ = Run(getMarketplaceUserProfileInitialy);
        else if (home.Store.Truth(Cons.MarketPlaceUserProfileActivated))
            startUserAlreadyActiveJourney();
        else
            startUserNotActiveJourney();
    }

    /// <summary>Finds out whether the customer may use coins. False when that is still open.</summary>
    public Task<bool> getDailyRate() => home.ReadCoinEligibility(Scene, Closed);

    async Task getMarketplaceUserProfileInitialy()
    {
        var request = Http.prepareGetUserProfile();
        // Without a reply neither journey starts, and the flag is looked up again at the next
        // Initialise.
        if (await Try(request, Handling.QuietRenewing) is not { } reply)
            return;
        if (reply is { IsSuccess: true, Body.Exists: true })
        {
            MarketPlaceWelcomeManager.saveUserInformationLocaly(home.Store, MarketProfile.From(reply.Body));
            startUserAlreadyActiveJourney();
        }
        else if (MarketPlaceWelcomeManager.HasNoProfile(reply))
            startUserNotActiveJourney();
        else if (reply.Status != 400)
            Requests.Report(Scene, request, reply);
    }

    void startUserNotActiveJourney()
    {
        IsNotRegistered = true;
        videdevizorProductsPanel = false;
    }

    void startUserAlreadyActiveJourney()
    {
        IsNotRegistered = false;
        videdevizorProductsPanel = true;
        // Raised before the strip is cleared and refilled, so a page still on its way from the
        // earlier start is not added to the new one.
        readings++;
        videdevizorItems.Clear();
        // Visits 1, 5 and 9 read the products anew, while 2 to 4 reuse the kept ones. NewDB sets
        // the counter to 1 at a pull, which forces a new reading.
        if (visits.accessCounter % 4 == 1)
            known.preloadedVidedEvizorItems.Clear();
        if (known.preloadedVidedEvizorItems.Count == 0)
        {
            // The page number must go back together with the emptied list, or the first products
            // would be skipped.
            known.getAllProductsCallCounter = 0;
            _ = Run(GetAllProducts);
        }
        else
            AddVidedevizorProducts(known.preloadedVidedEvizorItems);
    }

    async Task GetAllProducts()
    {
        var reading = readings;
        var request = Http.prepareGetProductsByCategoryOrSubCategory("all", known.getAllProductsCallCounter, itemsRequestedPerLoad);
        IsLoading = true;
        var page = await Ask(request, Handling.QuietRenewing with { Reports = false });
        // The strip has started over meanwhile.
        if (reading != readings)
            return;
        // Only the current start gets this far, so a late answer changes neither the loading sign
        // nor the kept products.
        IsLoading = false;
        // After a failure the helper waits for the customer. The page number has not moved, so the
        // next try asks for the same page.
        allItemsLoadMoreHelperTool.WaitsForCustomer = page == null;
        if (page == null)
            return;
        known.getAllProductsCallCounter++;
        // Seven products mean there may be more, six mean the end. With exactly 14 in all, the
        // third page comes back empty and ends the list.
        known.IsComplete = page.Count < itemsRequestedPerLoad;
        known.preloadedVidedEvizorItems.AddRange(page);
        AddVidedevizorProducts(page);
    }

    /// <summary>
    /// Takes a new page or the whole kept list. A product without an id has nothing to open and is
    /// left out, though it still counts towards the page size in GetAllProducts.
    /// </summary>
    void AddVidedevizorProducts(IEnumerable<Json> allProducts)
    {
        foreach (var record in allProducts)
            if (new Product(record).Id is { Length: > 0 } id)
                videdevizorItems.Add(new(dashboardTMProductModelMngr.instantiateProduct(record), new RelayCommand(() => OpenProduct(id))));
        allItemsLoadMoreHelperTool.setLoadMoreToolStatus(!known.IsComplete);
    }

    void OpenProduct(string id)
    {
        home.General.openSceneForDeepLink(Product.Link(settings, id));
        home.Analytics.Track("Dashboard", "Other", "Videdevizor Specific product");
    }

    /// <summary>The press is seen before the screen changes.</summary>
    [RelayCommand(AllowConcurrentExecutions = true)]
    Task VidedEvizorPressed() =>
        Run(async () =>
        {
            await Wait(0.25);
            home.Navigation.openVidedEvizor();
            home.Analytics.Track("Dashboard", "Tiles", "Videdevizor");
        });

    /// <summary>
    /// Concurrent runs are allowed so that the command stays enabled during the wait; otherwise the
    /// toolkit would disable its button meanwhile.
    /// </summary>
    [RelayCommand(AllowConcurrentExecutions = true)]
    Task VidedEvizorArrowImagePressed() => VidedEvizorPressed();
}

/// <summary>
/// Pairs a card with a command that already holds the id of its product.
/// </summary>
public sealed record StripProduct(dashboardTMProductModelMngr Card, IRelayCommand Open);
