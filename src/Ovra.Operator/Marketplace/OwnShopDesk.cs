using System.Text.Json.Nodes;
using static Ovra.Operator.Marketplace.MarketRecords;

namespace Ovra.Operator.Marketplace;

/// <summary>What a customer sells, has sold and has bought, and the end of a listing.</summary>
sealed class OwnShopDesk
{
    readonly LocalOperator local;

    public OwnShopDesk(LocalOperator local)
    {
        this.local = local;
        local.On("prepareGetTransactionHistory", call => Answer.Ok(ListOf(History(call).Page(call))));
        local.On("prepareUpdateMarketPlaceProduct", End);
    }

    IEnumerable<JsonNode> History(Call call)
    {
        var market = local.Market();
        var own = market.Listings.Where(l => l.Seller == market.TraderOf(call.Customer!)?.Id).OrderByDescending(l => l.Created).ToList();
        var sales = market.Sales.AsEnumerable().Reverse();
        return call["statusType"] switch
        {
            Listing.Active => own.Where(l => l.IsOnSale).Select(l => local.Product(call, l).With(l.Coupons.FirstOrDefault())),
            // Each coupon of a batch is a sale of its own; goods are sold when their seller says so.
            Listing.Sold => own.Where(l => l is { Status: Listing.Sold, Kind: Listing.Physical })
                .OrderByDescending(l => l.Ended)
                .Select(l => local.Product(call, l with { Created = l.Ended ?? l.Created }))
                .Concat(sales.Where(s => own.Exists(l => l.Id == s.Listing)).Select(s => Record(call, s))),
            "bought" => sales.Where(s => s.Buyer == call.Customer!.Number).Select(s => Record(call, s)),
            _ => [],
        };
    }

    /// <summary>The product with the day of its sale and the price that was paid.</summary>
    JsonObject Record(Call call, Sale sale) =>
        local
            .Product(
                call,
                local.Market().Listing(sale.Listing)! with
                {
                    Created = sale.At,
                    Prices = [sale.Price],
                    Status = call["statusType"],
                }
            )
            .With(sale.Coupon);

    /// <summary>Only the status counts: the rest of the request repeats the listing, and not all of it.</summary>
    Answer? End(Call call)
    {
        if (call["status"] is not (Listing.Sold or Listing.Canceled))
            return null;
        var market = local.Market();
        if (market.Listing(call["productID"]) is not { IsOnSale: true } listing || listing.Seller != market.TraderOf(call.Customer!)?.Id)
            return Gone(call);
        listing.Status = call["status"];
        listing.Ended = local.Time.GetUtcNow();
        call.Customer!.ReturnData(listing.DataMb, listing.TakenFrom);
        return Answer.Ok();
    }
}
