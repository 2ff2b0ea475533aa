using System.Globalization;

namespace Ovra.Operator.Money;

/// <summary>Data, minutes or SMS: how each is counted, named and written.</summary>
/// <param name="Type">Its name among the service balances and the usages.</param>
/// <param name="InPlan">Its name among the plan's totals.</param>
/// <param name="InBundle">Its name among a bundle's allowances.</param>
sealed record Units(string Type, string InPlan, string InBundle, Words Name, Func<Bundle, Allowance?> Of)
{
    public static readonly Units Data = new("data", "total_internet", "internet", new("Internet", "Data"), b => b.DataMb);
    public static readonly Units Minutes = new("voice", "total_min", "minkomb", new("Minuta", "Minutes"), b => b.Minutes);
    public static readonly Units Sms = new("sms", "totali_sms", "smskomb", new("SMS", "SMS"), b => b.Sms);
    public static readonly Units[] All = [Data, Minutes, Sms];

    /// <summary>All that a line has of it. Unlimited data is left out beside data that is counted: it is good for some apps only.</summary>
    public Allowance Sum(Customer customer)
    {
        List<Allowance> all = [.. customer.Bundles.Select(Of).OfType<Allowance>()];
        if (this == Data && customer.DataMb > 0)
            all.Add(new(customer.DataMb));
        var counted = all.FindAll(a => a.Total != Allowance.Unlimited);
        return counted.Count < all.Count && (this != Data || counted.Count == 0)
            ? new(Allowance.Unlimited)
            : new(counted.Sum(a => a.Total)) { Used = counted.Sum(a => a.Used) };
    }

    public string Unit(int total) =>
        this == Minutes ? "min"
        : this == Sms ? "SMS"
        : total is >= 0 and < 1024 ? "MB"
        : "GB";

    /// <summary>A part of a total in the total's unit, since the app divides one by the other. Never rounded up.</summary>
    public string Write(int amount, int total) =>
        (amount > 0 && Unit(total) == "GB" ? InGb(amount) : amount).ToString("0.##", CultureInfo.InvariantCulture);

    static decimal InGb(int mb) => mb < 1024 ? Math.Floor(mb / 10.24m) / 100 : Math.Floor(mb / 102.4m) / 10;
}
