namespace Ovra.Marketplace;

/// <summary>Opens the marketplace on the customer's own profile.</summary>
/// <param name="AtPurchases">Where the coupons are that have been bought.</param>
public sealed record OwnProfileOpening(bool AtPurchases = false);
