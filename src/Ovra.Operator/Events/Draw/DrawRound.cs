namespace Ovra.Operator.Events.Draw;

/// <summary>Two weeks of the ticket draw as one customer has them. When a round ends, the next one begins.</summary>
sealed class DrawRound
{
    public const int Days = 14,
        Tiers = 3,
        WelcomeTickets = 25;

    /// <summary>How the years with the operator, on the round's first day, multiply the tickets.</summary>
    public static readonly (int Years, int Times)[] Benefits = [(1, 2), (5, 3), (7, 5)];

    static readonly Gift[] Gifts =
    [
        new("data", 100),
        new("minutes", 10),
        new("kcoins", 5),
        new("sms", 20),
        new("data", 150),
        new("ticket", 0),
        new("data", 250),
    ];

    readonly Customer customer;

    public DrawRound(Customer customer, DateOnly today)
    {
        this.customer = customer;
        Today = (today.DayNumber + 3) % Days + 1;
        var first = today.AddDays(1 - Today);
        if (customer.Draw?.FirstDay != first)
            customer.Draw = new(first) { Tickets = WelcomeTickets };
        Entry = customer.Draw;
    }

    /// <summary>Counted from 1.</summary>
    public int Today { get; }
    public DrawEntry Entry { get; }
    public bool IsTodayTaken => Entry.GiftDays.Contains(Today);
    public DateTime DrawnAt => Entry.FirstDay.AddDays(Days - 1).ToDateTime(new(23, 59));

    /// <summary>1 for everybody, 2 with a main bundle, 3 with a monthly plan.</summary>
    public int Tier =>
        !customer.IsSubscriber ? 1
        : !customer.HasCredit ? 3
        : customer.Bundles.Any(b => b.Family == "main") ? 2
        : 1;

    public int Multiplier =>
        Benefits
            .LastOrDefault(b => customer.IsSubscriber && customer.MemberSince?.AddYears(b.Years) <= Entry.FirstDay, (Years: 0, Times: 1))
            .Times;

    public static string IdOf(int tier, int day) => $"EV-DRAW-{tier}-{day}";

    /// <summary>A guest has no line to put units on, and gets tickets only.</summary>
    public Gift GiftOf(int tier, int day) =>
        customer.IsSubscriber && Gifts[(day - 1) % Gifts.Length] is var gift ? gift with { Amount = gift.Amount * tier } : new("ticket", 0);

    public int TicketsOf(int tier, int day) => tier * (GiftOf(tier, day).Kind == "ticket" ? 15 : 5);

    public string StatusOf(int tier, int day) =>
        day > Today ? "pendingActive"
        : day < Today ? "terminated"
        : tier != Tier ? "suspended"
        : !IsTodayTaken ? "active"
        : customer.IsSubscriber ? "pendingTerminate"
        : "terminated";
}
