namespace Ovra.Marketplace;

/// <summary>Opens the marketplace on the customer's own profile.</summary>
public sealed record OwnProfileOpening;
