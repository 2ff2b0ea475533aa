using CommunityToolkit.Mvvm.ComponentModel;
using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Marketplace.Products;

namespace Ovra.Marketplace.Selling;

/// <summary>The page for changing a listed product. Each product gets a fresh form of its own kind, which cannot be changed.</summary>
public sealed partial class MarketPlaceEditProductMainController(MarketServices market) : MarketScreen(market)
{
    Json? categoriesResponseData;

    [ObservableProperty] public partial bool editProductsView { get; set; }
    /// <summary>Null for a product of a kind that has no form.</summary>
    [ObservableProperty] public partial EditForm? Form { get; private set; }

    public void editProduct(Product productObject)
    {
        if (categoriesResponseData == null)
        {
            Run(() => GetMarketPlaceSellCategoriesAndOpenProductForEdit(productObject));
            return;
        }
        EditForm? form = productObject.Type.ToLowerInvariant() switch
        {
            "physical" => new MarketPlaceEditPhysicalProduct(Market),
            "digital" => new MarketPlaceEditDigitalProduct(Market),
            "korvanet" => new MarketPlaceEditKorvanetProduct(Market),
            _ => null,
        };
        form?.setCategoriesResponse(SellCategory.Active(categoriesResponseData, form.Kind));
        form?.init(productObject);
        // Through nothing, so that the fields are built anew: a drop-down that is handed on would write its old choice into the new form.
        Form = null;
        (Form, editProductsView) = (form is { Chooser.productsResponseData.Count: > 0 } ? form : null, true);
    }

    async Task GetMarketPlaceSellCategoriesAndOpenProductForEdit(Product productObject)
    {
        categoriesResponseData = await Ask(Http.prepareGetMarketPlaceSellCagtegories(), new Handling { Resends = true, TryAgain = () => editProduct(productObject) });
        if (categoriesResponseData != null) editProduct(productObject);
    }
}
