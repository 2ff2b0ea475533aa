using System.Security.Cryptography;
using System.Text;

namespace Ovra.Operator.Events;

/// <summary>Every event comes back each week, so that there is always something on. This is one week's.</summary>
sealed record Edition(string Series, DateOnly Day)
{
    /// <summary>Today's, or the next one.</summary>
    public static Edition Next(string series, DayOfWeek weekday, DateOnly today) =>
        new(series, today.AddDays((weekday - today.DayOfWeek + 7) % 7));

    public string Id => $"EV-{Series}-{Day:yyyyMMdd}";
    public Edition Previous => this with { Day = Day.AddDays(-7) };

    /// <summary>Its place in a list: those to come in the order of their days, then those that are over, the latest first.</summary>
    public int PlaceOn(DateOnly today)
    {
        var ahead = Day.DayNumber - today.DayNumber;
        return ahead >= 0 ? ahead : 7 - ahead;
    }

    /// <summary>The ready-made customers were in last week's draws, so that there is a result to look at from the first day on.</summary>
    public bool WasEnteredBy(Customer customer) =>
        customer.EventEntries.Contains(Id)
        || customer.Number is ReadyMadeCustomers.Prepaid or ReadyMadeCustomers.Postpaid or ReadyMadeCustomers.Hybrid;

    /// <summary>The draws here are no mystery: odd numbers win.</summary>
    public static bool IsLucky(Customer customer) => customer.Number[^1] % 2 == 1;

    /// <summary>The customer's coupon for it: the same whenever it is asked for.</summary>
    public string CodeOf(Customer customer, string prefix = "OV")
    {
        var digits = Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(prefix + Id + customer.Number)), 0, 4);
        return $"{prefix}-{digits[..4]}-{digits[4..]}";
    }
}
