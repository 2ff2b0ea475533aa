/*
 * Checks which teasers home puts before a customer, depending on their line, and where those
 * teasers lead. The tests run the app headless against a simulated operator: they sign in, wait
 * for names or texts to appear, tap, and then look at the screen, the scene or the requests.
 * AtHome is the usual start. Tests that need late or refused answers arrange them and then open
 * home again, since it is already open by then.
 */
using Avalonia.Headless.XUnit;
using Ovra.Foundation.Navigation;
using Xunit;

namespace Ovra.Tests.Home;

public class TeaserTests
{
    /// <summary>The very first visit: the document that allows the teasers arrives after home has opened.</summary>
    static async Task<TestApp> AtHome(string number = TestApp.Prepaid, Action<Operator.Customer>? line = null, string language = "en")
    {
        var app = await TestApp.SignedIn(number, language, line);
        await app.Sees("LeftButton");
        await app.Sees("Credit");
        return app;
    }

    [AvaloniaTheory]
    [InlineData(4000, "800 ALL", "GotoDavuzEzedForSpecialOfferMVC", true)]
    [InlineData(9000, "700 ALL", "GotoDavuzEzedForMostSoldCombination", false)]
    public async Task The_bundle_shop_is_advertised_with_an_offer_for_this_line_or_with_what_sells_most(
        int dataMb,
        string price,
        string button,
        bool isSpecial
    )
    {
        await using var app = await AtHome(line: TestApp.WithData(dataMb));
        await app.Sees("davuzEzed");
        app.Tap("davuzEzed");
        await app.Sees("PanelHost", price);
        BundleShopOpening? opened = null;
        // Listening starts before the tap, or the opening could pass unseen. With 4000 MB the shop
        // must get (true, false), the special offer; with 9000 MB (false, true), what sells most.
        app.App.Stage.Opened += scene => opened = scene.OpenedWith<BundleShopOpening>();
        app.Tap(button);
        await app.Until(() => app.Scene == "makeKuvo", "the shop");
        Assert.Equal(new BundleShopOpening(isSpecial, !isSpecial), opened);
    }

    [AvaloniaFact]
    public async Task The_market_is_advertised_with_its_rate()
    {
        await using var app = await AtHome(TestApp.Hybrid, TestApp.WithData(9000));
        Assert.False(app.Shows("davuzEzed"));
        await app.Sees("videdevizor");
        app.Tap("videdevizor");
        await app.Sees("dailyRateTV", "6 KCoins");
        Assert.Equal(("4", "9", "35"), (app.TextOf("minDailyRateTV"), app.TextOf("maxDailyRateTV"), app.TextOf("kcoinsTV")));
        app.Tap("OpenMarket");
        await app.Until(() => app.Scene == "VidedEvizor", "the market");
    }

    [AvaloniaTheory]
    [InlineData(false, true)]
    [InlineData(true, false)]
    public async Task The_markets_panel_has_no_labels_without_a_value(bool isRefused, bool hasRate)
    {
        await using var app = await AtHome(TestApp.Postpaid, TestApp.WithData(9000));
        if (isRefused)
        {
            app.Operator.Switches.Only = "prepareGetDailyRate";
            app.Operator.Switches.Refusals = 100;
        }
        await app.Open("Settings");
        await app.Open("NewMM");
        await app.Quiet();
        await app.Use("videdevizor", then: "OpenMarket");
        var panel = app.TextOf("PanelHost");
        // The labels are looked for in the text of the whole panel, where one left standing beside
        // an empty value would show. This postpaid line has no KCoins label in either case.
        Assert.Equal(
            (hasRate, hasRate, false),
            (panel.Contains("Rate of the day"), panel.Contains("Lowest today"), panel.Contains("Your KCoins"))
        );
    }

    [AvaloniaFact]
    public async Task The_very_first_visit_looks_for_boxes()
    {
        await using var app = await AtHome(line: TestApp.WithData(9000));
        await app.Until(() => app.Asked("prepareGetBalanceCheck") > 0, "the search for boxes");
    }

    [AvaloniaTheory]
    [InlineData("NewMM")]
    [InlineData("NewDB")]
    [InlineData("NewMM2")]
    public async Task A_guest_is_offered_nothing_that_needs_a_line(string home)
    {
        await using var app = await TestApp.SignedIn(TestApp.Guest);
        await app.Sees("LeftButton");
        await app.Open(home);
        // Something a guest does get is waited for first; on a home not yet filled the absences
        // below would prove nothing.
        await app.Sees("Tidal");
        Assert.DoesNotContain(
            (string[])
                [
                    "videdevizor",
                    "video",
                    "TarvoSpace",
                    "cocacola",
                    "balancePanelGO",
                    "videdEvizorPanelGO",
                    "GotoHeroBundle",
                    "Tile Bundles",
                ],
            app.Shows
        );
    }

    [AvaloniaFact]
    public async Task A_bubble_that_comes_late_leaves_the_buttons_of_the_others_alone()
    {
        await using var app = await AtHome(TestApp.Hybrid, TestApp.WithData(9000));
        // The rate's answer is kept back until arrive is called, and the restart builds home anew
        // with that teaser missing.
        var arrive = app.Hold("prepareGetDailyRate");
        await app.Restart();
        await app.Sees("video");
        var button = app.Find("video");

        arrive();
        await app.Sees("videdevizor");
        // The same object is required, not one that looks alike: a row built anew for the late
        // teaser would replace a button that may be under a finger.
        Assert.Same(button, app.Find("video"));
    }

    [AvaloniaFact]
    public async Task A_menu_picture_that_arrives_after_a_sign_out_is_not_kept_for_the_next_customer()
    {
        await using var app = await AtHome();
        var images = app.App.MenuImages;
        // Not awaited here, so that the sign-out can fall while the pictures are still on their
        // way.
        var saving = images.SaveSplashBottomMenuData(app.App.Menu.Items);

        app.App.Session.ForcedSignOut();
        // Completion counts whether the saving succeeded or failed, where awaiting the task would
        // throw its error. Without the wait the folder could be missing just because nothing had
        // been written yet.
        await app.Until(() => saving.IsCompleted, "the pictures");
        Assert.False(images.checkIfDirectoryisCreated());
    }
}
