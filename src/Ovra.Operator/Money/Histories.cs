namespace Ovra.Operator.Money;

/// <summary>What the ready-made lines have bought and used before their first sign-in.</summary>
static class Histories
{
    public static void Give(Customer customer, DateTimeOffset now)
    {
        switch (customer.Number)
        {
            case ReadyMadeCustomers.Prepaid:
                customer.Bundles.Add(new("OVRA-START", new("Ovra Start", "Ovra Start"), now.AddDays(18)) { DataMb = Used(2356, 6144), Minutes = Used(112, 400), Sms = Used(14, 100) });
                break;
            case ReadyMadeCustomers.Postpaid:
                customer.Bundles.Add(new("PLAN", new("Ovra Plus", "Ovra Plus"), now.AddDays(21)) { DataMb = Used(10240, 25600), Minutes = new(Allowance.Unlimited), Sms = Used(38, 500) });
                break;
            case ReadyMadeCustomers.Hybrid:
                customer.Bundles.Add(new("PLAN", new("Ovra Mix", "Ovra Mix"), now.AddDays(21)) { DataMb = Used(6144, 8192), Minutes = Used(345, 600), Sms = Used(21, 200) });
                break;
        }
    }

    static Allowance Used(int used, int total) => new(total) { Used = used };
}
