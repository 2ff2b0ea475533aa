using Ovra.Engine;
using Ovra.Foundation.Records;

namespace Ovra.Bundles.Buying;

/// <summary>An offering as it is priced under one coupon.</summary>
public sealed record CouponPricedOffer(Json Record)
{
    /// <summary>What is ordered with the coupon; not always the offering's own id.</summary>
    public string Id => Record["id"][0]["value"];
    public bool NeedsCredit => Record["type"] == "recharge";
    public Quantity OriginalPrice => Quantity.Price(Record["priceOriginalPrice"]["value"], Record["priceText"]);
    public Quantity FinalPrice => Quantity.Price(Record["priceFinalPrice"]["value"], Record["priceText"]);
}
