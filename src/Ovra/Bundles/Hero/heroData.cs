using Ovra.Bundles.Buying;
using Ovra.Foundation.Records;

namespace Ovra.Bundles.Hero;

/// <summary>The ready-made bundles, and their prices under coupons as far as they have been asked for.</summary>
sealed class heroData
{
    public IReadOnlyList<OfferRecord> heroBundlesPackagesList { get; set; } = [];
    public Dictionary<(int Bundle, int Coupon), CouponPricedOffer> couponHeroBundlesPackagesList { get; } = [];
}
