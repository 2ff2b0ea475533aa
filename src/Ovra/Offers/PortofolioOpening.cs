namespace Ovra.Offers;

/// <summary>Opens the portfolio on a panel and an offer in it, or on the page with a number.</summary>
/// <param name="deepLinkPathToGo">The panel's keyword and the offer's id, as far as the link gives them.</param>
/// <param name="shouldOpenTabIndex">-1 = none.</param>
public sealed record PortofolioOpening(IReadOnlyList<string> deepLinkPathToGo, int shouldOpenTabIndex = -1);
