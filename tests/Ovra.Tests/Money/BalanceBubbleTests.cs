/*
 * Runs the box and balance paths of the oldest home screen against a simulated operator. The
 * helper signs in, optionally alters the customer's line first, opens that screen and waits until
 * its requests have settled, so a tap does not race the first load. The tests then act on controls
 * by name and check both what the screen says and what the operator's own line holds, since a
 * right text over a wrong credit would still be an error. Each test has its own app, so spent
 * credit and opened boxes do not carry over.
 */
using Avalonia.Headless.XUnit;
using Ovra.Operator;
using Ovra.Platform;
using Xunit;

namespace Ovra.Tests.Money;

public class BalanceBubbleTests
{
    static async Task<TestApp> AtOldestHome(Action<Customer>? line = null)
    {
        var app = await TestApp.SignedIn(line: line);
        await app.Open("NewMM2");
        await app.Sees("MysteryBox");
        await app.Quiet();
        return app;
    }

    [AvaloniaFact]
    public async Task The_bubble_shows_three_bars_and_leads_to_the_balance()
    {
        await using var app = await AtOldestHome();
        await app.Use("balance");
        await app.Sees("minBar", "288 min of 400 min");
        Assert.Equal("Data 4.1 GB of 6.5 GB", app.TextOf("dataBar"));
        app.Tap("BalancaBtn");
        await app.Until(() => app.Scene == "BalanceCheck", "the balance screen");
    }

    [AvaloniaFact]
    public async Task Mystery_boxes_are_paid_for_and_run_out()
    {
        await using var app = await AtOldestHome();
        // The prizes come in a fixed order, so the loop pairs the number of boxes left before
        // opening with the prize expected from that box.
        foreach (var (left, prize) in ((int, string)[])[(3, "2 GB"), (2, "150 min"), (1, "5 GB")])
        {
            // The counter has to be awaited because it is updated after the previous prize was
            // closed; tapping earlier could act on the old count.
            await app.Until(
                () => ((Ovra.Home.Earlier.OldestHome)app.App.Stage.View!.DataContext!).Balance.MysteryRemaining == $"{left} left",
                "the box"
            );
            await app.Use("MysteryBox");
            await app.Sees("mysteryBuyGiftPanel", "Open the box for 100 ALL");
            app.Tap("BuyMysteryBox");
            await app.Sees("mysteryRedeemAnimGiftPanel", prize);
            app.Tap("CloseMysteryPrize");
        }
        // Three boxes at 100 take 950 down to 650. Only the two data prizes count here, 2 GB + 5
        // GB = 7 * 1024 MB on top of 4300; the 150 minutes leave data alone.
        Assert.Equal((650, 4300 + 7 * 1024), (app.Line().Credit, app.Line().DataLeft));

        await app.Until(
            () => ((Ovra.Home.Earlier.OldestHome)app.App.Stage.View!.DataContext!).Balance.MysteryRemaining == "0 left",
            "the box"
        );
        await app.Use("MysteryBox");
        await app.Sees("mysteryBuyGiftPanel", "next month");
        Assert.False(app.Shows("BuyMysteryBox"));
    }

    [AvaloniaFact]
    public async Task A_box_whose_prize_cannot_be_read_is_open_all_the_same()
    {
        await using var app = await AtOldestHome();
        await app.Use("MysteryBox");
        // Only the redeeming request is made to fail, and once. The credit still falls from 950 to
        // 850, so the box is paid for and the screen must not offer to buy it again.
        app.Operator.Switches.Only = "prepareRedeemMysteryBox";
        app.Operator.Switches.Broken = 1;
        await app.Use("BuyMysteryBox");
        await app.Sees("mysteryRedeemAnimGiftPanel", "in your balance");
        Assert.Equal((850, false), (app.Line().Credit, app.Shows("BuyMysteryBox")));
    }

    [AvaloniaFact]
    public async Task With_the_flower_box_switched_on_its_panels_tell_the_prize()
    {
        await using var app = await AtOldestHome();
        // The stored texts are taken in again with one key renamed, which swaps the love box for
        // the flower box without another sign-in.
        app.App.Texts.Take(app.Store.Text(Cons.splashSaveJsonResponse).Replace("dashboard_lovebox_new", "dashboard_flowerbox"));
        await app.Use("FlowerBox");
        await app.Sees("flowerBoxActivatedSuccessfully", "You won");
    }

    [AvaloniaFact]
    public async Task Without_credit_the_box_leads_to_a_page_that_tops_up()
    {
        // A credit of 20 is below the price of 100, so the purchase has to stop before the
        // operator is asked to redeem anything.
        await using var app = await AtOldestHome(ana => ana.Credit = 20);
        await app.Use("MysteryBox");
        app.Tap("BuyMysteryBox");
        await app.Sees("mysteryErrorPanel", "not enough");
        app.Tap("PromptYes");

        Assert.Empty(app.Calls("prepareRedeemMysteryBox"));
        Assert.Contains("500 ALL", (await app.Browse(app.OpenedOutside.Single().AbsoluteUri, "number=069+100+0001&amount=500")).Page);
    }

    [AvaloniaFact]
    public async Task A_love_box_that_is_ready_opens_on_the_spot_and_a_refusal_is_told()
    {
        await using var app = await AtOldestHome();
        // The refusal applies to one request only, so the second tap on the same box goes through.
        app.RefuseNext("prepareRedeemRedBox");
        await app.Use("ShenValentin");
        await app.Sees("valentineError", "told to refuse");
        app.Tap("PromptYes");

        await app.Use("ShenValentin");
        await app.Sees("valentineActivatedSuccessfully", "You won");
    }
}
