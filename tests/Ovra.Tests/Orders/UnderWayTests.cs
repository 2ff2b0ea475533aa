/*
 * Ends the app while an order, a flight's prize or a quiz's bonus is still open, and checks what
 * the next start makes of it. Open things are kept in UnderWay, which outlives the app: an order
 * without an answer is told to the customer, and something won is claimed quietly. Die ends the
 * app and starts it again, by force or in good order; End and Restart do it in two steps where an
 * answer has to arrive in between. Each test waits until the operator has the request before it
 * ends the app, as otherwise there would be nothing under way.
 */
using Avalonia.Headless.XUnit;
using Ovra.Tests.Games;
using Xunit;

namespace Ovra.Tests.Orders;

/// <summary>What the next start does for whoever closes the window, or loses the power, in the middle of things.</summary>
public class UnderWayTests
{
    [AvaloniaTheory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task Of_an_order_without_an_answer_the_next_start_tells_once(bool isKilled)
    {
        var (app, button) = await OrderRoads.All.Single(road => road.Name == "an add-on").Walk();
        await using var _ = app;
        app.Hold("prepareActivatePromotionalProduct1");
        await app.Use(button);
        await app.Until(() => app.Held == 1, "the order");

        // Closing and losing the power have to give the same result, so the note can't depend on
        // an orderly end.
        await app.Die(isKilled);

        await app.Sees("orderPanel", "You ordered something on 04/05/2026 at ");
        // The start only tells of the order; a second request or another 100 gone would mean that
        // it was sent again.
        Assert.Equal((1, 850m), (app.Asked("prepareActivatePromotionalProduct1"), app.Line().Credit));
        await app.Use("PromptYes");
        await app.Until(() => app.Scene == "BalanceCheck", "the balance");
        // Once the customer has answered the news, another start has nothing more to tell.
        await app.Die(isKilled);
        await app.Quiet();
        Assert.False(app.Shows("orderPanel"));
    }

    /// <summary>The app may wait a moment for the renewal of the sign-in, and nobody is there any more.</summary>
    [AvaloniaTheory]
    [InlineData(400, true)]
    [InlineData(200, false)]
    public async Task Of_an_order_that_is_refused_after_the_window_has_closed_the_next_start_tells(int status, bool isTold)
    {
        var (app, button) = await OrderRoads.All.Single(road => road.Name == "an add-on").Walk();
        await using var _ = app;
        // A 200 needs no preparation, as the operator agrees by itself. Only the refusal is worth
        // telling: the success is what the customer expects anyway.
        if (status != 200)
            app.RefuseNext("prepareActivatePromotionalProduct1", status);
        var answer = app.Hold("prepareActivatePromotionalProduct1");
        await app.Use(button);
        await app.Until(() => app.Held == 1, "the order");

        // The window is closed first and the answer let go after it, so it reaches an app that
        // nobody looks at.
        app.App.End();
        answer();
        await app.Quiet();
        await app.Restart();

        await app.Quiet();
        Assert.Equal(isTold, app.Shows("orderPanel"));
    }

    [AvaloniaTheory]
    [InlineData("PromptYes")]
    [InlineData("PromptNo")]
    public async Task Of_two_orders_without_an_answer_the_next_start_tells_one_after_the_other(string button)
    {
        // A donation and an add-on are different requests, so the second isn't held back as a
        // repetition of the first.
        var (app, donate) = await OrderRoads.All.Single(road => road.Name == "a donation").Walk();
        await using var _ = app;
        app.Hold("prepareDonate");
        await app.Use(donate);
        await app.Until(() => app.Held == 1, "the donation");
        await app.Open("makeKuvo");
        app.Hold("prepareActivatePromotionalProduct1");
        foreach (var step in OrderRoads.All.Single(road => road.Name == "an add-on").Way)
            await app.Use(step);
        // Both answers have to be outstanding at the same time for the next start to find two
        // orders.
        await app.Until(() => app.Held == 2, "the add-on");

        await app.Die(isKilled: true);

        // The two messages are told apart by the text on their button. Either answer, yes or no,
        // settles the first and brings up the second.
        await app.Sees("PromptYes", "Check now");
        await app.Use(button);
        await app.Sees("PromptYes", "See my balance");
        await app.Use(button);
        await app.Quiet();
        Assert.False(app.Shows("orderPanel"));
    }

    /// <summary>
    /// A flight wins 170 MB, doubled 340 MB for 40 of credit: 950 - 40 = 910. With the doubling
    /// unanswered, the start still claims once, yet the line ends at 340 and not at 340 + 170.
    /// After a finished doubling nothing is left to claim.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(true, "", 170, 950, 1)]
    [InlineData(false, "", 170, 950, 1)]
    [InlineData(false, "offline", 170, 950, 1)]
    [InlineData(true, "unanswered", 340, 910, 1)]
    [InlineData(false, "unanswered", 340, 910, 1)]
    [InlineData(false, "done", 340, 910, 0)]
    public async Task A_won_flight_brings_its_prize_at_the_next_start(bool isKilled, string doubling, int won, int credit, int claims)
    {
        await using var app = await PlanetGameTests.AtTheRocket();
        await PlanetGameTests.Fly(app, 1, 1, 1);
        await app.Reach("TakePrize");
        if (doubling == "offline")
        {
            app.IsOnline = false;
            await app.Use("doubleAmmountPanelLekBtn", then: "noConnectionPanel");
            // Online again before the end, so that the claim at the next start can reach the
            // operator.
            app.IsOnline = true;
        }
        if (doubling == "unanswered")
        {
            app.Hold("prepareActivateDoubleAmountTarvospaceGameBoundle");
            await app.Use("doubleAmmountPanelLekBtn");
            await app.Until(() => app.Held == 1, "the doubling");
        }
        if (doubling == "done")
            await app.Use("doubleAmmountPanelLekBtn", then: "doubleAmmountActivatedSuccesfullyPanel");

        await app.Die(isKilled);

        // The entry goes away when the claim is settled; reading the line earlier could catch it
        // without its prize.
        await app.Until(() => app.App.Requests.UnderWay.Of("flight").Count == 0, "the end of the claim");
        await app.Quiet();
        Assert.Equal((4300 + won, credit, claims), (app.Line().DataLeft, app.Line().Credit, app.Asked("prepareTSActivateReward")));
        // The claim runs without a word: neither news of an order nor an explanation may be on the
        // screen.
        Assert.Equal((false, false), (app.Shows("orderPanel"), app.App.Requests.IsExplaining));
    }

    [AvaloniaFact]
    public async Task A_won_flight_is_never_claimed_for_the_next_customer()
    {
        await using var app = await PlanetGameTests.AtTheRocket();
        await PlanetGameTests.Fly(app, 1, 1, 1);
        await app.Reach("TakePrize");
        // The loss is let go only after the phone has changed hands, when a claim would go to the
        // wrong line.
        var answer = app.Hold("prepareActivateDoubleAmountTarvospaceGameBoundle", loses: true);
        await app.Use("doubleAmmountPanelLekBtn");
        await app.Until(() => app.Held == 1, "the doubling");

        await app.HandOver(TestApp.Hybrid);
        answer();
        await app.Quiet();

        Assert.Equal(0, app.Asked("prepareTSActivateReward"));
    }

    /// <summary>A new level would end the last one at the backend.</summary>
    [AvaloniaTheory]
    [InlineData(false, 0)]
    [InlineData(true, 0)]
    [InlineData(false, 503)]
    [InlineData(false, 429)]
    public async Task A_passed_level_brings_its_bonus_at_the_next_start_or_before_another_level(bool missesVerdict, int refusal)
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("UNGame");
        await QuizTests.ReachLast(app, "quiz-2");
        // With the verdict held back the app can't know that the level is passed, and the bonus
        // has to come all the same.
        if (missesVerdict)
            app.Hold("preparePutQuizzQuestionOptions");
        await app.Use("answerQuestionButton");
        // Either the verdict is shown or its request is being held; each row meets only one of the
        // two.
        await app.Until(() => app.Shows("correctPopup") || app.Held == 1, "the verdict");
        if (refusal > 0)
            app.RefuseNext("prepareQuizActivateBonus", refusal);

        await app.Die(isKilled: true);

        await app.Until(() => app.Asked("prepareQuizActivateBonus") == 1, "the claim");
        await app.Quiet();
        // The refusal hits only the first claim, which leaves 4300. The bonus stays noted and is
        // fetched before another level starts, which gives 4300 + 200 = 4500.
        if (refusal > 0)
        {
            Assert.Equal(4300, app.Line().DataLeft);
            await app.Open("UNGame");
            await app.Use("StartGame");
            await app.Use("quiz-1", then: "answerQuestionButton");
        }
        Assert.Equal((4300 + 200, false), (app.Line().DataLeft, app.App.Requests.IsExplaining));
    }

