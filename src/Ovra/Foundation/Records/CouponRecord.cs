using Ovra.Engine;

namespace Ovra.Foundation.Records;

/// <summary>A payment voucher that the customer holds.</summary>
public sealed record CouponRecord(Json Record)
{
    /// <summary>The coupons of a reply; none when it is no list.</summary>
    public static IReadOnlyList<CouponRecord> List(Json reply) =>
        reply.Kind == JsonKind.Array ? [.. reply.Select(c => new CouponRecord(c))] : [];

    public string Name => Record["name"];

    /// <summary>One of the <see cref="CouponsStatuses"/>.</summary>
    public string Status => Record["status"];

    /// <summary>Shown, and sent as the voucher's id.</summary>
    public string Code => Record["details"]["voucherValue"]["value"];
    public string ValidUntil => Record["validityPeriod"]["toDate"]["date"];

    Json Benefit => Record["parts"]["specification"]["characteristicsValue"][0];
    public Json Discount => Benefit["value"];
    public string DiscountUnit => Benefit["type"];
}

public static class CouponsStatuses
{
    public const string generated = "generated",
        presented = "presented",
        redeemed = "redeemed",
        cancelled = "cancelled",
        expired = "expired";
}
