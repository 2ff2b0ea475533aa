namespace Ovra.Operator.Bundles;

/// <summary>What the bundle shop sells.</summary>
static class Catalogue
{
    const int Gb = 1024;

    public static Words PassName { get; } = new("Rrjete sociale", "Social media");

    /// <summary>By category.</summary>
    public static Dictionary<string, Package[]> Packages { get; } =
        new()
        {
            ["kuvo_min_sms_weekly"] =
            [
                Talk("W", 100, 50, 100),
                Talk("W", 250, 100, 150),
                Talk("W", 500, 200, 250),
                Talk("W", 800, 300, 350),
            ],
            ["kuvo_internet_weekly"] = [Surf("W", 2, 150), Surf("W", 5, 300), Surf("W", 10, 450), Surf("W", 15, 550, hasPass: true)],
            ["kuvo_min_sms_monthly"] =
            [
                Talk("M", 200, 100, 250),
                Talk("M", 500, 200, 350),
                Talk("M", 1000, 500, 500),
                Talk("M", 2000, 1000, 700),
            ],
            ["kuvo_internet_monthly"] =
            [
                Surf("M", 5, 350),
                Surf("M", 10, 500),
                Surf("M", 20, 800, hasPass: true),
                Surf("M", 40, 1100, hasPass: true),
            ],
        };

    public static Pair[] Pairs { get; } =
    [
        .. from period in (string[])["weekly", "monthly"]
        from talk in Packages["kuvo_min_sms_" + period]
        from surf in Packages["kuvo_internet_" + period]
        select new Pair(talk, surf, Combine(talk, surf, period)),
    ];

    public static Product[] Heroes { get; } =
    [
        Hero("HERO-SUMMER", new("Paketa e verës", "Summer bundle"), 900, days: 30, gb: 20, minutes: 500, sms: 200, hasPass: true) with
        {
            OriginalPrice = 1100,
        },
        Hero(
            "HERO-STUDENT",
            new("Paketa mujore e studentit", "Monthly student bundle"),
            600,
            days: 30,
            gb: 12,
            minutes: 300,
            sms: 100,
            hasPass: false
        ),
        Hero("HERO-MAX", new("Ovra Max", "Ovra Max"), 1500, days: 30, gb: 50, minutes: Allowance.Unlimited, sms: 1000, hasPass: true),
        Hero("HERO-SOCIAL", new("Paketa sociale", "Social bundle"), 700, days: 30, gb: 15, minutes: 200, sms: 100, hasPass: true),
        Hero("HERO-FILM", new("Paketa e filmave", "Film bundle"), 1200, days: 30, gb: 35, minutes: 300, sms: 100, hasPass: true),
        Hero("HERO-PLUS", new("Ovra Plus", "Ovra Plus"), 1000, days: 30, gb: 25, minutes: 1000, sms: 300, hasPass: false),
        Hero("HERO-MINI", new("Ovra Mini", "Ovra Mini"), 400, days: 30, gb: 5, minutes: 150, sms: 50, hasPass: false),
        Hero("HERO-FORTNIGHT", new("Paketa dyjavore", "Two-week bundle"), 450, days: 14, gb: 8, minutes: 250, sms: 100, hasPass: false),
        Hero("HERO-WEEK", new("Paketa e javës", "Weekly bundle"), 300, days: 7, gb: 4, minutes: 150, sms: 50, hasPass: false),
        Hero("HERO-WEEKEND", new("Paketa e fundjavës", "Weekend bundle"), 200, days: 3, gb: 3, minutes: 50, sms: 20, hasPass: false),
    ];

    /// <summary>A larger main bundle for lines that pay for one already.</summary>
    public static Product Upgrade { get; } =
        new("HERO-CVM-30", new("Ovra 30", "Ovra 30"), "cvm", 800, Days: 30)
        {
            Family = Product.Main,
            OriginalPrice = 1300,
            DataMb = 30 * Gb,
            Minutes = 1000,
            Desc = new("Vetëm për ty: 30 GB dhe 1000 minuta për 30 ditë", "Just for you: 30 GB and 1000 minutes for 30 days"),
        };

