using System.Globalization;
using Ovra.Engine;
using Ovra.Foundation.Texts;
using Ovra.Values;

namespace Ovra.Foundation.Records;

/// <summary>Reads the replies that carry a line's money and allowances. Nothing is shown converted or rounded: a figure keeps the unit it came with.</summary>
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
        return new(Quantity.Measured(left["amount"], left["units"]), Quantity.Measured(total["amount"], total["units"]));
    }

    /// <summary>A computed figure: at most seven digits, not grouped.</summary>
    public static string Written(float number) => number.ToString("G7", CultureInfo.InvariantCulture);
}

/// <summary>What something costs, holds or lasts, with its unit.</summary>
/// <param name="Amount">As it is shown.</param>
/// <param name="Figure">What has been read, to go on with; null for what is no number.</param>
public sealed record Quantity(string Amount, string Unit, decimal? Figure = null)
{
    /// <summary>Stands for what is not known.</summary>
    public const string Missing = "–";

    public static Quantity None { get; } = new(Missing, "");
    public bool IsMissing => Amount == Missing;

    /// <summary>A field of an enterprise reply: the value under "$", its unit in an attribute.</summary>
    public static Quantity Of(Json field, string unit = "@currency-id") => Measured(field["$"], field[unit]);

    /// <summary>Credit, data, minutes or days, shown as they came.</summary>
    public static Quantity Measured(Json amount, string unit) => new(amount, unit, Figures.ReadMeasure(amount));

    /// <summary>With a comma between thousands, whichever way it came.</summary>
    public static Quantity Price(Json amount, string unit) => new Quantity(amount, unit, Figures.Read(amount)).Grouped();

    public Quantity Grouped() => Figure is { } figure ? this with { Amount = TextHelperTools.Grouped(figure) } : this;

    public bool IsNumber => Figure != null;

    /// <summary>0 for what is no number.</summary>
    public float Number => (float)(Figure ?? 0);
    public bool IsUnlimited => Number == -1;

    /// <summary>Read as a number and written again: 12.50 becomes 12.5. What is no number stays as it came.</summary>
    public Quantity Shortest() => IsNumber ? this with { Amount = BalanceRecords.Written(Number) } : this;

    public override string ToString() => $"{Amount} {Unit}".Trim();
}

/// <summary>What is left of an allowance.</summary>
public sealed record Bucket(Quantity Remaining, Quantity Total)
{
    static readonly string[] DataUnits = ["KB", "MB", "GB", "TB"];

    /// <summary>How full its bar is, from 0 to 1. Null when nobody can tell, as with a word, or with units that have nothing in common.</summary>
    public double? Fill =>
        !Remaining.IsNumber || !Total.IsNumber ? null
        : Remaining.Number == 0 ? 0
        : Scale is { } scale ? Math.Clamp(Remaining.Number * scale / Total.Number, 0, 1)
        : null;

    /// <summary>What one unit of the remainder is in units of the total.</summary>
    double? Scale
    {
        get
        {
            // Some backends write the unit beside one of the two only.
            var isOneUnit =
                Remaining.Unit == "" || Total.Unit == "" || Remaining.Unit.Equals(Total.Unit, StringComparison.OrdinalIgnoreCase);
            if (isOneUnit || Remaining.IsUnlimited || Total.IsUnlimited)
                return 1;
            var (left, total) = (SizeOf(Remaining.Unit), SizeOf(Total.Unit));
            return left < 0 || total < 0 ? null : Math.Pow(1024, left - total);
        }
    }

    static int SizeOf(string unit) => Array.IndexOf(DataUnits, unit.ToUpperInvariant());
}
