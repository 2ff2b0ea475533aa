/*
 * Drives the shop for roaming packages and add-ons through the running app: how each kind of line
 * pays, what happens with too little credit, what the panels say and which products are listed.
 * The purchase tests start from AtReceipt, which opens a tile, picks a product and stops at its
 * receipt, so that the test does the ordering itself. What the screen says is then held against
 * the line's own credit, bill and bundles.
 */
using Avalonia.Headless.XUnit;
using Xunit;

namespace Ovra.Tests.Bundles;

public class ExtrasTests
{
    const string Order = "prepareActivatePromotionalProduct1";

    /// <summary>
    /// The caller owns the returned app and has to dispose of it.
    /// </summary>
    static async Task<TestApp> AtReceipt(string number, string tile, string product, int credit)
    {
        var app = await Shop.ReadyMade(number, line => line.Credit = credit);
        await app.Use("goToRoamingPackages");
        await app.Use(tile);
        app.Tap(product, across: 0.2);
        app.Tap("openActivationPanel");
        return app;
    }

    /// <summary>
    /// Every case starts with 1000 of credit. Roaming Europe costs 600, so a prepaid line keeps
    /// 400, while a hybrid line that pays by bill keeps its 1000 and owes 600 more.
    /// </summary>
    [AvaloniaTheory]
    [InlineData(TestApp.Prepaid, "RoamingTile", "Roaming Europe", null, "ROAM-EUROPE", 400, 0)]
    [InlineData(TestApp.Prepaid, "AddOnTile", "5 GB extra", null, "EXTRA-5GB", 650, 0)]
    [InlineData(TestApp.Postpaid, "AddOnTile", "15 GB extra", null, "EXTRA-POST-15GB", 1000, 700)]
    [InlineData(TestApp.Hybrid, "RoamingTile", "Roaming Europe", "PayByBill", "ROAM-EUROPE", 1000, 600)]
    [InlineData(TestApp.Hybrid, "AddOnTile", "5 GB extra", "PayFromBalance", "EXTRA-5GB", 650, 0)]
    public async Task Each_kind_of_line_pays_its_own_way(
        string number,
        string tile,
        string product,
        string? way,
        string bundle,
        int credit,
        int billed
    )
    {
        await using var app = await AtReceipt(number, tile, product, credit: 1000);
        var line = app.Line(number);
        var scene = app.App.Stage.Current;
        // The bill may hold charges already, so only its growth since this sum is compared.
        var before = line.Unbilled.Sum(c => c.Price);
        app.Tap("activateBundle");
        if (way != null)
            app.Tap(way);
        await app.Sees(tile == "RoamingTile" ? "roamingSuccessPanel" : "addOnSuccessPanel", "Your bundle is active");
        Assert.Equal((credit, billed), (line.Credit, line.Unbilled.Sum(c => c.Price) - before));
        Assert.NotNull(line.Bundle(bundle));
        await app.Use("PromptYes");
        await app.ReadAgain(scene);
        await app.Sees("AddOnTile", "3 bundles");
        // Of the three kinds of line, only the postpaid one is offered no roaming tile.
        Assert.Equal(number != TestApp.Postpaid, app.Shows("RoamingTile"));
    }

    [AvaloniaTheory]
    [InlineData(TestApp.Prepaid)]
    [InlineData(TestApp.Hybrid)]
    public async Task Too_little_credit_orders_nothing_and_leaves_a_hybrid_line_its_bill(string number)
    {
        // One short of the 600 that Roaming Europe costs.
        await using var app = await AtReceipt(number, "RoamingTile", "Roaming Europe", credit: 599);
        app.Tap("activateBundle");
        if (number == TestApp.Hybrid)
            app.Tap("PayFromBalance");
        await app.Sees("failurePanel", "Not enough credit");
        app.Tap("PromptYes");
        Assert.Equal((0, number == TestApp.Hybrid), (app.Asked(Order), app.Shows("PayByBill")));
    }

    [AvaloniaFact]
    public async Task Details_follow_the_card_in_view_and_each_category_opens_on_its_first()
    {
        await using var app = await AtReceipt(TestApp.Prepaid, "RoamingTile", "Roaming Europe", credit: 1000);
        app.Tap("CloseActivationPanel");
        Assert.StartsWith("3 GB Data 60 minutes Calls", app.TextOf("productDetailContainer"));
        app.Tap("RoamingCountryExplanation");
        Assert.Contains("Roaming Europe Italy, Greece", app.TextOf("explanationPanel"));
        app.PressBack();
        app.PressBack();

        // The list fills while the test goes on; taken here, it leaves out the roaming steps
        // above.
        var events = app.Events();
        app.Tap("AddOnTile");
        app.Tap("openActivationPanel");
        Assert.Equal("100 ALL", app.TextOf("ReceiptPrice"));
        Assert.Equal(["EventsScene Addon_Bundles"], events);
        for (var steps = 0; steps < 3; steps++)
            app.PressBack();
        await app.Until(() => app.Scene == "NewMM", "home");
    }

    [AvaloniaFact]
    public async Task Only_configured_products_are_listed_and_a_tile_without_any_stays_shut()
    {
        await using var app = await TestApp.SignedIn();
        // Two ids are configured and the tile still has to count one bundle, so an id alone does
        // not make a product.
        app.App.Texts.Item("Bundles", "Bundles_RoamingbundleID")["value"] = "ROAM-TURKEY|ROAM-MOON";
        app.App.Texts.Item("Bundles", "Bundles_InternetbundleID")["value"] = "";
        await app.Open("Bundles");
        await app.Sees("RoamingTile", "1 bundle");
        Assert.Equal(("Add-ons 0 bundles", false), (app.TextOf("AddOnTile"), app.Find("AddOnTile")!.IsEffectivelyEnabled));
    }
}
