/*
 * Tests the shop where customers combine minutes and data into a bundle of their own: pricing a
 * pair, using coupons, saving a combination, buying it, and the offers that lead here from home.
 * Choosing a card triggers a search for the pair's bundle, whose price the shop shows and whose id
 * is bought or saved. Pairs already found are not searched again, so a test that rewrites or
 * refuses the search has to choose a new pair afterwards. The first monthly pair costs 600 and the
 * line starts with 950 unless a test sets it otherwise.
 */
using System.Text.Json.Nodes;
using Avalonia.Headless.XUnit;
using Ovra.Foundation.Navigation;
using Xunit;

namespace Ovra.Tests.Bundles;

public class OwnBundleTests
{
    /// <summary>
    /// PairSearch finds the bundle for a chosen pair, Packages reads the lists to choose from.
    /// </summary>
    const string PairSearch = "prepareGetKUVOProductsRequest",
        Packages = "prepareGetKUVOCategoryItemValuesRequest";

    /// <summary>
    /// True if even one of the two is enabled, so a false proves both disabled. Both buttons must
    /// exist on the screen, or this throws.
    /// </summary>
    static bool CanBuyOrSave(TestApp app) =>
        app.Find("BuyButton")!.IsEffectivelyEnabled || app.Find("SaveCombination")!.IsEffectivelyEnabled;

    [AvaloniaFact]
    public async Task The_price_follows_carousels_tabs_and_coupon_and_each_is_asked_for_once()
    {
        await using var app = await Shop.Own();
        Assert.Equal(("600", "ALL"), (app.TextOf("amountTV"), app.TextOf("curencyTV")));
        // Cards after the chosen one are tapped near their left edge, at 0.2, and cards before it
        // near their right edge, at 0.8.
        app.Tap("10 GB", across: 0.2);
        await app.Sees("amountTV", "750");
        Assert.False(app.Shows("passPanel"));
        app.Tap("20 GB", across: 0.2);
        await app.Sees("passPanel", "Social media");

        var searches = app.Asked(PairSearch);
        app.Tap("10 GB", across: 0.8);
        // Read without waiting: the price of a pair found earlier has to be there at once, without
        // another search.
        Assert.Equal(("750", false, searches), (app.TextOf("amountTV"), app.Shows("passPanel"), app.Asked(PairSearch)));

        await app.UseCoupon("STUDENT200");
        await app.Sees("amountTV", "550");
        Assert.Equal("Student week", app.TextOf("cuponChoosedText"));
        await app.UseCoupon("MIRESEVJEN");
        // A quarter off 750 is 562.5, and 562 is what is looked for. The two coupons do not add
        // up: the new one replaces the old.
        await app.Sees("amountTV", "562");
        await app.UseCoupon("STUDENT200");
        app.Tap("weeklyBtn");
        // Compared as a whole, because 50 is also a part of 550, the price shown before. It is the
        // weekly 250 less 200.
        await app.Until(() => app.TextOf("amountTV") == "50", "the first weekly pair with the coupon");
        await app.UseCoupon("couponNoneItem");
        Assert.Equal("250", app.TextOf("amountTV"));
        // The one search more is for the weekly pair. Changing coupons does not search for the
        // pair again.
        Assert.Equal(searches + 1, app.Asked(PairSearch));
    }

    [AvaloniaTheory]
    [InlineData("ALL", "ALL")]
    [InlineData("", "")]
    public async Task With_a_coupon_the_price_keeps_the_bundles_currency_and_the_receipt_names_the_coupons(string own, string shown)
    {
        await using var app = await Shop.Own();
        app.Rewrite(
            PairSearch,
            found =>
            {
                found[0]!["parts"]!["price"]![0]!["unitOfMeasure"] = own;
                return found;
            }
        );
        app.Rewrite(
            "prepareGetProductWhenCouponIsAppliedRequest",
            priced =>
            {
                priced["priceText"] = "Lekë";
                return priced;
            }
        );
        // The first pair was read before the rewriting, so another one is chosen to get the
        // changed currency.
        app.Tap("10 GB", across: 0.2);
        await app.Sees("amountTV", "750");
        Assert.Equal(shown, app.TextOf("curencyTV"));

        await app.UseCoupon("STUDENT200");
        await app.Sees("amountTV", "550");
        Assert.Equal(shown, app.TextOf("curencyTV"));
        await app.Use("BuyButton");
        await app.Sees("ReceiptPrice", "550 Lekë");
    }

