using System.Globalization;
using Ovra.Engine;
using Ovra.Foundation.Texts;
using Ovra.Values;

namespace Ovra.Foundation.Records;

/// <summary>Reads the replies that carry a line's money and allowances. Nothing is converted or rounded: a figure keeps the unit it came with.</summary>
public static class BalanceRecords
{
    /// <summary>The elements of a list; a reply of another shape has none.</summary>
    public static IEnumerable<Json> Entries(Json list) => list.Kind == JsonKind.Array ? list : [];

    /// <summary>The service balance of a kind ("balance", "data", "lovebox" ...). Of several the last one counts.</summary>
    public static Json? Entry(Json serviceBalances, string kind) =>
        Entries(serviceBalances).LastOrDefault(entry => entry["type"]["$"] == kind);

    /// <summary>The credit among the service balances.</summary>
    public static Quantity? Credit(Json serviceBalances) =>
        Entry(serviceBalances, "balance") is { } entry ? Quantity.Of(entry["details"]["amount"]) : null;

    /// <param name="kind">"data", "sms" or "voice".</param>
    public static Bucket? Bucket(Json serviceBalances, string kind) =>
        Entry(serviceBalances, kind) is { } entry
            ? new(
                Quantity.Of(entry["details"]["allowance"]["available-allowance"]).Shortest(),
                Quantity.Of(entry["details"]["amount"]).Shortest()
            )
            : null;

    /// <summary>A bucket of the report on active products: a total of the plan, or an allowance of one bundle.</summary>
    public static Bucket ReportBucket(Json bucket)
    {
        var left = bucket["bucketBalance"][0]["remainingValue"];
        var total = bucket["bucketCounter"][0]["value"];
        return new(new(left["amount"], left["units"]), new(total["amount"], total["units"]));
    }

    /// <summary>A computed figure: at most seven digits, not grouped.</summary>
    public static string Written(float number) => number.ToString("G7", CultureInfo.InvariantCulture);
}

/// <summary>What something costs, holds or lasts, with its unit.</summary>
public sealed record Quantity(string Amount, string Unit)
{
    /// <summary>Stands for what is not known.</summary>
    public const string Missing = "–";

    public static Quantity None { get; } = new(Missing, "");
    public bool IsMissing => Amount == Missing;

    /// <summary>A field of an enterprise reply: the value under "$", its unit in an attribute.</summary>
    public static Quantity Of(Json field, string unit = "@currency-id") => new(field["$"], field[unit]);

    public bool IsNumber => Figures.ReadMeasure(Amount) != null;

    /// <summary>With a comma between thousands, whichever way it came.</summary>
    public static Quantity Price(string amount, string unit) => new(TextHelperTools.getPriceInCommaSeparated(amount), unit);

    /// <summary>0 for what is no number.</summary>
    public float Number => (float)(Figures.ReadMeasure(Amount) ?? 0);
    public bool IsUnlimited => Number == -1;

    /// <summary>Read as a number and written again: 12.50 becomes 12.5. What is no number stays as it came.</summary>
    public Quantity Shortest() =>
        Figures.ReadMeasure(Amount) is { } number ? this with { Amount = BalanceRecords.Written((float)number) } : this;

    public override string ToString() => $"{Amount} {Unit}".Trim();
}

/// <summary>What is left of an allowance.</summary>
public sealed record Bucket(Quantity Remaining, Quantity Total)
{
    /// <summary>How full its bar is, from 0 to 1.</summary>
    public double Fill => Remaining.Number == 0 ? 0 : Math.Clamp(Remaining.Number / Total.Number, 0, 1);
}
