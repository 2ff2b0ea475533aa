namespace Ovra.Operator.Loyalty;

/// <summary>Something to get for coins: a partner's code, unless it is a promotion or has units for the line.</summary>
/// <param name="Days">How long its code is good, or its units.</param>
sealed record Reward(string Key, string Category, string Partner, Words Name, Words Note, int Price, int Days)
{
    public string Id => "reward-" + Key;

    /// <summary>How many codes a promotion has in all; 0 for anything else.</summary>
    public int Codes { get; init; }
    public int Mb { get; init; }
    public int Minutes { get; init; }

    /// <summary>Somebody who is no subscriber gets it too, and for free: they have no way to earn coins.</summary>
    public bool IsForGuests { get; init; }

    /// <summary>It cannot be bought: only its winner sees it.</summary>
    public bool IsPrize { get; init; }

    public bool HasUnits => Mb > 0 || Minutes > 0;

    /// <summary>A code that is given now is good to the end of its last day, since that day is all that its card names.</summary>
    public DateTimeOffset CodeEnds(TimeProvider time)
    {
        var end = time.GetLocalNow().Date.AddDays(Days + 1).AddTicks(-1);
        return new(end, time.LocalTimeZone.GetUtcOffset(end));
    }
}

/// <summary>The catalogue of the rewards shop.</summary>
static class Rewards
{
    public static readonly (string Id, Words Name)[] Categories =
    [
        ("food", new("Ushqim", "Food")),
        ("line", new("Internet", "Data")),
        ("fun", new("Argëtim", "Fun")),
        ("music", new("Muzikë", "Music")),
        ("books", new("Libra", "Books")),
        ("tech", new("Teknologji", "Tech")),
    ];

    public static readonly Reward Gift = new(
        "gift",
        "line",
        "Korvanet",
        new("1 GB internet", "1 GB of data"),
        new("Dhuratë mirëseardhjeje", "Welcome gift"),
        0,
        7
    )
    {
        Mb = 1024,
    };

    public static readonly Reward[] All =
    [
        new("coffee", "food", "Kafe Mali", new("Kafe falas", "Free coffee"), new("Çdo madhësi", "Any size"), 80, 7) { IsForGuests = true },
        new("500mb", "line", "Korvanet", new("500 MB", "500 MB"), new("Për 24 orë", "For 24 hours"), 40, 1) { Mb = 500 },
        new("cinema", "fun", "Kino Hëna", new("2 për 1", "2 for 1"), new("E hënë – e enjte", "Monday to Thursday"), 150, 7),
        new("slice", "food", "Pica Rrota", new("Një fetë nga ne", "A slice on us"), new("Me çdo pije", "With any drink"), 60, 7)
        {
            IsForGuests = true,
        },
        new("music", "music", "Zëri", new("1 muaj muzikë", "A month free"), new("Pa reklama", "Music without ads"), 100, 7) { Codes = 40 },
        new("book", "books", "Libraria", new("20% ulje", "20% off"), new("Për çdo libër", "On any book"), 50, 7) { IsForGuests = true },
        new("minutes", "line", "Korvanet", new("60 minuta", "60 minutes"), new("Çdo rrjet, 3 ditë", "Any network, 3 days"), 30, 3)
        {
            Minutes = 60,
        },
        new("cake", "food", "Kafe Mali", new("Tortë falas", "Free cake"), new("Një copë, me kafen", "A piece with coffee"), 70, 7),
        new("arcade", "fun", "Arena 8", new("1 orë lojë", "An hour of play"), new("Për dy lojtarë", "For two players"), 120, 7)
        {
            Codes = 25,
        },
        new("2gb", "line", "Korvanet", new("2 GB", "2 GB"), new("Për 7 ditë", "For 7 days"), 140, 7) { Mb = 2048 },
        new("concert", "music", "Zëri", new("Biletë koncerti", "Gig ticket"), new("Netët e Zërit", "Zëri Nights"), 400, 7),
        new("speaker", "tech", "Tekno Pika", new("30% ulje", "30% off"), new("Për altoparlantët", "On speakers"), 200, 7) { Codes = 12 },
        new("watch", "tech", "Tekno Pika", new("15% ulje", "15% off"), new("Për orët smart", "On smart watches"), 90, 7),
        new("headphones", "tech", "Tekno Pika", new("Kufje pa tel", "Headphones"), new("Nga rrota e fatit", "From the wheel"), 0, 7)
        {
            IsPrize = true,
        },
    ];
}
