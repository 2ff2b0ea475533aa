using Ovra.Engine;

namespace Ovra.Events.Draw;

/// <summary>One day's gift in one tier of the ticket draw.</summary>
public sealed class DailyGiftElementLogic(Json product)
{
    /// <summary>To be taken, a later day, a past day, blocked, taken today.</summary>
    public enum DailyGiftStatus
    {
        active,
        pendingActive,
        terminated,
        suspended,
        pendingTerminate,
    }

    public Json jsonObjectData => product;

    public string Id => product["id"];
    public string Status => product["status"];
    public string ProductName => product["name"];
    public bool IsToday => Characteristic("isToday")["name"].Truth;
    public string TypeOfProduct => Characteristic("type")["name"];
    public string TicketsAmount => Characteristic("tickets")["name"];
    public string OnClickText => Characteristic("onClick")["name"];

    /// <summary>The extra tickets that can be bought once the gift is taken.</summary>
    public Json Uplift => Characteristic("uplift");

    /// <summary>They can be ordered, and there is a price to show.</summary>
    public bool HasUplift => Uplift["name"] != "" && Uplift["@type"] != "";

    Json Characteristic(string id) => product["productCharacteristic"].LastOrDefault(c => c["id"] == id) ?? Json.Missing;

    /// <summary>What is not spelt exactly like a status counts as active.</summary>
    public DailyGiftStatus getDailyGiftStatus() => Enum.GetValues<DailyGiftStatus>().FirstOrDefault(s => s.ToString() == Status);

    public bool isDailyGiftForFreeActivation() => IsToday && getDailyGiftStatus() == DailyGiftStatus.active;

    public bool isDailyGiftForPaidActivation() => IsToday && getDailyGiftStatus() == DailyGiftStatus.pendingTerminate;
}