    /// <summary>
    /// Of 950, the full 600 leaves 350 and the coupon's 450 leaves 500. The last number is how many
    /// activation events are expected; where a bundle is replaced, only those after the list is
    /// cleared count.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(null, false, 350, "prepareActivateBundle", 2)]
    [InlineData("MIRESEVJEN", false, 500, "prepareActivateBundleWithCoupon", 2)]
    [InlineData(null, true, 350, "prepareReplaceBundle", 1)]
    [InlineData("MIRESEVJEN", true, 500, "prepareReplaceBundleWithCoupon", 1)]
    public async Task A_bundle_is_paid_for_and_runs(string? coupon, bool replaces, int credit, string order, int activations)
    {
        await using var app = await Shop.Own(line: replaces ? Shop.WithMainBundle : null);
        var events = app.Events();
        var scene = app.App.Stage.Current;
        if (coupon != null)
            await app.UseCoupon(coupon);
        await app.Use("BuyButton");
        Assert.Contains("Data 5 GB Minutes 200 SMS 100", app.TextOf("Receipt"));
        // The receipt breaks the price down into price and coupon only when a coupon is used.
        Assert.Equal(coupon != null, app.TextOf("Receipt").Contains("Price 600 ALL Coupon -25 %"));
        await app.Sees("ReceiptOutlook", $"{credit} ALL");
        await app.Use("receiptACtivateButton");
        if (replaces)
        {
            await app.Sees("PromptSubject", "One week");
            // Saying no must cost nothing and lead back to a receipt from which the bundle can
            // still be ordered.
            await app.Use("PromptNo");
            Assert.Equal(950, app.Line().Credit);
            // Drops the events of the declined attempt, so that only the accepted one is counted
            // below.
            events.Clear();
            await app.Use("receiptACtivateButton");
            await app.Use("PromptYes");
        }
        await app.Sees("activationOkPanel", "runs until 03/06/2026");

        Assert.Equal((credit, 1), ((int)app.Line().Credit, app.Asked(order)));
        Assert.Equal("KUVO-200-5-M", app.Line().Bundles.Single(b => b.Family == "main").Id);
        // The coupon is used up only by the purchase that names it.
        Assert.Equal(coupon == null ? "presented" : "redeemed", app.Line().Coupons.Single(c => c.Code == "MIRESEVJEN").Status);
        Assert.Equal(activations, events.Count(e => e == "ActivateDavuzEzedBundle"));
        await app.ReadAgain(scene);
        await app.Sees("ShopCredit", $"{credit} ALL");
        Assert.True(app.Shows("BuyButton"));
    }

    [AvaloniaFact]
    public async Task Too_little_credit_orders_nothing_until_a_coupon_makes_it_reach()
    {
        // 450 does not reach for 600, but with 200 off the price is 400, which leaves 50.
        await using var app = await Shop.Own(line: ana => ana.Credit = 450);
        app.Tap("BuyButton");
        await app.Use("receiptACtivateButton");
        await app.Sees("noCreditPanel", "Not enough credit");
        // The lack of credit is noticed before the operator is asked what would be replaced.
        Assert.Equal(0, app.Asked("prepareCheckForOverrideBundles"));
        app.Tap("PromptYes");
        app.PressBack();

        await app.UseCoupon("STUDENT200");
        await app.Use("BuyButton");
        await app.Use("receiptACtivateButton");
        await app.Sees("activationOkPanel");
        Assert.Equal(50, app.Line().Credit);
    }

