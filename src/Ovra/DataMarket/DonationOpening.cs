namespace Ovra.DataMarket;

/// <summary>Opens the data market on its donations.</summary>
public sealed record DonationOpening;
