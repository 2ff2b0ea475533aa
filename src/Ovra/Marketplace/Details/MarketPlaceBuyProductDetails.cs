/*
 * Fetches a product by its id and shows it with town and remaining count. Similar products and the
 * seller's page call getProductDetails again, so the page replaces its own content.
 */
using Ovra.Marketplace.Products;
using Ovra.Marketplace.Profiles;

namespace Ovra.Marketplace.Details;

/// <summary>A product as a buyer sees it, read by its id.</summary>
public sealed class MarketPlaceBuyProductDetails(MarketServices market) : BuyerPage(market)
{
    /// <summary>
    /// Made at first use and then kept, so GoBack and OpenSeller reach the same seller page.
    /// </summary>
    public override SellerProfileManager Seller => field ??= new(Market, getProductDetails);

    public void getProductDetails(string productId) =>
        _ = Run(async () =>
        {
            if (await Ask(Http.prepareGetProductDetails(productId), Unreported) is not { } found)
                return;
            var product = found[0].Exists ? new Product(found[0]) : throw new InvalidDataException("The reply holds no product.");
            var facts = FactsOf(product) with
            {
                Remaining = product.Remaining(Texts),
                Town = product.IsDigital || product.IsDataOffer ? "" : product.Town,
            };
            Show(facts, similar => similar with { Opens = getProductDetails });
        });
}