    [AvaloniaFact]
    public async Task A_refused_order_is_tried_again_once_and_one_whose_answer_is_cut_off_is_not()
    {
        await using var app = await Shop.Own();
        app.Tap("BuyButton");
        app.RefuseNext("salesOrder", 429);
        await app.Use("receiptACtivateButton");
        await app.Sees("errorMessagePanel", "told to refuse");
        // Refused a second time, to show that one tap on the button sends one more order and not a
        // series: the count is 2 and the credit still whole.
        app.RefuseNext("salesOrder", 429);
        await app.Use("ErrorTryAgain");
        await app.Until(() => app.Asked("prepareActivateBundle") == 2, "the second order");
        Assert.Equal(950, app.Line().Credit);

        // The third order has to end in success despite one broken answer, and without a fourth.
        // The count of 3 and a credit of 950 - 600 = 350 show that it was paid for once.
        app.Operator.Switches.Broken = 1;
        await app.Use("ErrorTryAgain");
        await app.Sees("activationOkPanel");
        Assert.False(app.Shows("errorMessagePanel"));
        Assert.Equal((3, 350), (app.Asked("prepareActivateBundle"), (int)app.Line().Credit));
    }

    [AvaloniaFact]
    public async Task A_pair_whose_search_fails_can_be_neither_bought_nor_saved_until_it_is_found()
    {
        await using var app = await Shop.Own();
        app.RefuseNext(PairSearch, 500);
        app.Tap("10 GB", across: 0.2);
        await app.Sees("errorMessagePanel");
        app.PressBack();
        // The former price of 600 must not stay on the screen beside a pair it does not belong to.
        Assert.Equal((false, false), (app.Shows("amountTV"), CanBuyOrSave(app)));

        // Back to a pair already known and forward again: a failed search is not remembered, so
        // the pair is searched once more and can be refused again.
        app.Tap("5 GB", across: 0.8);
        app.RefuseNext(PairSearch, 500);
        app.Tap("10 GB", across: 0.2);
        await app.Use("ErrorTryAgain");
        await app.Sees("amountTV", "750");
        Assert.Equal("", app.Line().SavedPair);
    }

    [AvaloniaFact]
    public async Task A_list_that_failed_is_read_by_its_tab()
    {
        await using var app = await TestApp.SignedIn();
        // The refusals are set while the terms are open, so that the shop behind them meets them
        // on its first reading.
        await app.Open("T&C");
        app.RefuseNext(Packages);
        app.Operator.Switches.Refusals = 4;
        app.PressBack();
        await app.Until(() => app.Shows("NoPackages") && app.Asked("prepareSendErrorDetails") == 8, "all four failures");
        app.PressBack();
        Assert.False(app.Shows("BuyButton"));
        await app.Use("monthlyBtn");
        await app.Sees("amountTV", "600");
        await app.Idle();
        // Four refused requests and two by the tab that was tapped. The weekly lists are not read
        // along with the monthly ones.
        Assert.Equal(6, app.Asked(Packages));

        // The other tab shows nothing of this one while its own lists are on their way.
        var release = app.Hold(Packages);
        app.Tap("weeklyBtn");
        Assert.Equal((false, false, true), (app.Shows("200 min"), app.Shows("amountTV"), app.Shows("loadingBlockingPanel")));
        // Released only after the check, which would otherwise race with the answer.
        release();
        await app.Sees("amountTV", "250");
        await app.Idle();
    }

    [AvaloniaFact]
    public async Task A_pair_without_a_bundle_can_be_neither_bought_nor_saved()
    {
        await using var app = await Shop.Own();
        app.Rewrite(PairSearch, _ => new JsonArray());
        app.Tap("10 GB", across: 0.2);
        await app.Sees("PairUnsold", "This combination is not sold");
        Assert.Equal((false, false), (CanBuyOrSave(app), app.Shows("priceLoadingBadge")));
        // The rewriting is still in force, so the 600 can only come from what was found for this
        // pair before.
        app.Tap("5 GB", across: 0.9);
        await app.Sees("amountTV", "600");
        Assert.False(app.Shows("PairUnsold"));
    }

