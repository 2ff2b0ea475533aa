namespace Ovra.Operator;

public sealed partial class Customer
{
    /// <summary>What friends sign up with; "" until the customer asks for it.</summary>
    public string InviteCode { get; set; } = "";

    /// <summary>The number whose code this customer signed up with; "" for none.</summary>
    public string InvitedBy { get; set; } = "";
    public DateTimeOffset InvitedAt { get; set; }
}
