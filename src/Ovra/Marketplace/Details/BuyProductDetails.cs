/*
 * Shows the market in two steps: EarlierMarket asks for the categories when its scene opens and
 * hands them to ProductList, and OpenProduct fetches a chosen product and passes the reply to
 * fillProductDetails. BuyProductDetails turns that reply into facts and leaves calling and buying
 * to BuyerPage. The list and the seller's page are both given OpenProduct, so a product chosen in
 * either ends up in Details.
 */
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Pictures;
using Ovra.Marketplace.Browsing;
using Ovra.Marketplace.Products;
using Ovra.Marketplace.Profiles;

namespace Ovra.Marketplace.Details;

/// <summary>The earlier layout of a buyer's page: it is handed its product, and tells neither ages nor what is left.</summary>
public sealed class BuyProductDetails(MarketServices market, SellerProfileManager sellerScriptReference) : BuyerPage(market)
{
    public override SellerProfileManager Seller => sellerScriptReference;
    public override bool CanShare => false;

    public void fillProductDetails(Json response)
    {
        var facts = FactsOf(new Product(response[0]));
        // A similar product is not opened from here: tapping its card only goes one step back,
        // whatever id it passes.
        Show(facts with { Age = "" }, similar => similar.Plain() with { Opens = _ => GoBack() });
    }
}

/// <summary>A list of products that opens them in the earlier layout. Only a link leads here.</summary>
public sealed partial class EarlierMarket : MarketScreen
{
    public EarlierMarket(MarketServices market)
        : base(market)
    {
        ProductList = new(market, OpenProduct);
        Details = new(market, new SellerProfileManager(market, OpenProduct));
    }

    public MarketPlaceProductsViewController ProductList { get; }
    public BuyProductDetails Details { get; }
    public FullScreenGalleryMngr Gallery => Market.Gallery;

    protected override bool OpensWithScene => true;

    protected override void OnOpen() =>
        _ = Run(async () =>
        {
            // Without an answer the list still gets its "all" entry, which From puts ahead of the
            // categories it reads.
            var categories = await Ask(Http.prepareGetMarketPlaceBuyCagtegories(), Unreported);
            ProductList.initViewWithCategoryDataList(categoryDataModel.From(categories ?? Json.Missing, Market.Texts));
            ProductList.openScreenForAllProducts();
        });

    void OpenProduct(string id) =>
        _ = Run(async () =>
        {
            if (await Ask(Http.prepareGetProductDetails(id), Unreported) is { } response)
                Details.fillProductDetails(response);
        });

    [RelayCommand]
    void GoBack() => Details.GoBack();
}
