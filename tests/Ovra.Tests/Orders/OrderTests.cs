/*
 * Walks one order to its receipt and then disturbs it: lost, garbled or refused answers, no
 * connection, a sign-in that has run out, a customer who leaves. Each test starts with AtReceipt,
 * arranges the trouble at the test operator and only then presses the button. What matters
 * afterwards is what the customer reads and what the line has paid, 950 before the order and 850
 * after it. An order that may have been carried out must not invite another try, and one that was
 * not must say so.
 */
using System.Text.Json.Nodes;
using Avalonia.Headless.XUnit;
using Xunit;

namespace Ovra.Tests.Orders;

/// <summary>The road that every order takes, walked with one of them: an add-on for 100 ALL, with 950 on the line.</summary>
public class OrderTests
{
    /// <summary>
    /// The request of the add-on's road; holding, losing or counting any other would leave the
    /// order untouched.
    /// </summary>
    const string Order = "prepareActivatePromotionalProduct1";

    /// <summary>
    /// Single fails if the name is missing or given twice. The button that Walk returns is dropped,
    /// since the tests press activateBundle by its name.
    /// </summary>
    static async Task<TestApp> AtReceipt() => (await OrderRoads.All.Single(road => road.Name == "an add-on").Walk()).App;

    /// <summary>
    /// The count alone would miss a wrong price, and the credit alone a second request that cost
    /// nothing: one request, and 950 - 100 = 850.
    /// </summary>
    static void IsPaidOnce(TestApp app) => Assert.Equal((1, 850), (app.Asked(Order), (int)app.Line().Credit));

    /// <summary>
    /// Losing the answer does not undo the order: the operator has taken the 100, and only the app
    /// doesn't know.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task After_a_lost_answer_the_customer_is_led_to_the_balance_or_the_screen_is_read_again(bool looks)
    {
        await using var app = await AtReceipt();
        // Kept from before the order, because the wait below needs to know which scene is to be
        // read again.
        var scene = app.App.Stage.Current;
        app.LoseAnswer(Order);
        app.Tap("activateBundle");
        await app.Sees("orderPanel", "may take a few minutes to show: check before you order again.");
        // A second try could be paid for twice, so the panel must not offer one.
        Assert.DoesNotContain("Try again", app.TextOf("orderPanel"));

        if (looks)
            app.Tap("PromptYes");
        else
            app.PressBack();

        await app.ReadAgain(scene);
        // Whoever looks lands at the balance; whoever goes back stays on the same scene, where the
        // receipt is closed in both cases.
        Assert.Equal(looks ? "BalanceCheck" : scene!.Name, app.Scene);
        Assert.False(app.Shows("activateBundle"));
        IsPaidOnce(app);
    }

    /// <summary>The order was carried out, and then something went wrong: it must not be offered again.</summary>
    [AvaloniaTheory]
    [InlineData(500, "text/plain", "The billing broke down", "The billing broke down")]
    [InlineData(408, "text/plain", "The gateway timed out", "The gateway timed out")]
    [InlineData(200, "text/html", "<html>We are back soon</html>", "check before you order again")]
    [InlineData(200, "text/plain", "<!DOCTYPE html><p>We are back soon", "check before you order again")]
    public async Task An_answer_that_is_neither_a_yes_nor_a_no_leaves_it_open(int status, string type, string body, string says)
    {
        await using var app = await AtReceipt();
        // A body that starts with an angle bracket is sent as it is; other text is wrapped as the
        // message of a JSON answer. The last row calls its page text/plain, so the type alone
        // can't give it away.
        var isPage = body.StartsWith('<');
        app.Replace(Order, status, type, isPage ? body : $$"""{"message":"{{body}}"}""");
        app.Tap("activateBundle");
        await app.Sees("orderPanel", "We are not sure it worked");
        Assert.Contains(says, app.TextOf("orderPanel"));
        Assert.DoesNotContain("Try again", app.TextOf("orderPanel"));
        Assert.False(app.Shows("addOnSuccessPanel"));
        // Replace swaps only the answer, the order itself went through.
        IsPaidOnce(app);
    }

    /// <summary>Some backends refuse with the status of a breakdown, and only the code says that they have understood.</summary>
    [AvaloniaTheory]
    [InlineData("211"), InlineData("213"), InlineData("402"), InlineData("432"), InlineData("434")]
    public async Task A_known_code_is_a_refusal_whatever_the_status(string code)
    {
        await using var app = await AtReceipt();
        // The real refusal comes first, so nothing is charged; Rewrite then adds the code to its
        // answer.
        app.RefuseNext(Order, 500);
        app.Rewrite(
            Order,
            refusal => new JsonObject
            {
                ["message"] = refusal["message"]!.DeepClone(),
                ["errorCode"] = new JsonArray(new JsonObject { ["value"] = code }),
            }
        );
        await app.Use("activateBundle", then: "errorMessagePanel");
        Assert.False(app.Shows("orderPanel"));
        await app.Refusal("told to refuse");
    }

