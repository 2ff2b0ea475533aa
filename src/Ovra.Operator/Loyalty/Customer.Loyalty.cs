namespace Ovra.Operator;

public sealed partial class Customer
{
    /// <summary>In the loyalty programme: "PreActive" until the welcome gift has been opened, then "Active".</summary>
    public string LoyaltyStatus { get; set; } = "Active";

    /// <summary>KCoins. They change through <see cref="Earn"/> and <see cref="Spend"/>, so that the history tells why.</summary>
    public int Coins { get; set; }
    public List<CoinMove> CoinHistory { get; set; } = [];

    public void Earn(int coins, Words what, DateTimeOffset now)
    {
        Coins += coins;
        CoinHistory.Add(new(now, what, coins));
    }

    /// <summary>False, and nothing changes, when there are too few.</summary>
    public bool Spend(int coins, Words what, DateTimeOffset now)
    {
        if (coins < 0 || coins > Coins)
            return false;
        Earn(-coins, what, now);
        return true;
    }
}

/// <param name="Coins">Below zero for coins that were spent.</param>
public sealed record CoinMove(DateTimeOffset At, Words What, int Coins);
