using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation;

namespace Ovra.Marketplace.Selling;

/// <summary>The page for a new product: a form for each kind that has categories. What is typed stays while the scene lasts.</summary>
public sealed partial class MarketPlaceAddProductMainController(MarketServices market) : MarketScreen(market)
{
    [ObservableProperty] public partial bool addProductsView { get; set; }
    /// <summary>Null until the categories have come.</summary>
    [ObservableProperty] public partial AddProductTabs? Tabs { get; private set; }

    [RelayCommand]
    public Task AddProduct() => Run(async () =>
    {
        Tabs ??= await GetMarketPlaceSellCategories();
        addProductsView = Tabs != null;
    });

    async Task<AddProductTabs?> GetMarketPlaceSellCategories()
    {
        if (await Ask(Http.prepareGetMarketPlaceSellCagtegories(), new Handling { Resends = true, TryAgain = () => AddProduct() }) is not { } categories) return null;
        T? Fed<T>(T form) where T : AddForm
        {
            form.setCategoriesResponse(SellCategory.Active(categories, form.Kind));
            return form.Chooser.productsResponseData.Count > 0 ? form : null;
        }
        return new(Fed(new MarketplaceAddPhysicalProduct(Market)), Fed(new MarketPlaceAddDigitalProduct(Market)), Fed(new MarketPlaceAddKorvanetProduct(Market)));
    }

    [RelayCommand]
    void GoBack()
    {
        // The product is on sale, if without pictures: the lists have to show it.
        if (Tabs?.Current is { ListedId: not null }) ReloadOwnShop();
        else if (Tabs?.Current is { step2Container: true } form) form.step2Container = false;
        else addProductsView = false;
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

    [RelayCommand] void physicalTabToggleListener() => Current = physical;
    [RelayCommand] void digitalTabToggleListener() => Current = digital;
    [RelayCommand] void korvanetTabToggleListener() => Current = korvanet;
}
