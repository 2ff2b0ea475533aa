/*
 * Plays the daily draw on its two screens, WanzoMeKorvanet and 20_20, against the test operator.
 * AtDraw signs in, sets the credit and opens the screen; a test that must change or refuse the
 * very first catalogue does these steps itself, because the rewrite has to be in place before the
 * screen reads it. The tests then tap gifts by id, answer the prompts and compare what is shown
 * with the operator's credit, bundles and count of requests. After a purchase the screen is read
 * again, so amounts are checked only once AgreeAndReload has returned.
 */
using System.Text.Json.Nodes;
using Avalonia.Headless.XUnit;
using Ovra.Design.Touch;
using Ovra.Foundation.Navigation;
using Xunit;

namespace Ovra.Tests.Events.Draw;

public class DrawTests
{
    // The tests' clock stands on the eleventh day of a round.
    const string Today = "EV-DRAW-1-11",
        Tomorrow = "EV-DRAW-1-12";

    static async Task<TestApp> AtDraw(
        string scene = "WanzoMeKorvanet",
        string number = TestApp.Prepaid,
        object? opening = null,
        int credit = 950
    )
    {
        var app = await TestApp.SignedIn(number, line: line => line.Credit = credit);
        await app.Open(scene, opening);
        // Positions count from zero, so 9 is day 10, the day before Today. Waiting for it also
        // makes sure that the catalogue has arrived before a test taps anything.
        await app.Until(() => app.Find("dailyGiftHSSContainer") is Pager { Position: 9 }, "yesterday to come first");
        return app;
    }

    /// <summary>
    /// The free gift and the paid tickets are two requests, and both must accept 200 as well as 201
    /// as success.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("WanzoMeKorvanet", "1 GB is yours", 200)]
    [InlineData("20_20", "Good luck", 201)]
    public async Task The_days_gift_is_free_and_the_tickets_after_it_are_paid_for(string scene, string thanks, int status)
    {
        await using var app = await AtDraw(scene);
        app.AnswerWith(status, "prepareKN20PromoOrderHandling");
        app.AnswerWith(status, "prepareKN20PromoOrderHandlingWithMoney");
        var data = app.Line().DataLeft;
        Assert.Equal("03 days 20 hours 56 min", app.TextOf("TimeLeft"));

        await app.Use(Today);
        await app.Sees("congratsPanel", "You won 20 SMS and 5 tickets!");
        // The credit is still the full 950 here: the gift itself costs nothing, and only the next
        // prompt leads to a price.
        Assert.Equal(950, app.Line().Credit);
        Assert.Contains(app.Line().Bundles, b => b.Sms?.Total == 20);

        await app.Use("PromptYes");
        await app.Sees("ContinueWithAmmount", "Pay 100 ALL");
        await app.Use("ContinueWithAmmount");
        await app.Sees("congratsPanel", thanks);
        await app.AgreeAndReload();

        await app.Sees("afterBonusTicketsAmountText", "100");
        Assert.True(app.Shows("takenOverlay"));
        // 950 less the 100 for the tickets leaves 850, and the 1 GB that came with them adds 1024
        // to the data.
        Assert.Equal((850, data + 1024), (app.Line().Credit, app.Line().DataLeft));
    }

    [AvaloniaFact]
    public async Task A_gift_without_an_id_is_not_ordered_and_the_customer_is_told()
    {
        await using var app = await TestApp.SignedIn();
        // Emptying the id in the raw reply leaves the gift in its place, so it can still be
        // revealed but not named in an order.
        app.Rewrite("prepareGetKN20PromoDailyCatalog", days => JsonNode.Parse(days.ToJsonString().Replace(Today, ""))!);
        await app.Open("WanzoMeKorvanet", new SurpriseOpening());
        await app.Use("RevealFreeGift");
        await app.Sees("errorMessagePanel");
        // An error panel alone could also come from a refused order, so the count proves that no
        // order went out.
        Assert.Equal(0, app.Asked("prepareKN20PromoOrderHandling"));
    }

