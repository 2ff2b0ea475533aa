/*
 * Plays the planet game through its buttons and compares what the screen shows with what the
 * operator has booked on the line. Most tests begin with AtTheRocket, which signs in and opens the
 * game past its lessons, and go on with Fly, which launches and picks planets. Fly sets the prizes
 * itself, so the sums in the tests follow from its table. The line starts with 4300 MB, a credit
 * of 950 and 120 coins, and the expected values are counted from there. Refused, lost, held or
 * rewritten replies are arranged before the button that sends the request.
 */
using System.Text.Json.Nodes;
using Avalonia.Headless.XUnit;
using Ovra.Operator;
using Ovra.Platform;
using Xunit;

namespace Ovra.Tests.Games;

public class PlanetGameTests
{
    const string Doubling = "prepareActivateDoubleAmountTarvospaceGameBoundle";

    /// <summary>
    /// The tutorial preference must be stored before the scene opens, since a visit without it
    /// begins with the lessons. The line callback lets a test change the customer's credit, coins
    /// or flight.
    /// </summary>
    internal static async Task<TestApp> AtTheRocket(Action<Customer>? line = null, string number = TestApp.Prepaid)
    {
        var app = await TestApp.SignedIn(number, line: line);
        app.Store.Set(Cons.showTutorial, "show");
        await app.Open("TarvoSpace");
        return app;
    }

    /// <summary>
    /// Gives the line a flight whose pick is already made, so that the game opens with the clock
    /// and the offers to buy another instead of a free start.
    /// </summary>
    internal static void HasFlown(Customer line) =>
        line.Flight = new(
            "planets-old",
            new(2026, 5, 4),
            2,
            [
                [0, 1, 1, 1],
            ]
        )
        {
            Picks = [0],
        };

    /// <summary>Starts a flight whose first planets hide monsters, and picks these planets.</summary>
    internal static async Task Fly(TestApp app, params int[] picks)
    {
        // Play creates the flight, so its prizes can be replaced only after the first planets are
        // there, and must be before the first pick.
        await app.Use("Play", then: "Planet10");
        var line = app.Line();
        line.Flight = line.Flight! with
        {
            // One row for each level and one number for each planet, with 0 for the monster. Picks
            // 1, 1, 1 bring 20 + 50 + 100 = 170 MB, and picks 3, 2, 1 bring 50 + 75 + 100 = 225
            // MB.
            Levels =
            [
                [0, 20, 30, 50],
                [0, 50, 75, 100],
                [0, 100, 150, 250],
            ],
        };
        foreach (var (level, planet) in picks.Index())
        {
            // Levels count from 1 in the names and planets from 0, so the pick 2 on the second
            // level presses Planet22.
            await Skip(app, to: $"Planet{level + 1}{planet}");
            await app.Use($"Planet{level + 1}{planet}");
            // Once a pick is made, the level's planets must be gone, or a second one could be
            // pressed.
            Assert.False(app.Shows($"Planet{level + 1}0"));
        }
    }

    /// <summary>
    /// Moves the clock by a quarter of a second at each look, and only while the control is hidden.
    /// Time therefore stops close to the moment it appears, and what is timed to follow has not yet
    /// run.
    /// </summary>
    static Task Skip(TestApp app, string to) =>
        app.Until(
            () =>
            {
                if (!app.Shows(to))
                    app.Time.Advance(TimeSpan.FromSeconds(0.25));
                return app.Shows(to);
            },
            to
        );

    [AvaloniaFact]
    public async Task Three_good_picks_put_their_sum_on_the_line_and_the_day_is_done()
    {
        await using var app = await AtTheRocket();
        await Fly(app, 3, 2, 1);

        await app.Use("TakePrize");
        await Skip(app, to: "WinPanel");

        Assert.Contains("225 MB", app.TextOf("WinPanel"));
        await Skip(app, to: "TimeToPlayAgain");
        Assert.Equal((4300 + 225, 950m), (app.Line().DataLeft, app.Line().Credit));
    }

