namespace Ovra.Operator;

public sealed partial class Customer
{
    /// <summary>The day of joining the loyalty programme; null until the line first asks for its account.</summary>
    public DateOnly? MemberSince { get; set; }

    /// <summary>Categories of rewards, which come first in the shop.</summary>
    public List<string> Interests { get; set; } = [];
    public List<string> FavouriteRewards { get; set; } = [];
    public List<RewardCode> RewardCodes { get; set; } = [];
    public List<string> StartedTasks { get; set; } = [];
    public List<string> ClaimedTasks { get; set; } = [];

    /// <summary>Coins that went to friends, and below zero those that came from them.</summary>
    public List<CoinGift> CoinGifts { get; set; } = [];

    /// <summary>A postpaid line gets none for what it pays or does.</summary>
    internal bool CollectsCoins => HasCredit;

    /// <summary>Its account opens with the first coins that it is paid, wins or is given.</summary>
    internal bool HoldsCoins => CollectsCoins || CoinHistory.Count > 0;

    /// <summary>For each full 100 ALL, more with the years in the programme, as the rewards' table promises.</summary>
    internal void EarnForTopUp(decimal amount, DateTimeOffset now) => EarnByTenure(amount, 1, new("Mbushje", "Top-up"), now);

    internal void EarnForBundle(decimal price, Words name, DateTimeOffset now) => EarnByTenure(price, 2, name, now);

    void EarnByTenure(decimal paid, int least, Words what, DateTimeOffset now)
    {
        var days = DateOnly.FromDateTime(now.Date).DayNumber - MemberSince?.DayNumber;
        var coins =
            (int)(paid / 100)
            * (
                least
                + days switch
                {
                    >= 7 * 365 => 2,
                    >= 3 * 365 => 1,
                    _ => 0,
                }
            );
        if (coins > 0 && IsSubscriber && CollectsCoins)
            Earn(coins, what, now);
    }

    /// <summary>The code that the line holds for a reward, as long as it is good.</summary>
    internal RewardCode? CodeFor(string reward, DateTimeOffset now) => RewardCodes.Find(c => c.Reward == reward && c.Until > now);

    internal RewardCode GiveCode(string reward, TimeProvider time, bool isPaid = true)
    {
        var code = new RewardCode(
            reward,
            "OV" + System.Security.Cryptography.RandomNumberGenerator.GetString("234679CDFHKMNPRTX", 6),
            Loyalty.Rewards.All.First(r => r.Id == reward).CodeEnds(time)
        )
        {
            IsPaid = isPaid,
        };
        RewardCodes.Add(code);
        return code;
    }
}

public sealed record RewardCode(string Reward, string Code, DateTimeOffset Until)
{
    public DateTimeOffset Until { get; set; } = Until;

    /// <summary>A promotional code is only put aside until it is activated.</summary>
    public bool IsPaid { get; set; }
}

public sealed record CoinGift(DateTimeOffset At, int Coins);
