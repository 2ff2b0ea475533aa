/*
 * Exercises the settings of a signed-in customer: language, log-out, deletion of the account, and
 * the consents for contact and data. Open signs in and goes to the screen; tests that need a fault
 * while the screen loads do these steps themselves and set the fault in between. Results are
 * checked on the screen and also in the store, in the device's folders or in the operator's state,
 * since a change has to hold in both places. Two tests need no running app and use a ReadingPage
 * or a Consent directly.
 */
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Ovra.Design.Controls;
using Ovra.Foundation.Reading;
using Ovra.Platform;
using Ovra.SignIn.SettingsScreen;
using Xunit;

namespace Ovra.Tests.SignIn;

public class SettingsTests
{
    static async Task<TestApp> Open(string language = "en")
    {
        var app = await TestApp.SignedIn(language: language);
        await app.Open("Settings");
        return app;
    }

    [AvaloniaFact]
    public async Task Another_language_shows_at_once_and_a_failed_one_can_be_chosen_again()
    {
        await using var app = await Open();
        await app.Sees("language", "English");
        // Set only after the screen is open, so that the one refusal is kept for the change of
        // language.
        app.Operator.Switches.Only = "prepareGetSplash";
        app.Operator.Switches.Refusals = 1;

        app.Tap("language");
        app.Tap("albanian");
        // The count falls to 0 when the refusal has been given. Without this wait, the check for
        // an error could come before the request had failed.
        await app.Until(() => app.Operator.Switches.Refusals == 0, "the refusal");
        Assert.False(app.Shows("ErrorTryAgain"));
        await app.Open("Settings");
        app.Tap("language");
        app.Tap("albanian");

        await app.Sees("language", "Gjuha");
        Assert.False(app.Shows("albanian"));
    }

    [AvaloniaFact]
    public void Signs_written_as_in_a_web_page_are_read_as_letters()
    {
        // Tags vanish, while &euml; and &amp; turn into ë and &.
        var page = new ReadingPage { Text = "<b>Kushtet</b> p&euml;r ty &amp; ne" };
        Assert.Equal("Kushtet për ty & ne", page.FindControl<RichText>("Words")!.Inlines!.Text);
    }

    [AvaloniaFact]
    public async Task After_a_log_out_nothing_is_left_and_the_next_customer_sees_only_their_own()
    {
        await using var app = await Open();
        string Folder(string name) => Path.Combine(app.App.Device.DataFolder, name);
        // Created by hand, like the two entries below, so that there is surely something for the
        // log-out to remove.
        Directory.CreateDirectory(Path.Combine(Folder("customCachedData"), "NewMM"));
        app.Store.Set(Cons.MarketPlaceUserName, "ana");
        app.App.PlainStore.Set(Cons.TicketEventSerialCode, "ANA-0001");
        string[] pictures = [];
        // Pictures are saved in the background. At least one must exist before the log-out, or the
        // check that they are gone would prove nothing.
        await app.Until(
            () =>
                Directory.Exists(Folder("Images"))
                && (pictures = Directory.GetFiles(Folder("Images"), "*", SearchOption.AllDirectories)).Length > 0,
            "what home has shown"
        );

        app.Tap("logOut");
        // Declining must keep the customer signed in, otherwise the second tap on logOut would
        // find no button.
        app.Tap("stay");
        app.Tap("logOut");
        app.Tap("confirmLogOut");

        await app.Sees("inputiMSISDN");
        foreach (
            var key in (string[])
                [Cons.localProfileFirstName, Cons.authUserMsisdn, Cons.loggedInUserKorAccessToken, Cons.PPID, Cons.MarketPlaceUserName]
        )
            Assert.Equal("", app.Store.Text(key));
        Assert.Equal("", app.App.PlainStore.Text(Cons.TicketEventSerialCode));
        Assert.False(Directory.Exists(Folder("customCachedData")));
        // Asks for the very files noted before, and waits, because they may go a little after the
        // sign-in screen appears.
        await app.Until(() => !pictures.Any(File.Exists), "the pictures to go");

        await app.SignIn(TestApp.Postpaid);
        await app.Sees("profileName", "Bora");
        await app.Open("Settings");
        await app.Sees("myAccount", "Bora Leka +355 69 100 0002");
    }

