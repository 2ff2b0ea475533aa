/*
 * Follows the billing screen through a month's turn, failed requests, expired sign-ins and answers
 * that arrive too late. Each test signs in to its own simulated operator, usually as the postpaid
 * customer, and either moves the clock, rewrites the bills or makes certain requests fail before
 * it opens or reloads the screen. The screen gathers its plan, its bills and the bill document
 * from separate requests, so the tests check that a failure in one neither hides nor overwrites
 * what another has brought.
 */
using System.Text;
using Avalonia.Headless.XUnit;
using Ovra.Engine;
using Xunit;

namespace Ovra.Tests.Money;

public class BillTests
{
    [AvaloniaFact]
    public async Task A_purchase_is_unbilled_first_and_stands_on_the_next_bill()
    {
        await using var app = await TestApp.SignedIn(TestApp.Postpaid);
        // The charge belongs to the running month: 2,400 + 350 = 2,750 not billed yet. The
        // finished April bill stays at 3,545.
        app.Line(TestApp.Postpaid).Pay(350, new("Kinema", "Cinema"), app.Time.GetUtcNow());
        await app.Open("Billing");
        await app.Sees("billTotalAmountTxt", "3,545 ALL");
        await app.Sees("accountTypeName", "Ovra Plus");
        Assert.Equal("01/04/2026 - 30/04/2026", app.TextOf("lastBillPeriodTxt"));
        Assert.StartsWith("2,750 ALL May 2026\nNot billed yet 3,545 ALL April 2026", app.TextOf("billsScrollviewItemsContainer"));

        // After the month has turned, the 2,750 have become the last bill and the new month starts
        // at the plain 2,400, so the purchase is billed once.
        app.Time.Advance(TimeSpan.FromDays(30));
        await app.Open("BalanceCheck");
        await app.Sees("DataTotal", "GB");
        await app.Open("Billing");
        await app.Sees("lastBillAmountTxt", "2,750 ALL");
        Assert.StartsWith("2,400 ALL June 2026\nNot billed yet", app.TextOf("billsScrollviewItemsContainer"));

        await app.Idle();
        app.Tap("openPDF");
        await app.Sees("pdfViewer");
        // The document arrives as Base64 inside the JSON answer. ASCII is enough to search it
        // because the text in it is written as hexadecimal digits, which is also why the check
        // below looks for the digits of Cinema and not for the word.
        var file = Encoding.ASCII.GetString(
            Convert.FromBase64String(
                Json.Read(app.Operator.Received.Last(r => r.Name == "prepareGetLastBill").Answer.Body)["binary-object"]["$"]
            )
        );
        Assert.Contains(Convert.ToHexString("Cinema"u8), file);
    }

    [AvaloniaFact]
    public async Task What_is_still_due_is_not_what_the_last_bill_came_to()
    {
        await using var app = await TestApp.SignedIn(TestApp.Postpaid);
        app.Rewrite(
            "prepareGetBills",
            bills =>
            {
                // Only the overdue amount changes. The total to pay must follow it, while the
                // bill's own amount remains 3,545.
                bills[0]!["details"]!["last-overdue-amount"]!["$"] = "1250";
                return bills;
            }
        );
        await app.Open("Billing");
        await app.Sees("billTotalAmountTxt", "1,250 ALL");
        await app.Sees("lastBillAmountTxt", "3,545 ALL");
    }

    [AvaloniaFact]
    public async Task A_period_with_times_in_it_is_read_as_days()
    {
        await using var app = await TestApp.SignedIn(TestApp.Postpaid);
        app.Rewrite(
            "prepareGetBills",
            bills =>
            {
                // The day is taken as written. Converted to UTC, midnight at +02:00 would fall on
                // 31 March.
                bills[0]!["validity-period"]!["from-date"]!["date"] = "2026-04-01T00:00:00+02:00";
                // An end that cannot be read is shown as it came, and does not spoil the start of
                // the period.
                bills[0]!["validity-period"]!["to-date"]!["date"] = "end of April";
                return bills;
            }
        );
        await app.Open("Billing");
        await app.Sees("lastBillPeriodTxt", "01/04/2026 - end of April");
    }

