using Ovra.Foundation.Records;

namespace Ovra.Bundles.Buying;

/// <summary>What a receipt shows, and what is bought from it, wherever the screen stands by then.</summary>
/// <param name="Priced">The same bundle under the coupon.</param>
public sealed record Purchase(OfferRecord Bundle, CouponRecord? Coupon = null, CouponPricedOffer? Priced = null)
{
    public string getProductIDForCurrentCombination() => Priced?.Id ?? Bundle.Id;
}
