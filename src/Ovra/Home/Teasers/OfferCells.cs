namespace Ovra.Home.Teasers;

/// <summary>A part of an offer: a value with its unit.</summary>
public sealed record SingleElementOfferCellManager(string text, string currency);

/// <summary>Two parts of an offer that stand together.</summary>
public sealed record DoubleElementOfferCellManager(string text1, string currency1, string text2, string currency2);