    [AvaloniaFact]
    public async Task The_document_is_asked_for_until_it_has_come_and_then_no_more()
    {
        await using var app = await TestApp.SignedIn(TestApp.Postpaid);
        await app.Open("Billing");
        await app.Sees("lastBillAmountTxt", "ALL");
        app.Operator.Switches.Only = "lastBill";
        app.Operator.Switches.Broken = 1;
        // The first tap meets the one broken answer, the second fetches the document, the third
        // shows the document already held.
        foreach (var opens in (bool[])[false, true, true])
        {
            await app.Idle();
            app.Tap("openPDF");
            await app.Idle();
            Assert.Equal(opens, app.Shows("pdfViewer"));
            if (opens)
                app.PressBack();
        }
        // Three taps but two requests. The scene is checked as well, because stepping back has to
        // close the viewer and not the billing screen.
        Assert.Equal(("Billing", 2), (app.Scene, app.Calls("prepareGetLastBill").Count));
    }

    [AvaloniaTheory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task An_expired_sign_in_is_an_error_and_is_renewed_by_trying_again(bool atDocument)
    {
        await using var app = await TestApp.SignedIn(TestApp.Postpaid);
        await app.Open("Billing");
        await app.Sees("accountTypeName", "Ovra Plus");
        await app.Sees("lastBillAmountTxt", "3,545 ALL");
        // Expiring the tokens only after everything is loaded makes the next request the first to
        // be refused, whether that is the document or the reloaded page.
        app.Operator.ExpireTokens();
        if (atDocument)
            await app.Use("openPDF");
        else
            app.App.Stage.Reload();

        await app.Sees("errorMessagePanel", "We could not reach the service");
        // The refusal alone must not renew the sign-in; that happens only once the customer tries
        // again.
        Assert.Equal(0, app.Asked("prepareIDAASRefreshToken"));
        await app.Use("ErrorTryAgain");

        await app.Sees("accountTypeName", "Ovra Plus");
        await app.Sees("lastBillAmountTxt", "3,545 ALL");
        // Trying again repeats what was interrupted, so the document opens without a second tap on
        // its button.
        if (atDocument)
            await app.Sees("pdfViewer");
    }

    [AvaloniaFact]
    public async Task A_line_without_bills_is_told_why_and_bills_that_did_not_come_are_asked_for_again()
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("Billing");
        await app.Sees("NoBills", "you pay when you top up");
        Assert.False(app.Shows("openPDF"));

        // The page already knows that this line has no bills. After a refused reload it must offer
        // another try instead of resting on that.
        app.RefuseNext("prepareGetBills");
        app.App.Stage.Reload();
        await app.Sees("errorMessagePanel");
        app.PressBack();
        await app.Use("ReadAgain", then: "NoBills");
        Assert.False(app.Shows("ReadAgain"));
    }

    [AvaloniaFact]
    public async Task A_late_refusal_leaves_the_plan_that_a_second_try_has_brought()
    {
        const string plan = "prepareGetPlanAndCustomerAccountId";
        await using var app = await TestApp.SignedIn(TestApp.Postpaid);
        app.Operator.ExpireTokens();
        // Holds back the answer to the plan request, which is a refusal because the tokens have
        // expired, and returns the action that releases it.
        var refuse = app.Hold(plan);
        await app.Open("Billing");
        await app.Until(() => app.Held == 1, "the first answer");
        // From here on plan requests are answered at once, so the second try overtakes the first,
        // which is still held.
        app.LeaveAlone(plan);
        await app.Use("ErrorTryAgain");
        await app.Sees("accountTypeName", "Ovra Plus");

        // The old refusal arrives last. Waiting for quiet gives it time to do harm before the
        // plan's name is checked again.
        refuse();
        await app.Quiet();
        Assert.Equal("Ovra Plus", app.TextOf("accountTypeName"));
    }
}
