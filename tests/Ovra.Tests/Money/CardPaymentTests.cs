/*
 * Takes card top-ups from the amount field to the credit on the operator's line, including the two
 * web pages in between. A payment first opens a page that checks the device, then sends
 * prepareTopUpMe; smaller amounts are settled by that answer, while the 2,500 used here leads to
 * the bank's page and a second request that carries its token. The helpers mirror those stages and
 * must be called in that order: Pay up to the device check, then Answer for the bank. The tests
 * compare the screen with the credit in the operator's state, so money moved twice or not at all
 * is noticed.
 */
using Avalonia.Headless.XUnit;
using Ovra.Engine;
using Ovra.Money.Cards;
using Xunit;

namespace Ovra.Tests.Money;

public class CardPaymentTests
{
    /// <summary>
    /// Closed pages stay in the phone's list, so they are passed over; otherwise a page from an
    /// earlier payment would satisfy the wait.
    /// </summary>
    static Task Page(TestApp app, string name) =>
        app.Until(() => app.Phone.Pages.Any(p => !p.IsClosed && p.Address.AbsolutePath.EndsWith(name)), name);

    /// <summary>
    /// Ends the device check with the given HTTP status, 200 unless a test wants it to fail. The
    /// payment request is sent after this, so callers still have to wait for its outcome.
    /// </summary>
    static async Task Pay(TestApp app, int deviceCheck = 200)
    {
        await app.Use("rechargeBtn");
        await Page(app, "local_www/dataCollection.html");
        app.Phone.Page.Finish(deviceCheck);
    }

    /// <summary>Answers the bank's page and returns the address that it leads to.</summary>
    static async Task<string> Answer(TestApp app, bool confirms)
    {
        await Page(app, "local_www/3ds.html");
        // The token comes from the page's own address and is posted to the bank as the page would
        // do it. The same token then identifies the payment when the customer answers.
        var jwt = app.Phone.Page.Address.Value("JWT");
        Assert.Contains("class=\"code ", (await app.Browse(app.Phone.Page.Address.Value("URL"), "JWT=" + jwt)).Page);
        // The code is the last six characters of the latest text message. The returned address is
        // not visited here, which lets a test decide when, or whether, the app hears of the
        // answer.
        return (await app.Browse("bank/answer", $"id={jwt}&{(confirms ? "code=" + app.Sms[^1][^6..] : "cancel=yes")}")).Address;
    }

    [AvaloniaTheory]
    [InlineData("", "1000")]
    [InlineData("250", "250")]
    public async Task The_typed_amount_or_else_the_chosen_one_raises_the_credit(string typed, string paid)
    {
        await using var app = await CardTests.Opened();
        // Switching to the friend's tab and back first makes sure that the choice of receiver
        // leaves the own line as the target.
        app.Tap("FriendTab");
        app.Tap("OwnTab");
        app.Tap("Amount1000", across: 0.3);
        // An empty field leaves the chosen 1000 in force; a typed 250 wins over it.
        app.Type("amountToRechargeInput", typed);
        Assert.Equal($"Pay {int.Parse(paid):N0} ALL", app.TextOf("rechargeBtn"));

        await Pay(app);

        await app.Sees("PaidAmount", $"{int.Parse(paid):N0}");
        Assert.Equal(950 + int.Parse(paid), app.Line().Credit);
    }

    [AvaloniaFact]
    public async Task Taps_that_come_before_the_loading_panel_start_no_second_payment()
    {
        await using var app = await CardTests.Opened();
        app.Tap("rechargeBtn");
        // The second tap follows without any delay, before a loading panel could catch it.
        app.TapAgain(after: 0);
        await Page(app, "dataCollection.html");
        // The answer is held so that the state between sending the payment and hearing of it can
        // be examined.
        var answer = app.Hold("prepareTopUpMe");
        app.Phone.Page.Finish();
        await app.Until(() => app.Asked("prepareTopUpMe") > 0, "the payment");
        Assert.False(app.Phone.Page.IsClosed, "The device check goes on until the payment is answered.");
        answer();

        await app.Sees("PaidAmount", "500");
        Assert.True(Assert.Single(app.Phone.Pages).IsClosed);
        // One request and 950 + 500 = 1450; a second payment would have made it 1950.
        Assert.Equal((1, 1450), (app.Asked("prepareTopUpMe"), app.Line().Credit));
    }

