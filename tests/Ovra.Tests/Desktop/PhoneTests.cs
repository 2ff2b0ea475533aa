/*
 * Drives the whole app together with a simulated phone that shows incoming messages. Tests either
 * walk to the PIN page through AtPin or have the operator send a message, then check where the
 * phone is, what a tap on the message does and who gets the keys.
 */
using Avalonia.Controls;
using Avalonia.Headless.XUnit;
using Xunit;

namespace Ovra.Tests.Desktop;

/// <summary>The phone that text messages arrive on.</summary>
public class PhoneTests
{
    /// <summary>
    /// Asks for a code with a prepaid number and returns once both the PIN field and the phone are
    /// visible. The caller owns the app and has to dispose of it.
    /// </summary>
    static async Task<TestApp> AtPin()
    {
        var app = await TestApp.Fresh(withPhone: true);
        app.Type("inputiMSISDN", TestApp.Prepaid);
        app.Tap("hyrOTPButton");
        app.Tap("confirmMsisdn");
        await app.Sees("inputiPIN");
        await app.Sees("Phone");
        return app;
    }

    [AvaloniaFact]
    public async Task A_message_can_be_read_again_and_no_key_passes_through_the_phone()
    {
        await using var app = await AtPin();
        app.Find("inputiPIN")!.Focus();
        // The PIN field is empty, so an Enter that reached it would bring up the PIN error.
        app.PressEnter();
        Assert.False(app.Shows("pinErrorTv"));

        app.PressBack();
        Assert.Equal((false, "PINverification"), (app.Shows("Phone"), app.Scene));
        app.Tap("PhoneTab");
        Assert.Equal((true, false), (app.Shows("Phone"), app.Shows("PhoneTab")));

        app.Tap("Sms");
        await app.Sees("profileName", "Hi Ana!");
        Assert.False(app.Shows("Phone"));
    }

    /// <summary>
    /// The amounts are there to mislead: neither 2500 nor the digits of 1,002,500 may be taken for
    /// the code.
    /// </summary>
    [AvaloniaTheory]
    [InlineData("482913 is your code for Korvanet ID. Never share it.")]
    [InlineData("Banka Dajti: your code for paying 2500 ALL to Ovra is 482913")]
    [InlineData("Banka Dajti: your code for paying 1,002,500 ALL to Ovra is 482913")]
    public async Task A_tap_copies_the_code_of_a_message_that_a_web_page_asks_for(string message)
    {
        await using var app = await TestApp.Fresh(withPhone: true);
        app.Operator.SendSms("355691000001", message);
        await app.Sees("Phone");

        app.Tap("Sms");

        await app.Sees("SmsNote", "Copied");
        Assert.Equal("482913", app.Phone.CopiedText);
        Assert.True(app.Shows("Phone"));
    }

    [AvaloniaFact]
    public async Task In_a_wide_window_the_phone_lies_beside_the_app_until_it_is_put_away()
    {
        await using var app = await AtPin();
        // Puts the phone away in the narrow window; widening the window brings it back.
        app.PressBack();
        app.Resize(800, 844);
        Assert.True(app.Shows("Phone"));
        app.Tap("PART_Close");
        Assert.Equal((false, true), (app.Shows("Phone"), app.Shows("PhoneTab")));
    }

    [AvaloniaTheory]
    [InlineData("Escape")]
    [InlineData("cross")]
    [InlineData("beside")]
    public async Task However_the_phone_is_put_away_the_code_can_be_typed(string how)
    {
        await using var app = await AtPin();
        if (how == "Escape")
            app.PressBack();
        else if (how == "cross")
            app.Tap("PART_Close");
        else
            app.Tap("Scrim", across: 0.01);
        Assert.False(app.Shows("Phone"));
        // Types without choosing a field, so the text arrives if closing the phone has given the
        // focus back to the PIN.
        app.TypeOn("12");
        Assert.Equal("12", ((TextBox)app.Find("inputiPIN")!).Text);
    }
}
