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

    public string StatusAt(DateTimeOffset now) => Status == "presented" && Until <= now ? "expired" : Status;

    public decimal Reduce(decimal price) => Math.Max(0, price - (IsPercent ? Math.Round(price * Discount / 100) : Discount));
}
