using System.Text.Json.Nodes;
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Xunit;

namespace Ovra.Tests.Offers;

public class PassTests
{
    [AvaloniaTheory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task A_deal_is_marked_at_its_partner_and_found_among_the_favourites_until_it_is_taken_out(bool hasExpired)
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("Zonki");
        await app.Use("kafe-mali", then: "ZONKI-cake");
        if (hasExpired)
            app.Operator.ExpireTokens();
        await app.Use("ZONKI-cake");
        await app.Sees("FavoritePopup");
        await app.Until(() => !app.Shows("FavoritePopup"), "the popup to go");

        app.PressBack();
        await app.Use("OpenFavorites");
        await app.Sees("CouponTypes", "Cake of the day");
        Assert.DoesNotContain("coffee", app.TextOf("CouponTypes"));
        await app.Use("ZONKI-cake");

        await app.Sees("NoCouponTypes");
        Assert.Empty(app.Line().FavouriteDeals);
    }

    [AvaloniaFact]
    public async Task A_refused_favourite_leaves_the_heart_as_it_was()
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("Zonki");
        await app.Use("kafe-mali");
        app.RefuseNext("UpdateFavorites");
        await app.Use("ZONKI-coffee");

        await app.Sees("errorMessagePanel");
        Assert.False(app.Shows("RemoveFavorite"));
    }

    [AvaloniaFact]
    public async Task A_partner_whose_coupons_do_not_come_leaves_no_empty_page()
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("Zonki");
        await app.Reach("kafe-mali");
        app.RefuseNext("PerPartner");
        await app.Use("kafe-mali", then: "errorMessagePanel");

        Assert.True(app.Shows("mainPanel"));
    }

    [AvaloniaTheory]
    [InlineData("Portofolio", "PortofolioBundles", "bonusPanel")]
    [InlineData("Zonki", "ZonkiPartners", "kafe-mali")]
    [InlineData("OvraPass", "YouthPassCategories", "allItemsBtn")]
    [InlineData("sTire", "SpareTyreBundles", "SPARE-SMS")]
    public async Task Another_try_is_offered_after_a_failure_but_not_while_the_sign_in_is_renewed(
        string scene,
        string request,
        string content
    )
    {
        await using var app = await TestApp.SignedIn();
        app.RefuseNext(request);
        await app.Open(scene);
        await app.Sees("errorMessagePanel");
        await app.Idle();
        app.PressBack();

        var failed = app.App.Stage.Current;
        app.Operator.ExpireTokens();
        await app.Use("ReadAgain");
        await app.ReadAgain(failed);
        await app.Until(() => app.Shows(content) || app.Shows("ReadAgain"), content);
        Assert.False(app.Shows("ReadAgain"));
    }

    [AvaloniaTheory]
    [InlineData("Zonki", "prepareGetZonkiDeals prepareGetZonkiPartners", "NoDeals", "There are no deals right now")]
    [InlineData("OvraPass", "prepareGetYouthPassCategories", "noCouponItem", "There are no coupons right now")]
    [InlineData("sTire", "prepareGetSpareTyreBundles", "NoTyre", "There is no spare tyre right now")]
    public async Task A_screen_without_entries_says_so(string scene, string requests, string notice, string words)
    {
        await using var app = await TestApp.SignedIn();
        foreach (var request in requests.Split(' '))
            app.Rewrite(request, _ => new JsonArray());
        await app.Open(scene);
        await app.Sees(notice, words);
        Assert.Empty(app.Faults());
    }

    [AvaloniaFact]
    public async Task The_pass_shows_its_code_and_the_coupons_of_the_chosen_category()
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("OvraPass");
        await app.Until(() => (app.Find("youthPassQRImage") as Image)?.Source?.Size.Width > 100, "the QR picture");
        Assert.Equal("ANA-0001", app.TextOf("youthPassID"));
        await app.Sees("couponTypesContainer", "3 × 31/05/2026 30/06/2026 31/07/2026");

        await app.Use("Sport");
        await app.Sees("noCouponItem");
        await app.Use("PART_Back");
        await app.Until(() => app.Scene == "Zonki", "the deals");
    }

    [AvaloniaFact]
    public async Task Coupons_are_counted_and_a_list_that_failed_is_asked_for_again()
    {
        await using var app = await TestApp.SignedIn();
        app.RefuseNext("History");
        await app.Open("MyCoupons");
        await app.Sees("activeCouponsCount", "3/10");
        await app.Use("ErrorTryAgain");

        await app.Use("historyTabText");
        await app.Sees("historyCouponsContainer", "Invite a friend redeemed SHOKU100");
        Assert.Equal(1, app.Asked("prepareGetCouponListRequest"));
        Assert.False(app.Shows("emptyStatePanel") || app.Shows("ReadAgain"));
    }

    [AvaloniaFact]
    public async Task The_spare_tyre_is_taken_only_with_a_long_slide_and_a_yes()
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("sTire");
        async Task Slide(double way)
        {
            await app.Reach("SPARE-DATA");
            app.Press("SPARE-DATA", 0.1);
            app.Pull(way, 0);
            app.LetGo();
        }

        await Slide(150);
        Assert.Equal(0, ((Slider)app.Find("SPARE-DATA")!).Value);
        await Slide(220);
        await app.Sees("activationPanel", "200 MB");
        app.PressBack();
        await Slide(220);
        Assert.Equal(4300, app.Line().DataLeft);

        app.Tap("ActivateTire");
        await app.Sees("successPanel", "You have 200 MB");
        await app.Until(() => !app.Shows("successPanel") && app.TextOf("InternetCard").Contains("Taken"), "the card as taken");
        Assert.False(app.Shows("activationPanel"));
        Assert.Equal(4500, app.Line().DataLeft);
    }

    [AvaloniaFact]
    public async Task A_postpaid_line_is_told_why_it_has_no_spare_tyre()
    {
        await using var app = await TestApp.SignedIn(TestApp.Postpaid);
        await app.Open("sTire");

        await app.Sees("warnignText", "only for");
        Assert.False(app.Shows("Slider"));
    }

    [AvaloniaTheory]
    [InlineData("ActivateBtn", "300 ALL", 650, 120)]
    [InlineData("KcoinsBtn", "100 KCoins", 950, 20)]
    public async Task The_video_pass_is_bought_at_home(string button, string price, int credit, int coins)
    {
        await using var app = await TestApp.SignedIn();
        await app.Use("video");
        await app.Use(button);
        await app.Sees("VideoPassQuestion", price);
        app.Tap("PromptYes");

        await app.Sees("congratsPanel");
        Assert.Equal((credit, coins), (app.Line().Credit, app.Line().Coins));
        Assert.NotNull(app.Line().Bundle("VIDEO-PASS"));
    }

    [AvaloniaTheory]
    [InlineData("\"1.500\"", "100", "1,500 ALL", "100")]
    [InlineData("\"on request\"", "100", "", "100")]
    [InlineData("300", "\"on request\"", "300 ALL", "")]
    [InlineData("\"on request\"", "\"on request\"", "", "")]
    public async Task The_video_pass_is_sold_only_for_a_price_that_can_be_read(
        string credit,
        string coins,
        string forCredit,
        string forCoins
    )
    {
        await using var app = await TestApp.SignedIn();
        app.Rewrite(
            "prepareGetPromotionalProduct2",
            products =>
            {
                var prices = products[0]!["parts"]!["price"]!;
                (prices[0]!["finalPrice"]!["value"], prices[1]!["finalPrice"]!["value"]) = (JsonNode.Parse(credit), JsonNode.Parse(coins));
                return products;
            }
        );
        await app.Use("video", then: forCredit + forCoins == "" ? "MoreInfoBtn" : null);
        await app.Quiet();

        Assert.Equal((forCredit, forCoins), (app.TextOf("ActivateBtn"), app.TextOf("KcoinsBtn")));
    }

    [AvaloniaFact]
    public async Task A_video_pass_that_is_switched_off_only_tells_about_itself()
    {
        await using var app = await TestApp.SignedIn();
        app.App.Texts.ramSplash["config"]["video_pass"] = true;
        await app.Use("video");
        await app.Use("MoreInfoBtn");

        await app.Sees("VideoPassQuestion", "How it works");
        Assert.Equal(0, app.Asked("prepareGetPromotionalProduct2"));
    }

    [AvaloniaFact]
    public async Task A_video_pass_that_did_not_come_is_asked_for_at_the_next_opening()
    {
        await using var app = await TestApp.SignedIn();
        app.RefuseNext("PromotionalProduct2");
        await app.Use("video", then: "MoreInfoBtn");
        app.PressBack();

        await app.Use("video", then: "ActivateBtn");
    }

    [AvaloniaFact]
    public async Task The_video_pass_tells_what_is_lacking_and_an_order_that_came_to_nothing()
    {
        await using var app = await TestApp.SignedIn(line: l => l.Coins = 99);
        await app.Use("video");
        await app.Use("KcoinsBtn");
        await app.Sees("noCreditPanel", "Not quite enough");
        Assert.DoesNotContain("Top up", app.TextOf("PromptYes"));
        app.PressBack();

        app.RefuseNext("salesOrder", 409);
        app.Tap("ActivateBtn");
        app.Tap("PromptYes");
        await app.Sees("errorMessagePanel", "told to refuse");
        Assert.False(app.Shows("congratsPanel"));
    }

    [AvaloniaFact]
    public async Task The_video_pass_can_be_paid_only_where_the_product_has_an_id_for_it()
    {
        await using var app = await TestApp.SignedIn();
        app.Rewrite(
            "prepareGetPromotionalProduct2",
            products =>
            {
                var ids = products[0]!["id"]!.AsArray();
                ids.Remove(ids.Single(id => (string?)id!["schemeName"] == "BALANCE_BUNDLE_ID"));
                return products;
            }
        );

        await app.Use("video", then: "KcoinsBtn");

        Assert.False(app.Shows("ActivateBtn"));
    }

    [AvaloniaFact]
    public async Task A_customer_without_a_pass_is_told_so_and_no_code_is_asked_for()
    {
        await using var app = await TestApp.SignedIn();
        app.Rewrite("prepareGetYouthPassDetails", _ => new JsonArray());
        await app.Open("OvraPass");

        await app.Sees("NoPass", "You have no Ovra Pass yet.");
        Assert.Equal(0, app.Asked("prepareGetYouthPassQRCode"));
    }

    [AvaloniaFact]
    public async Task The_light_stays_with_the_coupons_that_show()
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("OvraPass");
        await app.Sees("couponTypesContainer", "3 × 31/05/2026 30/06/2026 31/07/2026");
        bool IsLit(string tab) => app.Find(tab) is RadioButton { IsChecked: true };
        Assert.False(IsLit("Sport"));

        app.RefuseNext("prepareGetYouthPassCouponTypesPerCategory");
        app.Tap("Sport");
        await app.Sees("errorMessagePanel");
        app.PressBack();

        Assert.False(IsLit("Sport"));
    }
}
