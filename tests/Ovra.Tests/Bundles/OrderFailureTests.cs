/*
 * Makes one step of a purchase fail or answer oddly, and tells by the line's credit whether
 * anything was bought: 950 means nothing was, less means that an order went through. AtReceipt
 * leads a test along one of four roads up to the button that orders and hands that button back
 * untapped, so that the test can first spoil the step. The test then taps it, looks for the error
 * panel or the question, and often uses the panel's button to go on.
 */
using System.Text.Json.Nodes;
using Avalonia.Headless.XUnit;
using Xunit;

namespace Ovra.Tests.Bundles;

/// <summary>What each of the three shops does when a step on the way to a bundle fails.</summary>
public class OrderFailureTests
{
    /// <summary>
    /// The way a test takes to its receipt. It decides which shop is opened, which buttons are
    /// tapped and whether a coupon is used.
    /// </summary>
    public enum Road
    {
        Own,
        ReadyMade,
        ReadyMadeWithCoupon,
        AddOn,
    }

    /// <summary>With 950 of credit, and the button that orders.</summary>
    static async Task<(TestApp App, string Button)> AtReceipt(Road road)
    {
        // The road to an add-on also starts in the shop for ready-made bundles.
        var app = await (road == Road.Own ? Shop.Own() : Shop.ReadyMade());
        if (road == Road.ReadyMadeWithCoupon)
            await app.UseCoupon("STUDENT200");
        // The last button of each list is the one that orders. It is not tapped here but returned.
        string[] taps = road switch
        {
            Road.Own => ["BuyButton", "receiptACtivateButton"],
            Road.AddOn => ["goToExtraPackages", "AddOnTile", "openActivationPanel", "activateBundle"],
            _ => ["Buy HERO-SUMMER", "ReceiptBuyNowBtn"],
        };
        foreach (var button in taps[..^1])
            await app.Use(button);
        // An order given before the credit is known would not test the step that is meant to fail.
        await app.Sees("receiptBalanceText");
        // Nobody orders from a receipt that has only just come.
        app.Time.Advance(TimeSpan.FromSeconds(1));
        return (app, taps[^1]);
    }

    /// <summary>
    /// A step refused with 429 is repeated by the panel's button, goes through and is not reported.
    /// One refused with 400 is reported, and the button only reads the shop again, so the credit
    /// stays at 950.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(Road.Own, "prepareCheckForOverrideBundles", true, false)]
    [InlineData(Road.Own, "prepareActivateBundle", true, false)]
    [InlineData(Road.ReadyMade, "prepareGetHeroKUVOBundleOverwrite", false, true)]
    [InlineData(Road.ReadyMade, "prepareHeroActivateBundle", false, true)]
    [InlineData(Road.ReadyMadeWithCoupon, "prepareActivateBundleWithCoupon", true, false)]
    [InlineData(Road.AddOn, "prepareActivatePromotionalProduct1", false, true)]
    public async Task A_refusal_costs_nothing_and_its_button_repeats_the_step_or_reads_the_shop_again(
        Road road,
        string step,
        bool repeats,
        bool reported
    )
    {
        var (app, buy) = await AtReceipt(road);
        // The app came inside a tuple, so it needs a variable of its own to be disposed of at the
        // end.
        await using var _ = app;
        var scene = app.App.Stage.Current;
        app.RefuseNext(step, repeats ? 429 : 400);
        app.Tap(buy);
        await app.Sees("errorMessagePanel", "told to refuse");
        Assert.Equal(950, app.Line().Credit);
        app.Tap("ErrorTryAgain");
        await app.ReadAgain(scene);
        // The comparison with 0 binds first: whether there was a report has to equal what the case
        // expects.
        await app.Until(() => app.Asked("prepareSendErrorDetails") > 0 == reported, "the report");
        Assert.Equal(repeats, app.Line().Credit < 950);
    }

    [AvaloniaTheory]
    [InlineData(Road.Own)]
    [InlineData(Road.ReadyMade)]
    public async Task A_sign_in_that_has_run_out_at_the_receipt_is_renewed_and_the_bundle_bought(Road road)
    {
        var (app, buy) = await AtReceipt(road);
        await using var _ = app;
        // Expired only at the receipt, so that the purchase itself has to renew the sign-in
        // without the customer noticing.
        app.Operator.ExpireTokens();
        app.Tap(buy);
        await app.Until(() => app.Line().Credit < 950, "the purchase");
        Assert.False(app.Shows("orderPanel"));
    }