    [AvaloniaFact]
    public async Task A_guest_is_offered_nothing_after_the_gift()
    {
        await using var app = await AtDraw("20_20", TestApp.Guest);
        Assert.Equal("100", app.TextOf("bonusMultiplyAmountText"));
        await app.Use(Today);
        await app.Sees("congratsPanel", "15 tickets");
        await app.AgreeAndReload();
        await app.Sees("afterBonusTicketsAmountText", "40");
        Assert.False(app.Shows("ContinueWithAmmount"));
    }

    /// <summary>
    /// With 60 of credit the gift is free to reveal, but the tickets at 100 fail. The offer must
    /// outlive that error, so that the customer can try again after a top-up.
    /// </summary>
    [AvaloniaFact]
    public async Task The_surprise_is_revealed_once_and_a_failed_purchase_leaves_its_offer_open()
    {
        await using var app = await AtDraw(opening: new SurpriseOpening(), credit: 60);
        await app.Use("RevealFreeGift");
        await app.Sees("revealedSurpriseTitle", "20 SMS");
        await app.Use("activateWithMoneyButton");
        await app.Use("ContinueWithAmmount");
        await app.Sees("errorMessagePanel", "You need 100 ALL");
        app.PressBack();
        Assert.True(app.Shows("ContinueWithAmmount"));

        app.Line().Credit = 100;
        // Going by way of Settings makes the draw open afresh. It gets a SurpriseOpening again,
        // yet today's gift is already taken, so the calendar must show with the extra tickets in
        // place of the surprise.
        await app.Open("Settings");
        await app.Open("WanzoMeKorvanet", new SurpriseOpening());
        await app.Until(
            () => app.Shows("upliftBuyExtraTicketsButton") && !app.Shows("revealSurprisePanel"),
            "the calendar without the surprise"
        );
        await app.Use("upliftBuyExtraTicketsButton");
        await app.Use("ContinueWithAmmount");
        await app.Sees("congratsPanel", "20 more tickets");
        Assert.Equal(0, app.Line().Credit);
    }

    /// <summary>
    /// Doubling costs 200, so 950 becomes 750, and the button must be gone after the reload or the
    /// customer could pay twice.
    /// </summary>
    [AvaloniaFact]
    public async Task Tickets_are_doubled_once()
    {
        await using var app = await AtDraw();
        await app.Use("doubleTicketsBtn");
        await app.Sees("doubleTicketsPanel", "Double for 200 ALL");
        await app.Use("PromptYes");
        await app.Sees("congratsPanel", "doubled");
        await app.AgreeAndReload();
        await app.Sees("afterBonusTicketsAmountText", "100");
        Assert.Equal(750, app.Line().Credit);
        Assert.False(app.Shows("doubleTicketsBtn"));
    }

    /// <summary>
    /// Three reasons to refuse: the day has not come, the gift belongs to tier 3 rather than the
    /// customer's own, and the same early day on the other screen, which has its own wording. In
    /// each case the tap explains and orders nothing.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("WanzoMeKorvanet", Tomorrow, "opens on day 12")]
    [InlineData("WanzoMeKorvanet", "EV-DRAW-3-11", "monthly plans")]
    [InlineData("20_20", Tomorrow, "Come back tomorrow")]
    public async Task A_gift_that_cannot_be_taken_tells_why(string scene, string gift, string why)
    {
        await using var app = await AtDraw(scene);
        await app.Use(gift);
        await app.Sees("InfoPanel", why);
        Assert.Equal(0, app.Asked("prepareKN20PromoOrderHandling"));
    }

    /// <summary>
    /// Without a catalogue there is nothing to reveal, so the surprise has to go along with the
    /// error. Only the next request is refused, which is why trying again brings the prizes.
    /// </summary>
    [AvaloniaFact]
    public async Task A_campaign_that_cannot_be_read_takes_the_surprise_away()
    {
        await using var app = await TestApp.SignedIn();
        app.RefuseNext("DailyCatalog");
        await app.Open("WanzoMeKorvanet", new SurpriseOpening());
        await app.Sees("errorMessagePanel", "The operator was told to refuse");
        await app.Until(() => !app.Shows("revealSurprisePanel"), "the surprise to go");
        await app.Use("ErrorTryAgain");
        await app.Sees("totalPricesAmount", "50 prizes");
    }

