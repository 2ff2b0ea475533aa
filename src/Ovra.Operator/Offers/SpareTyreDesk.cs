/*
 * Offers three small free allowances and hands them out, each with its own waiting time. The list
 * and Take both rely on Status, so what is shown as free to take is what can be taken. Taking one
 * writes the time to the customer's SpareTyres, which Status reads, and adds a bundle for one day.
 */
using System.Text.Json.Nodes;

namespace Ovra.Operator.Offers;

/// <summary>A little of everything for a day, free, once in thirty days. A postpaid line cannot run dry and gets none.</summary>
sealed class SpareTyreDesk
{
    /// <summary>
    /// These ids serve on the wire, as keys in SpareTyres and as bundle ids, so changing one
    /// forgets when it was last taken.
    /// </summary>
    const string Sms = "SPARE-SMS",
        Data = "SPARE-DATA",
        Minutes = "SPARE-MINUTES";
    const int RestDays = 30;

    readonly LocalOperator local;

    public SpareTyreDesk(LocalOperator local)
    {
        this.local = local;
        local.On("prepareGetSpareTyreBundles", call => Answer.Ok(new JsonArray(Offer(call, Sms), Offer(call, Data), Offer(call, Minutes))));
        local.On("prepareActivateSpareTyre", Take);
    }

    /// <summary>
    /// Any other id would get the minutes, so Take checks the id first.
    /// </summary>
    static (int Amount, Words Unit) Size(string id) =>
        id switch
        {
            Sms => (10, new("SMS", "SMS")),
            Data => (200, new("MB", "MB")),
            _ => (15, new("minuta", "minutes")),
        };

    static bool IsFor(Customer customer) => customer.IsSubscriber && customer.HasCredit;

    /// <summary>
    /// Here "inactive" means that it can be taken, and "active" that it was taken less than thirty
    /// days ago, even though its bundle lasts one day. Taken on 1 March at 10:00 UTC, it is free
    /// again on 31 March at 10:00 exactly.
    /// </summary>
    string Status(Customer customer, string id) =>
        !IsFor(customer) ? "disable"
        : customer.SpareTyres.TryGetValue(id, out var taken) && taken.AddDays(RestDays) > local.Time.GetUtcNow() ? "active"
        : "inactive";

    JsonObject Offer(Call call, string id)
    {
        var offer = Records.Characteristics(("display_name", $"{Size(id).Amount}"), ("display_desc", call.Say(Size(id).Unit)));
        (offer["id"], offer["category"], offer["status"]) = (Records.Id(id), Records.Id("sp_free"), Status(call.Customer!, id));
        offer["shortDescription"] = IsFor(call.Customer!)
            ? ""
            : call.Say(
                "Goma rezervë është vetëm për numrat Korvanet me kredi.",
                "The spare tyre is only for Korvanet numbers that run on credit."
            );
        return offer;
    }

    Answer? Take(Call call)
    {
        var customer = call.Customer!;
        var id = call["productID"];
        var now = local.Time.GetUtcNow();
        if (id is not (Sms or Data or Minutes))
            return null;
        if (Status(customer, id) != "inactive")
            return Answer.Refused(call.Say("Këtë nuk mund ta marrësh tani.", "You cannot take this one now."));
        var (amount, unit) = Size(id);
        // Fills only the allowance that was taken and leaves the others null, so the bundle never
        // has both data and minutes and opens no round of bonuses in PortfolioDesk.
        Allowance? Of(string kind) => id == kind ? new(amount) : null;
        customer.SpareTyres[id] = now;
        customer.Bundles.Add(
            new(id, new("Goma rezervë", "Spare tyre"), now.AddDays(1))
            {
                Sms = Of(Sms),
                DataMb = Of(Data),
                Minutes = Of(Minutes),
            }
        );
        return Answer.Ok(
            new JsonObject
            {
                ["desc"] = call.Say(
                    $"Ke {amount} {unit.Al} për 24 orët e ardhshme.",
                    $"You have {amount} {unit.En} for the next 24 hours."
                ),
            }
        );
    }
}
