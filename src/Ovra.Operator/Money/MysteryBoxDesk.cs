/*
 * Sells boxes against the line's credit or next bill and reports how many are left this month. The
 * constructor adds the offer to the shared ServiceBalances list and registers Open for the
 * purchase. Both count the times in Customer.MysteryBoxes, which Open extends after each sale.
 */
using System.Text.Json.Nodes;

namespace Ovra.Operator.Money;

/// <summary>Boxes that are bought unseen, a few each month. Each holds a bundle for a week.</summary>
sealed class MysteryBoxDesk
{
    const string Id = "MYSTERY-BOX";
    const int Price = 100,
        EachMonth = 3;

    readonly LocalOperator local;

    public MysteryBoxDesk(LocalOperator local)
    {
        this.local = local;
        local.ServiceBalances.Add(call => call.Customer!.IsSubscriber ? [Entry(call)] : []);
        local.On("prepareRedeemMysteryBox", Open);
    }

    /// <summary>
    /// The month begins at midnight UTC on its first day. Older times stay in the list but drop out
    /// of the count, so nothing needs a reset.
    /// </summary>
    int Opened(Customer customer) => customer.MysteryBoxes.Count(at => at >= Plans.MonthOf(local.Time.GetUtcNow()));

    JsonObject Entry(Call call)
    {
        var customer = call.Customer!;
        var opened = Opened(call.Customer!);
        // With one box opened the entry says 2 available and 1 used. The status follows the
        // monthly count, the category whether the line can pay; neither looks at the other.
        return new()
        {
            ["type"] = Enterprise.Value("mysterybox"),
            ["status"] = Enterprise.Value(opened < EachMonth ? "generated" : "inactive"),
            ["desc"] = call.Say("Hape kutinë për", "Open the box for"),
            ["service-identifier"] = Enterprise.Value(customer.Number),
            ["categories"] = new JsonArray(Enterprise.Value(customer.CanPay(Price) ? "activate" : "recharge", Id, "@list-name")),
            ["details"] = new JsonObject
            {
                ["amount"] = Enterprise.Money(Price),
                ["allowance"] = new JsonObject
                {
                    ["available-allowance"] = Enterprise.Value($"{EachMonth - opened}"),
                    ["used-allowance"] = Enterprise.Value($"{opened}"),
                },
            },
        };
    }

    Answer? Open(Call call)
    {
        if (call["bundle_id"] != Id)
            return null;
        var customer = call.Customer!;
        var now = local.Time.GetUtcNow();
        var name = new Words("Kutia misterioze", "Mystery box");
        // Comes before Pay, so that a refused customer is not charged.
        if (Opened(customer) >= EachMonth)
            return Answer.Refused(call.Say("I ke hapur të gjitha kutitë e këtij muaji.", "You have opened all of this month's boxes."));
        if (!customer.Pay(Price, name, now))
            return Answer.NoCredit(call, Price);
        // The count of all boxes so far makes the id differ from box to box, which Customer.Bundle
        // and the notes of TakeData rely on to tell bundles apart.
        var box = new Bundle($"{Id}-{customer.MysteryBoxes.Count}", name, now.AddDays(7));
        // The prize goes by the count over all months, before this box is added: the first gives 2
        // GB, the second 150 minutes, the third 5 GB, the fourth 2 GB again.
        var (prize, text) = (customer.MysteryBoxes.Count % 3) switch
        {
            0 => (box with { DataMb = new(2048) }, "2 GB"),
            1 => (box with { Minutes = new(150) }, "150 min"),
            _ => (box with { DataMb = new(5120) }, "5 GB"),
        };
        customer.Bundles.Add(prize);
        customer.MysteryBoxes.Add(now);
        return Answer.Ok(new JsonObject { ["name"] = call.Say(name), ["desc"] = text });
    }
}
