namespace Ovra.Operator;

public sealed partial class Customer
{
    /// <summary>In the loyalty programme: "PreActive" until the welcome gift has been opened, then "Active".</summary>
    public string LoyaltyStatus { get; set; } = "Active";
}
