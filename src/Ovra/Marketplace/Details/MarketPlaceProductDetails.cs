/*
 * Shows one of the customer's own products and lets it be edited or taken off the market.
 * initViewForProduct must run first, because editing and deleting work on the product shown last.
 * Deleting goes from AskToDelete to deleteProductBtnPresser, and a success is announced for a
 * moment before the data is read again.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Requesting;
using Ovra.Marketplace.Products;
using Ovra.Marketplace.Selling;

namespace Ovra.Marketplace.Details;

/// <summary>A product that the customer sells, has sold or has bought.</summary>
public sealed partial class MarketPlaceProductDetails(MarketServices market) : ProductPage(market)
{
    public MarketPlaceEditProductMainController Editor { get; } = new(market);

    [ObservableProperty]
    public partial bool IsEditable { get; private set; }

    [ObservableProperty]
    public partial string CouponCode { get; private set; } = "";

    [ObservableProperty]
    public partial string CouponSerial { get; private set; } = "";

    [ObservableProperty]
    public partial bool IsAskingToDelete { get; set; }

    [ObservableProperty]
    public partial bool IsDeleted { get; private set; }

    /// <param name="isEditable">It is still on sale.</param>
    public void initViewForProduct(Json productObject, bool isEditable)
    {
        // A missing record leaves the page as it was.
        if (!productObject.Exists)
            return;
        var product = new Product(productObject);
        IsEditable = isEditable;
        CouponCode = product.Characteristic("coupon_code");
        CouponSerial = product.Characteristic("coupon_serial");
        Show(FactsOf(product));
    }

    [RelayCommand]
    void editProductBtnPresser() => Editor.editProduct(Product);

    [RelayCommand]
    void AskToDelete() => IsAskingToDelete = true;

    [RelayCommand]
    void Keep() => IsAskingToDelete = false;

    [RelayCommand]
    Task deleteProductBtnPresser() => Run(deleteProduct);

    async Task deleteProduct()
    {
        // The product is not erased but sent again with the status "canceled". If that fails, the
        // question stays open.
        if (await Tell(Product.Ending(Http, "canceled"), Handling.Stay))
            await HandleProductDeletedOkSituation();
    }

    async Task HandleProductDeletedOkSituation()
    {
        IsAskingToDelete = false;
        IsDeleted = true;
        // Reading again waits until the notice has gone.
        await Wait(3);
        IsDeleted = false;
        ReadAgain();
    }
}
