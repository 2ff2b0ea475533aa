using Ovra.Engine;

namespace Ovra.Events.Wheel;

/// <summary>What the backend has drawn for the next spin.</summary>
public sealed class WheelPrize(Json record)
{
    Json Product => record["recommendationItem"][0]["product"];

    string Characteristic(string name) => Product["productCharacteristic"].LastOrDefault(c => c["name"] == name)?["@type"] ?? "";

    public string transactionId => record["id"];
    public string categoryId => record["category"][0]["id"];
    public string productId => Product["id"];
    public string productName => Product["name"];
    public string productDesc => Product["description"];
    public string productType => Characteristic("type");

    /// <summary>Taking it replaces an earlier prize, so the customer is asked first.</summary>
    public bool Overrides => Characteristic("override").Equals("true", StringComparison.OrdinalIgnoreCase);

    /// <summary>The amount of data for a sentence that has the unit itself.</summary>
    public string Megabytes =>
        productName.Split(' ') is [var figure, var unit] && unit.Equals("MB", StringComparison.OrdinalIgnoreCase) ? figure : productName;

    string Kind => productType.ToLowerInvariant();

    /// <summary>All but a quote have to be ordered, by their id.</summary>
    public bool CanBeGiven => IsQuote || productId != "";
    public bool IsQuote => Kind == "quote";

    public bool IsCoins => Kind == "kcoins";

    /// <summary>It is picked up in the rewards.</summary>
    public bool IsReward => Kind is "device" or "coupon";
    public string Description => IsReward || IsQuote ? productDesc : "";

    /// <summary>The key of its sticker; null for a kind that has none.</summary>
    public string? Art =>
        Kind switch
        {
            "data" => "S.Bolt",
            "kcoins" => "S.Coin",
            "quote" => "S.Chat",
            "device" => "S.Headphones",
            "coupon" => "S.Ticket",
            _ => null,
        };
}