    [AvaloniaTheory]
    [InlineData(
        """[{"characteristicName":"contains_pass","value":"true"},{"characteristicName":"pass_short_text","value":"Music"}]""",
        " + Music"
    )]
    [InlineData(
        """[{"characteristicName":"contains_pass","value":"false"},{"characteristicName":"pass_short_text","value":"Music"}]""",
        ""
    )]
    [InlineData("[]", "")]
    public async Task A_pass_is_named_only_where_the_bundle_contains_one(string characteristics, string suffix)
    {
        // Opens on a pair that has a pass, so the panel has to disappear again where the next
        // bundle holds none.
        await using var app = await Shop.Own(line: ana => ana.SavedPair = "KUVO-200-20-M");
        await app.Sees("passPanel", "Social media");
        app.Rewrite(
            PairSearch,
            found =>
            {
                found[0]!["parts"]!["specification"]!["characteristicsValue"] = JsonNode.Parse(characteristics);
                return found;
            }
        );
        // A pair not searched yet, so that the rewritten characteristics are used. A text for the
        // pass is not enough: without contains_pass set to true it is left out.
        app.Tap("40 GB", across: 0.2);
        await app.Sees("amountTV", "1,350");
        Assert.Equal(suffix != "", app.Shows("passPanel"));
        // A combination is saved already, so this asks before overwriting. The second save asks
        // again and so shows the name of the one just saved.
        app.Tap("saveButton");
        await app.Use("PromptYes", then: "savedIndicator");
        await app.Use("saveButton");
        Assert.Equal("200 min and 100 SMS + 40 GB for 30 days" + suffix, app.TextOf("PromptSubject"));
    }

    [AvaloniaFact]
    public async Task A_coupon_price_that_comes_late_leaves_the_open_receipt_alone()
    {
        await using var app = await Shop.Own();
        // Holds back the coupon's price until the coupon has been put away and the receipt is open
        // at the full price.
        var release = app.Hold("prepareGetProductWhenCouponIsAppliedRequest");
        await app.UseCoupon("STUDENT200");
        await app.UseCoupon("couponNoneItem");
        app.Tap("BuyButton");
        release();
        // Nothing on the screen is supposed to change, so the log is the only sign that the late
        // answer has arrived.
        await app.Until(() => app.App.Log.Lines.Any(line => line.Contains("/productOffering/KUVO-200-5-M: 200")), "the late price");
        Assert.Equal("600 ALL", app.TextOf("ReceiptPrice"));
        await app.Use("receiptACtivateButton");
        await app.Sees("activationOkPanel");
        Assert.Equal((350, "presented"), (app.Line().Credit, app.Line().Coupons.Single(c => c.Code == "STUDENT200").Status));
    }

    [AvaloniaFact]
    public async Task In_the_smallest_window_packages_can_be_chosen_and_the_longest_receipt_bought()
    {
        // The pair with a pass, together with a coupon, gives the receipt more lines than the
        // first pair has.
        await using var app = await Shop.Own(line: ana => ana.SavedPair = "KUVO-200-20-M");
        await app.Sees("passPanel");
        app.Resize(360, 640);
        Assert.True(app.Find("20 GB")!.Bounds.Height >= 72);
        await app.UseCoupon("STUDENT200");
        await app.Use("BuyButton");
        await app.Use("receiptACtivateButton");
        await app.Sees("activationOkPanel");
    }

