namespace Ovra.Foundation.Navigation;

/// <summary>Opens the market on its data side.</summary>
/// <param name="AtSales">Where the customer's own data on sale is.</param>
public sealed record DataMarketOpening(bool AtSales = false);
