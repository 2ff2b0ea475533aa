using Ovra.Engine;

namespace Ovra.Bundles.Buying;

/// <summary>An offering as it is priced under one coupon.</summary>
public sealed record CouponPricedOffer(Json Record)
{
    /// <summary>What is ordered with the coupon; not always the offering's own id.</summary>
    public string Id => Record["id"][0]["value"];
    public bool NeedsCredit => Record["type"] == "recharge";
    public string OriginalPrice => Record["priceOriginalPrice"]["value"];
    public string FinalPrice => Record["priceFinalPrice"]["value"];
    public string Currency => Record["priceText"];
}
