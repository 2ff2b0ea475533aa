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

    public string Unit(int amount) =>
        this == Minutes ? "min"
        : this == Sms ? "SMS"
        : amount is >= 0 and < 1024 ? "MB"
        : "GB";

    /// <summary>In the unit that suits it, whatever the amount beside it is in. Never rounded up.</summary>
    public string Write(int amount) =>
        (amount > 0 && Unit(amount) == "GB" ? Math.Floor(amount / 102.4m) / 10 : amount).ToString("0.#", CultureInfo.InvariantCulture);
}
