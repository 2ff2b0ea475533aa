/*
 * Shows a customer the offers open to the line and carries out orders for them. Catalogue and
 * Order both start from OffersFor, so what is not shown cannot be bought, and both take the ways
 * to pay from Methods. An order passes Objection, then may be answered with a question about the
 * bundles it would replace, and only after that are money, bonuses and Bundles changed. Bonuses
 * are counted by round: the month for a line with a bill, otherwise the latest bundle with both
 * data and minutes.
 */
using System.Text.Json.Nodes;

namespace Ovra.Operator.Offers;

/// <summary>Sells the portfolio's offers for credit, on loan or on the bill.</summary>
sealed class PortfolioDesk
{
    /// <summary>
    /// In ALL with fees included, and exactly this much is still allowed. Methods holds one offer
    /// against it, Objection the offer together with what is already owed.
    /// </summary>
    const int LoanLimit = 1000;

    readonly LocalOperator local;

    public PortfolioDesk(LocalOperator local)
    {
        this.local = local;
        local.On("prepareGetPortofolioBundles", Catalogue);
        // The four orders look alike on the wire.
        foreach (
            var order in (string[])
                [
                    "prepareActivatePortofolioStandardOffer",
                    "prepareOverwritePortofolioStandardOffer",
                    "prepareActivatePortofolioPegaOffer",
                    "prepareOverWritePortofolioPegaOffer",
                ]
        )
            local.On(order, Order);
    }

    /// <summary>
    /// UTC, so the month that counts as a round of bonuses turns at midnight UTC.
    /// </summary>
    DateTimeOffset Now => local.Time.GetUtcNow();

    /// <summary>
    /// A lookup gives an empty sequence for a missing key, so a line without offers gets two empty
    /// lists.
    /// </summary>
    Answer Catalogue(Call call)
    {
        var customer = call.Customer!;
        var offers = OffersFor(customer).ToLookup(o => o.IsPersonal);
        return Answer.Ok(
            new JsonObject
            {
                ["digitalProductOffering"] = new JsonArray([
                    .. offers[false].Select(o => new PortfolioRecord(call, o, Methods(customer, o)).Standard()),
                ]),
                ["recommendation"] = new JsonArray([
                    .. offers[true].Select(o => new PortfolioRecord(call, o, Methods(customer, o)).Personal(UsesLeft(customer, o))),
                ]),
            }
        );
    }

    /// <summary>A postpaid line has its tariff in place of the catalogue's bundles.</summary>
    IEnumerable<PortfolioOffer> OffersFor(Customer customer) =>
        Portfolio.Offers.Where(offer =>
            customer.IsSubscriber
            && offer.Category switch
            {
                "Extra" => BonusRound(customer) != null,
                "bundle" => offer.IsPersonal || customer.HasCredit,
                _ => true,
            }
        );

    /// <summary>Bonuses come anew with each month of a tariff and with each bundle of data and minutes.</summary>
    string? BonusRound(Customer customer) =>
        customer.HasBill
            ? Now.ToString("yyyy-MM")
            : customer.Bundles.LastOrDefault(b => b is { DataMb: not null, Minutes: not null })?.Until.ToString("O");

    /// <summary>
    /// What was taken in an earlier round no longer counts, though it stays stored until CountBonus
    /// clears it. With 3 uses and two taken in this round, 1 is left.
    /// </summary>
    int UsesLeft(Customer customer, PortfolioOffer offer) =>
        offer.Uses - (customer.BonusRound == BonusRound(customer) ? customer.BonusesTaken.Count(id => id == offer.Id) : 0);

    /// <summary>
    /// Loan is named only if the offer with its fee fits the limit by itself: 800 + 80 does, 1400 +
    /// 140 does not. A line with a bill gets no loan.
    /// </summary>
    static string[] Methods(Customer customer, PortfolioOffer offer) =>
        offer.Category == "Extra"
            ? ["airtime"]
            : (customer.HasCredit, customer.HasBill) switch
            {
                (false, _) => ["bill"],
                (true, true) => ["airtime", "bill"],
                _ => offer.Price + offer.LoanFee <= LoanLimit ? ["airtime", "loan"] : ["airtime"],
            };

