using System.Text.Json.Nodes;

namespace Ovra.Operator.Money;

/// <summary>The top-up on a hosted payment page, and the list of a customer's online top-ups.</summary>
sealed class RechargeDesk
{
    readonly LocalOperator local;
    readonly Bank bank;

    public RechargeDesk(LocalOperator local, Bank bank)
    {
        (this.local, this.bank) = (local, bank);
        local.On("prepareOnlineRecharge", Begin);
        local.On("prepareGetRechargeHistory", call => Answer.Ok(new JsonArray([.. Enumerable.Reverse(call.Customer!.TopUps).Select(topUp => Entry(call, topUp))])));
        local.Serve("recharge", call => call.Path switch
        {
            "start" => Start(call),
            "pay" => Page(bank.Find(call.Asked("id"))),
            "card" => TakeCard(call),
            _ => Answer.Refused("There is no such page.", "", 404),
        });
    }

    static JsonObject Entry(Call call, TopUp topUp) => new()
    {
        ["last-activity-date"] = Enterprise.Day(topUp.At),
        ["name"] = topUp.Number == call.Customer!.Number ? call.Say("Numri im", "My number") : call.Say("Për një mik", "For a friend"),
        ["service-identifier"] = Enterprise.Value("0" + topUp.Number[3..]),
        ["details"] = new JsonObject { ["amount"] = Enterprise.Money(topUp.Amount) },
    };

    string AddressOf(Payment payment) => $"{local.Address}recharge/pay?id={payment.Id}";

    Answer Begin(Call call)
    {
        var (payment, refusal) = bank.Begin(call.Customer, call["receiverMsisdn"], call.Json!["details"]!["adjustment-quantity"]!["$"]!.ToString(), call.Language);
        return payment == null ? Answer.Refused(call.Say(refusal)) : Answer.Ok(new JsonObject { ["message"] = AddressOf(payment) });
    }

    /// <summary>For those who come by the web site.</summary>
    Answer Start(Call call)
    {
        var language = call.Asked("language");
        if (call.Verb != "POST") return Page(null, "start", language: language);
        return bank.Begin(null, call.Field("number").Replace(" ", ""), call.Field("amount"), language).Payment is { } payment
            ? Answer.SeeOther(AddressOf(payment))
            : Page(null, "start", "wrong-start", language);
    }

    Answer TakeCard(Call call)
    {
        if (bank.Find(call.Field("id")) is not { } payment) return Page(null);
        if (payment.Step == PaymentStep.Paid) return Answer.SeeOther(AddressOf(payment));
        if (call.Field("expiry").Split('/') is not [var month, var year] || call.Field("code").Length < 3
            || Bank.Read(call.Field("number").Replace(" ", ""), month, "20" + year.Trim(), local.Time.GetUtcNow()) is not { } card)
            return Page(payment, problem: "wrong-card");
        payment.Return = () =>
        {
            bank.Settle(payment);
            return Answer.SeeOther(AddressOf(payment));
        };
        bank.Charge(payment, card);
        return payment.Step == PaymentStep.AsksForCode ? Answer.SeeOther($"{bank.ChallengePage}?id={payment.Id}") : payment.Return();
    }

    Answer Page(Payment? payment, string? step = null, string? problem = null, string? language = null) => local.Documents.Page("recharge.html",
        ("language", (language ?? payment?.Language) == "en" ? "en" : "sq"),
        ("step", step ?? (payment == null ? "over" : payment.Step == PaymentStep.Paid ? "paid" : "card")),
        ("problem", problem ?? (payment?.Step == PaymentStep.Declined ? "declined" : "")),
        ("id", payment?.Id ?? ""), ("amount", $"{payment?.Amount}"), ("number", payment == null ? "" : "0" + payment.Receiver.Number[3..]));
}