    /// <summary>For lines that run low. Nobody is asked about a conflict before buying it, so it goes with every other bundle.</summary>
    public static Product Special { get; } =
        new("KUVO-SPECIAL-10", new("Oferta jote 10 GB", "Your 10 GB offer"), "cvm", 600, Days: 30)
        {
            OriginalPrice = 800,
            DataMb = 12 * Gb,
            Minutes = 500,
            Sms = 200,
            Desc = new("10 GB + 2 GB dhuratë, 200 ALL më lirë", "10 GB + 2 GB free, 200 ALL off"),
            Lines =
            [
                Line.Data(10 * Gb) with
                {
                    Kind = "vmDec",
                },
                Line.Minutes(500),
                Line.Sms(200),
                Line.Data(2 * Gb, new("Internet shtesë", "Extra data")) with
                {
                    Kind = "bonus",
                    Id = "internetbonus",
                },
            ],
        };

    public static Product? Find(string id) =>
        Pairs.Select(p => p.Product).Concat(Heroes).Append(Upgrade).Append(Special).FirstOrDefault(p => p.Id == id);

    static Package Talk(string period, int minutes, int sms, decimal price) =>
        new($"KUVO-MIN-{minutes}-{period}", $"{minutes} min", new($"dhe {sms} SMS", $"and {sms} SMS"), price)
        {
            Minutes = minutes,
            Sms = sms,
        };

    static Package Surf(string period, int gb, decimal price, bool hasPass = false) =>
        new(
            $"KUVO-GB-{gb}-{period}",
            $"{gb} GB",
            period == "W" ? new("për 7 ditë", "for 7 days") : new("për 30 ditë", "for 30 days"),
            price
        )
        {
            Gb = gb,
            HasPass = hasPass,
        };

    static Product Combine(Package talk, Package surf, string period)
    {
        var weekly = period == "weekly";
        var name = $"{surf.Name} + {talk.Name}";
        return new(
            $"KUVO-{talk.Minutes}-{surf.Gb}-{(weekly ? "W" : "M")}",
            new($"Paketa jote {name}", $"Your bundle {name}"),
            "kuvo_" + period,
            talk.Price + surf.Price,
            weekly ? 7 : 30
        )
        {
            Family = Product.Main,
            DataMb = surf.Gb * Gb,
            Minutes = talk.Minutes,
            Sms = talk.Sms,
            HasPass = surf.HasPass,
            Lines =
            [
                // The home screen passes over the first line of this kind.
                new("vmDeck", "package", new("Paketa", "Bundle"), weekly ? new("Javore", "Weekly") : new("Mujore", "Monthly")),
                Line.Data(surf.Gb * Gb),
                Line.Minutes(talk.Minutes),
                Line.Sms(talk.Sms),
                .. surf.HasPass ? [Line.Pass] : (Line[])[],
            ],
        };
    }

    static Product Hero(string id, Words name, decimal price, int days, int gb, int minutes, int sms, bool hasPass) =>
        new(id, name, "kuvo_hero", price, days)
        {
            Family = Product.Main,
            DataMb = gb * Gb,
            Minutes = minutes,
            Sms = sms,
            HasPass = hasPass,
            Lines =
            [
                Line.Data(gb * Gb),
                minutes == Allowance.Unlimited
                    ? Line.Unlimited("tmDec", new("Thirrje brenda rrjetit Korvanet", "Calls within the Korvanet network"))
                    : new("tmDec", "minutes", new("Drejt çdo rrjeti", "To any network"), new($"{minutes} minuta", $"{minutes} minutes")),
                new("i", "sms", new("Brenda Shqipërisë", "Within Albania"), Line.Both($"{sms} SMS")),
                .. hasPass ? [Line.Pass] : (Line[])[],
            ],
        };
}

/// <summary>Half of a bundle that a customer builds: minutes and SMS, or internet.</summary>
sealed record Package(string Id, string Name, Words Desc, decimal Price)
{
    public int Minutes { get; init; }
    public int Sms { get; init; }
    public int Gb { get; init; }
    public bool HasPass { get; init; }
}

sealed record Pair(Package Talk, Package Surf, Product Product)
{
    public bool Holds(string packageId) => Talk.Id == packageId || Surf.Id == packageId;
}