    /// <summary>
    /// Doubling costs 40: a credit of 950 falls to 910 and 170 MB become 340. With 39 the order
    /// fails by one, the credit stays, and the plain 170 MB are booked.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(950, "doubleAmmountActivatedSuccesfullyPanel", 340, 910)]
    [InlineData(39, "noBalancePanel", 170, 39)]
    public async Task The_prize_is_doubled_for_those_who_can_pay_and_plain_for_the_others(int credit, string panel, int mb, int creditAfter)
    {
        await using var app = await AtTheRocket(line => line.Credit = credit);
        await Fly(app, 1, 1, 1);

        await app.Use("doubleAmmountPanelLekBtn", then: panel);

        var line = app.Line();
        await app.Until(() => line.DataLeft == 4300 + mb, "the prize");
        Assert.Equal(creditAfter, line.Credit);
    }

    [AvaloniaFact]
    public async Task A_refused_claim_is_no_win_and_can_be_tried_again()
    {
        await using var app = await AtTheRocket();
        await Fly(app, 1, 1, 1);
        await app.Reach("TakePrize");
        app.RefuseNext("prepareTSActivateReward", 429);

        await app.Use("TakePrize", then: "ErrorTryAgain");
        // The offer to try again must outlast these seconds without a win taking its place,
        // because nothing has been booked yet.
        app.Time.Advance(TimeSpan.FromSeconds(4));
        await app.Reach("ErrorTryAgain");
        Assert.False(app.Shows("WinPanel"));
        await app.Use("ErrorTryAgain");

        await Skip(app, to: "WinPanel");
        Assert.Equal(4300 + 170, app.Line().DataLeft);
    }

    [AvaloniaFact]
    public async Task A_prize_that_is_finally_refused_is_not_offered_again()
    {
        await using var app = await AtTheRocket();
        await Fly(app, 1, 1, 1);
        // Unlike the 429 in the test before, a 409 is final. The prize is withdrawn, and the same
        // button now starts the screen over without sending a second claim.
        app.RefuseNext("prepareTSActivateReward", 409);
        await app.Use("TakePrize", then: "errorMessagePanel");
        Assert.False(app.Shows("TakePrize"));
        // Kept from before the press, so that the screen which starts over can be told from this
        // one.
        var flight = app.App.Stage.Current;

        await app.Use("ErrorTryAgain");

        await app.ReadAgain(flight);
        await app.Quiet();
        Assert.Equal(1, app.Asked("prepareTSActivateReward"));
    }

    [AvaloniaFact]
    public async Task Leaving_at_the_offer_still_brings_the_plain_prize()
    {
        await using var app = await AtTheRocket();
        await Fly(app, 1, 1, 1);
        await app.Reach("TakePrize");

        app.PressBack();

        // Both conditions stand in one wait, so it does not matter whether the scene or the prize
        // arrives first.
        await app.Until(() => app.Scene == "NewMM" && app.Line().DataLeft == 4300 + 170, "home with the prize");
    }

    /// <summary>
    /// With 950 the held order succeeds after the player has left, and no plain claim may follow.
    /// With 39 it is refused, and one claim must fetch the plain 170 MB.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(950, 340, 0)]
    [InlineData(39, 170, 1)]
    public async Task Who_leaves_while_the_prize_is_being_doubled_gets_one_of_the_two(int credit, int mb, int claims)
    {
        await using var app = await AtTheRocket(line => line.Credit = credit);
        await Fly(app, 1, 1, 1);
        var release = app.Hold(Doubling);
        await app.Use("doubleAmmountPanelLekBtn");
        // The order has to be on its way before the scene changes, or the test would be about
        // leaving at the offer.
        await app.Until(() => app.Held == 1, "the order");

        await app.Open("NewMM");
        release();

        await app.Until(() => app.Line().DataLeft == 4300 + mb, "the prize");
        // Gives a surplus claim the time to show up before the claims are counted.
        await app.Quiet();
        Assert.Equal(claims, app.Asked("prepareTSActivateReward"));
    }

    [AvaloniaFact]
    public async Task After_a_lost_answer_to_the_doubling_a_refused_claim_says_nothing_since_the_double_prize_has_arrived()
    {
        await using var app = await AtTheRocket();
        await Fly(app, 1, 1, 1);
        // The operator books the double prize, but the screen never hears of it. On leaving it
        // claims the plain prize to be sure, and the refusal of that claim must stay unmentioned,
        // as 340 MB are there.
        app.LoseAnswer(Doubling);
        await app.Use("doubleAmmountPanelLekBtn", then: "orderPanel");
        var flight = app.App.Stage.Current;
        app.PressBack();
        await app.ReadAgain(flight);
        await app.Quiet();
        Assert.Equal((4300 + 340, 1, false), (app.Line().DataLeft, app.Asked("prepareTSActivateReward"), app.Shows("errorMessagePanel")));
    }

