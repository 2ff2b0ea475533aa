namespace Ovra.Values;

/// <summary>What kind of contract a number has, and what follows from it. Unknown and missing kinds count as prepaid.</summary>
public sealed record Line
{
    public static Line Prepaid { get; } = new();
    public static Line Postpaid { get; } = new() { HasBill = true, HasCredit = false };
    public static Line Hybrid { get; } = new() { HasBill = true };

    /// <param name="classOfService">As the sign-in names it.</param>
    public static Line Of(string classOfService) =>
        classOfService.ToLowerInvariant() switch
        {
            "postpaid" or "cosppostpaid" => Postpaid,
            "hybrid" => Hybrid,
            _ => Prepaid,
        };

    /// <summary>The operator sends a bill for it.</summary>
    public bool HasBill { get; private init; }

    /// <summary>There is money on it, which top-ups raise.</summary>
    public bool HasCredit { get; private init; } = true;

    /// <summary>What is bought may go on the bill or be taken from the credit.</summary>
    public bool ChoosesHowToPay => HasBill && HasCredit;
}