    [AvaloniaTheory]
    [InlineData(Road.Own, "prepareCheckForOverrideBundles")]
    [InlineData(Road.ReadyMade, "prepareGetHeroKUVOBundleOverwrite")]
    public async Task Nothing_is_ordered_until_it_is_known_what_it_would_replace(Road road, string search)
    {
        var (app, buy) = await AtReceipt(road);
        await using var _ = app;
        // An object where a list belongs does not say that nothing is replaced, so it must stop
        // the order.
        app.Rewrite(search, _ => new JsonObject());
        app.Tap(buy);
        await app.Sees("errorMessagePanel");
        Assert.Equal(950, app.Line().Credit);
        // Takes the rewriting away, so that the repeated search gets its real answer and the
        // purchase goes on.
        app.LeaveAlone(search);
        app.Tap("ErrorTryAgain");
        await app.Until(() => app.Line().Credit < 950, "the purchase");
    }

    /// <summary>The running bundle is named by its id, perhaps before an element that names none.</summary>
    [AvaloniaTheory]
    [InlineData(Road.Own, "prepareCheckForOverrideBundles", """[{"relatedProductOffering":[]}]""", false)]
    [InlineData(Road.ReadyMade, "prepareGetHeroKUVOBundleOverwrite", "[{}]", false)]
    [InlineData(
        Road.Own,
        "prepareCheckForOverrideBundles",
        """[{"relatedProductOffering":[{"id":[{"value":"HERO-WEEK"}],"name":"One week"}]},{}]""",
        true
    )]
    public async Task Only_a_bundle_that_is_named_stands_in_the_way(Road road, string search, string found, bool conflicts)
    {
        var (app, buy) = await AtReceipt(road);
        await using var _ = app;
        // An empty list of offerings or an empty element names no bundle, and the order goes
        // through. HERO-WEEK is named, so the customer is asked first, even though an element
        // without a name follows it.
        app.Rewrite(search, _ => JsonNode.Parse(found)!);
        app.Tap(buy);
        if (conflicts)
            await app.Sees("PromptSubject", "One week");
        else
            await app.Until(() => app.Line().Credit < 950, "the purchase");
        Assert.Equal(conflicts, app.Line().Credit == 950);
    }

    /// <summary>Nothing could be ordered for a price that comes without an id.</summary>
    [AvaloniaTheory]
    [InlineData(Road.Own, "prepareGetKUVOProductsRequest", "[{}]")]
    [InlineData(Road.Own, "prepareGetKUVOProductsRequest", "{}")]
    [InlineData(Road.Own, "prepareGetProductWhenCouponIsAppliedRequest", "{}")]
    [InlineData(Road.Own, "prepareGetProductWhenCouponIsAppliedRequest", "[]")]
    [InlineData(Road.ReadyMade, "prepareGetHeroBundleByVoucherID", """{"priceFinalPrice":{"value":700},"priceText":"ALL"}""")]
    public async Task A_price_without_a_product_is_told_as_a_failure_and_sells_nothing(Road road, string request, string answer)
    {
        await using var app = await (road == Road.Own ? Shop.Own() : Shop.ReadyMade());
        // Set after the shop has opened, so the first price is sound. The next steps make the app
        // ask again, by choosing another package or a coupon.
        app.Rewrite(request, _ => JsonNode.Parse(answer)!);
        if (request == "prepareGetKUVOProductsRequest")
            app.Tap("10 GB", across: 0.2);
        else
            await app.UseCoupon("STUDENT200");
        if (road == Road.ReadyMade)
            await app.Use("Buy HERO-SUMMER");
        await app.Sees("errorMessagePanel");
        await app.Until(() => app.Asked("prepareSendErrorDetails") > 0, "the report");
        app.PressBack();
        await app.Until(() => !app.Shows("errorMessagePanel"), "the panel to go");
        // The pattern is also false when there is no BuyButton at all, as may be the case in the
        // shop for ready-made bundles.
        Assert.False(app.Shows("Receipt") || app.Find("BuyButton") is { IsEffectivelyEnabled: true });
    }
}
