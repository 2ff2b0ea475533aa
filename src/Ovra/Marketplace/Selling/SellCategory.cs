using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Values;

namespace Ovra.Marketplace.Selling;

/// <summary>What can be sold. The names are the types of the sell categories; a product's type is the same word in lower case.</summary>
public enum ProductKind
{
    Physical,
    Digital,
    Korvanet,
}

public sealed class SellCategory(Json record)
{
    public string Id => record["id"][0]["value"];
    public string Name => record["name"];
    public IReadOnlyList<SellEntry> Entries { get; } = [.. record["parts"]["lineItem"].Select(SellEntry.From).OfType<SellEntry>()];
    public IEnumerable<string> Tags => TagsOf(record);

    public bool Allows(string paymentMethod) =>
        GeneralFunctions
            .getListStringFromCharacteristicsValueForObject(record, "payment_method")
            .Contains(paymentMethod, StringComparer.OrdinalIgnoreCase);

    public override string ToString() => Name;

    public static IReadOnlyList<SellCategory> Active(Json reply, ProductKind kind) =>
        [.. reply.Where(c => c["type"] == kind.ToString() && c["status"] == "active").Select(c => new SellCategory(c))];

    /// <summary>Of a category or a product.</summary>
    public static IEnumerable<string> TagsOf(Json record) =>
        GeneralFunctions
            .getListStringFromCharacteristicsValueForObject(record, "tag")
            .SelectMany(tags => tags.Split('|', StringSplitOptions.RemoveEmptyEntries));
}

/// <summary>A sub-category; among data offers an amount of data, with the KCoins that may be asked for it.</summary>
/// <param name="Fee">In per cent.</param>
public sealed record SellEntry(string Id, string Name, int MinPrice, int MaxPrice, int Fee)
{
    /// <summary>What counts for an amount that says nothing of its price.</summary>
    public static SellEntry None { get; } = new("", "", MinPrice: 0, MaxPrice: 1, Fee: 0);

    /// <summary>Null when nobody can tell what it may cost, or what is left of that for the seller.</summary>
    public static SellEntry? From(Json record)
    {
        int? Figure(string name, int without)
        {
            var written = record["characteristicsValue"].LastOrDefault(c => c["characteristicName"] == name)?["value"] ?? Json.Missing;
            return written == "" ? without : Figures.ReadWhole(written);
        }
        return
            Figure("min_price", None.MinPrice) is { } least
            && Figure("max_price", None.MaxPrice) is { } most
            && Figure("transaction_fee", None.Fee) is { } fee
            ? new(record["id"][0]["value"], record["name"], least, most, fee)
            : null;
    }

    public override string ToString() => Name;
}
