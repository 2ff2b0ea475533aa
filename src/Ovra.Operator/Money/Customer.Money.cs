using System.Text.Json.Serialization;

namespace Ovra.Operator;

public sealed partial class Customer
{
    /// <summary>In lekë.</summary>
    public decimal Credit { get; set; }

    /// <summary>Data that belongs to no bundle and does not run out with one: the tariff's own, and gifts.</summary>
    public int DataMb { get; set; }

    /// <summary>The bundles that run now.</summary>
    public List<Bundle> Bundles { get; set; } = [];

    /// <summary>What the next bill will list.</summary>
    public List<Charge> Unbilled { get; set; } = [];

    /// <summary>The day's box has been opened on this day.</summary>
    public DateOnly BoxOpened { get; set; }

    /// <summary>All the data that can be counted, in MB.</summary>
    [JsonIgnore]
    public int DataLeft => DataMb + Bundles.Sum(b => Math.Max(0, b.DataMb?.Left ?? 0));

    public Bundle? Bundle(string id) => Bundles.Find(b => b.Id == id);

    public bool CanPay(decimal price) => price >= 0 && IsSubscriber && (!HasCredit || Credit >= price);

    /// <summary>From the credit; a postpaid line with its next bill. False, and nothing changes, when it cannot.</summary>
    public bool Pay(decimal price, Words what, DateTimeOffset now)
    {
        if (!CanPay(price))
            return false;
        if (!HasCredit)
            Unbilled.Add(new(now, what, price));
        else
        {
            Credit -= price;
            if (price > 0)
                Activities.Add(new(now, Activity.Purchase, what, -price, "ALL"));
        }
        return true;
    }

    /// <summary>Takes data away, first what would run out soonest. False, and nothing changes, when there is too little.</summary>
    /// <param name="takenFrom">Notes how much came from which bundle, for <see cref="ReturnData"/>.</param>
    public bool TakeData(int mb, Dictionary<string, int>? takenFrom = null)
    {
        if (mb < 0 || mb > DataLeft)
            return false;
        foreach (var bundle in Bundles.Where(b => b.DataMb?.Left > 0).OrderBy(b => b.Until))
        {
            var part = Math.Min(mb, bundle.DataMb!.Left);
            bundle.DataMb.Used += part;
            mb -= part;
            if (part > 0)
                takenFrom?[bundle.Id] = takenFrom.GetValueOrDefault(bundle.Id) + part;
        }
        DataMb -= mb;
        return true;
    }

    /// <summary>Into the bundles that it came from, where they still run: else listing and withdrawing would make it last for ever.</summary>
    public void ReturnData(int mb, Dictionary<string, int> takenFrom)
    {
        foreach (var (id, taken) in takenFrom.ToList())
        {
            if (Bundle(id)?.DataMb is not { } data)
                continue;
            var back = Math.Min(mb, Math.Min(taken, data.Used));
            data.Used -= back;
            takenFrom[id] -= back;
            mb -= back;
        }
        DataMb += mb;
    }

    internal void EndBundles(DateTimeOffset now)
    {
        var plan = Bundle(Money.Plans.BundleId);
        Bundles.RemoveAll(b => b.Until <= now);
        if (plan?.Until <= now && Money.Plans.Of(this, now) is { } next)
            Bundles.Insert(0, next);
    }
}

/// <summary>Something bought, won or given that a line can use for a while.</summary>
public sealed record Bundle(string Id, Words Name, DateTimeOffset Until)
{
    /// <summary>A line has one bundle of a family at a time: another one replaces it. "" goes with all others.</summary>
    public string Family { get; set; } = "";
    public Allowance? DataMb { get; set; }
    public Allowance? Minutes { get; set; }
    public Allowance? Sms { get; set; }
}

/// <param name="Total">Or <see cref="Unlimited"/>.</param>
public sealed record Allowance(int Total)
{
    public const int Unlimited = -1;

    public int Used { get; set; }

    [JsonIgnore]
    public int Left => Total == Unlimited ? Unlimited : Total - Used;
}

public sealed record Charge(DateTimeOffset At, Words What, decimal Price);
