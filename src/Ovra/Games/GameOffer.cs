using Ovra.Engine;
using Ovra.Foundation.Records;
using Ovra.Values;

namespace Ovra.Games;

/// <summary>What a game sells, more plays or a doubled prize, with the ways to pay for it.</summary>
public sealed record GameOffer(OfferRecord Record)
{
    public GamePrice Credit => Price("balance");
    public GamePrice KCoins => Price("kcoins");
    public bool IsForSale => Credit.Exists || KCoins.Exists;

    public GamePrice Price(string type) =>
        new(Record.Record["parts"]["price"].LastOrDefault(price => price["type"] == type) ?? Json.Missing);
}

/// <param name="Entry">As the backend sent it, and as the order names it.</param>
public sealed record GamePrice(Json Entry)
{
    /// <summary>The offer can be paid this way: for a price that nobody can read nothing is sold.</summary>
    public bool Exists => Figures.Read(Amount) != null;
    public string Amount => Price.Amount;
    public string Text => $"{Price}";
    Quantity Price => Quantity.Price(Entry["finalPrice"]["value"], Entry["finalPrice"]["currencyId"]);
}
