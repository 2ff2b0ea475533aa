/*
 * Plays the tour and the welcome screen behind it for a signed-in customer, going by where the
 * customer ends up.
 */
using Avalonia.Headless.XUnit;
using Ovra.Platform;

namespace Ovra.Tests.SignIn;

public class TutorialTests
{
    [AvaloniaFact]
    public async Task The_tour_ends_at_the_welcome_screen()
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("Tutorial");

        // Three taps lead from page 1 to page 4. The back key returns to page 3, so Next is needed
        // again before the finish.
        for (var page = 1; page < 4; page++)
            app.Tap("TutorialNext");
        app.PressBack();
        app.Tap("TutorialNext");
        app.Tap("TutorialFinish");
        await app.Sees("welcomeTitle");
    }

    [AvaloniaFact]
    public async Task The_last_choice_on_the_welcome_screen_counts()
    {
        await using var app = await TestApp.SignedIn();
        app.Store.Set(Cons.localProfileFirstName, ""); // as after a registration
        await app.Open("welcomeScreen");
        app.Tap("TutorialSkip");
        app.RefuseNext("prepareUpdateAllContact");
        await app.Use("MainMenu", then: "errorMessagePanel");
        app.Tap("ErrorTryAgain");

        // The refused way to the main menu must not come back: this later choice decides.
        await app.Use("Settings");

        await app.Sees("myAccount", "Ana Deda");
    }
}
