namespace Ovra.Operator.Money;

/// <summary>The monthly plans of lines that get a bill.</summary>
static class Plans
{
    public const string BundleId = "PLAN";

    public static DateTimeOffset MonthOf(DateTimeOffset day) => new(day.Year, day.Month, 1, 0, 0, 0, TimeSpan.Zero);

    /// <summary>What the plan gives this month; null for a line without one.</summary>
    public static Bundle? Of(Customer customer, DateTimeOffset now)
    {
        var plan = new Bundle(BundleId, new(customer.TariffPlan, customer.TariffPlan), MonthOf(now).AddMonths(1));
        return customer.ClassOfService switch
        {
            "postpaid" => plan with { DataMb = new(25600), Minutes = new(Allowance.Unlimited), Sms = new(500) },
            "hybrid" => plan with { DataMb = new(8192), Minutes = new(600), Sms = new(200) },
            _ => null,
        };
    }

    public static Charge Fee(Customer customer, DateTimeOffset month) =>
        new(month, new($"Tarifa mujore {customer.TariffPlan}", $"{customer.TariffPlan} monthly fee"), customer.HasCredit ? 900 : 2400);

    /// <summary>Writes the bills of the months that have ended since the last one.</summary>
    public static void CloseBills(Customer customer, DateTimeOffset now)
    {
        if (Of(customer, now) == null)
            return;
        var first = customer.Bills is [.., var last] ? last.Month.AddMonths(1) : MonthOf(now).AddMonths(-1);
        for (var month = first; month < MonthOf(now); month = month.AddMonths(1))
        {
            var end = month.AddMonths(1);
            customer.Bills.Add(new(month, [Fee(customer, month), .. customer.Unbilled.Where(c => c.At < end)]));
            customer.Unbilled.RemoveAll(c => c.At < end);
        }
    }
}