    [AvaloniaFact]
    public async Task After_the_banks_page_is_closed_nothing_it_says_pays_and_a_new_payment_can_begin()
    {
        await using var app = await CardTests.Opened();
        app.Type("amountToRechargeInput", "2500");
        await Pay(app);
        await Answer(app, confirms: true);
        var page = app.Phone.Page;
        // The bank has confirmed, but the customer closes the page before the app is told. The
        // message posted afterwards comes from a closed page and must be ignored.
        app.PressBack();
        page.Post("done");

        app.Tap("ClearAmount");
        await Pay(app);
        await app.Sees("PaidAmount", "500");
        // Only the new payment of the default 500 counts. Had the abandoned one gone through as
        // well, the credit would be 3950.
        Assert.Equal(1450, app.Line().Credit);
    }

    /// <summary>
    /// Plain http is accepted for the loopback address in the second case but refused for another
    /// host. A script address and an empty one are refused as well.
    /// </summary>
    [Theory]
    [InlineData("https://bank.example/step-up", true)]
    [InlineData("http://127.0.0.1:47831/bank/challenge", true)]
    [InlineData("http://bank.example/step-up", false)]
    [InlineData("javascript:alert(1)", false)]
    [InlineData("", false)]
    public void The_banks_token_is_posted_over_TLS_only(string address, bool isSafe) =>
        Assert.Equal(isSafe, new BankForm(address, "token").IsSafe);

    [AvaloniaFact]
    public async Task A_top_up_repays_a_loan_first_and_the_activity_says_so()
    {
        await using var app = await CardTests.Opened();
        // The loan is taken out of the top-up: 950 + 500 - 120 = 1,330. The success panel still
        // names the full 500 that was paid.
        app.Line().Loan = 120;
        await Pay(app);
        await app.Sees("PaidAmount", "500");

        await app.Open("BalanceCheck");
        await app.Sees("balance", "1,330");
        await app.Idle();
        app.Tap("ActivityTab");
        await app.Sees("Activities", "Today -120 ALL Loan repaid");
    }

    [AvaloniaFact]
    public async Task A_friend_gets_the_credit_and_nothing_is_paid_to_half_a_number()
    {
        await using var app = await CardTests.Opened();
        app.Tap("FriendTab");
        app.Type("receiverInput", "06910");
        app.Type("amountToRechargeInput", "50");
        // Both fields are wrong, and both messages are expected from this one tap, so the check
        // does not stop at the first error.
        await app.Use("rechargeBtn");
        await app.Sees("Receiver", "an Albanian mobile number");
        await app.Sees("AmountField", "from 100 to 10,000");

        app.Phone.Contacts.Add(new("Dritan Kola", ["+355 69 100 0003"]));
        app.Tap("PickContact");
        await app.Sees("Dritan Kola");
        app.Tap("Dritan Kola");
        // The contact's number is brought into the national form: +355 69 100 0003 becomes
        // 0691000003.
        await app.Sees("receiverInput", "0691000003");
        app.Tap("ClearAmount");
        await Pay(app);

        await app.Sees("successPanel", "has gone to 0691000003");
        Assert.Equal("beneficiary", app.Calls("prepareTopUpMe").Single().Json!["paymentMethod"]!["relatedParty"]!["role"]!.ToString());
        // The payer's credit stays at 950 while the friend's rises by the default 500, from 640 to
        // 1140.
        Assert.Equal((950, 1140), (app.Line().Credit, app.Line(TestApp.Hybrid).Credit));
    }

