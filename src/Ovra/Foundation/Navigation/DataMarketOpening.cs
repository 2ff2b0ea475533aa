namespace Ovra.Foundation.Navigation;

/// <summary>Opens the market on its data side.</summary>
public sealed record DataMarketOpening;