    /// <summary>The identity service answers with this while it renews the sign-in.</summary>
    [AvaloniaTheory]
    [InlineData(400, "SignIn", "Nuk u porosit asgjë Hyrja jote kishte skaduar. Hyr përsëri")]
    [InlineData(0, "Bundles", "Nothing was ordered Your sign-in has run out, and the service that renews it cannot be reached")]
    public async Task When_the_sign_in_cannot_be_renewed_the_customer_reads_that_nothing_was_ordered(int status, string scene, string says)
    {
        await using var app = await AtReceipt();
        // With the tokens expired, the order can't go through before the sign-in is renewed, and
        // that renewal is what fails here.
        app.Operator.ExpireTokens();
        // Zero is no HTTP status; it stands for a renewal that gets no answer. A clear 400 ends
        // the sign-in and leads to its screen, while silence leaves the customer where they were.
        if (status == 0)
            app.LoseAnswer("prepareIDAASRefreshToken");
        else
            app.AnswerWith(status, "prepareIDAASRefreshToken");
        app.Tap("activateBundle");
        await app.Sees("orderPanel", says);
        await app.Until(() => app.Scene == scene, scene);
        Assert.Equal(950, app.Line().Credit);
    }

    [AvaloniaFact]
    public async Task What_the_sign_in_screen_offers_by_itself_waits_until_the_news_of_an_order_are_read()
    {
        await using var app = await AtReceipt();
        app.Operator.ExpireTokens();
        app.AnswerWith(400, "prepareIDAASRefreshToken");
        app.Tap("activateBundle");
        await app.Until(() => app.Scene == "SignIn" && app.Shows("orderPanel"), "the news");
        await app.Quiet();
        // Gives the sign-in screen time to bring up its own offer while the news is still open.
        // The back press then closes the news, and only after that is the offer awaited.
        app.Time.Advance(TimeSpan.FromSeconds(1));
        app.PressBack();
        await app.Sees("idaasPromtPanel");
        Assert.False(app.Shows("orderPanel"));
    }

    [AvaloniaFact]
    public async Task A_success_counts_although_the_rest_of_its_answer_is_garbled()
    {
        await using var app = await AtReceipt();
        // Limits the damage to the order's answer, so that the other requests are still answered
        // properly.
        app.Operator.Switches.Only = Order;
        app.Operator.Switches.Broken = 1;
        app.Tap("activateBundle");
        await app.Sees("addOnSuccessPanel");
        IsPaidOnce(app);
    }

    [AvaloniaFact]
    public async Task Who_is_offline_has_ordered_nothing_and_can_do_it_later()
    {
        await using var app = await AtReceipt();
        app.IsOnline = false;
        app.Tap("activateBundle");
        await app.Sees("noConnectionPanel");
        // Closes the message about the connection. The receipt is still there underneath, and the
        // same button works once the phone is online.
        app.PressBack();
        app.IsOnline = true;
        await app.Use("activateBundle", then: "addOnSuccessPanel");
        // A count of one shows that the press without a connection was not sent later as a second
        // order.
        IsPaidOnce(app);
    }

    [AvaloniaFact]
    public async Task When_the_sign_in_had_run_out_nothing_is_ordered_and_the_receipt_stays()
    {
        await using var app = await AtReceipt();
        app.Operator.ExpireTokens();
        app.Tap("activateBundle");
        await app.Sees("orderPanel", "Nothing was ordered");
        Assert.Equal(950, app.Line().Credit);
        // Only closes the news. The order isn't repeated by itself after the renewal; the customer
        // has to press again.
        await app.Use("PromptYes");
        await app.Use("activateBundle", then: "addOnSuccessPanel");
        Assert.Equal(850, app.Line().Credit);
    }

    [AvaloniaFact]
    public async Task Ordering_the_same_on_a_screen_opened_anew_waits_for_the_first_answer()
    {
        await using var app = await AtReceipt();
        // Returns the action that lets the answer go, so the test decides when it arrives.
        var answer = app.Hold(Order);
        app.Tap("activateBundle");
        await app.Until(() => app.Held == 1, "the order");
        await app.Open("makeKuvo");
        // The way includes its last step, the one that orders, so this is a second press for the
        // same thing. The first answer has to serve both, and the count stays at one.
        foreach (var step in OrderRoads.All.Single(road => road.Name == "an add-on").Way)
            await app.Use(step);
        answer();
        await app.Sees("addOnSuccessPanel");
        IsPaidOnce(app);
    }

    [AvaloniaTheory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Who_has_left_meanwhile_is_told_of_a_lost_answer_and_of_a_refusal_all_the_same(bool isLost)
    {
        await using var app = await AtReceipt();
        // Has to be arranged before the hold, so that the answer held back is already the refusal.
        if (!isLost)
            app.RefuseNext(Order);
        var answer = app.Hold(Order, loses: isLost);
        app.Tap("activateBundle");
        await app.Until(() => app.Held == 1, "the order");
        await app.Open("Settings");
        answer();
        if (isLost)
        {
            await app.Sees("orderPanel", "We got no answer");
            app.Tap("PromptYes");
            await app.Until(() => app.Scene == "BalanceCheck", "the balance");
        }
        else
        {
            await app.Refusal("told to refuse");
            Assert.Equal("Settings", app.Scene);
        }
        // A lost answer belongs to an order that was carried out, 950 - 100 = 850; a refused one
        // costs nothing.
        Assert.Equal(isLost ? 850 : 950, app.Line().Credit);
    }
}
