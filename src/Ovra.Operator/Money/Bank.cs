/*
 * Takes card top-ups from request to settled money, playing the bank's part. Begin checks the
 * number and amount and stores a Payment; Charge then reads the card and declines, confirms and
 * settles, or sends a code by SMS. In the last case the customer answers on the bank's page,
 * TakeCode marks the payment confirmed or declined, and a later call to Settle moves the money.
 * Payments live in memory under their secret id, and Step decides what may happen next. A
 * payment's Return has to be set before its code is answered, since TakeCode ends by calling it.
 */
using System.Security.Cryptography;

namespace Ovra.Operator.Money;

enum PaymentStep
{
    New,
    AsksForCode,
    Confirmed,
    Paid,
    Declined,
}

/// <summary>One top-up, from the question for it until it is paid or declined.</summary>
sealed class Payment
{
    /// <summary>Whoever knows it may go on with the payment.</summary>
    public string Id { get; } = Bank.Secret();
    public required Customer Payer { get; init; }
    public required Customer Receiver { get; init; }
    public required decimal Amount { get; init; }
    public required string Language { get; init; }
    /// <summary>
    /// From this moment Find treats the payment as unknown, even while it is still stored.
    /// </summary>
    public required DateTimeOffset Until { get; init; }
    /// <summary>
    /// Starts at New, the enum's first value. From there it goes to Declined, to Confirmed and then
    /// Paid, or to AsksForCode, which ends in Confirmed or Declined.
    /// </summary>
    public PaymentStep Step { get; set; }
    public string LastDigits { get; set; } = "";
    public string Code { get; set; } = "";
    public int Tries { get; set; }

    /// <summary>Where the bank's page leads once the customer has answered it.</summary>
    public Func<Answer>? Return { get; set; }
}

/// <summary>The bank behind every card: it pays, declines, or first asks its customer for a code (3-D Secure).</summary>
sealed class Bank
{
    public const int Least = 100,
        Most = 10000;

    /// <summary>From this amount on every card asks for a code.</summary>
    const int CodeFrom = 2000;

    /// <summary>The last digits of cards to try things with.</summary>
    const string AlwaysAsks = "4444",
        AlwaysDeclines = "0002";

    public static readonly Words ByCard = new("Mbushje me kartë", "Top-up by card");

    readonly LocalOperator local;
    readonly Dictionary<string, Payment> payments = [];

    public Bank(LocalOperator local)
    {
        // The challenge page takes the payment's id from the form field JWT when posted to and
        // from the query otherwise; an id that Find rejects still gets a page, with the step
        // "over".
        this.local = local;
        local.Serve(
            "bank",
            call =>
                call.Path switch
                {
                    "collect" => Answer.Page("<!DOCTYPE html>"),
                    "challenge" => Page(Find(call.Verb == "POST" ? call.Field("JWT") : call.Asked("id"))),
                    "answer" => TakeCode(call),
                    _ => Answer.Refused("There is no such page.", "", 404),
                }
        );
    }

    public string ChallengePage => local.Address + "bank/challenge";
    public string CollectionPage => local.Address + "bank/collect";

