using FluentIcons.Common;
using Ovra.Design;
using Ovra.Foundation.Records;
using Ovra.Foundation.Texts;

namespace Ovra.Money;

public enum BundleItemType
{
    SMS,
    DATA,
    VOICE,
}

/// <summary>An allowance as every balance screen shows it: what is left, of how much, and a bar.</summary>
public sealed record Gauge(BundleItemType Type, string Name)
{
    public string Amount { get; init; } = Quantity.Missing;
    public bool IsMissing => Amount == Quantity.Missing;
    public string Unit { get; init; } = "";

    /// <summary>"of 6 GB"</summary>
    public string Total { get; init; } = "";
    public double Fill { get; init; }

    /// <summary>An empty bar beside what nobody can compare would say that nothing is left.</summary>
    public bool HasBar { get; init; } = true;

    public bool IsMinutes => Type == BundleItemType.VOICE;
    public bool IsSms => Type == BundleItemType.SMS;
    public Symbol Icon =>
        IsMinutes ? Symbol.Call
        : IsSms ? Symbol.Chat
        : Symbol.Globe;

    /// <summary>Of a whole line, before anything is known.</summary>
    public static Gauge Empty(BundleItemType type, SplashReader texts) =>
        new(
            type,
            texts.getStringFromSplash(
                "balance",
                type switch
                {
                    BundleItemType.DATA => "balance_data",
                    BundleItemType.VOICE => "balance_minutes",
                    _ => "balance_sms",
                }
            )
        );

    /// <summary>The kind of a service balance or a usage category; null for what is no allowance.</summary>
    public static BundleItemType? TypeOf(string kind) =>
        kind switch
        {
            "data" => BundleItemType.DATA,
            "voice" => BundleItemType.VOICE,
            "sms" => BundleItemType.SMS,
            _ => null,
        };

    /// <summary>With the figures as they were received, and a word in place of -1.</summary>
    public Gauge Showing(Bucket bucket, SplashReader texts)
    {
        var left = bucket.Remaining;
        var total = bucket.Total;
        var noLimit = NoLimit(texts);
        return this with
        {
            Fill = bucket.Fill ?? 0,
            HasBar = bucket.Fill != null,
            Amount = left.IsUnlimited ? noLimit : Grouped(left.Amount),
            Unit = left.IsUnlimited ? "" : left.Unit,
            Total =
                total.IsUnlimited && left.IsUnlimited
                    ? ""
                    : $"{texts.getStringFromSplash("detailedBalance", "detailed_balance_dashboard")} {(total.IsUnlimited ? noLimit : $"{Grouped(total.Amount)} {total.Unit}")}".TrimEnd(),
        };
    }

    // The unit often stands in an element of its own, so the text alone does not show that it is an amount.
    static string Grouped(string amount) => Amounts.Grouped(amount) ?? amount;

    public static string NoLimit(SplashReader texts) => texts.getStringFromSplash("balance", "balance_no_limit_bucket");
}
