using Ovra.Bundles;
using Ovra.Engine;
using Ovra.Operator;

namespace Ovra.Tests.Bundles;

/// <summary>Steps that the shop's tests share.</summary>
static class Shop
{
    public static Customer Line(this TestApp app, string number = TestApp.Prepaid) => app.Operator.State.Customers["3556" + number];

    public static int Asked(this TestApp app, string request) => app.Operator.Received.Count(r => r.Name == request);

    public static void Refuse(this TestApp app, string request, int status = 500) =>
        (app.Operator.Switches.Only, app.Operator.Switches.Status, app.Operator.Switches.Refusals) = (request, status, 1);

    public static List<string> Events(this TestApp app)
    {
        List<string> events = [];
        app.App.Analytics.Tracked += (name, _, value) => events.Add($"{name} {value}".Trim());
        return events;
    }

    public static void WithMainBundle(Customer line) =>
        line.Bundles.Add(new("HERO-WEEK", new("Paketa e javës", "One week"), new DateTimeOffset(2026, 5, 8, 0, 0, 0, TimeSpan.Zero)) { Family = "main" });

    public static async Task<TestApp> ReadyMade(string number = TestApp.Prepaid, Action<Customer>? line = null, string language = "en")
    {
        var app = await TestApp.SignedIn(number, language, line);
        await app.Open("makeKuvo");
        await app.Sees("HERO-SUMMER");
        await app.Idle();
        return app;
    }

    /// <summary>On the first monthly pair, which costs 600.</summary>
    public static async Task<TestApp> Own(string number = TestApp.Prepaid, Action<Customer>? line = null)
    {
        var app = await TestApp.SignedIn(number, line: line);
        await app.Open("makeKuvo", new OwnBundleOpening());
        await app.Sees("amountTV");
        await app.Idle();
        return app;
    }

    public static Task Idle(this TestApp app) => app.Until(() => !app.Shows("loadingBlockingPanel"), "the end of the wait");

    public static async Task UseCoupon(this TestApp app, string code)
    {
        await app.Until(() => app.Find("openCouponsBtn") is { IsEffectivelyEnabled: true }, "the coupons");
        app.Tap("openCouponsBtn");
        app.Tap(code);
    }

    /// <summary>Taps a button as soon as it is there and nothing is being waited for.</summary>
    public static async Task Then(this TestApp app, string button)
    {
        await app.Until(() => app.Find(button) is { IsEffectivelyEnabled: true } && !app.Shows("loadingBlockingPanel"), button);
        app.Tap(button);
    }

    public static Task ReadAgain(this TestApp app, Scene? before) => app.Until(() => app.App.Stage.Current != before, "the screen being read again");
}
