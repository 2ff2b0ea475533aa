/*
 * Defines what can be bought and the figures that follow from it. PortfolioDesk picks from Offers
 * what a line may have, charges for it and turns its amounts into a bundle, while PortfolioRecord
 * writes it for the wire. Category steers both: it decides who sees an offer, how it can be paid,
 * which text describes it and, through Family, what it replaces. The table is fixed, and
 * customers' state is kept elsewhere.
 */
namespace Ovra.Operator.Offers;

/// <param name="Category">"Extra", "bundle", "ovra_bites" or "unlimited".</param>
sealed record PortfolioOffer(string Id, string Category, Words Name, Words About, int Price, int Days)
{
    /// <summary>
    /// Megabytes, where 0 means that the offer has no data and Allowance.Unlimited is a marker
    /// rather than a size. PortfolioDesk stores a 0 as no allowance at all, and the same goes for
    /// minutes and texts.
    /// </summary>
    public int Mb { get; init; }
    public int Minutes { get; init; }
    public int Sms { get; init; }
    public bool IsPersonal { get; init; }

    /// <summary>How often a bonus can be taken with one bundle; 0 for everything else.</summary>
    public int Uses { get; init; }

    /// <summary>
    /// A tenth of the price in whole ALL, rounded down by integer division: 350 gives 35. The
    /// prices below are multiples of ten, so nothing is lost.
    /// </summary>
    public int LoanFee => Price / 10;
    /// <summary>
    /// A new bundle takes the place of running ones of the same family. The empty family replaces
    /// nothing, so extras and bites pile up beside the rest.
    /// </summary>
    public string Family =>
        Category switch
        {
            "bundle" => "main",
            "unlimited" => "unlimited",
            _ => "",
        };
}

/// <summary>Everything that the portfolio sells.</summary>
static class Portfolio
{
    /// <summary>
    /// Counted in megabytes, so 15 * Gb is 15360. PortfolioRecord divides by the same 1024 to show
    /// gigabytes.
    /// </summary>
    const int Gb = 1024;

    /// <summary>
    /// Ids must be unique, as an order finds its offer by the first match. Clients see the offers
    /// in this order, split into personal and standard ones.
    /// </summary>
    public static readonly PortfolioOffer[] Offers =
    [
        Bonus("DATA", new("500 MB bonus", "500 MB bonus"), uses: 3) with
        {
            Mb = 500,
        },
        Bonus("CALLS", new("50 minuta bonus", "50 bonus minutes"), uses: 2) with
        {
            Minutes = 50,
        },
        new(
            "PF-REFILL",
            "Extra",
            new("Rimbush 2 GB", "Refill 2 GB"),
            new("Po të mbaron interneti? Rimbushe.", "Running low on data? Fill it up."),
            150,
            7
        )
        {
            Mb = 2 * Gb,
            IsPersonal = true,
        },
        new(
            "PF-FOR-YOU",
            "bundle",
            new("Ovra Jote", "Your Ovra"),
            new("Me 600 minuta dhe 200 SMS", "With 600 minutes and 200 SMS"),
            800,
            30
        )
        {
            Mb = 15 * Gb,
            Minutes = 600,
            Sms = 200,
            IsPersonal = true,
        },
        new("PF-WEEK", "bundle", new("Ovra Javore", "Ovra Week"), new("Gjithçka për një javë.", "Everything for one week."), 350, 7)
        {
            Mb = 4 * Gb,
            Minutes = 200,
            Sms = 50,
        },
        new("PF-TALK", "bundle", new("Ovra Bisedë", "Ovra Talk"), new("Për ata që flasin shumë.", "For those who talk a lot."), 700, 30)
        {
            Mb = 6 * Gb,
            Minutes = 1500,
            Sms = 300,
        },
        new(
            "PF-MAX",
            "bundle",
            new("Ovra Super", "Ovra Super"),
            new("Një muaj pa e parë numëruesin.", "A month without watching the meter."),
            1400,
            30
        )
        {
            Mb = 40 * Gb,
            Minutes = 1000,
            Sms = 500,
        },
        new("PF-BITE-DAY", "ovra_bites", new("Sot", "Today"), new("Internet për ditën.", "Data for the day."), 100, 1) { Mb = Gb },
        new("PF-BITE-WEEKEND", "ovra_bites", new("Fundjava", "Weekend"), new("Internet për fundjavën.", "Data for the weekend."), 200, 3)
        {
            Mb = 3 * Gb,
        },
        new("PF-BITE-CALLS", "ovra_bites", new("Muhabet", "Chatter"), new("Minuta drejt çdo rrjeti.", "Minutes to every network."), 80, 3)
        {
            Minutes = 100,
        },
        new("PF-BITE-SMS", "ovra_bites", new("Mesazhe", "Texts"), new("SMS brenda Shqipërisë.", "SMS within Albania."), 50, 7)
        {
            Sms = 100,
        },
        new(
            "PF-ADD-DATA",
            "ovra_bites",
            new("Shtesë interneti", "Extra data"),
            new("Shtohet mbi paketën tënde.", "On top of your bundle."),
            400,
            30
        )
        {
            Mb = 5 * Gb,
        },
        new(
            "PF-ADD-CALLS",
            "ovra_bites",
            new("Shtesë minutash", "Extra minutes"),
            new("Shtohet mbi paketën tënde.", "On top of your bundle."),
            250,
            30
        )
        {
            Minutes = 300,
        },
        Unlimited(1, 150),
        Unlimited(2, 270),
        Unlimited(3, 380),
        Unlimited(5, 550),
        Unlimited(7, 700),
    ];

    /// <summary>
    /// The price of 0 means that no money moves when a bonus is taken. The caller adds the amount
    /// by "with", and it should be data or minutes but not both: a bundle with both would begin a
    /// new round of bonuses.
    /// </summary>
    static PortfolioOffer Bonus(string id, Words name, int uses) =>
        new("PF-BONUS-" + id, "Extra", name, new("Dhuratë nga ne, bashkë me paketën.", "A gift from us that comes with your bundle."), 0, 1)
        {
            IsPersonal = true,
            Uses = uses,
        };

    /// <summary>
    /// The length is part of the id, so there can be one offer for each number of days. With no
    /// minutes in it, such a bundle does not open a round of bonuses.
    /// </summary>
    static PortfolioOffer Unlimited(int days, int price) =>
        new(
            $"PF-UNLIMITED-{days}",
            "unlimited",
            new($"Internet pa limit, {days} ditë", $"Unlimited data, {days} {(days == 1 ? "day" : "days")}"),
            new("Internet pa limit, me shpejtësi të plotë.", "Data without a limit, at full speed."),
            price,
            days
        )
        {
            Mb = Allowance.Unlimited,
        };
}
