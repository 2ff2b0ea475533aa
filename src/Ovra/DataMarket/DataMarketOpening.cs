namespace Ovra.DataMarket;

/// <summary>Opens the market on its data side.</summary>
public sealed record DataMarketOpening;
