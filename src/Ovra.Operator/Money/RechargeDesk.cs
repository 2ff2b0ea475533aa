/*
 * Leads a top-up from the request to the paid or declined page. Begin (from the app) or Start
 * (from the web form) has the bank create a Payment, and the browser is sent to its page by id.
 * TakeCard reads the card, charges it and settles, then redirects back to that page, which shows
 * whatever step the payment has reached. The Payment held by the bank is the state that links
 * these requests.
 */
using System.Text.Json.Nodes;

namespace Ovra.Operator.Money;

/// <summary>The top-up on a hosted payment page, and the list of a customer's online top-ups.</summary>
sealed class RechargeDesk
{
    readonly LocalOperator local;
    readonly Bank bank;

    public RechargeDesk(LocalOperator local, Bank bank)
    {
        this.local = local;
        this.bank = bank;
        local.On("prepareOnlineRecharge", Begin);
        // Newest first. Enumerable.Reverse is named in full because the list's own Reverse would
        // turn the customer's stored list round.
        local.On(
            "prepareGetRechargeHistory",
            call => Answer.Ok(new JsonArray([.. Enumerable.Reverse(call.Customer!.TopUps).Select(topUp => Entry(call, topUp))]))
        );
        // An id that the bank does not find still gets a page, with the step "over"; an unknown
        // path gets a 404.
        local.Serve(
            "recharge",
            call =>
                call.Path switch
                {
                    "start" => Start(call),
                    "pay" => Page(bank.Find(call.Asked("id"))),
                    "card" => TakeCard(call),
                    _ => Answer.Refused("There is no such page.", "", 404),
                }
        );
    }

    /// <summary>
    /// A 0 takes the place of the number's first three characters, so the number must have at least
    /// three.
    /// </summary>
    static JsonObject Entry(Call call, TopUp topUp) =>
        new()
        {
            ["last-activity-date"] = Records.Day(topUp.At),
            ["name"] = topUp.Number == call.Customer!.Number ? call.Say("Numri im", "My number") : call.Say("Për një mik", "For a friend"),
            ["service-identifier"] = Enterprise.Value("0" + topUp.Number[3..]),
            ["details"] = new JsonObject { ["amount"] = Enterprise.Money(topUp.Amount) },
        };

    string AddressOf(Payment payment) => $"{local.Address}recharge/pay?id={payment.Id}";

    Answer Begin(Call call)
    {
        // Either a payment or a refusal comes back; a null payment means that the refusal holds
        // the reason. The amount is passed on as the text that was sent.
        var (payment, refusal) = bank.Begin(
            call.Customer,
            call["receiverMsisdn"],
            call.Json!["details"]!["adjustment-quantity"]!["$"]!.ToString(),
            call.Language
        );
        return payment == null ? Answer.Refused(call.Say(refusal)) : Answer.Ok(new JsonObject { ["message"] = AddressOf(payment) });
    }

    /// <summary>For those who come by the web site.</summary>
    Answer Start(Call call)
    {
        var language = call.Asked("language");
        // Anything but a POST shows the empty form.
        if (call.Verb != "POST")
            return Page(null, "start", language: language);
        // There is no signed-in customer here, so the payer is null. A refusal shows the form
        // again with one general problem instead of the bank's reason.
        return bank.Begin(null, call.Field("number").Replace(" ", ""), call.Field("amount"), language).Payment is { } payment
            ? Answer.SeeOther(AddressOf(payment))
            : Page(null, "start", "wrong-start", language);
    }

    Answer TakeCard(Call call)
    {
        if (bank.Find(call.Field("id")) is not { } payment)
            return Page(null);
        // A form sent again after payment goes to the result and does not charge a second time.
        if (payment.Step == PaymentStep.Paid)
            return Answer.SeeOther(AddressOf(payment));
        // Still unchecked text here. Bank.Read gets both parts together with the current time and
        // gives null for a card it does not accept.
        var (month, year) = Expiry(call.Field("expiry"));
        if (
            call.Field("code").Length < 3
            || Bank.Read(call.Field("number").Replace(" ", ""), month, year, local.Time.GetUtcNow()) is not { } card
        )
            return Page(payment, problem: "wrong-card", typed: call);
        // Kept on the payment because settling may have to wait for the challenge page. It is set
        // before the charge, so it is in place whichever way the charge goes.
        payment.Return = () =>
        {
            bank.Settle(payment);
            return Answer.SeeOther(AddressOf(payment));
        };
        bank.Charge(payment, card);
        // Settles at once unless a code is asked for; then the browser goes to the challenge page
        // and nothing is settled here.
        return payment.Step == PaymentStep.AsksForCode ? Answer.SeeOther($"{bank.ChallengePage}?id={payment.Id}") : payment.Return();
    }

    /// <summary>Takes 09/29 as well as 9/29, 0929 and 09/2029.</summary>
    static (string Month, string Year) Expiry(string typed)
    {
        // With a slash the month is what stands before it, so 9/29 gives "9" and "29". Without one
        // it is the first two digits, so 0929 gives "09" and "29".
        var digits = string.Concat(typed.Where(char.IsAsciiDigit));
        var month = typed.IndexOf('/') is > 0 and var slash ? typed[..slash].Trim() : digits[..Math.Min(2, digits.Length)];
        // Skips as many digits as the month has. Math.Min keeps the range valid when little or
        // nothing was typed; the year is then empty.
        var year = digits[Math.Min(month.Length, digits.Length)..];
        // 29 becomes 2029, while a year of any other length passes unchanged.
        return (month, year.Length == 2 ? "20" + year : year);
    }

    /// <param name="typed">What was sent, to be put right instead of typed again. The security code is asked for each time.</param>
    Answer Page(Payment? payment, string? step = null, string? problem = null, string? language = null, Call? typed = null) =>
        local.Documents.Page(
            "recharge.html",
            ("language", (language ?? payment?.Language) == "en" ? "en" : "sq"),
            (
                "step",
                step
                    ?? (
                        payment == null ? "over"
                        : payment.Step == PaymentStep.Paid ? "paid"
                        : "card"
                    )
            ),
            ("problem", problem ?? (payment?.Step == PaymentStep.Declined ? "declined" : "")),
            ("id", payment?.Id ?? ""),
            ("amount", $"{payment?.Amount:N0}"),
            ("number", payment == null ? "" : "0" + payment.Receiver.Number[3..]),
            // Last, since what somebody typed may look like a gap.
            ("card", typed?.Field("number") ?? ""),
            ("expiry", typed?.Field("expiry") ?? "")
        );
}
