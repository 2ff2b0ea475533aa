/*
 * Shows good causes and takes donations to them from a customer's credit. Three handlers list the
 * causes, show one and take a gift; the last two find their cause through Asked and answer null
 * when the id is unknown. Donate adds each paid amount to the donor's Donated under the cause's
 * id. Record works out both totals from there each time, so no separate sum has to be kept in
 * step.
 */
using System.Globalization;
using System.Text.Json.Nodes;

namespace Ovra.Operator.DataMarket;

/// <summary>Good causes, to which customers give from their credit.</summary>
sealed class DonationDesk
{
    /// <param name="Months">When it begins and ends, counted from the first of this month.</param>
    /// <param name="Elsewhere">What others than these customers have given.</param>
    sealed record Cause(string Id, Words Name, Words Story, (int From, int To) Months, int Elsewhere, int Least, int Step)
    {
        /// <summary>
        /// To is the first month that no longer belongs to the campaign: 1 lasts until the end of
        /// this month, 0 ended with the last one.
        /// </summary>
        public bool IsCompleted => Months.To <= 0;
    }

    /// <summary>
    /// The first cause is shown as the main one, so the order matters. The Id is the key in Donated
    /// and part of the picture's name: changing it would cut a cause off from what was given.
    /// Months count from the current month, so the campaigns move along with the calendar.
    /// </summary>
    static Cause[] Causes =>
        field ??= [
            new(
                "trees",
                new("Një pyll për Tiranën", "A forest for Tirana"),
                new(
                    "Po mbjellim 5,000 pemë në kodrat rreth qytetit. Me 200 ALL një fidan mbillet dhe ujitet për gjithë verën.",
                    "We are planting 5,000 trees on the hills around the city. 200 ALL plants one sapling and waters it all summer."
                ),
                (-1, 3),
                412350,
                50,
                50
            ),
            new(
                "books",
                new("Libra për çdo shkollë", "Books for every school"),
                new(
                    "Bibliotekat e 40 shkollave në fshat marrin libra të rinj, të zgjedhur nga vetë nxënësit.",
                    "The libraries of 40 village schools get new books, chosen by the pupils themselves."
                ),
                (0, 2),
                86200,
                50,
                25
            ),
            new(
                "calls",
                new("Një telefonatë për gjyshërit", "A call for grandparents"),
                new(
                    "Telefona dhe minuta për të moshuarit që jetojnë vetëm, që të dëgjojnë çdo ditë një zë të dashur.",
                    "Phones and minutes for older people who live alone, so that they hear a friendly voice every day."
                ),
                (-2, 1),
                153900,
                100,
                100
            ),
            new(
                "grants",
                new("Bursa për studentët", "Grants for students"),
                new(
                    "Kjo fushatë u mbyll. Falë jush, 12 studentë e nisën vitin me bursë. Faleminderit!",
                    "This campaign has ended. Thanks to you, 12 students began their year with a grant. Thank you!"
                ),
                (-4, 0),
                600000,
                100,
                50
            ),
        ];

    readonly LocalOperator local;

    public DonationDesk(LocalOperator local)
    {
        this.local = local;
        local.On("prepareGetDonationsList", call => Answer.Ok(new JsonArray([.. Causes.Select(cause => Record(call, cause))])));
        local.On("prepareGetDonationDetails", call => Asked(call) is { } cause ? Answer.Ok(Record(call, cause)) : null);
        local.On("prepareDonate", call => Asked(call) is { } cause ? Donate(call, cause) : null);
    }

    static Cause? Asked(Call call) => Array.Find(Causes, cause => cause.Id == call["donationId"]);

    JsonObject Record(Call call, Cause cause)
    {
        // Grouped by thousands, without decimals: 412350 becomes "412,350".
        static string Lek(int amount) => amount.ToString("N0", CultureInfo.InvariantCulture);
        static JsonObject Day(DateTime day) => new() { ["date"] = Records.Day(DateOnly.FromDateTime(day)) };
        // The total is Elsewhere plus what all customers here gave: gifts of 200 and 100 to the
        // trees show as "412,650". A customer who gave nothing counts as 0.
        var record = new Offering(cause.Id, call.Say(cause.Name), call.Say(cause.Story))
        {
            Type = cause == Causes[0] ? "main_cause" : "cause",
            Status = cause.IsCompleted ? "completed" : "active",
            Characteristics =
            [
                ("image", $"{local.Address}pictures/cause-{cause.Id}.png"),
                (
                    "total_donated",
                    Lek(cause.Elsewhere + local.State.Customers.Values.Sum(customer => customer.Donated.GetValueOrDefault(cause.Id)))
                ),
                ("user_donated", Lek(call.Customer!.Donated.GetValueOrDefault(cause.Id))),
                ("min_value", cause.Least.ToString()),
                ("inc_value", cause.Step.ToString()),
            ],
        }.ToJson();
        var today = local.Time.GetLocalNow();
        // Counting from the first keeps AddMonths from shortening a date such as the 31st. In May,
        // (-1, 3) gives 1 April to 31 July: three months on is 1 August, less one day.
        var first = new DateTime(today.Year, today.Month, 1);
        record["validityPeriod"] = new JsonObject
        {
            ["fromDate"] = Day(first.AddMonths(cause.Months.From)),
            ["toDate"] = Day(first.AddMonths(cause.Months.To).AddDays(-1)),
        };
        return record;
    }

    Answer Donate(Call call, Cause cause)
    {
        var donor = call.Customer!;
        if (!donor.IsSubscriber)
            return DataTradeDesk.NoLine(call);
        if (cause.IsCompleted)
            return Answer.Refused(call.Say("Kjo fushatë është mbyllur.", "This campaign has ended."));
        // Text that is not a whole number is refused like an amount that is too small. As each
        // Least is above zero, no zero or negative amount reaches Pay.
        if (!int.TryParse(call["donatedAmount"], out var amount) || amount < cause.Least)
            return Answer.Refused(call.Say($"Dhuro të paktën {cause.Least} ALL.", $"Please give at least {cause.Least} ALL."));
        // Comes after the other checks because it takes the money. When it returns false, no
        // donation is recorded.
        if (!donor.Pay(amount, new("Dhurim: " + cause.Name.Al, "Donation: " + cause.Name.En), local.Time.GetUtcNow()))
            return Answer.Refused(
                call.Say(
                    $"Nuk ke {amount} ALL kredi. Zgjidh një shumë më të vogël ose mbush kredinë.",
                    $"You do not have {amount} ALL of credit. Choose less, or top up."
                )
            );
        // The first gift to a cause starts from 0 and later ones add up: 50 and then 100 leave
        // 150.
        donor.Donated[cause.Id] = donor.Donated.GetValueOrDefault(cause.Id) + amount;
        return Answer.Ok();
    }
}
