using Avalonia.Controls;
using Avalonia.Headless.XUnit;

namespace Ovra.Tests.SignIn;

public class TutorialTests
{
    [AvaloniaFact]
    public async Task The_tour_ends_at_the_welcome_screen()
    {
        await using var app = await TestApp.SignedIn();
        if (!app.App.Scenes.Names.Contains("welcomeScreen"))
            app.App.Scenes.Add("welcomeScreen", _ => new Panel());
        await app.Open("Tutorial");

        for (var page = 1; page < 4; page++)
            app.Tap("TutorialNext");
        app.PressBack();
        app.Tap("TutorialNext");
        app.Tap("TutorialFinish");
        await app.Until(() => app.Scene == "welcomeScreen", "the welcome screen");
    }

    [AvaloniaFact]
    public async Task The_last_choice_on_the_welcome_screen_counts()
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("welcomeScreen");
        app.Tap("TutorialSkip");
        app.RefuseNext("prepareUpdateAllContact");
        await app.Use("MainMenu", then: "errorMessagePanel");
        app.Tap("ErrorTryAgain");

        await app.Use("Settings");

        await app.Until(() => app.Scene == "Settings", "the settings");
    }
}
