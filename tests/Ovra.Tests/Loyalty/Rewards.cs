using Ovra.Design.Touch;
using Ovra.Operator;
using Ovra.Platform;

namespace Ovra.Tests.Loyalty;

/// <summary>What the tests of the rewards do again and again.</summary>
static class Rewards
{
    public static async Task<TestApp> Open(string number = TestApp.Prepaid, Action<Customer>? line = null, string language = "en")
    {
        var app = await TestApp.SignedIn(number, language, line);
        app.Store.Set(Cons.isUserEligibleForKcoins, number != TestApp.Postpaid);
        await app.Open("Reward");
        await app.Sees("Rows", "Kafe Mali");
        if (number != TestApp.Guest) await app.Until(() => app.Shows("Category-food") && app.TextOf("registeredDateText") != "" && !app.App.Requests.Loading.IsShown, "the whole shop");
        return app;
    }

    public static void ScrollDown(this TestApp app)
    {
        // The header folds on the way and leaves the list more room.
        for (var i = 0; i < 2; i++)
        {
            ((Scroll)app.Find("Scroller")!).ScrollToEnd();
            app.Settle();
        }
    }

    public static List<T> Rows<T>(this TestApp app, string list = "Rows") => [.. ((LongList)app.Find(list)!).ItemsSource!.Cast<T>()];

    public static async Task Reloads(this TestApp app, double seconds)
    {
        var before = app.App.Stage.Current;
        app.Time.Advance(TimeSpan.FromSeconds(seconds));
        await app.Until(() => app.App.Stage.Current != before, "the screen afresh");
    }
}