    [AvaloniaFact]
    public async Task Who_lacks_the_credit_to_double_it_sees_the_win_after_reading_that()
    {
        await using var app = await AtTheRocket(line => line.Credit = 39);
        await Fly(app, 1, 1, 1);
        await app.Use("doubleAmmountPanelLekBtn", then: "noBalancePanel");
        // Twelve seconds pass one by one, with the app catching up after each, to show that the
        // win does not push the prompt aside before the player answers it.
        for (var second = 0; second < 12; second++)
        {
            app.Time.Advance(TimeSpan.FromSeconds(1));
            await app.Idle();
        }
        Assert.Equal((true, false), (app.Shows("noBalancePanel"), app.Shows("WinPanel")));
        Assert.Contains("The 170 MB you won are already on your line.", app.TextOf("noBalancePanel"));
        await app.Use("PromptNo");
        await app.Sees("WinPanel", "170 MB");
    }

    [AvaloniaFact]
    public async Task The_highest_planet_can_be_picked_in_the_smallest_window()
    {
        await using var app = await AtTheRocket();
        app.Resize(360, 640);

        await Fly(app, 2);

        // Planet12 is worth 30 MB, so this total proves that the press reached the planet in so
        // small a window.
        await app.Sees("TotalScore", "30 MB");
    }

    [AvaloniaFact]
    public async Task The_monster_leaves_nothing_but_a_second_chance_for_coins()
    {
        await using var app = await AtTheRocket();
        // The first pick wins 50 MB and the second meets the monster. The panel names the 50 MB as
        // lost, none of it reaches the line, and the new flight costs 10 of the 120 coins.
        await Fly(app, 3, 0);
        await Skip(app, to: "LoosePanel");
        Assert.Contains("50 MB", app.TextOf("LoosePanel"));

        await app.Use("EndFlight", then: "PlayForCoins");
        Assert.Equal("Fly again with 10 kcoins.", app.TextOf("PlayForCoins"));
        await app.Use("PlayForCoins", then: "Planet10");

        Assert.Equal((4300, 110), (app.Line().DataLeft, app.Line().Coins));
    }

    [AvaloniaFact]
    public async Task Who_meets_the_monster_first_has_lost_no_megabytes()
    {
        await using var app = await AtTheRocket();
        await Fly(app, 0);
        await Skip(app, to: "LoosePanel");
        // The whole text is compared, so any mention of lost megabytes, even of 0 MB, would fail
        // here.
        Assert.Equal("It got you! A new free flight waits for you every day. All right", app.TextOf("LoosePanel"));
    }

    /// <summary>
    /// A flight costs 30 of the credit or 25 coins, and paying with one leaves the other untouched.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("buyLivesPanelLekBtn", 920, 120), InlineData("buyLivesPanelKcoinsBtn", 950, 95)]
    public async Task Another_flight_can_be_bought_while_the_clock_runs(string button, int credit, int coins)
    {
        await using var app = await AtTheRocket(HasFlown);

        await app.Use(button, then: "Play");
        await app.Use("Play", then: "Planet10");

        Assert.Equal((credit, coins), ((int)app.Line().Credit, app.Line().Coins));
    }

    [AvaloniaFact]
    public async Task No_flight_is_sold_for_a_price_that_nobody_can_read()
    {
        await using var app = await TestApp.SignedIn(line: line =>
        {
            HasFlown(line);
            line.Flight!.Picks.Clear();
        });
        app.Store.Set(Cons.showTutorial, "show");
        // The rewritten reply offers the second chance for coins, but with "soon" as its price.
        // The offer of 30 is spoilt the same way below, and only the one for 25 coins keeps a
        // price and its button.
        app.Rewrite(
            "prepareTSgetUserEligibility",
            accounts => JsonNode.Parse(accounts.ToJsonString().Replace("\"timer\"", "\"play_with_kcoin\"").Replace("\"10\"", "\"soon\""))!
        );
        app.Rewrite(
            "prepareGetTarvoSpaceGameElementsRequest",
            offers => JsonNode.Parse(offers.ToJsonString().Replace("\"value\":30", "\"value\":\"soon\""))!
        );
        await app.Open("TarvoSpace");
        await app.Sees("buyLivesPanelKcoinsBtn", "25");
        Assert.Equal((false, false), (app.Shows("PlayForCoins"), app.Shows("buyLivesPanelLekBtn")));
    }

