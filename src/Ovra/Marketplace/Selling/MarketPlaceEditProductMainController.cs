/*
 * Opens the edit form that matches a product's type. editProduct needs the tabs, which are built
 * from the sell categories; while there are none, it has the categories loaded and is then called
 * a second time with the same product. The tabs are kept, so later edits go straight to their
 * form.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using Ovra.Foundation.Requesting;
using Ovra.Marketplace.Products;

namespace Ovra.Marketplace.Selling;

/// <summary>The page for changing a listed product. Each product gets a fresh form of its own kind, which cannot be changed.</summary>
public sealed partial class MarketPlaceEditProductMainController(MarketServices market) : MarketScreen(market)
{
    [ObservableProperty]
    public partial bool editProductsView { get; set; }

    /// <summary>Null until a product is first edited.</summary>
    [ObservableProperty]
    public partial EditProductTabs? editProductTabs { get; private set; }

    public void editProduct(Product productObject)
    {
        if (editProductTabs is not { } tabs)
        {
            Run(() => GetMarketPlaceSellCategoriesAndOpenProductForEdit(productObject));
            return;
        }
        switch (productObject.Type.ToLowerInvariant())
        {
            case "physical":
                tabs.editingPhysicalTab(productObject);
                break;
            case "digital":
                tabs.editingDigitalTab(productObject);
                break;
            case "korvanet":
                tabs.editingKorvanetTab(productObject);
                break;
            default:
                // A type without a form empties the tabs, and the view opens all the same.
                tabs.Clear();
                break;
        }
        editProductsView = true;
    }

    async Task GetMarketPlaceSellCategoriesAndOpenProductForEdit(Product productObject)
    {
        var handling = new Handling { Resends = true, TryAgain = () => editProduct(productObject) };
        if (await Ask(Http.prepareGetMarketPlaceSellCagtegories(), handling) is not { } categories)
            return;
        // Set before editProduct runs again: with the tabs still null, that call would ask for the
        // categories anew.
        editProductTabs = new(Market, categories);
        editProduct(productObject);
    }
}
