using Avalonia.Headless.XUnit;
using Xunit;

namespace Ovra.Tests.Money;

public class RechargeTests
{
    static async Task<TestApp> Opened(string number = TestApp.Prepaid)
    {
        var app = await TestApp.SignedIn(number);
        await app.Open("OnlineRecharge");
        return app;
    }

    static async Task<string> ToThePage(TestApp app)
    {
        app.Tap("continueButtonTxt");
        app.Tap("callRecharge");
        await app.Sees("WebPage");
        return app.Phone.Page.Address.Value("id");
    }

    [AvaloniaTheory]
    [InlineData("0691000003")]
    [InlineData("355691000003")]
    public async Task A_friend_is_topped_up_once_on_the_page_and_the_history_lists_it(string typed)
    {
        await using var app = await Opened();
        app.Type("receiverInput", typed);
        app.Tap("Amount500");
        // However long that has taken, what was entered stays.
        app.Operator.ExpireTokens();
        var id = await ToThePage(app);
        Assert.False(app.Phone.Page.RunsScripts);

        var wrong = (await app.Browse("recharge/card", $"id={id}&number=4000000000000003&expiry=0929&code=123")).Page;
        Assert.Contains("value=\"4000000000000003\"", wrong);
        Assert.DoesNotContain("value=\"123\"", wrong);
        Assert.Contains(
            "class=\"card declined\"",
            (await app.Browse("recharge/card", $"id={id}&number=4000000000000002&expiry=0929&code=123")).Page
        );
        for (var sent = 0; sent < 2; sent++)
            Assert.Contains(
                "class=\"paid ",
                (await app.Browse("recharge/card", $"id={id}&number=4111111111111111&expiry=09/29&code=123")).Page
            );
        Assert.Equal((950, 1140), (app.Line().Credit, app.Line(TestApp.Hybrid).Credit));
        Assert.DoesNotContain(app.Operator.Received, r => r.Call.Text.Contains("4111111111111111"));

        app.PressBack();
        app.Tap("historyButtonTxt");
        await app.Sees("RechargeCount", "3");
        await app.Sees("RechargeContainer", "For a friend 500 ALL 0691000003 04/05/2026");
    }

    [AvaloniaFact]
    public async Task A_large_amount_waits_for_the_banks_code()
    {
        await using var app = await Opened();
        app.Tap("OwnNumber");
        app.Tap("AmountOther");
        app.Type("otherAmount", "3000");
        var id = await ToThePage(app);

        Assert.Contains(
            "bank/challenge",
            (await app.Browse("recharge/card", $"id={id}&number=4111111111111111&expiry=09/29&code=123")).Address
        );
        await app.Browse("bank/answer", $"id={id}&code=x");
        Assert.Equal(950, app.Line().Credit);
        await app.Browse("bank/answer", $"id={id}&code={app.Sms[^1][^6..]}");
        Assert.Equal(3950, app.Line().Credit);
    }

    [AvaloniaTheory]
    [InlineData("069100000", "500", false)]
    [InlineData("1234567890", "500", false)]
    [InlineData("355355691000", "500", false)]
    [InlineData("0691000001", "99", false)]
    [InlineData("0691000001", "100", true)]
    [InlineData("0691000001", "10000", true)]
    [InlineData("0691000001", "10001", false)]
    [InlineData("0691000001", "", false)]
    public async Task Number_and_amount_are_checked(string number, string amount, bool passes)
    {
        await using var app = await Opened();
        app.Type("receiverInput", number);
        app.Tap("AmountOther");
        app.Type("otherAmount", amount);
        app.Tap("continueButtonTxt");
        Assert.Equal((passes, !passes), (app.Shows("confirmationPanel"), app.Shows("errorMessagePanel")));
    }

    [AvaloniaFact]
    public async Task The_chosen_amount_outlives_a_wrong_number_and_a_changed_one_is_taken()
    {
        await using var app = await Opened();
        app.Tap("Amount200");
        app.Tap("continueButtonTxt");
        app.Tap("ErrorTryAgain");
        Assert.True(app.Find("receiverInput")!.IsFocused);
        app.Tap("OwnNumber");
        app.Tap("continueButtonTxt");
        await app.Sees("ReceiptPrice", "200");
        app.PressBack();

        app.Tap("AmountOther");
        foreach (var amount in (string[])["700", "300"])
        {
            app.Type("otherAmount", amount);
            app.Tap("continueButtonTxt");
            await app.Sees("ReceiptPrice", amount);
            app.PressBack();
        }
    }

    [AvaloniaFact]
    public async Task A_history_that_failed_counts_nothing_and_leaves_later_messages_alone()
    {
        await using var app = await Opened();
        app.RefuseNext("prepareGetRechargeHistory");
        await app.Use("historyButtonTxt", then: "errorMessagePanel");
        Assert.Equal("–", app.TextOf("RechargeCount"));
        app.PressBack();
        app.PressBack();

        var events = app.Events();
        app.Tap("continueButtonTxt");
        await app.Refusal("an amount from 100");
        Assert.False(app.Shows("historyPanel"));
        Assert.Equal(["EventsScene Online_Recharge – Continue_Button"], events);
    }

    [AvaloniaFact]
    public async Task A_refusal_says_why_and_an_empty_history_says_so()
    {
        await using var app = await Opened(TestApp.Postpaid);
        app.Tap("OwnNumber");
        app.Tap("Amount200");
        app.Tap("continueButtonTxt");
        app.Tap("callRecharge");
        await app.Sees("rechargeErrorPanel", "pays by bill");
        Assert.Empty(app.Phone.Pages);

        app.Tap("PromptYes");
        app.Tap("historyButtonTxt");
        await app.Sees("NoHistory", "No online top-ups yet");
    }
}
