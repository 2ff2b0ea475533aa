namespace Ovra.Operator;

public sealed partial class Customer
{
    /// <summary>Calls, top-ups and what was paid from the credit, oldest first. What goes on a bill stands there.</summary>
    public List<Activity> Activities { get; set; } = [];

    /// <summary>Oldest first.</summary>
    public List<Bill> Bills { get; set; } = [];

    /// <summary>The top-ups that this customer has paid for, whoever got them.</summary>
    public List<TopUp> TopUps { get; set; } = [];

    /// <summary>The customer's id at the card processor; "" until the app has registered one.</summary>
    public string WalletId { get; set; } = "";
    public List<DateTimeOffset> MysteryBoxes { get; set; } = [];
}

public sealed record Activity(DateTimeOffset At, string Domain, Words What, decimal Amount, string Unit)
{
    public const string Purchase = "purchase",
        TopUp = "topup",
        Loan = "soscredit",
        Call = "voice",
        Data = "wifi";
}

/// <param name="Month">Its first day.</param>
public sealed record Bill(DateTimeOffset Month, List<Charge> Charges);

public sealed record TopUp(DateTimeOffset At, string Number, decimal Amount);

public sealed class Wallet
{
    public List<Card> Cards { get; set; } = [];
    public string DefaultCard { get; set; } = "";
}

/// <summary>All that is kept of a payment card: its number is not.</summary>
/// <param name="Masked">The first six and the last four digits.</param>
public sealed record Card(string Id, string Type, string Masked, int Month, int Year);
