/*
 * Brings an app to the shop's two openings, ready-made bundles or the customer's own, and returns
 * it once the content has settled. Both paths sign in, open makeKuvo, wait for a control of that
 * opening and then let SeesIfOffered deal with the personal offer, so that a test's first tap does
 * not hit a moving layout.
 */
using Ovra.Foundation.Navigation;
using Ovra.Operator;

namespace Ovra.Tests.Bundles;

/// <summary>Steps that the shop's tests share.</summary>
static class Shop
{
    public static void WithMainBundle(Customer line) =>
        line.Bundles.Add(
            new("HERO-WEEK", new("Paketa e javës", "One week"), new DateTimeOffset(2026, 5, 8, 0, 0, 0, TimeSpan.Zero)) { Family = "main" }
        );

    public static async Task<TestApp> ReadyMade(string number = TestApp.Prepaid, Action<Customer>? line = null, string language = "en")
    {
        var app = await TestApp.SignedIn(number, language, line);
        await OpenReadyMade(app);
        return app;
    }

    public static async Task OpenReadyMade(TestApp app)
    {
        await app.Open("makeKuvo");
        await app.Sees("HERO-SUMMER");
        await app.SeesIfOffered("prepareGetHeroCVMOffers", "cvmCard");
    }

    /// <summary>On the first monthly pair, which costs 600.</summary>
    public static async Task<TestApp> Own(string number = TestApp.Prepaid, Action<Customer>? line = null)
    {
        var app = await TestApp.SignedIn(number, line: line);
        await app.Open("makeKuvo", new OwnBundleOpening());
        await app.Sees("amountTV");
        await app.SeesIfOffered("prepareGetKUVOSpecialOffer", "cvmOfferBadge");
        return app;
    }

    /// <summary>A personal offer pushes the rest down when it arrives, also from under a finger.</summary>
    static async Task SeesIfOffered(this TestApp app, string request, string offer)
    {
        // Last would throw while nothing has been received, so the request has to be seen first.
        await app.Until(() => app.Asked(request) > 0, request);
        // An empty list is two characters long and brings no card; waiting for one would never end
        // well.
        if (app.Operator.Received.Last(r => r.Name == request).Answer.Body.Length > "[]".Length)
            await app.Sees(offer);
        await app.Idle();
    }

    public static async Task UseCoupon(this TestApp app, string code)
    {
        await app.Use("openCouponsBtn");
        app.Tap(code);
    }
}
