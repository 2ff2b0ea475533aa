/*
 * Signs in and opens the rewards for the tests of the shop, waiting until coupons, categories and
 * profile are there.
 */
using Ovra.Operator;
using Ovra.Platform;

namespace Ovra.Tests.Loyalty;

/// <summary>The rewards, open and read whole.</summary>
static class Rewards
{
    public static async Task<TestApp> Open(string number = TestApp.Prepaid, Action<Customer>? line = null, string language = "en")
    {
        var app = await TestApp.SignedIn(number, language, line);
        app.Store.Set(Cons.isUserEligibleForKcoins, number != TestApp.Postpaid);
        await app.Open("Reward");
        await app.Sees("Rows", "Kafe Mali");
        // A guest gets no categories and no profile, so this wait would not end for them.
        if (number != TestApp.Guest)
            await app.Until(
                () => app.Shows("Category-food") && app.TextOf("registeredDateText") != "" && !app.App.Requests.Loading.IsShown,
                "the whole shop"
            );
        return app;
    }
}
