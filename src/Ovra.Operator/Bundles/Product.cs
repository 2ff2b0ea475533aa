namespace Ovra.Operator.Bundles;

/// <summary>A bundle that is for sale.</summary>
sealed record Product(string Id, Words Name, string Category, decimal Price, int Days)
{
    /// <summary>A line has one of these at a time.</summary>
    public const string Main = "main";

    public string Family { get; init; } = "";
    public decimal? OriginalPrice { get; init; }
    public Words Desc { get; init; } = new($"për {Days} ditë", Days == 1 ? "for 1 day" : $"for {Days} days");
    public int DataMb { get; init; }
    public int Minutes { get; init; }
    public int Sms { get; init; }

    /// <summary>Social networks do not use up its data.</summary>
    public bool HasPass { get; init; }

    /// <summary>What it contains, as customers read it.</summary>
    public Line[] Lines { get; init; } = [];

    public Bundle Start(DateTimeOffset now)
    {
        static Allowance? Of(int amount) => amount == 0 ? null : new(amount);
        return new(Id, Name, now.AddDays(Days))
        {
            Family = Family,
            DataMb = Of(DataMb),
            Minutes = Of(Minutes),
            Sms = Of(Sms),
        };
    }

    /// <summary>The running bundle that it would replace.</summary>
    public Bundle? ConflictOn(Customer customer) => Family == "" ? null : customer.Bundles.Find(b => b.Family == Family);
}

/// <param name="Kind">Picks the icon: "vmDeck" data, "tmDec" minutes, "i" SMS.</param>
sealed record Line(string Kind, string Id, Words Name, Words Amount)
{
    public static Line Data(int mb, Words? name = null) =>
        new("vmDeck", "internet", name ?? new("Internet", "Data"), Both(mb < 1024 ? $"{mb} MB" : $"{mb / 1024} GB"));

    public static Line Minutes(int minutes) => new("tmDec", "minutes", new("Minuta", "Minutes"), Both($"{minutes}"));

    public static Line Sms(int sms) => new("i", "sms", Both("SMS"), Both($"{sms}"));

    public static Line Unlimited(string kind, Words name) => new(kind, "unlimited", name, Both("unlimited"));

    public static Line Pass => Unlimited("pass", Catalogue.PassName);

    public static Words Both(string text) => new(text, text);
}
