using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Values;

namespace Ovra.Loyalty;

/// <summary>A customer's account in the loyalty programme, as it is read by phone number.</summary>
public sealed class LoyaltyAccount(Json record)
{
    /// <summary>For a screen that only shows the account: its other requests tell of a refusal and renew the sign-in.</summary>
    public static Handling Reading { get; } =
        new()
        {
            ExplainsRefusal = false,
            ReportsRefusal = false,
            Renews = Renewal.Never,
        };

    /// <summary>"PreActive" until the welcome gift has been opened, then "Active".</summary>
    public string status => record["status"];
    public string Coins => TextHelperTools.getPriceInCommaSeparated(record["details"]["balance"][0]["amount"]["value"]);

    /// <summary>The day of joining, "dd-MM-yyyy"; "" when the record does not tell.</summary>
    public string FirstRegistered => GeneralFunctions.getStringFromCharacteristicsValueForObject(record, "firstCall");

    /// <summary>A postpaid account is closed when its balance is null; one that does not mention a balance shows its coins.</summary>
    public bool HidesCoins(Line line) => !line.HasCredit && record["details"]["loyaltyAccountBalance"]["value"].Kind == JsonKind.Null;
}
