namespace Ovra.Foundation.Navigation;

/// <summary>Opens the data market on its donations.</summary>
public sealed record DonationOpening;
