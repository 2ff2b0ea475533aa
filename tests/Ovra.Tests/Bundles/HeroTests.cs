/*
 * Tests the shop for ready-made bundles from the card through the receipt to the running bundle.
 * Each test brings up a signed-in app, taps and waits as a customer would, and compares the screen
 * with the line's credit, bundles and coupons or with how often a request was asked. Order matters
 * in the setup: a reply has to be rewritten or refused before the app asks for it, and the event
 * list and the scene have to be taken before the steps they are to witness. HERO-SUMMER costs 900
 * unless a test rewrites its price.
 */
using System.Text.Json.Nodes;
using Avalonia.Headless.XUnit;
using Ovra.Bundles.Buying;
using Ovra.Design.Touch;
using Ovra.Foundation.Navigation;
using Xunit;

namespace Ovra.Tests.Bundles;

public class HeroTests
{
    /// <summary>
    /// The words are compared at both ends of the card only, so what stands between them may change
    /// without breaking this test.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(
        "en",
        "Summer bundle 20 GB Data 500 minutes To any network",
        "Social media unlimited No active coupon 900 ALL 1,100 ALL for 30 days Buy"
    )]
    [InlineData(
        "al",
        "Paketa e verës 20 GB Internet 500 minuta Drejt çdo rrjeti",
        "Rrjete sociale pa limit Nuk ke kupon aktiv 900 ALL 1,100 ALL për 30 ditë Bli"
    )]
    public async Task A_card_tells_what_its_bundle_holds_and_costs(string language, string top, string bottom)
    {
        // With this date the line has no coupon to use, which is why the card says so and the
        // coupon button below has to be disabled.
        await using var app = await Shop.ReadyMade(line: ana => ana.CouponsGiven = DateOnly.MaxValue, language: language);
        Assert.StartsWith(top, app.TextOf("HERO-SUMMER"));
        Assert.EndsWith(bottom, app.TextOf("HERO-SUMMER"));
        // Split into words, the card must hold 600 exactly once: a price that is not reduced may
        // not be repeated as an old price beside the new one.
        Assert.Single(app.TextOf("HERO-STUDENT").Split(' '), "600");
        Assert.False(app.Find("openCouponsBtn")!.IsEffectivelyEnabled);
        // The package lists belong to the shop where customers combine their own bundle, and this
        // shop must not ask for them.
        Assert.Equal(0, app.Asked("prepareGetKUVOCategoryItemValuesRequest"));
    }

    /// <summary>
    /// Coupon and replacement are independent, which gives four requests to order by. The event
    /// counted at the end depends on the coupon alone, not on whether a bundle was replaced.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(null, false, 900, "prepareHeroActivateBundle", "Activate Hero_Bundle")]
    [InlineData("STUDENT200", false, 700, "prepareActivateBundleWithCoupon", "Activate Hero_Bundle_Coupon")]
    [InlineData(null, true, 900, "prepareHeroReplaceBundle", "Activate Hero_Bundle")]
    [InlineData("STUDENT200", true, 700, "prepareReplaceBundleWithCoupon", "Activate Hero_Bundle_Coupon")]
    public async Task A_bundle_is_paid_for_and_runs(string? coupon, bool replaces, int price, string order, string counted)
    {
        await using var app = await TestApp.SignedIn(line: replaces ? Shop.WithMainBundle : null);
        // Counted before the shop is opened, because the whole way from opening to success may ask
        // for the balance only once.
        var balances = app.Asked("prepareGetBalanceCheck");
        await Shop.OpenReadyMade(app);
        var events = app.Events();
        var scene = app.App.Stage.Current;
        var data = app.Line().DataLeft;
        if (coupon != null)
            await app.UseCoupon(coupon);
        app.Tap("Buy HERO-SUMMER");
        await app.Sees("ReceiptPrice", $"{price} ALL");
        await app.Sees("receiptBalanceText", "950 ALL");
        await app.Use("ReceiptBuyNowBtn");
        if (replaces)
        {
            await app.Sees("PromptSubject", "One week");
            await app.Use("PromptYes");
        }
        await app.Sees("heroActivatedSuccesfullyPanel", "Your bundle is active");
        Assert.Equal(1, app.Asked("prepareGetBalanceCheck") - balances);

        // From 950 of credit, 900 leaves 50 and the coupon price of 700 leaves 250. Data is kept
        // in megabytes, so 20 GB add 20 * 1024 = 20480. The last 1 makes sure that the order was
        // sent once.
        Assert.Equal((950 - price, data + 20 * 1024, 1), ((int)app.Line().Credit, app.Line().DataLeft, app.Asked(order)));
        // Single also fails if a replaced main bundle is still there beside the new one.
        Assert.Equal("HERO-SUMMER", app.Line().Bundles.Single(b => b.Family == "main").Id);
        Assert.Equal(["SceneButton HeroBundle - Buy_Now", counted], events);
        // The new credit in the shop's header is looked at only after the shop has been read
        // again.
        await app.ReadAgain(scene);
        await app.Sees("ShopCredit", $"{950 - price} ALL");
    }

    [AvaloniaFact]
    public async Task Each_coupon_has_its_own_price()
    {
        await using var app = await Shop.ReadyMade();
        // The first coupon takes off a fixed 200, 900 to 700; the second takes a quarter, 900 to
        // 675. Going back and choosing the other one must not leave the first price on the
        // receipt.
        foreach (var (coupon, price) in ((string, string)[])[("STUDENT200", "700 ALL"), ("MIRESEVJEN", "675 ALL")])
        {
            await app.UseCoupon(coupon);
            app.Tap("Buy HERO-SUMMER");
            await app.Sees("ReceiptPrice", price);
            app.PressBack();
        }
    }

    /// <summary>It was given at five in the morning. After its last midnight it is gone, though in Greenwich that day is not over.</summary>
    [AvaloniaFact]
    public async Task A_coupon_is_good_to_the_end_of_the_day_that_its_card_names()
    {
        await using var app = await Shop.ReadyMade();
        // Two hours ahead of UTC, so 00:05 on 26 May here is still 22:05 on 25 May there. An
        // expiry reckoned in UTC would keep the coupon too long.
        app.Time.SetLocalTimeZone(TimeZoneInfo.CreateCustomTimeZone("Tirana", TimeSpan.FromHours(2), "", ""));
        // Leaves the shop, moves the clock on by the gap between now and the wanted local time,
        // and comes back, so that the coupons are judged anew. Call it with rising times, since it
        // is meant to move the clock forward.
        async Task Returns(DateTime clock)
        {
            await app.Open("Settings");
            app.Time.Advance(clock - app.Time.GetLocalNow().DateTime);
            await Shop.OpenReadyMade(app);
            await app.Use("openCouponsBtn");
        }
        await Returns(new(2026, 5, 25, 23, 50, 0));
        await app.Sees("STUDENT200", "25/05/2026");
        app.Tap("STUDENT200");
        app.Tap("Buy HERO-SUMMER");
        await app.Sees("ReceiptPrice", "700 ALL");

        await Returns(new(2026, 5, 26, 0, 5, 0));
        // Waiting for the other coupon proves that the list is there; without it the next check
        // could pass on a list still empty.
        await app.Sees("MIRESEVJEN");
        Assert.False(app.Shows("STUDENT200"));
    }

    /// <summary>Another operator writes prices with a point, puts units into names, and does not name what is unlimited.</summary>
    [AvaloniaFact]
    public async Task Whichever_way_a_bundle_is_written_down_it_reads_the_same()
    {
        await using var app = await TestApp.SignedIn(line: ana => ana.Credit = 2250);
        // Has to be in place before the shop opens and asks for its offers.
        app.Rewrite(
            "prepareGetHeroByIdList",
            offers =>
            {
                var parts = offers[0]!["parts"]!;
                // 1.500 means fifteen hundred here. Original and final price are equal, so the
                // card shows the amount once.
                parts["price"]![0]!["originalPrice"]!["value"] = "1.500";
                parts["price"]![0]!["finalPrice"]!["value"] = "1.500";
                // Name and description come in different roles: the unit stands in the name and
                // the bare number in the description. The nameless entry of type i has to read as
                // SMS, while the nameless one of type other adds no words to the card.
                parts["productOfferingCatalogue"] = JsonNode.Parse(
                    """
                    [{"name":"GB data","desc":"20"},{"name":"Minutes","desc":"500"},{"name":"","desc":"unlimited","type":"i"},
                    {"name":"","desc":"unlimited","type":"other"}]
                    """
                );
                return offers;
            }
        );
        await Shop.OpenReadyMade(app);
        Assert.StartsWith(
            "Summer bundle 20 GB data 500 Minutes SMS unlimited Use a coupon 1,500 ALL for 30 days",
            app.TextOf("HERO-SUMMER")
        );
        app.Tap("Buy HERO-SUMMER");
        await app.Sees("receiptBalanceText", "Your credit: 2,250 ALL");
        Assert.Equal(("Summer bundle", "1,500 ALL"), (app.TextOf("ReceiptName"), app.TextOf("ReceiptPrice")));
        // 2,250 less 1,500. Had the point been taken for a decimal sign, nearly all the credit
        // would be left.
        await app.Sees("ReceiptOutlook", "750 ALL");
    }

    /// <summary>
    /// Neither a word nor a missing value is a price. The receipt still opens and says what is
    /// wrong, but its button stays disabled, so the bundle is never taken for free.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("free"), InlineData(null)]
    public async Task Nobody_buys_a_bundle_without_a_price(string? price)
    {
        await using var app = await TestApp.SignedIn();
        app.Rewrite(
            "prepareGetHeroByIdList",
            offers =>
            {
                offers[0]!["parts"]!["price"]![0]!["finalPrice"]!["value"] = price;
                return offers;
            }
        );
        await Shop.OpenReadyMade(app);
        app.Tap("Buy HERO-SUMMER");
        await app.Sees("ReceiptName", "Summer bundle");
        Assert.False(app.Find("ReceiptBuyNowBtn")!.IsEffectivelyEnabled);
        await app.Sees("ReceiptMissing", "price is not clear");
    }

    /// <summary>Its three decimals are no thousands, wherever it is shown or counted on; of more, two are shown.</summary>
    [AvaloniaTheory]
    [InlineData("48.125", "48.125", "ReceiptMissing", "851.875 ALL short")]
    [InlineData("48.33333333333334", "48.33", "ReceiptMissing", "851.67 ALL short")]
    [InlineData("899.9999999999999", "900", "ReceiptOutlook", "0 ALL left")]
    [InlineData("900.0002", "900", "ReceiptOutlook", "0 ALL left")]
    public async Task A_credit_with_a_fraction_does_not_pass_for_a_thousandfold(string credit, string shown, string where, string says)
    {
        // 900 less 48.125 is 851.875, and 900 less 48.333… is rounded to 851.67. A hair under 900
        // counts as enough, so the receipt speaks of 0 ALL left and not of something missing.
        await using var app = await TestApp.SignedIn();
        // The credit comes in two replies of different shape. Both get the same value, because it
        // is checked at home as well as in the shop.
        app.Rewrite(
            "prepareGetAvailableBalanceToSell",
            items =>
            {
                items[0]!["details"]!["balanceAllowance"]![0]!["allowance"]!["value"] = credit;
                return items;
            }
        );
        app.Rewrite(
            "prepareGetBalanceCheck",
            entries =>
            {
                // Single makes the test fail if the reply does not hold exactly one entry for the
                // balance.
                entries.AsArray().Single(entry => (string?)entry!["type"]!["$"] == "balance")!["details"]!["amount"]!["$"] = credit;
                return entries;
            }
        );
        await app.Open("NewMM");
        // Compared as a whole text, so that further decimals after the expected ones are noticed.
        await app.Until(() => app.TextOf("Credit") == shown, "the credit");
        await Shop.OpenReadyMade(app);
        await app.Sees("ShopCredit", $"{shown} ALL");
        app.Tap("Buy HERO-SUMMER");
        await app.Sees(where, says);
    }

    /// <summary>
    /// The two shops read their coupons by different requests, and the opening argument decides
    /// which shop appears.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(false, "prepareGetHeroCoupons")]
    [InlineData(true, "prepareGetCouponListRequest")]
    public async Task Coupons_that_could_not_be_read_are_read_again_by_their_button(bool own, string request)
    {
        await using var app = await TestApp.SignedIn();
        // Refused before the opening, so that the shop's first reading of its coupons is the one
        // that fails.
        app.RefuseNext(request);
        await app.Open("makeKuvo", own ? new OwnBundleOpening() : null);
        await app.Sees("CouponsUnread", "Coupons not read");
        await app.Quiet();
        // The shop for own bundles needs one step back before its coupon button can be used.
        if (own)
            app.PressBack();
        await app.Use("openCouponsBtn");
        await app.Sees("cuponChoosedText", "Use a coupon");
        await app.UseCoupon("STUDENT200");
    }

    [AvaloniaFact]
    public async Task A_postpaid_line_buys_on_its_bill()
    {
        await using var app = await Shop.ReadyMade(TestApp.Postpaid, bora => bora.Credit = 0);
        app.Tap("Buy HERO-SUMMER");
        await app.Sees("ReceiptOutlook", "next bill");
        // The receipt can be on the screen before the credit is known. Without this wait the next
        // check would pass merely because the balance had not come yet.
        await app.Until(() => app.Find("Receipt")!.DataContext is BundleReceipt { Credit: not null }, "the credit's reply");
        Assert.False(app.Shows("receiptBalanceText"));
        app.Tap("ReceiptBuyNowBtn");
        await app.Sees("heroActivatedSuccesfullyPanel");
        // The credit of 0 is untouched and the newest charge on the bill is the full price.
        Assert.Equal((0, 900), (app.Line(TestApp.Postpaid).Credit, app.Line(TestApp.Postpaid).Unbilled[^1].Price));
    }

    [AvaloniaFact]
    public async Task Without_credit_nothing_is_ordered_and_a_coupon_that_does_not_help_is_kept()
    {
        // This line has 640 of credit: 900 is 260 too much, and the coupon's 700 is still 60 too
        // much.
        await using var app = await Shop.ReadyMade(TestApp.Hybrid);
        app.Tap("Buy HERO-SUMMER");
        await app.Sees("ReceiptMissing", "260 ALL short");
        app.Tap("ReceiptBuyNowBtn");
        await app.Sees("noCreditPanel");
        app.PressBack();
        app.PressBack();
        // With too little credit the purchase ends before the shop even asks which bundle would be
        // replaced.
        Assert.Equal(0, app.Asked("prepareGetHeroKUVOBundleOverwrite"));

        app.Resize(360, 640);
        await app.UseCoupon("STUDENT200");
        app.Tap("Buy HERO-SUMMER");
        await app.Sees("ReceiptMissing", "60 ALL short");
        // Only what is in sight takes a tap.
        app.Tap("ReceiptMissing");
        await app.Use("ReceiptBuyNowBtn");
        await app.Sees("errorMessagePanel", "700 ALL");
        var line = app.Line(TestApp.Hybrid);
        // Presented means that the coupon was not used up by the attempt.
        Assert.Equal((640, "presented"), (line.Credit, line.Coupons.Single(c => c.Code == "STUDENT200").Status));
    }

    [AvaloniaFact]
    public async Task Tapping_again_and_again_while_the_operator_is_slow_buys_once()
    {
        // Enough for five bundles at 900, so that a second order would not be stopped by a lack of
        // credit and go unnoticed.
        await using var app = await Shop.ReadyMade(line: ana => ana.Credit = 5000);
        app.Tap("Buy HERO-SUMMER");
        await app.Sees("receiptBalanceText");
        // Slowed only once the receipt is complete, so that the delay falls on the order.
        app.Operator.Switches.Delay = TimeSpan.FromMilliseconds(200);
        app.Tap("ReceiptBuyNowBtn");
        // The condition itself taps: each time it is tried, the button is hit again until success
        // shows. One order leaves 5000 - 900 = 4100.
        await app.Until(
            () =>
            {
                app.TapAgain(after: 0.05);
                return app.Shows("heroActivatedSuccesfullyPanel");
            },
            "the success"
        );
        Assert.Equal((1, 4100), (app.Asked("prepareHeroActivateBundle"), (int)app.Line().Credit));
    }

    /// <summary>
    /// The offer costs 800 of the 1000 set here. Without a main bundle one question is enough; with
    /// one, the customer is asked about the replacement too.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(false)]
    [InlineData(true)]
    public async Task The_personal_offer_is_confirmed_and_names_the_bundle_in_its_way(bool conflicts)
    {
        await using var app = await Shop.ReadyMade(
            TestApp.Hybrid,
            dritan =>
            {
                dritan.Credit = 1000;
                if (conflicts)
                    Shop.WithMainBundle(dritan);
            }
        );
        var events = app.Events();
        var scene = app.App.Stage.Current;
        var line = app.Line(TestApp.Hybrid);
        await app.Use("CVMPromoOfferBtn");
        Assert.Equal("Activate Ovra 30 for 800 ALL?", app.TextOf("CvmQuestion"));
        app.Tap("CvmYes");
        if (conflicts)
        {
            await app.Sees("PromptSubject", "One week");
            // Another bundle has taken its place meanwhile: that is no success, and the customer is asked about that one.
            line.Bundles[^1] = line.Bundles[^1] with
            {
                Id = "HERO-MAX",
                Name = new("Ovra Max", "Ovra Max"),
            };
            await app.Use("PromptYes");
            await app.Sees("PromptSubject", "Ovra Max");
            // The first yes was given for One week and must not pay for replacing Ovra Max; only
            // the second yes does.
            Assert.Equal(1000, line.Credit);
            await app.Use("PromptYes");
        }
        await app.Sees("heroActivatedSuccesfullyPanel");
        Assert.Equal((200, "HERO-CVM-30"), (line.Credit, line.Bundles.Single(b => b.Family == "main").Id));
        Assert.Equal(["SceneButton HeroBundle - CVM_Buy_Now", "Activate CVM_Hero_Bundle"], events);
        await app.ReadAgain(scene);
    }

    /// <summary>
    /// Two answers that report no success, and a null that stands for an answer broken on its way.
    /// In none of them may the app claim success or invite a second order, as the first may have
    /// gone through.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("""{"status":"pending"}""")]
    [InlineData("""{"status":"bundle_conflict"}""")]
    [InlineData(null)]
    public async Task A_personal_order_that_does_not_say_success_is_not_offered_again_until_the_shop_has_been_read(string? answer)
    {
        await using var app = await Shop.ReadyMade(TestApp.Postpaid);
        var events = app.Events();
        var scene = app.App.Stage.Current;
        await app.Use("CVMPromoOfferBtn");
        if (answer != null)
            app.Rewrite("prepareHeroActivateCVMBundle", _ => JsonNode.Parse(answer)!);
        else
        {
            // Limits the disturbance to the order, so that other requests do not use up the single
            // broken answer.
            app.Operator.Switches.Only = "salesOrder";
            app.Operator.Switches.Broken = 1;
        }
        app.Tap("CvmYes");
        await app.Sees("orderPanel", "We are not sure it worked");
        app.PressBack();
        await app.ReadAgain(scene);
        // One order was sent, the question is gone after the shop was read again, and no
        // activation was counted.
        Assert.Equal(
            (1, false, false),
            (app.Asked("prepareHeroActivateCVMBundle"), app.Shows("CvmYes"), events.Contains("Activate CVM_Hero_Bundle"))
        );
    }

    [AvaloniaFact]
    public async Task Somebody_who_is_no_subscriber_is_told_why_nothing_is_sold()
    {
        await using var app = await Shop.ReadyMade(TestApp.Guest);
        app.Tap("Buy HERO-SUMMER");
        await app.Use("ReceiptBuyNowBtn");
        // The panel is the one for missing credit, but with other words and a single button that
        // closes it.
        await app.Sees("noCreditPanel", "You need a Korvanet line");
        Assert.Equal(("Close", false), (app.TextOf("PromptYes"), app.Shows("PromptNo")));
    }

    [AvaloniaFact]
    public async Task In_the_smallest_window_a_card_that_holds_much_can_still_be_bought()
    {
        await using var app = await TestApp.SignedIn(TestApp.Postpaid);
        app.Resize(360, 640);
        app.Rewrite(
            "prepareGetHeroByIdList",
            offers =>
            {
                var parts = offers[0]!["parts"]!["productOfferingCatalogue"]!.AsArray();
                // Six more entries make the card longer than the small window likes. They are
                // cloned because a JSON node can have only one parent, and adding the same one
                // again would throw.
                for (var i = 0; i < 6; i++)
                    parts.Add(parts[1]!.DeepClone());
                return offers;
            }
        );
        await app.Open("makeKuvo");
        // The tap has to fall on a page that has settled, so the personal card and then an idle
        // app are waited for.
        await app.Sees("cvmCard");
        await app.Idle();
        app.Tap("Buy HERO-SUMMER");
        app.Tap("ReceiptBuyNowBtn");
        await app.Sees("heroActivatedSuccesfullyPanel");
    }

    [AvaloniaFact]
    public async Task A_refused_list_is_reported_without_a_panel_and_can_be_read_again()
    {
        await using var app = await TestApp.SignedIn();
        app.RefuseNext("prepareGetHeroByIdList");
        await app.Open("makeKuvo");
        await app.Sees("NoBundles");
        // The customer sees the empty list with its button instead of a panel, while the failure
        // is still reported in the background.
        Assert.False(app.Shows("errorMessagePanel"));
        await app.Until(() => app.Asked("prepareSendErrorDetails") > 0, "the report");
        await app.Use("ReadAgain");
        await app.Sees("HERO-SUMMER");
    }

    [AvaloniaFact]
    public async Task A_slow_pull_by_a_third_of_a_card_turns_to_the_next()
    {
        await using var app = await Shop.ReadyMade();
        app.Press("HERO-SUMMER");
        app.Pull(0, -170);
        app.LetGo();
        // Pages count from zero, so 1 is the second card.
        Assert.Equal(1, ((Pager)app.Find("heroBundleContainer")!).Page);
    }
}
