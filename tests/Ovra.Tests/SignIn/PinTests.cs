/*
 * Drives the step of the sign-in where the code from the SMS is entered, from the outside as a
 * customer would: typing, tapping, receiving messages and reading what is on the screen. Most
 * tests start from AtPin, which has already asked for a code, so app.Sms holds the genuine one as
 * its last message. The operator's switches, a held answer and the app's clock bring about
 * refusals, waiting and the end of the countdown. Each test owns its app and disposes of it at the
 * end.
 */
using Avalonia.Headless.XUnit;
using Ovra.Platform;
using Xunit;

namespace Ovra.Tests.SignIn;

public class PinTests
{
    /// <summary>
    /// Returns only once the PIN field is there, which means the code has been requested. The
    /// caller must dispose of the app.
    /// </summary>
    static async Task<TestApp> AtPin(string number = TestApp.Prepaid)
    {
        var app = await TestApp.Fresh();
        app.Type("inputiMSISDN", number);
        app.Tap("hyrOTPButton");
        app.Tap("confirmMsisdn");
        await app.Sees("inputiPIN");
        return app;
    }

    [AvaloniaFact]
    public async Task The_code_in_an_SMS_signs_in_by_itself()
    {
        await using var app = await AtPin();

        app.App.Device.Sms.Receive("Ovra", "Shiko https://ovra.test/a/1234 dhe https://ovra.test/hyr/40718");
        Assert.Equal("", app.TextOf("inputiPIN")); // only the first address counts
        // The genuine message has the code behind the last slash of its address, and nobody types
        // or taps after it.
        app.App.Device.Sms.Receive("Ovra", app.Sms[^1]);

        await app.Sees("profileName", "Ana");
    }

    [AvaloniaFact]
    public async Task A_wrong_code_is_explained_and_another_can_be_typed_at_once()
    {
        await using var app = await AtPin();
        var code = app.Sms[^1].Split('/')[^1];
        // Has to differ from the real code, whatever that is: 14071 starts with 1 and gives 22222,
        // 40718 gives 11111.
        var wrong = code[0] == '1' ? "22222" : "11111";
        // Three of the five digits are refused by the app itself, hence no request below. They
        // stay in their cells, so the next two complete the code.
        app.TypeOn(wrong[..3]);
        app.Tap("validatePinBtn");
        await app.Sees("pinErrorTv", "5 digits");
        Assert.Equal(0, app.Asked("prepareSendPin"));

        app.TypeOn(wrong[3..]);
        app.Tap("validatePinBtn");
        await app.Sees("pinNotValidPanel", "not the code we sent");
        app.Time.Advance(TimeSpan.FromSeconds(1));
        app.Tap("PART_Scrim", across: 0.01);
        Assert.False(app.Shows("pinNotValidPanel"));
        await app.Sees("pinErrorTv", "not the code we sent");

        // It goes on in the next free cell, wherever a click has been.
        app.TypeOn(code[..3]);
        app.Tap("inputiPIN", across: 0.05);
        app.TypeOn(code[3..]);
        app.PressEnter();
        await app.Sees("profileName", "Ana");
    }

    [AvaloniaFact]
    public async Task A_new_customer_who_opens_the_SMS_after_a_wrong_code_reads_no_more_of_it()
    {
        await using var app = await AtPin("91234567");
        // Here the last digit decides, since the message ends with the code.
        app.TypeOn(app.Sms[^1].EndsWith('1') ? "22222" : "11111");
        app.PressEnter();
        await app.Sees("pinNotValidPanel");
        // Arrives while the panel about the wrong code is still open. A number without an account
        // then goes on to the channels, and the panel must not stay on top.
        app.App.Device.Sms.Receive("Ovra", app.Sms[^1]);
        await app.Sees("connectToChannelsPanel");
        Assert.False(app.Shows("pinNotValidPanel"));
    }

    [AvaloniaFact]
    public async Task The_countdown_ends_in_a_resend_that_starts_it_again()
    {
        await using var app = await AtPin();
        Assert.False(app.Shows("resendPinBtn"));

        app.Time.Advance(TimeSpan.FromSeconds(61));
        await app.Sees("resendPinBtn");
        Assert.Equal("0", app.TextOf("countdownText"));
        app.TypeOn("12345");
        // Holds the answer back until answer() is called; otherwise the circle and the disabled
        // button could be gone before they are looked at.
        var answer = app.Hold("prepareSendMsisdnGetPin");
        app.Tap("resendPinBtn");
        await app.Sees("loadingCircle");
        Assert.False(app.Find("resendPinBtn")!.IsEffectivelyEnabled); // one at a time
        answer();

        await app.Until(() => app.Sms.Count == 2 && !app.Shows("resendPinBtn"), "another code");
        Assert.Equal((false, ""), (app.Shows("loadingCircle"), app.TextOf("inputiPIN")));
        // The pattern takes two characters that start with 5, so a few seconds may pass before the
        // look without failing the test.
        await app.Until(() => app.TextOf("countdownText") is ['5', _], "59 or 58 again");
    }

    [AvaloniaFact]
    public async Task A_refused_code_request_is_explained_on_the_sign_in_screen()
    {
        await using var app = await TestApp.Fresh();
        app.Type("inputiMSISDN", "91000429");
        app.PressEnter();
        await app.Sees("confirmMsisdnTv");
        app.PressEnter();

        await app.Sees("errorMessagePanel", "too many codes");
        app.Tap("ErrorTryAgain");
        Assert.Equal(("SignIn", "91000429", false), (app.Scene, app.TextOf("inputiMSISDN"), app.Shows("confirmationPanel")));
    }

    [AvaloniaFact]
    public async Task A_reply_without_tokens_signs_nobody_in()
    {
        await using var app = await AtPin();
        // Together these make one answer to the named request a refusal that comes with status
        // 200: it looks like a success but brings no tokens.
        app.Operator.Switches.Refusals = 1;
        app.Operator.Switches.Status = 200;
        app.Operator.Switches.Only = "AlreadyRegistered";

        app.Type("inputiPIN", app.Sms[^1].Split('/')[^1]);
        app.Tap("validatePinBtn");

        await app.Sees("errorMessagePanel");
        Assert.Equal("", app.Store.Text(Cons.loggedInUserKorAccessToken));
        Assert.Equal("", app.Store.Text(Cons.loginType));
    }

    [AvaloniaFact]
    public async Task Without_a_network_the_number_and_the_code_stay_typed()
    {
        await using var app = await AtPin();
        app.IsOnline = false;

        // Any five digits will do, because offline the code is not judged by the operator.
        app.Type("inputiPIN", "12345");
        app.Tap("validatePinBtn");
        await app.Sees("noConnectionPanel", "offline");
        app.Tap("NoConnectionTryAgain");

        Assert.Equal("12345", app.TextOf("inputiPIN"));
        app.PressBack();
        await app.Until(() => app.Scene == "SignIn", "the sign-in screen");
    }
}
