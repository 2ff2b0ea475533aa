/*
 * Walks a signed-in customer through the settings screens, once per language, and photographs them
 * on the way. Nothing is asserted: a run fails only when a step throws, and its result is the
 * pictures under /tmp.
 */
using Avalonia.Headless.XUnit;
using Ovra.Foundation;
using Xunit;

namespace Ovra.Tests.SignIn;

public class LookTemp
{
    [AvaloniaTheory, InlineData("en"), InlineData("al")]
    public async Task Look(string l)
    {
        await using var app = await TestApp.SignedIn(language: l);
        // Each of the 30 rounds waits 10 ms of real time and moves the app's clock by 20 ms, so
        // 600 ms have passed for the app when the picture is taken.
        async Task Shot(string name) { for (var i = 0; i < 30; i++) { await Task.Delay(10); app.Time.Advance(TimeSpan.FromMilliseconds(20)); app.Settle(); } app.Photograph($"/tmp/look-{l}-{name}.png"); }
        await app.Open("Settings");
        await Shot("settings");
        app.Tap("language"); await Shot("language"); app.PressBack();
        app.Tap("contactPreferences"); await Shot("contact"); app.PressBack();
        app.Tap("dataPermissions"); await Shot("data"); app.PressBack();
        app.Tap("privacy"); await Shot("privacy"); app.Tap("PrivacyStatement"); await Shot("statement"); app.PressBack();
        app.Tap("terms"); await Shot("terms"); app.PressBack();
        app.Tap("logOut"); await Shot("logout"); app.PressBack();
        app.Tap("deleteAccount"); await Shot("optout"); app.PressBack();
        app.Tap("myAccount"); await Shot("account");
        app.Tap("editProfile"); await Shot("edit"); app.Tap("changePicture"); await Shot("photo"); app.PressBack(); app.PressBack();
        app.Tap("studentCardBtn"); await Shot("student1");
    }
}