    [AvaloniaFact]
    public async Task A_bought_flight_that_broke_off_before_its_first_pick_is_still_there()
    {
        await using var app = await AtTheRocket(HasFlown);
        await app.Use("buyLivesPanelLekBtn", then: "Play");
        // The flight is paid for and started when its planets are refused. The next Play must
        // carry on with it: one start is asked for, and the 30 are taken once.
        app.RefuseNext("prepareTSgetLevelOptionIds");
        await app.Use("Play", then: "errorMessagePanel");
        app.PressBack();

        await app.Use("Play", then: "Planet10");

        Assert.Equal((920m, 1), (app.Line().Credit, app.Asked("prepareTSStartGame")));
    }

    /// <summary>
    /// A status of 0 stands for a lost answer: the pick has reached the operator, but the reply has
    /// not come back. A button of null means that the panel is put away and the planet pressed
    /// again.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(429, "ErrorTryAgain"), InlineData(503, "PromptYes"), InlineData(0, "PromptYes"), InlineData(0, null)]
    public async Task A_pick_that_fails_for_a_moment_does_not_cost_the_flight(int status, string? button)
    {
        const string pick = "prepareTSgetSelectedOptionDetails";
        await using var app = await AtTheRocket();
        await Fly(app, 1);
        await Skip(app, to: "Planet21");
        if (status == 0)
            app.LoseAnswer(pick);
        else
            app.RefuseNext(pick, status);
        await app.Use("Planet21", then: status == 429 ? "errorMessagePanel" : "orderPanel");
        // Ends the disturbance, so that the second try gets through.
        app.LeaveAlone(pick);

        if (button != null)
            await app.Use(button);
        else
        {
            app.PressBack();
            await app.Use("Planet21");
        }

        // 20 + 50, also where the operator had already taken the pick whose answer was lost:
        // repeating it must not count it twice.
        await app.Sees("TotalScore", "70 MB");
    }

    [AvaloniaFact]
    public async Task A_flight_that_the_backend_has_ended_is_explained_before_the_screen_starts_over()
    {
        await using var app = await AtTheRocket();
        await Fly(app, 1);
        await Skip(app, to: "Planet21");
        // A 409 means that the flight is over, where the statuses in the test above let it go on.
        // The panel must come first, and the new start only after the button.
        app.RefuseNext("prepareTSgetSelectedOptionDetails", 409);
        await app.Use("Planet21", then: "errorMessagePanel");
        var flight = app.App.Stage.Current;

        await app.Use("ErrorTryAgain");

        await app.ReadAgain(flight);
    }

    [AvaloniaFact]
    public async Task A_start_that_cannot_be_read_launches_nothing()
    {
        await using var app = await AtTheRocket();
        // Limits the disturbance to the start of the game. The flight is used up at the operator
        // although the reply is unreadable, so no planets may be asked for.
        app.Operator.Switches.Only = "TSStartGame";
        app.Operator.Switches.Broken = 1;
        await app.Use("Play", then: "orderPanel");
        Assert.Equal(0, app.Asked("prepareTSgetLevelOptionIds"));

        // The day's flight is gone, and the screen says so.
        await app.Use("PromptYes", then: "PlayForCoins");
    }

    [AvaloniaFact]
    public async Task A_planet_that_hid_nobody_knows_what_starts_the_screen_over()
    {
        await using var app = await AtTheRocket();
        // Without picks this only launches, which leaves the first level open for the spoilt
        // reply.
        await Fly(app);
        app.Rewrite(
            "prepareTSgetSelectedOptionDetails",
            level =>
            {
                level["relatedProductOffering"]![1]!["name"] = "a surprise";
                return level;
            }
        );
        await app.Use("Planet11", then: "orderPanel");
        var flight = app.App.Stage.Current;
        app.PressBack();
        await app.ReadAgain(flight);
    }

    [AvaloniaFact]
    public async Task A_winner_sees_the_win_also_when_there_is_no_offer_to_double_it()
    {
        await using var app = await AtTheRocket();
        // Without the offer there is no choice to make: the win comes without a press on
        // TakePrize, and the refused request goes unmentioned.
        app.RefuseNext("prepareGetTarvoSpaceGameElementsRequest");
        await Fly(app, 1, 1, 1);
        await Skip(app, to: "WinPanel");
        Assert.False(app.Shows("errorMessagePanel"));
    }

