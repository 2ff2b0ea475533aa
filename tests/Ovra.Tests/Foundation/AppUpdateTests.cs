/*
 * Checks that a newer app version is offered on the home screen with a way to the store, and that
 * the offer is not repeated after a reload.
 */
using Avalonia.Headless.XUnit;
using Ovra.Platform;
using Xunit;

namespace Ovra.Tests.Foundation;

public class AppUpdateTests
{
    [AvaloniaFact]
    public async Task A_newer_app_is_offered_once()
    {
        await using var app = await TestApp.SignedIn();
        app.Operator.Switches.NewestApp = new(99, 0);

        await app.Open("NewMM");
        await app.Sees("AppUpdatePanel", "There is a new version");
        app.Tap("AppUpdateStore");
        Assert.Equal(app.App.Settings.StorePage, app.OpenedOutside.Single().AbsoluteUri);
        Assert.Equal("true", app.Store.Text(Cons.appUpdateOrNot));

        // The flag is overwritten so that its return to "true" proves that the check ran again;
        // otherwise the missing panel could just mean it had not run yet.
        app.Store.Set(Cons.appUpdateOrNot, "");
        app.App.Stage.Reload();
        await app.Until(() => app.Store.Text(Cons.appUpdateOrNot) == "true", "the check");
        app.Settle();
        Assert.False(app.Shows("AppUpdatePanel"));
    }
}
