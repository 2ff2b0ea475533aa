/*
 * Follows a failure from the operator's reply to the words and the button the customer gets. The
 * tests make a named request fail, hang or lose its answer through the test app, use the button on
 * the panel or tile, and then count requests or read the screen. Some call the error panel or the
 * balance controller directly to set up an exact order of events. A disturbance set by name has to
 * be in place before the screen that sends the request is opened or reloaded.
 */
using Avalonia.Headless.XUnit;
using Ovra.Foundation.Requesting;
using Xunit;

namespace Ovra.Tests.Foundation;

/// <summary>What the customer reads when something does not work, and where the buttons lead.</summary>
public class FailureTests
{
    [AvaloniaTheory]
    [InlineData("en", 429, "Try again", 2)]
    [InlineData("en", 400, "Got it", 1)]
    [InlineData("al", 409, "E kuptova", 1)]
    public async Task An_order_is_offered_again_only_after_a_refusal_that_may_pass(string language, int status, string button, int orders)
    {
        await using var app = await TestApp.SignedIn(language: language, line: TestApp.WithData(1024));
        // The refusal is set for one request. After 429 the button sends the order again, which
        // makes two; after 400 or 409 it just closes the panel, which leaves one.
        app.RefuseNext("prepareActivateSummerDayPromo", status);
        await app.CatchFlower();
        await app.Sees("ErrorTryAgain");
        Assert.Equal(button, app.TextOf("ErrorTryAgain"));

        await app.Use("ErrorTryAgain");
        // Counting at once could miss a second order that is still on its way.
        await app.Idle();

        Assert.Equal(orders, app.Asked("prepareActivateSummerDayPromo"));
    }

    [AvaloniaFact]
    public async Task What_is_refused_for_good_is_read_once_more_and_then_left_alone_until_the_customer_comes_back()
    {
        const string balance = "prepareGetBalanceCheckV2";
        await using var app = await TestApp.SignedIn();
        app.AnswerWith(404, balance);
        for (var visit = 1; visit <= 2; visit++)
        {
            await app.Open("BalanceCheck");
            await app.Sees("errorMessagePanel");
            // Taken before the button is used, because ReadAgain needs the screen that was refused
            // and Current may be another one afterwards.
            var refused = app.App.Stage.Current;
            await app.Use("ErrorTryAgain");
            await app.ReadAgain(refused);
            await app.Sees("errorMessagePanel");
            await app.Use("ErrorTryAgain");
            await app.Quiet();
            // Opening the screen asks once and the first button press asks again; the second press
            // only closes the panel. So the total is 2 after the first visit and 4 after the
            // second.
            Assert.Equal((2 * visit, false), (app.Asked(balance), app.Shows("errorMessagePanel")));
            await app.Open("NewMM");
        }

        // With the refusals over, a new visit must read the balance: the earlier 404 replies may
        // not be remembered as final.
        app.LeaveAlone(balance);
        await app.Open("BalanceCheck");
        await app.Sees("balance", "950");
    }

    [AvaloniaFact]
    public async Task The_button_does_what_the_latest_failure_asks_and_promises_another_try_only_if_it_is_one()
    {
        await using var app = await TestApp.SignedIn();
        var panel = app.App.Requests.ErrorPanel;
        var tries = new List<string>();

        panel.General(() => tries.Add("order"));
        // Reported before the first failure is answered, so it takes over the button and "order"
        // is never run.
        panel.General(() => tries.Add("balance"));
        await app.Sees("ErrorTryAgain", "Try again");
        await app.Use("ErrorTryAgain");
        Assert.Equal(["balance"], tries);

        panel.General(() => tries.Add("order"));
        // OnlyClose replaces the waiting action as well as the label; otherwise "Got it" would
        // still send the order.
        panel.General(Handling.OnlyClose);
        await app.Sees("ErrorTryAgain", "Got it");
        await app.Use("ErrorTryAgain");

        panel.Complain("The name is missing.");
        await app.Sees("ErrorTryAgain", "Got it");
        await app.Use("ErrorTryAgain");
        // Still the one entry from the first round, so neither closing button ran an older action.
        Assert.Equal(["balance"], tries);
    }

