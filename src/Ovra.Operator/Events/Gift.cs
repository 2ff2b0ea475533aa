namespace Ovra.Operator.Events;

/// <summary>What a campaign puts on a line.</summary>
/// <param name="Kind">"data" in MB, "minutes", "sms" or "kcoins"; a "ticket" puts nothing there.</param>
sealed record Gift(string Kind, int Amount)
{
    public Words Name =>
        Kind switch
        {
            "data" => Amount % 1024 == 0 ? Both($"{Amount / 1024} GB") : Both($"{Amount} MB"),
            "minutes" => Both($"{Amount} min"),
            "sms" => Both($"{Amount} SMS"),
            "kcoins" => Both($"{Amount} KCoins"),
            _ => new("Bileta", "Tickets"),
        };

    static Words Both(string text) => new(text, text);

    /// <summary>Units last a week, as a bundle that is named after the campaign.</summary>
    public void GiveTo(Customer customer, Words campaign, DateTimeOffset now)
    {
        Allowance? Of(string kind) => Kind == kind ? new(Amount) : null;
        if (Kind == "kcoins")
            customer.Earn(Amount, campaign, now);
        else if (Kind != "ticket")
            customer.Bundles.Add(
                new($"EV-GIFT-{Guid.NewGuid():N}", campaign, now.AddDays(7))
                {
                    DataMb = Of("data"),
                    Minutes = Of("minutes"),
                    Sms = Of("sms"),
                }
            );
    }
}
