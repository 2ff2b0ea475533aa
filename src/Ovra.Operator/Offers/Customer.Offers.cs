namespace Ovra.Operator;

public sealed partial class Customer
{
    /// <summary>What the line owes for offers taken on loan, fees included.</summary>
    public decimal Loan { get; set; }

    /// <summary>The bonuses taken with the running bundle, or in this month of a tariff; one entry for each time.</summary>
    public List<string> BonusesTaken { get; set; } = [];

    /// <summary>Which bundle or month that is.</summary>
    public string BonusRound { get; set; } = "";

    /// <summary>When each allowance of the spare tyre was last taken.</summary>
    public Dictionary<string, DateTimeOffset> SpareTyres { get; set; } = [];
    public HashSet<string> FavouriteDeals { get; set; } = [];

    /// <summary>Buys with borrowed money: the credit stays as it is, and the activity tells why.</summary>
    public void Borrow(decimal price, Words what, DateTimeOffset now)
    {
        Loan += price;
        Activities.Add(new(now, Activity.Loan, new("Hua", "Loan"), price, "ALL"));
        Activities.Add(new(now, Activity.Purchase, what, -price, "ALL"));
    }

    /// <summary>Money paid in: it settles the loan first.</summary>
    public void TopUp(decimal amount)
    {
        var repaid = Math.Min(Loan, amount);
        Loan -= repaid;
        Credit += amount - repaid;
    }
}
