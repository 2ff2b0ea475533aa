/*
 * Drives the newest home screen in a whole signed-in app, with a local operator that answers its
 * requests and a clock that the test can move. AtHome signs in and waits until the screen has
 * settled; a test then taps, holds back, loses or rewrites answers, and checks both what is shown
 * and how many requests went out. Reopen brings the screen back with a changed document. Checks
 * that something does not appear first wait for quiet and move the clock on, since otherwise they
 * would pass simply by looking too early.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.VisualTree;
using Ovra.Design.Touch;
using Ovra.Engine;
using Ovra.Platform;
using Xunit;

namespace Ovra.Tests.Home;

public class HomeTests
{
    /// <summary>
    /// Counts what reached the operator by the name of the request. Tests compare counts from
    /// before and after, because signing in has already sent some.
    /// </summary>
    static int Asked(TestApp app, string request) => app.Operator.Received.Count(r => r.Name == request);

    /// <summary>At home with everything that comes by itself.</summary>
    static async Task<TestApp> AtHome(string number = TestApp.Prepaid, string language = "en", Action<Operator.Customer>? line = null)
    {
        var app = await TestApp.SignedIn(number, language, line);
        // This button comes with the document, so seeing it means that the menu has been built.
        await app.Sees("LeftButton");
        return app;
    }

    /// <summary>Comes back home with another menu than the operator's.</summary>
    static async Task Reopen(TestApp app, Action<Json> change)
    {
        // Works on a copy and hands it over while another screen is open, so that home is built
        // anew from it. The wait for 950 ties this helper to the prepaid customer with the credit
        // unchanged.
        var document = app.App.Texts.ramSplash.Copy();
        change(document);
        await app.Open("Settings");
        app.App.Texts.Take(document.Write());
        await app.Open("NewMM");
        await app.Until(() => app.TextOf("Credit") == "950", "the balance");
    }

    /// <summary>
    /// Picks by position among the rows of type tiles, as they stand in the document and not by
    /// their order. It throws when there are fewer.
    /// </summary>
    static Json Category(Json document, int index) => document["menu"].Where(r => r["type"] == "tiles").ElementAt(index);

    /// <summary>
    /// A line with a contract has no coins and no balance to open, so its button is there but
    /// disabled.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(TestApp.Prepaid, "950", "120", true)]
    [InlineData(TestApp.Hybrid, "640", "35", true)]
    [InlineData(TestApp.Postpaid, "1,200", "", false)]
    public async Task Each_line_sees_its_own_figures(string number, string credit, string coins, bool opensBalance)
    {
        await using var app = await AtHome(number);
        await app.Sees("Credit", credit);
        Assert.Equal(coins, app.TextOf("KCoins"));
        Assert.NotEqual("", app.TextOf("Data"));
        Assert.Equal(opensBalance, app.Find("BalanceButtonContainer")!.IsEffectivelyEnabled);
    }

    [AvaloniaFact]
    public async Task In_the_lowest_window_a_second_row_of_tiles_looks_out_above_the_bubbles()
    {
        await using var app = await AtHome();
        app.Resize(390, 640);
        await app.Sees("Rewards");
        // Measures the tile's top edge against the shelf's. A value from -60 to -10 means that
        // between 10 and 60 units of the tile look out above the bubbles, enough to hint that
        // there is more to scroll to.
        Assert.InRange(app.Find("Rewards")!.TranslatePoint(default, app.Find("Shelf")!)!.Value.Y, -60, -10);
    }

    [AvaloniaFact]
    public async Task Somebody_elses_customer_has_tiles_but_no_figures_and_no_offers()
    {
        await using var app = await AtHome(TestApp.Guest);
        await app.Sees("profileName", "Elira");
        await app.Sees("Invite a friend");
        Assert.False(app.Shows("Bundles"));
        Assert.False(app.Shows("balancesContainer"));
        // Hiding the figures is not enough: the requests for balance, offer and box must not be
        // sent at all. The sum is 0 only if all three counts are.
        Assert.Equal(
            0,
            Asked(app, "prepareGetAvailableBalanceToSell") + Asked(app, "preparePowerUpPromo") + Asked(app, "prepareGetBalanceCheck")
        );
    }

    [AvaloniaTheory]
    [InlineData(TestApp.Postpaid, "Market", "Donate", "VidedEvizor")]
    [InlineData(TestApp.Hybrid, "Market", "Earn KCoins", "Reward")]
    [InlineData(TestApp.Guest, "Events", "The big draw", "WanzoMeKorvanet")]
    public async Task Every_line_has_tiles_that_serve_it(string number, string page, string tile, string scene)
    {
        // With 9000 MB no power-up is offered that could cover the tiles.
        await using var app = await AtHome(number, line: TestApp.WithData(9000));
        await app.Use(page);
        // Earning coins is offered to the hybrid line alone among these three.
        Assert.Equal(tile == "Earn KCoins", app.Find("Earn KCoins") != null);
        await app.Use(tile);
        await app.Until(() => app.Scene == scene, scene);
    }

    /// <summary>
    /// The party comes weekly and starts at 18:00. One minute before, 1 minute is left; at 23:59 it
    /// is still on and the counter rests at zero; a day after the start it counts the six days to
    /// the next.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("2026-05-09T17:59:00Z", "00d 00h 01m")]
    [InlineData("2026-05-09T23:59:00Z", "00d 00h 00m")]
    [InlineData("2026-05-10T18:00:00Z", "06d 00h 00m")]
    public async Task The_partys_tile_counts_down_to_the_party_that_it_opens(string now, string left)
    {
        await using var app = await AtHome();
        // The clock is set before the app starts again, so that the tile reads the new time from
        // the beginning.
        await app.Restart(prepare: a => a.Time.SetUtcNow(DateTimeOffset.Parse(now, System.Globalization.CultureInfo.InvariantCulture)));
        await app.Sees("Ovra Live", left);
    }

    [AvaloniaFact]
    public async Task Only_the_first_visit_of_a_run_reads_the_document()
    {
        await using var app = await AtHome();
        // Once the coins are allowed the requests of the first visit have been answered. Counting
        // earlier would mix them up with those of the second.
        await app.Until(() => app.Store.Truth(Cons.isUserEligibleForKcoins), "the coins to be allowed");
        var documents = Asked(app, "prepareGetSplash");
        var accounts = Asked(app, "prepareGetDailyRate");

        await app.Open("Settings");
        await app.Open("NewMM");
        await app.Sees("Ovra Live");
        await app.Sees("profileName", "Hi Ana!");
        // The market's teaser reads the same account, once a visit; home itself does not.
        await app.Until(() => Asked(app, "prepareGetDailyRate") > accounts, "the teaser's rate");
        // The document is not asked for again, and the rate goes up by exactly the one request of
        // the teaser.
        Assert.Equal((documents, accounts + 1), (Asked(app, "prepareGetSplash"), Asked(app, "prepareGetDailyRate")));
    }

    [AvaloniaFact]
    public async Task A_first_visit_with_an_expired_sign_in_does_not_count()
    {
        await using var app = await AtHome();
        // Taken back here, so that it can only become true again if the first visit's questions
        // are repeated once the sign-in has been renewed.
        app.Store.Set(Cons.isUserEligibleForKcoins, false);
        await app.Restart(prepare: a => a.Operator.ExpireTokens());
        await app.Until(() => app.Store.Truth(Cons.isUserEligibleForKcoins), "the coins to be allowed after the sign-in was renewed");
        await app.Sees("Credit", "950");
    }

    [AvaloniaFact]
    public async Task Without_any_document_the_screen_stays_calm()
    {
        await using var app = await AtHome();
        app.Operator.Switches.Only = "prepareGetSplash";
        app.Operator.Switches.Refusals = 100;
        // Both the stored text and the one in memory have to go; otherwise home would be built
        // from what was known before.
        await app.Restart(prepare: a =>
        {
            a.Store.Set(Cons.splashSaveJsonResponse, "");
            a.App.Texts.Reload();
        });
        await app.Sees("Credit", "950");
        // The greeting around the name comes from the document, so the bare name is left. Figures
        // come from other requests and are still there.
        Assert.Equal("Ana", app.TextOf("profileName"));
        // What depends on the document is missing without an error message.
        Assert.False(app.Shows("Ovra Live") || app.Shows("LeftButton") || app.Shows("MenuBtn") || app.Shows("ErrorTryAgain"));

        app.Operator.Switches.Refusals = 0;
        app.Store.Set(Cons.splashCurrentHashKey, "");
        await app.Open("NewMM");
        await app.Sees("Ovra Live");
    }

    [AvaloniaFact]
    public async Task Replies_that_end_in_the_middle_take_nothing_away_that_was_known()
    {
        await using var app = await AtHome();
        await app.Sees("profileName", "Hi Ana!");
        await app.Until(() => app.Store.Truth(Cons.isUserEligibleForKcoins), "the coins to be allowed");
        int Reports(string about) => app.Calls("prepareSendErrorDetails").Count(report => report.Text.Contains(about));
        // A report names the address that failed and not the request, so the last part of the path
        // is looked up from an earlier call. It throws if there was none.
        string Path(string request) => app.Calls(request)[0].Path.Split('/')[^1];

        await app.Restart(prepare: a => a.Operator.Switches.Broken = 1000);

        string[] read = ["prepareGetSplash", "prepareGetYouthProfile", "prepareGetDailyRate"];
        // Each of the three replies has to be known to have failed before the check below means
        // anything.
        await app.Until(() => read.All(request => Reports(Path(request)) > 0), "the reports");
        Assert.Equal(("Hi Ana!", true), (app.TextOf("profileName"), app.Store.Truth(Cons.isUserEligibleForKcoins)));
    }

    [AvaloniaFact]
    public async Task A_document_that_does_not_come_stands_in_the_way_only_once()
    {
        await using var app = await AtHome();
        // The first failure, at the start of the app, is shown and put away with back. From then
        // on the next tries have to go on behind the screen.
        app.LoseAnswer("prepareGetSplash");
        await app.Restart();
        await app.Sees("errorMessagePanel");
        app.PressBack();
        var answer = () => { };
        // The first round meets a request that fails as before, the second one that gets no answer
        // for the time being.
        foreach (var hangs in new[] { false, true })
        {
            if (hangs)
                answer = app.Hold("prepareGetSplash");
            await app.Open("Settings");
            var asked = app.Asked("prepareGetSplash") + app.Held;
            await app.Open("NewMM");
            await app.Sees("Ovra Live");
            // Held is added so that a request still waiting for its answer counts as a try too.
            await app.Until(() => app.Asked("prepareGetSplash") + app.Held > asked, "the next try");
            // Gives a loading sign or an error the time to show up before their absence is
            // checked.
            app.Time.Advance(TimeSpan.FromSeconds(1));
            app.Settle();
            Assert.False(app.App.Requests.Loading.IsShown || app.Shows("errorMessagePanel"));
        }
        // Now the held answer arrives, and with a document in hand further visits stop asking.
        answer();
        await app.Quiet();
        var documents = app.Asked("prepareGetSplash");
        await app.Open("Settings");
        await app.Open("NewMM");
        await app.Quiet();
        Assert.Equal(documents, app.Asked("prepareGetSplash"));
    }

    [AvaloniaFact]
    public async Task An_empty_list_of_balances_is_no_failure()
    {
        await using var app = await AtHome();
        // An empty list is a proper answer: a dash stands for the missing figure and the sign of a
        // failure stays away.
        app.Rewrite("prepareGetAvailableBalanceToSell", _ => new System.Text.Json.Nodes.JsonArray());
        await app.Open("Settings");
        await app.Open("NewMM");
        await app.Sees("Credit", "–");
        Assert.False(app.Shows("BalanceFailed"));
    }

    [AvaloniaFact]
    public async Task Offline_home_shows_what_is_stored_and_says_why()
    {
        await using var app = await AtHome(language: "al");
        // The name has to be stored before the connection goes, since nothing can be fetched after
        // that.
        await app.Until(() => app.Store.Text(Cons.localProfileFirstName) == "Ana", "the profile");
        app.IsOnline = false;
        await app.Restart();
        await app.Until(() => app.App.Requests.NoConnection.IsShown, "the news that there is no connection");
        await app.Sees("Ovra Live");
        await app.Sees("profileName", "Tung, Ana!");

        // With no name stored the greeting drops the comma as well and leaves no gap.
        app.Store.Set(Cons.localProfileFirstName, "");
        await app.Restart();
        await app.Sees("profileName", "Tung!");
    }

    [AvaloniaFact]
    public async Task A_new_message_rings_until_it_is_followed()
    {
        await using var app = await AtHome();
        await app.Sees("notificationAlert");
        app.Tap("notificationBtn");
        await app.Sees("notificationPanel", "500 MB for a friend");
        app.Tap("FollowNotification");
        await app.Until(() => app.Scene == "Referal", "the screen that the message is about");

        // Following the message has marked it as read. The check waits for the profile to be asked
        // for again, so that it judges the new answer and not the state from before.
        var profiles = Asked(app, "prepareGetYouthProfile");
        await app.Open("NewMM");
        await app.Until(() => Asked(app, "prepareGetYouthProfile") > profiles, "the message to be read again");
        await app.Sees("Ovra Live");
        Assert.False(app.Shows("notificationAlert"));
        // Without an unread message the bell stays in place but cannot be pressed.
        Assert.False(app.Find("notificationBtn")!.IsEffectivelyEnabled);
    }

    [AvaloniaFact]
    public async Task A_power_up_is_ordered_once_however_often_its_flower_is_tapped()
    {
        await using var app = await AtHome(line: TestApp.WithData(1024));
        await app.Sees("Flower");
        // The delay keeps the first order on its way while the second tap comes; with an immediate
        // answer the test could miss a double order.
        app.Operator.Switches.Delay = TimeSpan.FromMilliseconds(100);
        // The command is run directly, twice on the same flower, as flowers come and go and a
        // second search might find another.
        var flower = ((Button)app.Find("Flower")!).Command!;
        flower.Execute(null);
        flower.Execute(null);
        await app.Sees("closePowerUpPromoSuccessPanel");
        Assert.Equal(1, Asked(app, "prepareActivateSummerDayPromo"));
        // The price of 50 has been taken off 950 once.
        Assert.Equal(900, app.Operator.State.Customers["3556" + TestApp.Prepaid].Credit);
        app.Operator.Switches.Delay = default;

        // After a purchase the question for a rating comes first; the new figures are looked for
        // once it has been closed.
        app.Tap("closePowerUpPromoSuccessPanel");
        await app.Sees("GoToStore");
        app.Tap("CloseRatingPopup");
        await app.Sees("Credit", "900");
        await app.Sees("Data", "1.4");
    }

    [AvaloniaFact]
    public async Task A_flower_can_be_caught_as_soon_as_it_comes_up()
    {
        await using var app = await AtHome(line: TestApp.WithData(1024));
        await app.Sees("Flower");
        // Flowers follow one another. A different data context tells the next one from the first,
        // although both have the same name.
        var first = app.Find("Flower")!.DataContext;
        await app.Until(() => app.Find("Flower") is { } next && next.DataContext != first, "the next flower");
        // Taps without waiting for the flower to finish appearing. This holds for later flowers;
        // the very first one takes no tap until the offer can be read.
        app.TapAtOnce("Flower");
        await app.Sees("closePowerUpPromoSuccessPanel");
    }

    /// <summary>
    /// Covers three ends: the purchase succeeds, its outcome is unknown because the answer timed
    /// out with 504, or the offer is put away unbought. An unknown outcome counts as possibly
    /// bought.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("closePowerUpPromoSuccessPanel")]
    [InlineData("PromptNo")]
    [InlineData("PutPowerUpAway")]
    public async Task A_power_up_that_may_have_been_bought_or_was_put_away_is_not_offered_again(string end)
    {
        await using var app = await AtHome(line: TestApp.WithData(1024));
        if (end == "PromptNo")
            app.GiveUpWaiting("prepareActivateSummerDayPromo", 504);
        await app.Sees("Flower");
        if (end != "PutPowerUpAway")
            await app.CatchFlower();
        var asked = 0;
        // Waits for a new question about offers, beyond the number in asked, and gives its answer
        // time to show. So asked has to be noted before the step that leads to the question.
        async Task ComesNoMore()
        {
            await app.Until(() => app.Asked("preparePowerUpPromo") > asked, "the offers");
            await app.Quiet();
            app.Time.Advance(TimeSpan.FromSeconds(1));
            app.Settle();
            Assert.False(app.Shows("PowerUpContainer"));
        }
        await app.Sees(end);
        asked = app.Asked("preparePowerUpPromo");
        await app.Use(end);
        if (end == "closePowerUpPromoSuccessPanel")
            await app.Use("CloseRatingPopup");
        // A purchase or an unknown outcome makes home ask again by itself; after putting the offer
        // away it takes a new visit.
        if (end == "PutPowerUpAway")
            await app.Open("NewMM");
        await ComesNoMore();

        asked = app.Asked("preparePowerUpPromo");
        // The earlier home asks for offers as well and must respect the same decision.
        await app.Open("NewDB");
        await ComesNoMore();
    }

    [AvaloniaFact]
    public async Task The_next_power_up_waits_until_the_question_for_a_rating_has_been_answered()
    {
        await using var app = await AtHome(line: TestApp.WithData(1024));
        await app.CatchFlower();
        await app.Sees("closePowerUpPromoSuccessPanel");
        // The new id makes this another offer. The same one would not come back after its
        // purchase, and the test would pass for the wrong reason.
        app.Rewrite(
            "preparePowerUpPromo",
            offers =>
            {
                offers[0]!["id"]![0]!["value"] = "ANOTHER";
                return offers;
            }
        );
        app.Tap("closePowerUpPromoSuccessPanel");
        await app.Sees("CloseRatingPopup");
        await app.Quiet();
        app.Time.Advance(TimeSpan.FromSeconds(1));
        app.Settle();
        // The new offer has arrived by now but must not cover the question, and it comes up as
        // soon as that is closed.
        Assert.False(app.Shows("PowerUpContainer"));
        app.Tap("CloseRatingPopup");
        await app.Sees("Flower");
    }

    /// <summary>
    /// A price given as text, with a point between the thousands, is shown as an amount. Zero, an
    /// empty text, a null and a missing price promise no amount, and the hint speaks of activating
    /// and not of buying.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("\"1.500\"", "1,500 ALL", "buys it")]
    [InlineData("0", "", "activates it")]
    [InlineData("\"\"", "", "activates it")]
    [InlineData("null", "", "activates it")]
    [InlineData(null, "", "activates it")]
    public async Task A_power_ups_card_tells_its_price_or_promises_none(string? price, string shown, string hint)
    {
        await using var app = await AtHome(line: TestApp.WithData(1024));
        app.Rewrite(
            "preparePowerUpPromo",
            offers =>
            {
                var parts = offers[0]!["parts"]!;
                // No price at all is an empty list, which differs from the case "null", where the
                // entry exists and its value is null.
                if (price == null)
                    parts["price"] = new System.Text.Json.Nodes.JsonArray();
                else
                    parts["price"]![0]!["finalPrice"]!["value"] = System.Text.Json.Nodes.JsonNode.Parse(price);
                return offers;
            }
        );
        // The offer was already read at sign-in, so the app starts again to get the rewritten one.
        await app.Restart();
        await app.Sees("PowerUpContainer", hint);
        Assert.Equal(shown, app.TextOf("PowerUpPrice"));
    }

    /// <summary>What a customer may have opened before the offer arrives, and what it shows.</summary>
    [AvaloniaTheory]
    [InlineData("Q8Advertising", "PanelHost")]
    [InlineData("notificationBtn", "notificationPanel")]
    [InlineData("Story Kafe Mali", "StoryTitle")]
    public async Task A_power_up_waits_for_its_turn_and_takes_no_tap_before_it_can_be_read(string opened, string shown)
    {
        await using var app = await AtHome(line: TestApp.WithData(1024));
        await app.Open("Settings");
        // The hold is set while another screen is open. Coming home then sends the question, and
        // its answer waits until the test has opened something.
        var arrive = app.Hold("preparePowerUpPromo");
        await app.Open("NewMM");
        await app.Use(opened, then: shown);
        arrive();
        await app.Quiet();
        app.Time.Advance(TimeSpan.FromSeconds(1));
        app.Settle();
        Assert.False(app.Shows("PowerUpContainer"));

        app.PressBack();
        await app.Sees("Flower");
        // A finger that was aimed at what lay there before must not buy anything, so a tap at this
        // moment sends no order, while a later catch does.
        app.TapAtOnce("Flower");
        await app.Quiet();
        Assert.Equal(0, Asked(app, "prepareActivateSummerDayPromo"));
        await app.CatchFlower();
        await app.Sees("closePowerUpPromoSuccessPanel");
    }

    [AvaloniaFact]
    public async Task A_refused_power_up_is_tried_again_once_for_each_press()
    {
        await using var app = await AtHome(line: TestApp.WithData(1024));
        app.Operator.Switches.Only = "prepareActivateSummerDayPromo";
        // Two refusals followed by a success make three orders in all: the first from the flower
        // and one from each press on the button.
        app.Operator.Switches.Refusals = 2;
        app.Operator.Switches.Status = 429;
        app.Operator.Switches.Message = "Not now.";
        await app.CatchFlower();
        for (var orders = 1; orders <= 2; orders++)
        {
            // Waits for the count and the button together, so that the press answers this refusal
            // and not the one before.
            await app.Until(() => Asked(app, "prepareActivateSummerDayPromo") == orders && app.Shows("ErrorTryAgain"), $"refusal {orders}");
            app.Tap("ErrorTryAgain");
        }
        await app.Sees("closePowerUpPromoSuccessPanel");
        Assert.Equal(3, Asked(app, "prepareActivateSummerDayPromo"));
    }

    [AvaloniaFact]
    public async Task A_malformed_tile_costs_nothing_but_its_countdown()
    {
        await using var app = await AtHome();
        // A countdown that is not a time leaves out just the panel; the tile and the rest of the
        // menu are still built.
        await Reopen(app, document => Category(document, 0)["subItems"].First(i => i["type"] == "countDown")["text"] = "on Saturday");
        await app.Sees("Ovra Live");
        Assert.False(app.Shows("countDownPanel"));
        Assert.True(app.Shows("LeftButton"));

        // Two categories with the same order must both remain and neither replace the other.
        await Reopen(app, document => Category(document, 1)["order"] = Category(document, 0)["order"]);
        await app.Sees("Ovra Live");
        Assert.True(app.Shows("Games") && app.Shows("LeftButton"));
    }

    [AvaloniaFact]
    public async Task A_tile_tells_its_story_and_home_comes_back_to_its_page()
    {
        await using var app = await AtHome();
        await app.Use("Good to know");
        await app.Sees("Lost your phone?");
        // The pages slide sideways. Until the tile's left edge has come inside the content, a tap
        // on it could miss.
        await app.Until(
            () => app.Find("Lost your phone?")!.TranslatePoint(default, app.Find("HSSContent")!)!.Value.X >= 0,
            "the page to be there"
        );
        app.Tap("Lost your phone?");
        await app.Sees("descText", "Write to us right away");
        app.Tap("actionButton");
        await app.Until(() => app.Scene == "ContactUs", "the support");

        await app.Open("NewMM");
        // The category that was chosen before leaving is still the checked one.
        await app.Until(() => app.Find("Good to know") is RadioButton { IsChecked: true }, "the page from before");
    }

    [AvaloniaFact]
    public async Task The_days_box_is_opened_once()
    {
        await using var app = await AtHome();
        // The very first visit has no document yet that would tell it to look for boxes.
        await Reopen(app, _ => { });
        await app.Until(() => app.Asked("prepareGetBalanceCheck") > 0, "the box to be known");
        app.Tap("Box of the day");
        await app.Sees("loveBoxActivatedSuccessfully", "200 MB");
        app.Tap("CloseLoveBox");
        await app.Sees("Data", "4.3");

        // The tile is still there after the box was opened, but a further tap sends no request.
        // Waiting for the loading sign to go gives a wrong one the chance to be sent.
        app.Tap("Box of the day");
        await app.Until(() => !app.App.Requests.Loading.IsShown, "calm");
        Assert.Equal(1, Asked(app, "prepareRedeemRedBox"));
    }

    [AvaloniaFact]
    public async Task A_box_whose_answer_got_lost_is_not_opened_again()
    {
        await using var app = await AtHome();
        await Reopen(app, _ => { });
        await app.Until(() => app.Asked("prepareGetBalanceCheck") > 0, "the box to be known");
        // The operator opens the box but the answer gets lost, which the figure of 4.3 further
        // down confirms. The app cannot know, so it must read again and not ask for the box once
        // more.
        app.GiveUpWaiting("prepareRedeemRedBox", 504);
        app.Tap("Box of the day");
        await app.Sees("orderPanel");
        // The current screen is noted before back is pressed, so that ReadAgain can tell the fresh
        // one from it.
        var before = app.App.Stage.Current;
        app.PressBack();
        await app.ReadAgain(before);
        await app.Sees("Data", "4.3");
        await app.Quiet();

        await app.Use("Box of the day");
        await app.Quiet();
        Assert.Equal(1, Asked(app, "prepareRedeemRedBox"));
    }

    [AvaloniaFact]
    public async Task A_box_whose_prize_cannot_be_read_is_open_all_the_same()
    {
        await using var app = await AtHome();
        await Reopen(app, _ => { });
        await app.Until(() => app.Asked("prepareGetBalanceCheck") > 0, "the box to be known");
        // An empty object has no prize to show. The box still counts as opened, the text points to
        // the balance, and the problem is reported.
        app.Rewrite("prepareRedeemRedBox", _ => new System.Text.Json.Nodes.JsonObject());
        app.Tap("Box of the day");
        await app.Sees("loveBoxActivatedSuccessfully", "Your prize is in your balance");
        await app.Until(() => app.Asked("prepareSendErrorDetails") > 0, "the report");
    }

    [AvaloniaFact]
    public async Task One_bubble_is_open_at_a_time_and_back_closes_it()
    {
        await using var app = await AtHome();
        await app.Sees("Q8Advertising");
        app.Tap("Q8Advertising");
        await app.Sees("productTitle", "Ovi Phone");
        // While its panel is open a bubble is not shown itself, and it comes back when another one
        // is opened.
        Assert.False(app.Shows("Q8Advertising"));

        await app.Use("Tidal");
        await app.Until(() => !app.Shows("productTitle") && app.Shows("Q8Advertising"), "the other panel");
        app.PressBack();
        // The second press arrives while the panel may still be closing. It must not go through to
        // the home screen, where back ends the app.
        app.PressBack();
        Assert.False(app.HasQuit, "The key was meant for the panel.");
        await app.Until(() => !app.Shows("PanelHost"), "the panel to go");
        // After a second without a press, back is meant for home again and quits.
        app.Time.Advance(TimeSpan.FromSeconds(1));
        app.PressBack();
        Assert.True(app.HasQuit);
    }

    [AvaloniaFact]
    public async Task One_press_too_many_on_the_way_home_does_not_end_the_app()
    {
        await using var app = await AtHome();
        await app.Open("TopUp");
        // Lets the press that leaves this screen come well after its opening, so that it is taken
        // as a real one.
        app.Time.Advance(TimeSpan.FromSeconds(5));
        app.PressBack();
        await app.Until(() => app.Scene == "NewMM", "home");
        // Follows right upon the arrival at home and is therefore taken for a leftover of the
        // press before.
        app.PressBack();
        Assert.False(app.HasQuit);
    }

    [AvaloniaFact]
    public async Task A_link_that_starts_the_app_opens_its_bubble_however_late_the_document_comes()
    {
        await using var app = await AtHome();
        var arrive = app.Hold("prepareGetSplash");
        await app.Restart("ovra://mainMenu/Q8Advertising");
        // Lets more than a second pass on the app's clock with the document still held. The link
        // must be remembered for as long as that takes and not just for a moment after the start.
        var later = app.Time.GetUtcNow().AddSeconds(1);
        await app.Until(() => app.Time.GetUtcNow() > later, "the bubble's moment to pass");
        arrive();
        await app.Sees("productTitle", "Ovi Phone");
    }

    [AvaloniaFact]
    public async Task A_link_opens_its_bubble_as_soon_as_that_is_offered_unless_the_customer_has_gone_on()
    {
        await using var app = await AtHome(line: TestApp.WithData(4000));
        foreach (var goesOn in new[] { false, true })
        {
            // The number of held requests is noted first, as the second round would otherwise be
            // content with that of the first.
            var held = app.Held;
            var arrive = app.Hold("prepareGetKUVOSpecialOffer");
            app.App.Device.Links.Deliver("ovra://mainMenu/davuzEzed");
            await app.Until(() => app.Held > held, "the question about the offer");
            // Later questions are not held, so arrive has just this one answer to let go.
            app.LeaveAlone("prepareGetKUVOSpecialOffer");
            app.Time.Advance(TimeSpan.FromSeconds(1));
            if (goesOn)
                await app.Use("Q8Advertising", then: "productTitle");
            arrive();
            // If the customer has opened something else meanwhile, the late offer just adds its
            // bubble and leaves the open panel alone. Otherwise the link's panel opens by itself.
            await app.Sees(goesOn ? "davuzEzed" : "GotoDavuzEzedForSpecialOfferMVC");
            Assert.Equal(goesOn, app.Shows("productTitle"));
            // Leaves home, so that the next link begins with a fresh visit.
            await app.Open("Settings");
        }
    }

    [AvaloniaFact]
    public async Task The_live_streams_have_a_bubble_when_the_document_says_so()
    {
        await using var app = await AtHome();
        await Reopen(
            app,
            document =>
            {
                // Takes the last of the pages called dashboard, and in it the switch for this
                // bubble.
                var home = document["pages"].Last(p => p["page"] == "dashboard")["items"];
                home.First(i => i["key"] == "dashboard_agora")["type"] = "show";
            }
        );
        await app.Until(
            () =>
                app.Find("AgoraLiveStream")
                    ?.GetVisualDescendants()
                    .OfType<Ovra.Design.Controls.RemotePicture>()
                    .Any(p => p.Source!.EndsWith("bubble-star.png")) == true,
            "its picture"
        );
        await app.Use("AgoraLiveStream");
        await app.Until(() => app.Scene == "SceneHome", "the live streams");
    }

    [AvaloniaFact]
    public async Task Back_leads_home_whatever_screen_the_portfolio_is_to_return_to()
    {
        await using var app = await AtHome();
        await app.Open("Settings");
        // Remembers Settings as the screen to return to. That is meant for the portfolio alone:
        // back from the games leads home, and back from the portfolio still finds the remembered
        // screen.
        app.App.Navigation.openPortofolio(saveCurrentScene: true);
        await app.Until(() => app.Scene == "Portofolio", "the portfolio");
        await app.Open("OnlineGaming");
        app.PressBack();
        await app.Until(() => app.Scene == "NewMM", "home");

        await app.Open("Portofolio");
        app.PressBack();
        await app.Until(() => app.Scene == "Settings", "the screen from before");
    }

    [AvaloniaFact]
    public async Task Pulling_reads_the_balance_again_but_not_twice_in_a_row()
    {
        await using var app = await AtHome();
        await app.Sees("Credit", "950");
        var before = Asked(app, "prepareGetAvailableBalanceToSell");
        var pull = app.Find("HomeScroll") is Scroll scroll ? scroll.Refresh! : throw new InvalidOperationException();
        // Changed at the operator, behind the app's back, so that 400 can only come from a new
        // reading.
        app.Operator.State.Customers["3556" + TestApp.Prepaid].Credit = 400;

        pull.Execute(null);
        await app.Sees("Credit", "400");
        pull.Execute(null);
        // The second pull comes to an end but sends no request, as the figures have only just been
        // read.
        await app.Until(() => pull.CanExecute(null), "the end of the refresh");
        Assert.Equal(before + 1, Asked(app, "prepareGetAvailableBalanceToSell"));

        // Three seconds later the pause is over and a pull reads again.
        app.Time.Advance(TimeSpan.FromSeconds(3));
        app.Settle();
        pull.Execute(null);
        await app.Until(() => Asked(app, "prepareGetAvailableBalanceToSell") == before + 2, "the next refresh");
    }
}