    [AvaloniaFact]
    public async Task The_saved_combination_waits_at_the_next_visit_and_is_overwritten_only_after_a_question()
    {
        await using var app = await Shop.Own();
        Assert.False(app.Shows("savedIndicator"));
        app.Tap("weeklyBtn");
        await app.Sees("250 min");
        app.Tap("250 min", across: 0.2);
        await app.Sees("amountTV", "300");
        // Nothing was saved before, so no question comes.
        app.Tap("saveButton");
        await app.Sees("saveStatusPanel");
        Assert.True(app.Shows("savedIndicator"));
        // The confirmation goes by itself, by the app's clock and not in real time.
        app.Time.Advance(TimeSpan.FromSeconds(3));
        await app.Until(() => !app.Shows("saveStatusPanel"), "the end of the confirmation");

        await app.Open("NewMM");
        await app.Open("makeKuvo", new OwnBundleOpening());
        // The price of 300 belongs to the saved weekly pair; a shop that had forgotten it would
        // open at 600.
        await app.Sees("amountTV", "300");
        await app.Use("monthlyBtn");
        await app.Use("BuyButton");
        app.Tap("receiptSaveButton");
        Assert.Contains("weekly", app.TextOf("saveOvverideActionPanel"));
        // The question names what would be lost, the weekly pair, not the monthly one that is
        // about to be saved.
        Assert.Equal("250 min and 100 SMS + 2 GB for 7 days", app.TextOf("PromptSubject"));
        app.Tap("PromptNo");
        Assert.Equal("KUVO-250-2-W", app.Line().SavedPair);
        app.Tap("receiptSaveButton");
        app.Tap("PromptYes");
        await app.Sees("saveStatusPanel");
        Assert.Equal("KUVO-200-5-M", app.Line().SavedPair);
        await app.Use("receiptSaveButton");
        Assert.Contains("monthly", app.TextOf("saveOvverideActionPanel"));
    }

    /// <summary>
    /// The amount of data decides what home advertises. Of 950, the special offer at 600 leaves 350
    /// and the most sold combination at 700 leaves 250.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(
        4000,
        "GotoDavuzEzedForSpecialOfferMVC",
        "Price 800 ALL Discount 200 ALL You pay for 30 days 600 ALL",
        "specialOferReceiptActivateBTN",
        "KUVO-SPECIAL-10",
        350
    )]
    [InlineData(9000, "GotoDavuzEzedForMostSoldCombination", "You pay for 7 days 700 ALL", "receiptACtivateButton", "KUVO-500-10-W", 250)]
    public async Task What_home_advertises_opens_on_its_receipt(
        int dataMb,
        string teaser,
        string receipt,
        string buy,
        string bundle,
        int credit
    )
    {
        await using var app = await TestApp.SignedIn(line: TestApp.WithData(dataMb));
        // Leaves home and returns, so that home is opened anew before its advertisement is used.
        await app.Open("Settings");
        await app.Open("NewMM");
        await app.Use("davuzEzed");
        await app.Use(teaser);
        await app.Sees("Receipt", receipt);
        // It came by itself: a tap at once was meant for what the customer saw there before.
        app.TapAtOnce(buy);
        await app.Quiet();
        // Still the full 950: the hasty tap ordered nothing.
        Assert.Equal(1000 - 50, (int)app.Line().Credit);
        var scene = app.App.Stage.Current;
        await app.Use(buy);
        await app.ReadAgain(scene);
        await app.Sees("amountTV");
        // The shop is read again after the purchase, and this time it must not open the advertised
        // receipt once more.
        Assert.Equal((credit, bundle, false), ((int)app.Line().Credit, app.Line().Bundles.Single().Id, app.Shows("Receipt")));
    }

    [AvaloniaFact]
    public async Task The_special_offer_needs_credit()
    {
        // Less than the 600 that the special offer costs.
        await using var app = await Shop.Own(line: ana => ana.Credit = 100);
        await app.Use("cvmOfferBadge");
        await app.Use("specialOferReceiptActivateBTN");
        await app.Sees("noCreditPanel");
        Assert.Equal(0, app.Asked("prepareActivateBundle"));
    }

    [AvaloniaFact]
    public async Task The_explanation_closes_on_its_last_page_and_the_terms_lead_back()
    {
        await using var app = await Shop.Own();
        app.Tap("MoreInfo");
        app.Tap("MoreInfoNext");
        // One page before the end the button to close must not show yet.
        Assert.False(app.Shows("MoreInfoClose"));
        app.Tap("MoreInfoNext");
        app.Tap("MoreInfoClose");
        app.Tap("OpenTC");
        await app.Sees("Words", "One main bundle");
        app.PressBack();
        await app.Sees("amountTV");
        // The way home is tried only once the shop has come to rest after the terms.
        await app.Idle();
        app.PressBack();
        await app.Until(() => app.Scene == "NewMM", "home");
    }
}