    public static string Secret() => Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));

    /// <summary>What is kept of a card; null when its number is none or it has run out.</summary>
    public static Card? Read(string number, string month, string year, DateTimeOffset now)
    {
        // The lower limit of 13 digits also keeps the slices below in range: six digits in front
        // and four at the end stay readable, so 16 digits get six X between them.
        if (
            number.Length is < 13 or > 19
            || !number.All(char.IsAsciiDigit)
            || !int.TryParse(month, out var m)
            || !int.TryParse(year, out var y)
        )
            return null;
        // The Luhn sum: counted from the right, every second digit is doubled and the digits of
        // the product are added. An 8 in such a place gives 16, then 1 + 6 = 7. The sum must end
        // in 0.
        var check = number.Reverse().Select((digit, i) => (digit - '0') * (1 + i % 2)).Sum(n => n / 10 + n % 10);
        var card = new Card(
            Secret(),
            number[0] switch
            {
                '4' => "001",
                '2' or '5' => "002",
                '3' => "003",
                _ => "004",
            },
            number[..6] + new string('X', number.Length - 10) + number[^4..],
            m,
            y
        );
        // The year needs four digits: "30" is read as the year 30 and so has long run out.
        return check % 10 == 0 && m is >= 1 and <= 12 && y < 2100 && !HasRunOut(card, now) ? card : null;
    }

    /// <summary>
    /// Compares whole months, so a card is good through the month printed on it. For 5/2030 the
    /// count is 24365: in May 2030 that is not less than now, in June (24366) it is.
    /// </summary>
    static bool HasRunOut(Card card, DateTimeOffset now) => card.Year * 12 + card.Month < now.Year * 12 + now.Month;

    public Payment? Find(string id) =>
        payments.GetValueOrDefault(id) is { } payment && payment.Until > local.Time.GetUtcNow() ? payment : null;

    /// <summary>A new payment, or why there can be none.</summary>
    /// <param name="payer">Null where nobody is signed in: the bank's code goes to the receiver then.</param>
    /// <param name="number">The receiver's, with the country code or a zero in front.</param>
    public (Payment? Payment, Words Refusal) Begin(Customer? payer, string number, string amount, string language)
    {
        var now = local.Time.GetUtcNow();
        // A leading zero gives way to the country code, so 0691234567 is looked up as
        // 355691234567. Numbers without the zero are looked up as they come.
        if (
            local.State.Customers.GetValueOrDefault(number.StartsWith('0') ? "355" + number[1..] : number)
            is not { IsSubscriber: true } receiver
        )
            return (null, new("Ky nuk është numër Korvanet.", "This is not a Korvanet number."));
        if (!receiver.HasCredit)
            return (null, new("Ky numër paguan me faturë dhe nuk ka nevojë për mbushje.", "This number pays by bill and needs no top-up."));
        // Parsing as int refuses fractions as well as text; both limits themselves are allowed.
        if (!int.TryParse(amount, out var value) || value is < Least or > Most)
            return (null, new($"Zgjidh një shumë nga {Least} deri në {Most:N0} ALL.", $"Choose an amount from {Least} to {Most:N0} ALL."));
        // No timer clears the dictionary: payments past their time are dropped when the next one
        // begins.
        foreach (var old in payments.Values.Where(p => p.Until < now).ToList())
            payments.Remove(old.Id);
        var payment = new Payment
        {
            Payer = payer ?? receiver,
            Receiver = receiver,
            Amount = value,
            Language = language,
            Until = now.AddMinutes(15),
        };
        payments.Add(payment.Id, payment);
        // The refusal is empty here, so callers tell success by the payment not being null.
        return (payment, new("", ""));
    }

    public void Charge(Payment payment, Card card)
    {
        // Set before the branches because they test it and the code page shows it.
        payment.LastDigits = card.Masked[^4..];
        // Declining comes first, so a card that has run out is declined whatever the amount.
        // Otherwise 1999 is paid at once and 2000 asks for a code.
        if (payment.LastDigits == AlwaysDeclines || HasRunOut(card, local.Time.GetUtcNow()))
            payment.Step = PaymentStep.Declined;
        else if (payment.LastDigits == AlwaysAsks || payment.Amount >= CodeFrom)
            AskForCode(payment);
        else
        {
            payment.Step = PaymentStep.Confirmed;
            Settle(payment);
        }
    }

    void AskForCode(Payment payment)
    {
        payment.Step = PaymentStep.AsksForCode;
        payment.Tries = 0;
        // Kept as text, so a code such as 004217 keeps its zeros.
        payment.Code = RandomNumberGenerator.GetString("0123456789", 6);
        local.SendSms(
            payment.Payer.Number,
            payment.Language == "en"
                ? $"Banka Dajti: your code for paying {payment.Amount:N0} ALL to Ovra is {payment.Code}"
                : $"Banka Dajti: kodi yt për pagesën prej {payment.Amount:N0} ALL te Ovra është {payment.Code}"
        );
    }

    /// <summary>Moves the money of a payment that is confirmed; of any other, and a second time, none.</summary>
    public void Settle(Payment payment)
    {
        if (payment.Step != PaymentStep.Confirmed)
            return;
        var payer = payment.Payer;
        var receiver = payment.Receiver;
        var now = local.Time.GetUtcNow();
        // Marked as paid before the money moves, so that another call stops at the check above.
        payment.Step = PaymentStep.Paid;
        // The loan before the top-up. If it is 300 here and 100 afterwards, the activity below
        // records -200 as repaid.
        var owed = receiver.Loan;
        receiver.TopUp(payment.Amount);
        receiver.EarnForTopUp(payment.Amount, now);
        receiver.Activities.Add(
            new(
                now,
                Activity.TopUp,
                payer == receiver ? ByCard : new($"Mbushje nga {payer.FirstName}", $"Top-up from {payer.FirstName}"),
                payment.Amount,
                "ALL"
            )
        );
        if (receiver.Loan < owed)
            receiver.Activities.Add(new(now, Activity.Loan, new("Shlyerje e huasë", "Loan repaid"), receiver.Loan - owed, "ALL"));
        // The top-up is listed with whoever paid, while the activities above belong to the
        // receiver.
        payer.TopUps.Add(new(now, receiver.Number, payment.Amount));
    }

    Answer TakeCode(Call call)
    {
        if (Find(call.Field("id")) is not { Return: { } back } payment)
            return Page(null);
        // A form sent again after the decision changes nothing and only leads back.
        if (payment.Step != PaymentStep.AsksForCode)
            return back();
        // A right code only confirms; the money waits for Settle. Wrong codes one and two show the
        // page again, the third declines, and cancelling declines without counting a try.
        if (call.Field("cancel") == "" && call.Field("code").Trim() == payment.Code)
            payment.Step = PaymentStep.Confirmed;
        else if (call.Field("cancel") != "" || ++payment.Tries >= 3)
            payment.Step = PaymentStep.Declined;
        else
            return Page(payment, "wrong-code");
        return back();
    }

    /// <summary>
    /// Accepts null for a payment that is unknown or over: the page is then in Albanian, with its
    /// details left empty.
    /// </summary>
    Answer Page(Payment? payment, string problem = "") =>
        local.Documents.Page(
            "bank.html",
            ("language", payment?.Language == "en" ? "en" : "sq"),
            ("step", payment?.Step == PaymentStep.AsksForCode ? "code" : "over"),
            ("problem", problem),
            ("id", payment?.Id ?? ""),
            ("amount", $"{payment?.Amount:N0}"),
            ("card", payment?.LastDigits ?? ""),
            ("phone", payment?.Payer.Number[^3..] ?? "")
        );
}
