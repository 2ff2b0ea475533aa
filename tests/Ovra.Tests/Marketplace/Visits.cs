using Ovra.Marketplace;

namespace Ovra.Tests.Marketplace;

/// <summary>Ways into the marketplace. Dritan (hybrid) and Bora (postpaid) trade already; Ana (prepaid) has no profile.</summary>
static class Visits
{
    /// <summary>On the main screen; somebody new skips the welcome.</summary>
    public static async Task<TestApp> AtMarket(string number = TestApp.Prepaid, string language = "en")
    {
        var app = await TestApp.SignedIn(number, language);
        await app.Open("VidedEvizor");
        if (number is TestApp.Prepaid or TestApp.Guest)
        {
            await app.ToProfileForm();
            await app.Use("skipBtn");
        }
        await app.Reach("AllProducts");
        return app;
    }

    public static async Task ToProfileForm(this TestApp app)
    {
        await app.Use("nextBtn");
        await app.Use("nextBtn", then: "saveBtn");
    }

    public static Operator.Marketplace.Listing Listed(this TestApp app, string name) =>
        app.Operator.State.Market!.Listings.Single(l => l.Name.En == name);

    /// <summary>As a shared link does.</summary>
    public static async Task OpenProduct(this TestApp app, string name)
    {
        await app.Reopen(new ProductOpening(app.Listed(name).Id));
        await app.Reach("productDetailsName");
    }

    public static async Task Reopen(this TestApp app, object opening)
    {
        var before = app.App.Stage.Current;
        app.App.Stage.Load("VidedEvizor", opening);
        await app.ReadAgain(before);
    }
}
