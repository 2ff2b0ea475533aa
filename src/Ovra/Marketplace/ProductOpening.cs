namespace Ovra.Marketplace;

/// <summary>Opens the marketplace on a product that somebody has shared.</summary>
public sealed record ProductOpening(string shareProductId);
