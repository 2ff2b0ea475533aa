using Ovra.Engine;
using Ovra.Values;

namespace Ovra.Loyalty;

/// <summary>Whether a customer may use KCoins.</summary>
public static class CoinEligibility
{
    /// <param name="account">The customer's loyalty account of the game kind.</param>
    public static bool Of(Line line, Json account)
    {
        if (line.HasCredit)
            return true;
        // Any amount counts, also none; only an account without an amount is closed.
        var balance = account["details"]["loyaltyAccountBalance"]["value"].Text;
        return bool.TryParse(balance, out var open) ? open : balance != "";
    }
}
