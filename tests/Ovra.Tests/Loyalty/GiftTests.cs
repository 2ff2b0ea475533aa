/*
 * Takes members through the introduction to the rewards: the gift, the question for their
 * interests, and the shop or home behind it. NewMember stops at the gift and ToSurvey goes on from
 * there to the interests, so ToSurvey needs the gift button on the screen. What the screen says is
 * compared with what the operator holds for the line, and refusals are set before the tap they are
 * meant for.
 */
using System.Text.Json.Nodes;
using Avalonia.Headless.XUnit;
using Ovra.Loyalty.Shop;
using Xunit;

namespace Ovra.Tests.Loyalty;

public class GiftTests
{
    static async Task<TestApp> NewMember()
    {
        var app = await TestApp.SignedIn(TestApp.Hybrid);
        await app.Open("RewardGift");
        await app.Sees("welcomePanel", "You already have 85 KCoins");
        await app.Idle();
        return app;
    }

    static async Task ToSurvey(TestApp app)
    {
        app.Tap("giftButton");
        await app.Sees("welcomePanel", "You got 1 GB");
        app.Tap("skipBtn");
        await app.Sees("Music");
    }

    [AvaloniaFact]
    public async Task A_new_member_gets_the_gift_and_a_shop_in_the_order_of_their_interests()
    {
        await using var app = await NewMember();
        var line = app.Line(TestApp.Hybrid);
        var data = line.DataLeft;

        await ToSurvey(app);
        Assert.Equal((data + 1024, "Active"), (line.DataLeft, line.LoyaltyStatus));
        // The second tap takes the first choice back, so nothing is chosen and the button is off.
        // Books is then the one interest that orders the shop.
        app.Tap("Music");
        app.Tap("Music");
        Assert.False(app.Find("continueBtn")!.IsEffectivelyEnabled);
        app.Tap("Books");
        app.Tap("continueBtn");
        await app.Sees("preferencesSubmitedSuccesfullyPanel");

        await app.MovesOnAfter(2);
        await app.Sees("Rows", "Libraria");
        Assert.Equal("Libraria", app.Rows<rewardProductElementManager>()[0].partnerTxt);
    }

    [AvaloniaFact]
    public async Task The_gift_lasts_to_the_end_of_the_day_that_its_panel_names()
    {
        await using var app = await NewMember();
        app.Tap("giftButton");
        await app.Sees("welcomePanel", "Valid until 11/05/2026");

        // The clock is moved by the difference to ten minutes before midnight of the last day;
        // fifteen minutes more make it five past, when the gift must be gone.
        app.Time.Advance(new DateTime(2026, 5, 11, 23, 50, 0) - app.Time.GetLocalNow().DateTime);
        await app.Open("BalanceCheck");
        await app.Sees("bundlesContainer", "until 11/05/2026 1 GB of data");

        app.Time.Advance(TimeSpan.FromMinutes(15));
        // Leaving and coming back has the balance read again. The total is waited for, because a
        // page still empty would lack the gift as well.
        await app.Open("Settings");
        await app.Open("BalanceCheck");
        await app.Sees("DataTotal", "GB");
        Assert.DoesNotContain("1 GB of data", app.TextOf("bundlesContainer"));
    }

    [AvaloniaFact]
    public async Task What_was_refused_is_not_shown_as_done_and_can_be_tried_again()
    {
        await using var app = await NewMember();

        app.RefuseNext("ActivateProduct");
        app.Tap("giftButton");
        await app.Sees("errorMessagePanel", "told to refuse");
        Assert.False(app.Shows("skipBtn"));
        app.Tap("ErrorTryAgain");
        await ToSurvey(app);

        app.RefuseNext("SubmitPreferences");
        app.Tap("Music");
        app.Tap("continueBtn");
        await app.Sees("errorMessagePanel", "told to refuse");
        Assert.False(app.Shows("preferencesSubmitedSuccesfullyPanel"));
        app.Tap("ErrorTryAgain");
        // Music is not tapped again, because the choice outlives the refusal; a second tap would
        // take it back.
        app.Tap("continueBtn");

        await app.Sees("preferencesSubmitedSuccesfullyPanel");
        Assert.Equal(["music"], app.Line(TestApp.Hybrid).Interests);
    }

    [AvaloniaFact]
    public async Task The_gift_can_wait_while_a_new_member_looks_at_the_shop()
    {
        await using var app = await NewMember();

        await app.Use("GiftLater", then: "Free coffee");

        Assert.Equal(("Reward", "PreActive"), (app.Scene, app.Line(TestApp.Hybrid).LoyaltyStatus));
    }

    [AvaloniaFact]
    public async Task Without_a_gift_nothing_is_redeemed_and_without_interests_nothing_is_asked()
    {
        await using var app = await TestApp.SignedIn();
        // An empty list of interests leaves the survey nothing to ask, so skipBtn leads straight
        // to the shop.
        app.Rewrite("prepareRewardGetPreferences", _ => new JsonArray());
        await app.Open("RewardGift");

        await app.Use("giftButton");
        await app.Sees("welcomePanel", "The box is empty");
        await app.Use("skipBtn", then: "Free coffee");

        Assert.Equal(0, app.Asked("prepareRewardActivateProduct"));
    }

    [AvaloniaFact]
    public async Task The_older_introduction_leads_home()
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("KnMore");
        await app.Until(() => app.Calls("prepareRewardGetPreferences").Count == 1, "the question for the interests");
        await app.Idle();

        app.Tap("GoBack");

        Assert.Equal("NewMM", app.Scene);
    }
}
