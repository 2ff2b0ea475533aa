namespace Ovra.Operator.Marketplace;

/// <summary>The desks of the marketplace. What they share is <see cref="Stock.Market"/>.</summary>
static class MarketplaceDesks
{
    public static void Open(LocalOperator local)
    {
        _ = new TraderDesk(local);
        _ = new ShopWindowDesk(local);
        _ = new OwnShopDesk(local);
        _ = new SellingDesk(local);
        _ = new ReviewDesk(local);
    }
}