    [AvaloniaTheory]
    [InlineData(10, "WanzoMeKorvanet")]
    [InlineData(11, "NewMM")]
    public async Task Home_opens_the_surprise_for_somebody_who_has_played_but_not_today(int day, string scene)
    {
        await using var app = await TestApp.SignedIn();
        // The round starts on 24 April, so the clock's day 11 is 4 May. A gift taken on day 10
        // means the customer plays but still has today's to come, while day 11 means today is done
        // and home stays home.
        app.Line().Draw = new(new(2026, 4, 24)) { GiftDays = [day] };
        var asked = app.Asked("prepareGetBalanceCheck");
        await app.Restart();
        // The scene may already have the expected name before the restart, so a new balance
        // request has to be seen as well.
        await app.Until(() => app.Asked("prepareGetBalanceCheck") > asked && app.Scene == scene, scene);
        await app.Sees(scene == "NewMM" ? "cocacola" : "RevealFreeGift");
    }

    /// <summary>
    /// The order went through and only its answer is broken. The customer gets a general message
    /// instead of an error, and the reload shows the gift as taken.
    /// </summary>
    [AvaloniaFact]
    public async Task A_gift_whose_description_got_lost_is_the_customers_all_the_same()
    {
        await using var app = await AtDraw();
        app.Operator.Switches.Only = "prepareKN20PromoOrderHandling";
        app.Operator.Switches.Broken = 1;
        await app.Use(Today);
        await app.Sees("congratsPanel", "It's done!");
        await app.AgreeAndReload();
        await app.Sees("takenOverlay");
    }

    [AvaloniaFact]
    public async Task Nothing_is_sold_without_a_price_to_show()
    {
        // The first catalogue is read whole, since the rewrites come after it. They take effect
        // with the order and with the reload that follows it.
        await using var app = await AtDraw();
        app.Rewrite("prepareKN20PromoOrderHandling", _ => new JsonObject { ["description"] = "Yours!" });
        app.Rewrite("prepareGetKN20PromoDailyCatalog", reply => JsonNode.Parse(reply.ToJsonString().Replace("EV-DRAW-EXTRA", ""))!);
        await app.Use(Today);
        await app.Sees("congratsPanel", "Yours!");
        await app.AgreeAndReload();
        await app.Until(() => app.Find("dailyGiftHSSContainer") is Pager { Position: 9 }, "the calendar");
        await app.Use(Today);
        // Both ways to buy must be missing: the offer that follows a gift and the button for extra
        // tickets.
        Assert.False(app.Shows("ContinueWithAmmount") || app.Shows("upliftBuyExtraTicketsButton"));
    }

    /// <summary>
    /// Fractions of a second are still a valid time and give the same countdown. Text that is no
    /// time leaves the countdown blank, while tickets and gifts stand as usual and no error is
    /// shown.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(":00.000Z", "03 days 20 hours 56 min")]
    [InlineData(" o'clock", "")]
    public async Task A_draw_time_that_cannot_be_read_costs_only_the_countdown(string end, string left)
    {
        await using var app = await TestApp.SignedIn();
        app.Rewrite("prepareGetKN20PromoDailyCatalog", reply => JsonNode.Parse(reply.ToJsonString().Replace(":00Z", end))!);
        await app.Open("WanzoMeKorvanet");
        await app.Sees("ShowTotalTickets");
        await app.Sees(Today);
        Assert.Equal((left, false), (app.TextOf("TimeLeft"), app.Shows("errorMessagePanel")));
    }

    [AvaloniaFact]
    public async Task A_campaign_without_a_word_builds_no_half_screen()
    {
        await using var app = await TestApp.SignedIn();
        // An empty array is a valid reply with no campaign in it. It must end in an error and an
        // offer to read again, not in a screen with empty totals.
        app.Rewrite("prepareGetKN20PromoDailyCatalog", _ => new JsonArray());
        await app.Open("WanzoMeKorvanet");
        await app.Sees("errorMessagePanel");
        await app.Sees("ReadAgain");
        Assert.False(app.Shows("ShowTotalTickets"));
    }
}
