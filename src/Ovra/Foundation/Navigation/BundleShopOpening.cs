namespace Ovra.Foundation.Navigation;

/// <summary>Opens the bundle shop on a receipt: that of the customer's special offer, or of the pair that most people buy.</summary>
public sealed record BundleShopOpening(bool shouldOpenSpecialOfferMVC = false, bool shouldOpenMostSoldCombinationFromMainMenu = false);

/// <summary>Opens the bundle shop where the customer builds a bundle.</summary>
public sealed record OwnBundleOpening;
