/*
 * Fills three ready-made customers with bundles, usage, top-ups and bills, dated back from the
 * given moment. Give takes the plan path when Plans.Of yields a plan and the prepaid path
 * otherwise, then adds the same calls and data sessions to both. Entries go straight into the
 * lists, not through Customer.Pay, so Credit stays as it was.
 */
namespace Ovra.Operator.Money;

/// <summary>What the ready-made lines have bought, used and been billed for before their first sign-in.</summary>
static class Histories
{
    /// <summary>
    /// Appends without looking at what the lists hold, so a second run for the same customer would
    /// double everything.
    /// </summary>
    public static void Give(State state, Customer customer, DateTimeOffset now)
    {
        if (customer.Number is not (ReadyMadeCustomers.Prepaid or ReadyMadeCustomers.Postpaid or ReadyMadeCustomers.Hybrid))
            return;
        if (Plans.Of(customer, now) is { } plan)
            GivePlan(customer, plan, now);
        else
            GivePrepaid(state, customer, now);
        Words CallTo(string number) => new($"Thirrje te {number}", $"Call to {number}");
        Words browsing = new("Internet në celular", "Mobile data");
        // Newest last, as Activities is kept. The amounts are independent of the bundles: these
        // calls add up to 47 minutes, while the prepaid bundle counts 112 as used.
        customer.Activities.AddRange([
            new(now.AddDays(-9).AddMinutes(-47), Activity.Call, CallTo("068 204 5517"), 31, "min"),
            new(now.AddDays(-4).AddMinutes(-12), Activity.Data, browsing, 640, "MB"),
            new(now.AddDays(-3).AddMinutes(-95), Activity.Call, CallTo("069 310 8842"), 4, "min"),
            new(now.AddDays(-1).AddMinutes(-26), Activity.Data, browsing, 212, "MB"),
            new(now.AddMinutes(-38), Activity.Call, CallTo("068 204 5517"), 12, "min"),
        ]);
    }

    static void GivePrepaid(State state, Customer customer, DateTimeOffset now)
    {
        var name = new Words("Ovra Start", "Ovra Start");
        var bought = now.AddDays(-12);
        // Bought 12 days ago for 30, so it has 18 days to go and 6144 - 2356 = 3788 MB left.
        customer.Bundles.Add(
            new("OVRA-START", name, bought.AddDays(30))
            {
                DataMb = new(6144) { Used = 2356 },
                Minutes = new(400) { Used = 112 },
                Sms = new(100) { Used = 14 },
            }
        );
        // The second top-up comes three minutes before the purchase, which keeps Activities in
        // order.
        foreach (var (at, amount) in ((DateTimeOffset, decimal)[])[(now.AddDays(-43).AddMinutes(-71), 1000), (bought.AddMinutes(-3), 1500)])
        {
            customer.TopUps.Add(new(at, customer.Number, amount));
            customer.Activities.Add(new(at, Activity.TopUp, Bank.ByCard, amount, "ALL"));
        }
        customer.Activities.Add(new(bought, Activity.Purchase, name, -800, "ALL"));
        var card = new Card("CARD-ANA", "001", "411111XXXXXX1111", 9, now.Year + 3);
        // The index expression also sets WalletId, so that the customer and the wallet share one
        // key.
        state.Wallets[customer.WalletId = "WALLET-ANA"] = new() { Cards = [card], DefaultCard = card.Id };
    }

    static void GivePlan(Customer customer, Bundle plan, DateTimeOffset now)
    {
        var isPostpaid = !customer.HasCredit;
        (plan.DataMb!.Used, plan.Minutes!.Used, plan.Sms!.Used) = isPostpaid ? (10240, 0, 38) : (6144, 345, 21);
        customer.Bundles.Add(plan);
        (Words What, decimal Price)[] extras =
        [
            (new("Roaming Evropa, 7 ditë", "Roaming Europe, 7 days"), 700),
            (new("Internet shtesë 3 GB", "Extra data 3 GB"), 300),
            (new("Thirrje ndërkombëtare", "International calls"), 145),
        ];
        // Oldest month first and last month at the end, because Plans.CloseBills goes on from the
        // last bill in the list.
        for (var ago = 5; ago > 0; ago--)
        {
            var month = Plans.MonthOf(now).AddMonths(-ago);
            // Skipping varies the bills: from the oldest on, a postpaid line gets 3, 0, 1, 2 and 3
            // extras, a hybrid one 0, 1, 2, 0 and 1. They fall on the 6th, 14th and 22nd, inside
            // the month.
            var bought = extras
                .Skip(isPostpaid ? (ago - 1) % 4 : ago % 3 + 1)
                .Select((e, i) => new Charge(month.AddDays(5 + 8 * i).AddHours(11.3 + 2.4 * i), e.What, e.Price));
            customer.Bills.Add(new(month, [Plans.Fee(customer, month), .. bought]));
        }
    }
}