    [AvaloniaTheory]
    [InlineData(6, true)]
    [InlineData(8, false)]
    public async Task What_has_been_won_is_claimed_for_a_week(int days, bool isClaimed)
    {
        await using var app = await TestApp.SignedIn();
        // Noted directly, without playing, so that its age is counted from this moment.
        app.App.Requests.UnderWay.Keep("level", "quiz-1", Ovra.Engine.Json.Missing);
        app.Time.Advance(TimeSpan.FromDays(days));
        // Home may renew the sign-in by then, and a restart would cut that off.
        await app.Quiet();
        await app.Restart();
        // The entry goes in both rows: after 6 days because it is claimed, after 8 because it is
        // too old and dropped without a request.
        await app.Until(() => app.App.Requests.UnderWay.Of("level").Count == 0, "the end of the claim");
        await app.Quiet();
        Assert.Equal(isClaimed, app.Asked("prepareQuizActivateBonus") > 0);
    }

    [AvaloniaFact]
    public async Task A_sign_out_takes_all_of_it_along()
    {
        await using var app = await TestApp.SignedIn();
        app.App.Requests.UnderWay.Keep("level", "quiz-1", Ovra.Engine.Json.Missing);
        // Signs out without the customer's doing; the restart then shows that nothing is left in
        // the store either.
        app.App.Session.ForcedSignOut();
        await app.Restart();
        Assert.False(app.Store.Has("underWay"));
    }
}