    /// <summary>
    /// Null means that the order names no item or an offer this line cannot have. Every return
    /// before the payment leaves the customer untouched, so a refused or pending order can simply
    /// be sent again.
    /// </summary>
    Answer? Order(Call call)
    {
        var customer = call.Customer!;
        if (
            call.Json?["productOrderItem"] is not JsonArray { Count: > 0 } items
            || OffersFor(customer).FirstOrDefault(o => o.Id == items[0]!["id"]?.ToString()) is not { } offer
        )
            return null;
        // A missing method becomes an empty text, which Methods never lists, so Objection refuses
        // it.
        var method = items[0]!["product"]?["productCharacteristic"]?[0]?["value"]?.ToString() ?? "";
        if (Objection(call, offer, method) is { } refusal)
            return refusal;

        // Without the test for an empty family, one bite would replace another.
        var replaced = customer.Bundles.FindAll(b => offer.Family != "" && b.Family == offer.Family);
        // Each bundle to be replaced must be named in an item with the action "delete". Ordering
        // PF-WEEK while PF-TALK runs is answered as pending with PF-TALK in the list; the same
        // order with that item added goes through.
        if (replaced.Exists(b => !items.Any(i => i!["action"]?.ToString() == "delete" && i["id"]?.ToString() == b.Id)))
            return Answer.Ok(
                new JsonObject
                {
                    ["state"] = "pending",
                    ["productOfferingQualification"] = new JsonArray([
                        .. replaced.Select(b => new JsonObject { ["id"] = b.Id, ["name"] = call.Say(b.Name) }),
                    ]),
                }
            );

        // The fee is charged on loan only: an offer of 800 adds 880 to the debt, but 800 to a
        // bill.
        if (method == "loan")
            customer.Borrow(offer.Price + offer.LoanFee, offer.Name, Now);
        else if (method == "bill")
            customer.Unbilled.Add(new(Now, offer.Name, offer.Price));
        else if (offer.Price > 0)
            customer.Pay(offer.Price, offer.Name, Now);
        customer.EarnForBundle(offer.Price, offer.Name, Now);
        if (offer.Uses > 0)
            CountBonus(customer, offer);
        // The old ones go before the new one is added at the end, where BonusRound looks for the
        // latest.
        customer.Bundles.RemoveAll(replaced.Contains);
        // BonusRound tests for null, so a 0 stored as an allowance would make a bundle of data
        // alone count as one with minutes.
        static Allowance? Of(int amount) => amount == 0 ? null : new(amount);
        customer.Bundles.Add(
            new(offer.Id, offer.Name, Now.AddDays(offer.Days))
            {
                Family = offer.Family,
                DataMb = Of(offer.Mb),
                Minutes = Of(offer.Minutes),
                Sms = Of(offer.Sms),
            }
        );
        return Answer.With(201, new JsonObject { ["state"] = "completed" });
    }

    /// <summary>
    /// Only reads, and null means no objection. The method comes first because the later checks
    /// depend on it.
    /// </summary>
    Answer? Objection(Call call, PortfolioOffer offer, string method)
    {
        var customer = call.Customer!;
        if (!Methods(customer, offer).Contains(method))
            return Answer.Refused(call.Say("Kjo ofertë nuk paguhet dot kështu.", "This offer cannot be paid that way."));
        if (offer.Uses > 0 && UsesLeft(customer, offer) <= 0)
            return Answer.Refused(call.Say("Këtë bonus e ke përdorur të gjithin.", "You have used this bonus up."));
        if (method == "airtime" && !customer.CanPay(offer.Price))
            return Answer.NoCredit(call, offer.Price);
        // Owing 385 for PF-WEEK, a customer who wants PF-TALK for 770 would reach 1155 and is
        // refused.
        if (method == "loan" && customer.Loan + offer.Price + offer.LoanFee > LoanLimit)
            return Answer.Refused(
                call.Say(
                    $"Ke ende {customer.Loan} ALL hua. Mbush kredinë për ta shlyer.",
                    $"You still owe {customer.Loan} ALL. Top up to pay it back."
                )
            );
        return null;
    }

    void CountBonus(Customer customer, PortfolioOffer offer)
    {
        if (customer.BonusRound != BonusRound(customer))
        {
            // There is a round whenever this runs, because OffersFor hides extras from a line
            // without one.
            customer.BonusRound = BonusRound(customer)!;
            customer.BonusesTaken = [];
        }
        customer.BonusesTaken.Add(offer.Id);
    }
}