    [AvaloniaFact]
    public async Task A_sign_in_that_expires_in_flight_does_not_cost_the_flight()
    {
        await using var app = await AtTheRocket();
        await Fly(app, 1);
        await Skip(app, to: "Planet21");
        // No panel is expected and no button pressed again, so the app itself has to renew the
        // sign-in and repeat the pick.
        app.RefuseNext("prepareTSgetSelectedOptionDetails", 401);

        await app.Use("Planet21");

        await app.Sees("TotalScore", "70 MB");
    }

    [AvaloniaFact]
    public async Task Too_few_coins_lead_to_the_data_market()
    {
        await using var app = await AtTheRocket(line =>
        {
            HasFlown(line);
            line.Coins = 3;
        });

        // Three coins do not cover the price of 25, and a yes to the prompt leads to where data is
        // sold for coins.
        await app.Use("buyLivesPanelKcoinsBtn", then: "noBalancePanel");

        await app.Use("PromptYes", then: "SellBtn");
    }

    [AvaloniaFact]
    public async Task The_clock_runs_to_midnight_and_a_postpaid_line_is_offered_no_coins()
    {
        await using var app = await AtTheRocket(HasFlown, TestApp.Postpaid);
        // Between 20:50 and 20:59 are left, so the 21 hours below pass midnight and the free
        // flight must be back.
        await app.Until(() => app.TextOf("TimeToPlayAgain").StartsWith("20:5"), "the hours to midnight");
        await app.Sees("buyLivesPanelLekBtn", "30 ALL");
        Assert.False(app.Shows("buyLivesPanelKcoinsBtn"));

        app.Time.Advance(TimeSpan.FromHours(21));

        await app.Sees("Play");
    }

    [AvaloniaFact]
    public async Task Without_a_time_for_the_next_flight_there_is_no_clock_and_no_error()
    {
        await using var app = await TestApp.SignedIn(line: HasFlown);
        app.Store.Set(Cons.showTutorial, "show");
        // Spoils the time of the next flight in the reply. The clock is left out, while the offer
        // to buy stays.
        app.Rewrite("prepareTSgetUserEligibility", accounts => JsonNode.Parse(accounts.ToJsonString().Replace("0:00", "soon"))!);
        await app.Open("TarvoSpace");
        await app.Sees("buyLivesPanelLekBtn");
        Assert.Equal((false, false), (app.Shows("TimeToPlayAgain"), app.Shows("errorMessagePanel")));
    }

    [AvaloniaFact]
    public async Task A_refused_eligibility_is_explained_and_not_asked_for_over_and_over()
    {
        await using var app = await TestApp.SignedIn();
        app.Operator.Switches.Only = "prepareTSgetUserEligibility";
        // More refusals than the one request expected, so that a screen asking in a loop would be
        // caught by the count.
        app.Operator.Switches.Refusals = 5;
        app.Operator.Switches.Status = 404;

        await app.Open("TarvoSpace");

        await app.Sees("ErrorTryAgain");
        Assert.Equal(1, app.Asked("prepareTSgetUserEligibility"));
    }

    [AvaloniaFact]
    public async Task A_card_that_could_not_be_read_offers_another_try_after_its_panel_is_put_away()
    {
        await using var app = await TestApp.SignedIn();
        app.Store.Set(Cons.showTutorial, "show");
        app.RefuseNext("prepareTSgetUserEligibility", 500);
        await app.Open("TarvoSpace");
        await app.Sees("errorMessagePanel");
        app.PressBack();
        // With the panel gone, its own button is gone too, so the screen itself must offer another
        // reading and take that offer back once it succeeds.
        await app.Use("ReadAgain", then: "Play");
        Assert.False(app.Shows("ReadAgain"));
    }

    [AvaloniaFact]
    public async Task The_lessons_show_at_the_first_visit_only()
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("TarvoSpace");
        foreach (var button in (string[])["NextLesson", "NextLesson", "EndLessons"])
            await app.Use(button);

        // The game has to be left and opened anew, as the lessons are decided on when the scene
        // opens.
        await app.Open("NewMM");
        await app.Open("TarvoSpace");

        await app.Reach("Play");
        Assert.False(app.Shows("moreInfoPanel"));
    }
}
