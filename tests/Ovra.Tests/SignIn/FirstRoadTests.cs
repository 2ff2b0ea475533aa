using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Avalonia.Input.Platform;
using Ovra.Platform;
using Xunit;

namespace Ovra.Tests.SignIn;

public class FirstRoadTests
{
    [AvaloniaFact]
    public async Task A_customer_signs_in_with_a_typed_code_and_stays_signed_in()
    {
        await using var app = await TestApp.Fresh();
        Assert.Empty(app.Faults());

        app.Type("inputiMSISDN", TestApp.Prepaid[..5]);
        app.Tap("hyrOTPButton");
        await app.Sees("errorHandlerText", "8 digits");
        app.TypeOn(TestApp.Prepaid[5..]);
        app.Tap("hyrOTPButton");
        await app.Sees("confirmMsisdnTv", "+355 69 100 0001");
        app.Tap("confirmMsisdn");
        await app.Sees("inputiPIN");
        app.Type("inputiPIN", app.Sms[^1].Split('/')[^1]);
        app.Tap("validatePinBtn");

        await app.Sees("profileName", "Hi Ana!");
        await app.Sees("Credit", "950");

        await app.Restart();
        await app.Sees("profileName", "Hi Ana!");
        Assert.Equal("NewMM", app.Scene);
    }

    [AvaloniaFact]
    public async Task A_customer_signs_in_although_the_disk_is_full_and_is_told_that_nothing_stays()
    {
        await using var app = await TestApp.Fresh();
        app.Type("inputiMSISDN", TestApp.Prepaid);
        app.Tap("hyrOTPButton");
        app.Tap("confirmMsisdn");
        await app.Sees("inputiPIN");
        app.Type("inputiPIN", app.Sms[^1].Split('/')[^1]);
        // They stand where the next files would be written.
        foreach (var store in (string[])["preferences", "more"])
            Directory.CreateDirectory(Path.Combine(app.App.Device.DataFolder, store + ".new"));

        app.Tap("validatePinBtn");

        await app.Sees("DeviceNotice");
        await app.Sees("profileName", "Hi Ana!");
    }

    [AvaloniaFact]
    public async Task The_language_changes_although_no_text_has_ever_come()
    {
        await using var app = await TestApp.Fresh("al");
        app.Store.Set(Cons.splashSaveJsonResponse, "");
        app.App.Texts.Reload();
        app.IsOnline = false;
        await app.Open("SignIn");
        await app.Sees("noConnectionPanel");
        app.PressBack();
        Assert.Equal("Vazhdo", app.TextOf("hyrOTPButton"));
        app.Tap("English");
        Assert.Equal("Continue", app.TextOf("hyrOTPButton"));
    }

    [AvaloniaTheory, InlineData("en", "Paste"), InlineData("al", "Ngjit")]
    public async Task A_number_can_be_pasted_with_the_right_mouse_button(string language, string paste)
    {
        await using var app = await TestApp.Fresh(language);
        await TopLevel.GetTopLevel(app.Find("inputiMSISDN"))!.Clipboard!.SetTextAsync("+355 69 100 0001");

        app.AskForMenu("inputiMSISDN");
        app.Tap(paste);

        Assert.Equal(TestApp.Prepaid, app.TextOf("inputiMSISDN"));
    }

    [AvaloniaFact]
    public async Task A_fingers_menu_goes_with_the_next_key_or_tap()
    {
        await using var app = await TestApp.Fresh();
        app.Type("inputiMSISDN", TestApp.Prepaid);

        await app.HoldFinger("inputiMSISDN");
        Assert.False(app.Shows("Copy"));
        await app.HoldFinger("inputiMSISDN");
        await app.Sees("Copy");
        app.PressBack();
        Assert.False(app.Shows("Copy"));

        await app.HoldFinger("inputiMSISDN");
        await app.Sees("Copy");
        app.PressEnter();
        Assert.Equal((false, false), (app.Shows("Copy"), app.Shows("confirmMsisdn")));

        await app.HoldFinger("inputiMSISDN");
        await app.Sees("Copy");
        for (var taps = 0; taps < 2; taps++)
            app.TapFinger("inputiMSISDN");

        Assert.False(app.Shows("Copy"));
    }
}
