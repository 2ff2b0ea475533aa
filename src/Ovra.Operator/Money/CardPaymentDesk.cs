/*
 * Connects a signed-in customer's saved cards with the bank for topping up. A customer is first
 * tied to a wallet, then gets tokens, among them a device check whose reference opens one payment.
 * Pay is called with that reference, once to begin and charge the payment and again after the
 * bank's code page to settle it and learn the outcome. The references dictionary links these
 * calls, and the card itself comes from the vault.
 */
using System.Text.Json.Nodes;

namespace Ovra.Operator.Money;

/// <summary>The operator's side of paying with a saved card: tokens for the card processor, and the payment itself.</summary>
sealed class CardPaymentDesk
{
    readonly LocalOperator local;
    readonly Bank bank;
    readonly CardVault processor;

    /// <summary>The references of device checks. Each is good for one payment, however often that is asked for.</summary>
    readonly Dictionary<string, (Customer Payer, Payment? Payment)> references = [];

    public CardPaymentDesk(LocalOperator local, Bank bank, CardVault processor)
    {
        this.local = local;
        this.bank = bank;
        this.processor = processor;
        local.On(
            "prepareGetCS_CustomerID",
            call =>
                call.Customer!.WalletId is { Length: > 0 } id
                    ? Answer.Ok(new JsonObject { ["details"] = new JsonObject { ["externalId"] = new JsonObject { ["value"] = id } } })
                    : Answer.Refused("No customer is registered for this number.")
        );
        local.On("prepareSaveCS_CustomerDataKnzt", Register);
        // Two purposes have answers of their own. For the others the vault makes a token bound to
        // the purpose, the body to be sent and this customer.
        local.On(
            "prepareGenerateCS_TOKEN",
            call =>
                Answer.Ok(
                    call["CS_tokenPurpose"] switch
                    {
                        "Flex.generateKey" => processor.Key(),
                        "PA.DeviceData" => DeviceCheck(call.Customer!),
                        var purpose => new JsonObject
                        {
                            ["id"] = Records.Id(processor.Token(purpose, call["CS_requestBody"], call.Customer!)),
                        },
                    }
                )
        );
        local.On("prepareTopUpMe", Pay);
        local.Serve("payments", _ => Answer.Page("<!DOCTYPE html><title>Ovra</title>"));
    }

    Answer Register(Call call)
    {
        var id = call["customerToken"];
        // The wallet must exist and belong to no other customer. Registering one's own wallet
        // again passes.
        if (!local.State.Wallets.ContainsKey(id) || local.State.Customers.Values.Any(c => c.WalletId == id && c != call.Customer))
            return Answer.Refused("There is no such customer.");
        call.Customer!.WalletId = id;
        return Answer.Ok();
    }

    JsonObject DeviceCheck(Customer payer)
    {
        var reference = Bank.Secret();
        // Holds no payment until Pay begins one; the payer is kept so that nobody else can use the
        // reference.
        references[reference] = (payer, null);
        return Records.Characteristics(
            ("accessToken", Bank.Secret()),
            ("deviceDataCollectionUrl", bank.CollectionPage),
            ("referenceId", reference)
        );
    }

    Answer Pay(Call call)
    {
        var reference = call["threeDS_refernceID"];
        var amount = call.Json!["totalAmount"]!["value"]!.ToString();
        // A repeated request must name the same amount, compared as text: for a payment of 500,
        // "500" matches and "500.00" does not.
        if (
            !references.TryGetValue(reference, out var known)
            || known.Payer != call.Customer
            || known.Payment is { } begun && $"{begun.Amount}" != amount
        )
            return Answer.Refused(call.Say("Kjo pagesë ka skaduar. Nise përsëri.", "This payment has expired. Please start it again."));
        if (known.Payment is { } asked)
        {
            // The payment's id sent back marks the return from the bank's page. Settle moves money
            // only if the code was accepted, so repeating this call does not pay twice.
            if (call["PaymentFail_ID"] == asked.Id)
                bank.Settle(asked);
            return Outcome(asked);
        }
        // A refusal here or from Begin leaves the reference without a payment, so it can be tried
        // again.
        if (processor.DefaultCard(known.Payer) is not { } card)
            return Answer.Refused(call.Say("Shto një kartë më parë.", "Add a card first."));
        var (payment, refusal) = bank.Begin(known.Payer, call["relatedPartyId"], amount, call.Language);
        if (payment == null)
            return Answer.Refused(call.Say(refusal));
        // From here on the same reference leads to this payment and no second one is begun.
        references[reference] = (known.Payer, payment);
        // Set before charging, because the bank's page cannot take a code for a payment without
        // it.
        payment.Return = () => Answer.SeeOther(local.Address + "payments/auth/paymentAPI/v2/listener/");
        bank.Charge(payment, card);
        return Outcome(payment);
    }

    /// <summary>
    /// The reply is 201 even for a declined payment; the status tells them apart. A payment that is
    /// confirmed but not settled still counts as pending.
    /// </summary>
    Answer Outcome(Payment payment) =>
        Answer.With(
            201,
            new JsonObject
            {
                ["id"] = payment.Id,
                ["status"] = payment.Step switch
                {
                    PaymentStep.Paid => "AUTHORIZED",
                    PaymentStep.Declined => "DECLINED",
                    _ => "PENDING_AUTHENTICATION",
                },
                ["paymentItem"] = new JsonArray(
                    new JsonObject
                    {
                        ["amount"] = new JsonObject { ["unit"] = "ALL", ["value"] = payment.Amount },
                    }
                ),
                ["paymentMethod"] = new JsonObject { ["terminationURL"] = bank.ChallengePage, ["paymentSessionRequest"] = payment.Id },
            }
        );
}
