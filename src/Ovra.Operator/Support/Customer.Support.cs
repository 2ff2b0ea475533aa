namespace Ovra.Operator;

public sealed partial class Customer
{
    public List<Complaint> Complaints { get; set; } = [];
}

/// <summary>What a customer wrote to us.</summary>
public sealed record Complaint(string Subject, string Message, string Email, DateTimeOffset At);
