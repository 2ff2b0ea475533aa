using Ovra.Engine;
using Ovra.Foundation;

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
    public IReadOnlyList<SellEntry> Entries { get; } = [.. record["parts"]["lineItem"].Select(entry => new SellEntry(entry))];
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
public sealed class SellEntry(Json record)
{
    public string Id => record["id"][0]["value"];
    public string Name => record["name"];
    public long MinPrice => Whole("min_price") ?? 0;
    public long MaxPrice => Whole("max_price") ?? 1;

    /// <summary>In per cent.</summary>
    public long Fee => Whole("transaction_fee") ?? 0;

    long? Whole(string name) => record["characteristicsValue"].LastOrDefault(c => c["characteristicName"] == name)?["value"].Whole;

    public override string ToString() => Name;
}