    [AvaloniaTheory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task A_confirmed_payment_is_asked_for_once_more_however_often_the_page_says_so(bool byAddress)
    {
        await using var app = await CardTests.Opened();
        List<string> told = [];
        // Listening starts before the payment, so the check at the end covers what is logged on
        // the whole way.
        app.App.Log.Written += told.Add;
        app.Type("amountToRechargeInput", "2500");
        await Pay(app);
        var listener = await Answer(app, confirms: true);
        var page = app.Phone.Page;
        var opened = app.Phone.Page.Address;
        // The foreign address contains the expected one only as its query, and the message is
        // posted from that foreign page. Neither may count as the bank's answer.
        page.GoTo("https://elsewhere.example/?" + listener);
        page.Post("done");
        // Lets pending work run, so that a wrong reaction would have closed the page by the next
        // check.
        app.Settle();
        Assert.False(page.IsClosed);

        // Back on the bank's address the same message is accepted; what matters is where the page
        // stands when it speaks.
        page.GoTo(opened.Value("URL"));
        if (byAddress)
            page.GoTo(listener);
        else
            page.Post("done");
        // Further signals after the accepted one must not send the payment again.
        page.Post("done");
        page.Finish();

        await app.Sees("PaidAmount", "2,500");
        Assert.Equal(3450, app.Line().Credit);
        var asked = app.Calls("prepareTopUpMe");
        // One request before the bank's page and one after it, however many signals came.
        Assert.Equal(2, asked.Count);
        var first = Json.Read(asked[0].Text);
        var second = Json.Read(asked[1].Text);
        var jwt = opened.Value("JWT");
        // The first request has an empty id, the second carries the bank's token in that place.
        // The payment method must be identical in both, so that the confirmed payment is the one
        // that was begun.
        Assert.Equal(("", jwt), (first["paymentItem"][0]["id"].Text, second["paymentItem"][0]["id"].Text));
        Assert.Equal(first["paymentMethod"].Write(), second["paymentMethod"].Write());

        // The confirmed request is sent to the operator once more, directly. The credit stays at
        // 950 + 2500 = 3450, so a repeated token adds nothing.
        await app.Operator.Ask(asked[1], TestContext.Current.CancellationToken);
        Assert.Equal(3450, app.Line().Credit);
        Assert.DoesNotContain(told, line => line.Contains(jwt) || line.Contains("accessToken"));
    }

    [AvaloniaFact]
    public async Task Without_the_banks_code_nothing_is_paid()
    {
        await using var app = await CardTests.Opened();
        app.Type("amountToRechargeInput", "2500");
        await Pay(app);
        await Page(app, "3ds.html");
        var first = app.Phone.Page;
        // A message with any other text than the expected one is no confirmation. The app opens
        // the bank's page anew, and the wait below tells the new page from the first.
        first.Post("done, says the page");
        await app.Until(() => app.Phone.Pages.Exists(page => page != first && !page.IsClosed), "the bank's page again");
        var listener = await Answer(app, confirms: false);
        app.Phone.Page.GoTo(listener);

        await app.Sees("Declined", "Payment declined");
        Assert.Equal(950, app.Line().Credit);
    }

    /// <summary>
    /// The sign-in expires either before the first payment request or after the bank has confirmed.
    /// In the third case the renewal fails too, and the payment has to end as not ordered.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(false, true)]
    [InlineData(true, true)]
    [InlineData(true, false)]
    public async Task A_sign_in_that_expires_on_the_way_is_renewed_and_the_payment_goes_on(bool atBank, bool canRenew)
    {
        await using var app = await CardTests.Opened();
        app.Tap("FriendTab");
        app.Type("receiverInput", "0691000003");
        app.Type("amountToRechargeInput", "2500");
        if (!atBank)
            app.Operator.ExpireTokens();
        await Pay(app);
        var listener = await Answer(app, confirms: true);
        if (atBank)
            app.Operator.ExpireTokens();
        if (!canRenew)
        {
            app.Operator.Switches.Only = "prepareIDAASRefreshToken";
            app.Operator.Switches.Broken = 1;
        }
        app.Phone.Page.GoTo(listener);

        // A payment that was refused cannot have gone through.
        await app.Sees(canRenew ? "successPanel" : "orderPanel", canRenew ? "has gone to 0691000003" : "Nothing was ordered");
        // The form keeps its receiver and amount in either outcome, so a failed payment can be
        // tried again without typing.
        Assert.Equal(("0691000003", "2500"), (app.TextOf("receiverInput"), app.TextOf("amountToRechargeInput")));
        // The friend goes from 640 to 3140 when the renewal works and stays at 640 when it does
        // not; the payer's 950 never moves.
        Assert.Equal((950, canRenew ? 3140 : 640), (app.Line().Credit, app.Line(TestApp.Hybrid).Credit));
    }

    [AvaloniaFact]
    public async Task A_device_check_that_fails_or_a_card_that_is_declined_pays_nothing()
    {
        await using var app = await CardTests.Opened();
        // With a failed device check the page closes and no payment request is sent at all.
        await Pay(app, deviceCheck: 404);
        await app.Until(() => !app.Shows("WebPage"), "the page to go");
        Assert.Empty(app.Calls("prepareTopUpMe"));

        var cards = app.Operator.State.Wallets[app.Line().WalletId].Cards;
        // The card is a record, so a changed copy replaces it in the wallet. This time the request
        // is sent, and it is the operator that declines.
        cards[0] = cards[0] with { Masked = "400000XXXXXX0002" };
        await app.Idle();
        await Pay(app);
        await app.Sees("Declined", "nothing was taken");
        Assert.Equal(950, app.Line().Credit);
    }

    /// <summary>
    /// The success status is matched regardless of case. A status that merely begins with the same
    /// word leaves the outcome open, so the customer is told that the payment may have gone
    /// through. The pending one needs the bank, whose http address is refused, so no web page
    /// opens.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("authorized", "successPanel", "topped up")]
    [InlineData("AUTHORIZED_RISK_DECLINED", "orderPanel", "may have gone through")]
    [InlineData("PENDING_AUTHENTICATION", "errorMessagePanel", "could not reach")]
    public async Task Only_one_status_is_a_success_and_no_bank_is_reached_in_the_clear(string status, string panel, string text)
    {
        await using var app = await CardTests.Opened();
        app.Rewrite(
            "prepareTopUpMe",
            payment =>
            {
                payment["status"] = status;
                payment["paymentMethod"]!["terminationURL"] = "http://bank.example/step-up";
                return payment;
            }
        );
        await Pay(app);
        await app.Sees(panel, text);
        Assert.Equal((panel == "successPanel", false), (app.Shows("successPanel"), app.Shows("WebPage")));
    }

    /// <summary>
    /// A 402 is a clear refusal and ends as an ordinary error. After 500 or 502 the payment may or
    /// may not have been made, so the order panel appears instead of an invitation to try again.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(402, "errorMessagePanel")]
    [InlineData(500, "orderPanel")]
    [InlineData(502, "orderPanel")]
    public async Task Only_a_backend_that_works_can_refuse_a_payment_and_none_is_reported(int status, string panel)
    {
        await using var app = await CardTests.Opened();
        app.RefuseNext("prepareTopUpMe", status);
        await Pay(app);
        await app.Sees(panel);
        Assert.False(app.Shows("successPanel") || app.Shows("WebPage"));
        // These outcomes are expected ones and must not be logged as errors.
        Assert.DoesNotContain(app.App.Log.Lines, line => line.Contains("error", StringComparison.OrdinalIgnoreCase));
    }

    [AvaloniaTheory]
    [InlineData(false, "See my balance", "BalanceCheck")]
    [InlineData(true, "I will ask them", "TopUp")]
    public async Task A_payment_without_an_answer_leads_to_the_credit_if_it_is_the_customers_own(
        bool isForFriend,
        string button,
        string scene
    )
    {
        await using var app = await CardTests.Opened();
        if (isForFriend)
        {
            app.Tap("FriendTab");
            app.Type("receiverInput", "0691000003");
        }
        // The operator gets the payment but its answer is lost, which leaves the app without
        // knowledge of the outcome. The customer can check an own credit on the balance screen; a
        // friend's credit can only be asked about, so that case stays at the top-up.
        app.LoseAnswer("prepareTopUpMe");
        await Pay(app);
        await app.Sees("orderPanel", button);
        // Noted before the tap because the wait afterwards needs the old page to recognise that a
        // new one has been loaded, even when the scene has the same name.
        var before = app.App.Stage.Current;
        app.Tap("PromptYes");
        await app.ReadAgain(before);
        Assert.Equal(scene, app.Scene);
    }
}