    [AvaloniaFact]
    public async Task An_account_is_deleted_for_a_reason_and_stays_deleted()
    {
        await using var app = await Open();
        app.Tap("deleteAccount");
        Assert.False(app.Find("optOut")!.IsEffectivelyEnabled);
        app.Tap("I no longer use it");
        Assert.True(app.Find("optOut")!.IsEffectivelyEnabled);
        app.Tap("Another reason");
        // "Another reason" needs words of its own, and a space does not count as any.
        app.Type("otherReason", " ");
        Assert.False(app.Find("optOut")!.IsEffectivelyEnabled);
        app.Type("otherReason", "S'më duhet - ndoshta nesër!");

        app.Operator.Switches.Refusals = 1;
        app.Tap("optOut");
        await app.Sees("ErrorTryAgain");
        app.Tap("ErrorTryAgain");
        // A refusal must not cost the customer the text, which is kept exactly as typed.
        Assert.Equal("S'më duhet - ndoshta nesër!", app.TextOf("otherReason"));

        // The account is gone even if the rest of the answer gets lost.
        app.Operator.Switches.Only = "prepareRequestOptOut";
        app.Operator.Switches.Broken = 1;
        app.Tap("optOut");
        await app.Sees("leave");
        // The operator gets a reduced text: the apostrophe, each ë and the exclamation mark are
        // dropped, while plain letters, spaces and the hyphen stay.
        Assert.Equal("Sm duhet - ndoshta nesr", app.Operator.State.Customers["355691000001"].LeftBecause);
        app.PressBack();
        await app.Sees("inputiMSISDN");

        await app.SignIn(TestApp.Prepaid);
        // The right number and code no longer lead home but to the advice to call.
        await app.Sees("openOptOutCallCenter");
    }

    [AvaloniaFact]
    public async Task Consents_are_kept_and_a_refused_change_goes_back()
    {
        await using var app = await Open();
        app.Tap("contactPreferences");
        await app.Sees("email");
        bool IsOn(string id) => ((Avalonia.Controls.Primitives.ToggleButton)app.Find(id)!).IsChecked == true;

        app.Tap("email");
        await app.Until(() => app.Operator.State.Customers["355691000001"].Consents.Contains("email"), "the consent at the operator");

        app.Operator.Switches.Refusals = 1;
        app.Tap("SMS");
        await app.Sees("errorMessagePanel", app.Operator.Switches.Message);
        // The switch was on before the tap, so being on now means that the refused change was
        // taken back.
        Assert.True(IsOn("SMS"));
        app.Tap("ErrorTryAgain");

        app.PressBack();
        app.Tap("dataPermissions");
        app.Tap("location");
        await app.Until(() => app.Operator.State.Customers["355691000001"].Consents.Contains("location"), "the permission at the operator");

        await app.Open("Settings");
        app.Tap("contactPreferences");
        await app.Sees("email");
        Assert.True(IsOn("email"));
        // One each for email, SMS and location; the refused one has reached the operator too.
        Assert.Equal(3, app.Operator.Received.Count(r => r.Call.Verb == "PATCH"));
    }

    [AvaloniaFact]
    public async Task A_switch_moved_in_a_hurry_ends_where_the_backend_has_it()
    {
        var answers = new List<TaskCompletionSource<bool>>();
        // Starts switched off. Each change adds an unanswered task to the list, so the test
        // decides when and in which order the answers come.
        var consent = new Consent(
            "SMS",
            "SMS",
            "",
            false,
            _ =>
            {
                answers.Add(new());
                return answers[^1].Task;
            }
        );
        // On, off and on again, without waiting: three requests are under way at once.
        foreach (var isOn in (bool[])[true, false, true])
        {
            consent.IsOn = isOn;
            _ = consent.FlipCommand.ExecuteAsync(null);
        }

        // The last change is refused and the second accepted, yet the switch stays on while the
        // first is unanswered. When that is accepted as well, the latest accepted change is the
        // second, "off", and the switch follows it. Going by the order of arrival would wrongly
        // end at "on".
        answers[2].SetResult(false);
        answers[1].SetResult(true);
        Assert.True(consent.IsOn);
        answers[0].SetResult(true);
        // Gives the code that waits for the answers a turn before the switch is read.
        await Task.Yield();
        Assert.False(consent.IsOn);
    }

    [AvaloniaFact]
    public async Task Consents_that_did_not_come_can_be_read_again()
    {
        await using var app = await TestApp.SignedIn();
        app.Operator.Switches.Only = "DataPermissions";
        // Both have to be used up before ReadConsentsAgain is tapped, or that reading would be
        // refused as well.
        app.Operator.Switches.Refusals = 2;
        await app.Open("Settings");
        await app.Sees("ErrorTryAgain");
        app.PressBack();

        app.Tap("dataPermissions");
        app.Tap("ReadConsentsAgain");
        await app.Sees("location");
    }

    [AvaloniaFact]
    public async Task Two_lost_readings_are_mended_by_one_more()
    {
        await using var app = await TestApp.SignedIn();
        // Serves both for lines of the app's log and for paths received by the operator.
        int Count(IEnumerable<string> all) => all.Count(what => what.Contains("PrivacyProfile"));
        app.IsOnline = false;
        await app.Open("Settings");
        await app.Until(() => Count(app.App.Log.Lines.Where(l => l.StartsWith("Transport"))) == 2, "both failures");
        await app.Sees("NoConnectionTryAgain");

        app.IsOnline = true;
        app.Tap("NoConnectionTryAgain");
        app.Tap("dataPermissions");
        await app.Sees("location");
        // What was tried offline never arrived here. A third request would mean that opening
        // dataPermissions had read once more what was already there.
        Assert.Equal(2, Count(app.Operator.Received.Select(r => r.Call.Path)));
    }
}
