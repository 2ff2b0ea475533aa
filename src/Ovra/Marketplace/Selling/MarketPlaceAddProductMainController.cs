using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;

namespace Ovra.Marketplace.Selling;

/// <summary>The page for a new product: a form for each kind that has categories. What is typed stays while the scene lasts.</summary>
public sealed partial class MarketPlaceAddProductMainController(MarketServices market) : MarketScreen(market)
{
    Json? categoriesResponseData;

    [ObservableProperty]
    public partial bool addProductsView { get; set; }

    /// <summary>Null until the page is first shown.</summary>
    [ObservableProperty]
    public partial AddProductTabs? Tabs { get; private set; }

    protected override void OnOpen() => Run(GetMarketPlaceSellCategories);

    async Task GetMarketPlaceSellCategories() => categoriesResponseData = await Ask(Http.prepareGetMarketPlaceSellCagtegories());

    [RelayCommand]
    Task AddProduct() =>
        Run(async () =>
        {
            if (categoriesResponseData == null)
                await GetMarketPlaceSellCategories();
            if (categoriesResponseData == null)
                return;
            Tabs ??= new(
                Offered(new MarketplaceAddPhysicalProduct(Market)),
                Offered(new MarketPlaceAddDigitalProduct(Market)),
                Offered(new MarketPlaceAddKorvanetProduct(Market))
            );
            addProductsView = true;
        });

    /// <summary>The form with the categories of its kind; null when there are none.</summary>
    T? Offered<T>(T form)
        where T : AddForm
    {
        var categories = SellCategory.Active(categoriesResponseData!, form.Kind);
        form.setCategoriesResponse(categories);
        return categories.Count > 0 ? form : null;
    }

    [RelayCommand]
    void GoBack()
    {
        // The product is on sale, if without pictures: the lists have to show it.
        if (Tabs?.Current is { ListedId: not null })
            ReadAgain();
        else if (Tabs?.Current is { step2Container: true } form)
            form.step2Container = false;
        else
            addProductsView = false;
    }
}

/// <summary>The form of each kind, null for one that cannot be sold, and which of them shows.</summary>
public sealed partial class AddProductTabs(MarketplaceAddPhysicalProduct? physical, AddForm? digital, AddForm? korvanet) : ObservableObject
{
    public MarketplaceAddPhysicalProduct? physicalContainer => physical;
    public AddForm? digitalContainer => digital;
    public AddForm? korvanetContainer => korvanet;

    [ObservableProperty, NotifyPropertyChangedFor(nameof(physicalToggle), nameof(digitalToggle), nameof(korvanetToggle))]
    public partial AddForm? Current { get; private set; } = physical ?? digital ?? korvanet;

    public bool physicalToggle => Current?.Kind == ProductKind.Physical;
    public bool digitalToggle => Current?.Kind == ProductKind.Digital;
    public bool korvanetToggle => Current?.Kind == ProductKind.Korvanet;

    [RelayCommand]
    void physicalTabToggleListener() => Current = physical;

    [RelayCommand]
    void digitalTabToggleListener() => Current = digital;

    [RelayCommand]
    void korvanetTabToggleListener() => Current = korvanet;
}