    [AvaloniaTheory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Who_only_waits_for_something_to_read_may_leave(bool byArrow)
    {
        await using var app = await TestApp.SignedIn();
        app.Hold("prepareGetBalanceCheckV2");
        await app.Open("BalanceCheck");
        await app.Sees("loadingBlockingPanel");
        app.Time.Advance(TimeSpan.FromSeconds(1));
        if (byArrow)
            app.TapThrough("PART_Back");
        else
            app.PressBack();
        await app.Until(() => app.Scene == "NewMM", "home");
        // The answer is still held at this point, so the loading panel has to go because the
        // customer left, not because the reading ended.
        Assert.False(app.Shows("loadingBlockingPanel"));
    }

    [AvaloniaTheory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task A_panel_with_one_button_does_the_same_for_every_key(bool byEnter)
    {
        await using var app = await TestApp.SignedIn();
        var isPutRight = false;
        // The action given as "then" has to run whether the panel is closed by Enter or by going
        // back.
        app.App.Requests.ErrorPanel.Complain("The name is missing.", then: () => isPutRight = true);
        await app.Sees("errorMessagePanel");
        if (byEnter)
        {
            // Pressed twice, the key that brought the news up would put it away unread.
            app.PressEnter();
            Assert.False(isPutRight);
            // Enter counts once the panel has been up for a while. The test clock is moved by
            // hand, so nothing really waits.
            app.Time.Advance(TimeSpan.FromSeconds(1));
            app.PressEnter();
        }
        else
            app.PressBack();
        await app.Until(() => !app.Shows("errorMessagePanel"), "the panel to go");
        Assert.True(isPutRight);
    }

    [AvaloniaTheory]
    [InlineData("tel:+355691000002", "Dial +355691000002 on your phone.")]
    [InlineData("mailto:help@ovra.test?body=Hello", "Write to help@ovra.test from")]
    [InlineData("mailto:?body=Hello", "no mail program. Install one")]
    [InlineData("https://kinohena.example/tickets?token=Hello", "The address is kinohena.example/tickets")]
    public async Task An_address_that_no_program_opens_is_named_every_time(string address, string text)
    {
        await using var app = await TestApp.SignedIn();
        app.HasPrograms = false;
        // The second round uses the same address, so a notice that is shown once per address would
        // fail here.
        for (var taps = 0; taps < 2; taps++)
        {
            app.App.General.OpenUrlExternaly(address);
            await app.Sees("DeviceNotice", text);
            // "Hello" stands in the query of the addresses that have one, and that part must not
            // be shown.
            Assert.DoesNotContain("Hello", app.TextOf("DeviceNotice"));
            await app.Use("DeviceNoticeUnderstood");
            await app.Until(() => !app.Shows("DeviceNotice"), "the notice to go");
        }
    }

    [AvaloniaFact]
    public async Task The_balance_tile_tells_of_a_failure_unless_it_has_figures_to_keep()
    {
        await using var app = await TestApp.SignedIn();
        await app.Sees("Credit", "950");
        app.LoseAnswer("prepareGetAvailableBalanceToSell");
        // Called on the tile's own controller so that its task can be watched. The wait matters:
        // before the lost answer is noticed, the old figures would prove nothing.
        var pulled = ((Ovra.Home.BalanceController)app.Find("BalanceTileContainer")!.DataContext!).reloadBalance();
        await app.Until(() => pulled.IsCompleted, "the second reading");
        Assert.Equal(("950", false), (app.TextOf("Credit"), app.Shows("BalanceFailed")));

        // After the reload the tile has no figures to keep, so the same lost answer now shows as a
        // failure in the tile itself, without the error panel.
        app.App.Stage.Reload();
        await app.Sees("BalanceFailed", "We could not read your balance.");
        Assert.False(app.Shows("Credit") || app.Shows("errorMessagePanel"));

        app.LeaveAlone("prepareGetAvailableBalanceToSell");
        await app.Use("BalanceAgain");
        await app.Sees("Credit", "950");
        Assert.False(app.Shows("BalanceFailed"));
    }

    [AvaloniaFact]
    public async Task The_balance_tile_shows_that_it_is_read_again()
    {
        await using var app = await TestApp.SignedIn();
        await app.Sees("Credit", "950");
        // Hold returns the action that lets the answer go. It has to come before the reload, or
        // the answer could arrive before the loader is seen.
        var answer = app.Hold("prepareGetAvailableBalanceToSell");
        _ = ((Ovra.Home.BalanceController)app.Find("BalanceTileContainer")!.DataContext!).reloadBalance();
        await app.Until(() => !app.Shows("Credit"), "the loader");
        answer();
        await app.Sees("Credit", "950");
    }

    [AvaloniaTheory]
    [InlineData("BalanceCheck")]
    [InlineData("BalancaNew")]
    public async Task A_balance_screen_offers_another_try_after_its_panel_is_put_away(string scene)
    {
        await using var app = await TestApp.SignedIn();
        // The home screen's own reading must be finished before the network goes, so that the
        // panel belongs to the screen opened next.
        await app.Sees("Credit", "950");
        app.IsOnline = false;
        await app.Open(scene);
        await app.Sees("noConnectionPanel");
        // Puts away the panel but stays on the screen, which then needs a button of its own for
        // another try.
        app.PressBack();
        await app.Until(() => !app.Shows("noConnectionPanel"), "the panel to go");

        app.IsOnline = true;
        await app.Use("ReadAgain");

        await app.Sees("balance", "950");
        Assert.False(app.Shows("ReadAgain"));
    }

    [AvaloniaFact]
    public async Task The_marketplace_reads_a_missing_balance_again()
    {
        await using var app = await TestApp.SignedIn(TestApp.Hybrid);
        app.LoseAnswer("prepareGetAvailableBalanceToSell");
        await app.Open("VidedEvizor");
        await app.Sees("BalanceAgain", "We could not read your balance.");

        app.LeaveAlone("prepareGetAvailableBalanceToSell");
        await app.Use("BalanceAgain");

        // The expected coins are read from the test line, not written here, so the check holds if
        // the line's figures change.
        await app.Sees("MarketCoins", $"{app.Line(TestApp.Hybrid).Coins}");
    }
}
