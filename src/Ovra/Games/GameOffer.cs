using Ovra.Engine;
using Ovra.Foundation.Records;

namespace Ovra.Games;

/// <summary>What a game sells, more plays or a doubled prize, with the ways to pay for it.</summary>
public sealed record GameOffer(OfferRecord Record)
{
    public GamePrice Credit => Price("balance");
    public GamePrice KCoins => Price("kcoins");

    public GamePrice Price(string type) =>
        new(Record.Record["parts"]["price"].LastOrDefault(price => price["type"] == type) ?? Json.Missing);
}

/// <summary>All of it is "" where an offer cannot be paid this way.</summary>
public sealed record GamePrice(Json Entry)
{
    public bool Exists => Entry.Exists;
    public string Type => Entry["type"];
    public string Original => Entry["originalPrice"]["value"];
    public string OriginalCurrency => Entry["originalPrice"]["currencyId"];
    public string Final => Entry["finalPrice"]["value"];
    public string FinalCurrency => Entry["finalPrice"]["currencyId"];
    public string Text => $"{Final} {FinalCurrency}";
}
