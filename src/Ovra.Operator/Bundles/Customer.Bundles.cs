namespace Ovra.Operator;

public sealed partial class Customer
{
    /// <summary>Every coupon that the line has been given, the spent ones too.</summary>
    public List<BundleCoupon> Coupons { get; set; } = [];

    /// <summary>The first day of the last month for which it has had its coupons.</summary>
    public DateOnly CouponsGiven { get; set; }

    /// <summary>The id of the pair of packages that the customer has saved; "" for none.</summary>
    public string SavedPair { get; set; } = "";
}

/// <summary>A discount on one bundle.</summary>
/// <param name="Discount">In lekë, or in per cent.</param>
public sealed record BundleCoupon(string Code, Words Name, int Discount, bool IsPercent, DateTimeOffset Until)
{
    /// <summary>"presented" until it is "redeemed" or "cancelled".</summary>
    public string Status { get; set; } = "presented";

    /// <summary>It is good to the end of its last day, since that day is all that its card names.</summary>
    public string StatusOn(DateOnly today) => Status == "presented" && DateOnly.FromDateTime(Until.DateTime) < today ? "expired" : Status;

    public decimal Reduce(decimal price) => Math.Max(0, price - (IsPercent ? Math.Round(price * Discount / 100) : Discount));
}
