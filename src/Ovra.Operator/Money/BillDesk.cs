/*
 * Answers a line's requests for its plan, its list of bills and the PDF of its latest bill. Both
 * bill requests go through Closed, which first has Plans close what is due and then reads the
 * customer's bills, so no separate job has to run beforehand. The handlers rely on call.Customer
 * being set.
 */
using System.Text.Json.Nodes;

namespace Ovra.Operator.Money;

/// <summary>The bills of lines with a plan. Each is paid by direct debit when the next one is written.</summary>
sealed class BillDesk
{
    readonly LocalOperator local;

    public BillDesk(LocalOperator local)
    {
        this.local = local;
        local.On(
            "prepareGetPlanAndCustomerAccountId",
            call => Answer.Ok(new JsonObject { ["categories"] = new JsonArray(Enterprise.Value(call.Customer!.TariffPlan)) })
        );
        local.On("prepareGetBills", Bills);
        local.On(
            "prepareGetLastBill",
            call =>
                Closed(call) is [.., var last]
                    ? Answer.Ok(
                        new JsonObject { ["binary-object"] = Enterprise.Value(Convert.ToBase64String(BillDocument.Write(call, last))) }
                    )
                    : Answer.Refused(call.Say("Kjo linjë nuk ka fatura.", "This line has no bills."), "", 404)
        );
    }

    List<Bill> Closed(Call call)
    {
        // Has to come before the list is read, or a month that has just ended could be missing
        // from it.
        Plans.CloseBills(call.Customer!, local.Time.GetUtcNow());
        return call.Customer!.Bills;
    }

    Answer Bills(Call call)
    {
        if (Closed(call) is not [.., var last] bills)
            return Answer.Ok(new JsonArray());
        var month = Plans.MonthOf(local.Time.GetUtcNow());
        // Put together for this answer only and not stored: the current month's fee and the
        // charges not billed so far.
        var running = new Bill(month, [Plans.Fee(call.Customer!, month), .. call.Customer!.Unbilled]);
        // Only the latest bill shows an overdue amount, as writing it settled the one before.
        JsonObject Entry(string type, Bill bill, string note = "") =>
            new()
            {
                ["type"] = Enterprise.Value(type),
                ["name"] = Enterprise.Value(BillDocument.MonthName(call, bill.Month) + note),
                ["details"] = new JsonObject
                {
                    ["last-overdue-amount"] = Enterprise.Money(bill == last ? bill.Charges.Sum(c => c.Price) : 0),
                    ["last-billed-amount"] = Enterprise.Money(bill.Charges.Sum(c => c.Price)),
                },
                ["validity-period"] = new JsonObject
                {
                    ["from-date"] = new JsonObject { ["date"] = Records.Day(bill.Month) },
                    ["to-date"] = new JsonObject { ["date"] = Records.Day(bill.Month.AddMonths(1).AddDays(-1)) },
                },
            };
        // The latest bill appears twice, as "lastBill" and as the first "bill", because the
        // history runs from new to old. With 14 bills the list has 1 + 1 + 12 entries.
        return Answer.Ok(
            new JsonArray([
                Entry("lastBill", last),
                Entry("unbilled", running, call.Say("\nEnde pa faturuar", "\nNot billed yet")),
                .. bills.TakeLast(12).Reverse().Select(bill => Entry("bill", bill)),
            ])
        );
    }
}
