using Avalonia.Headless.XUnit;
using Ovra.Platform;
using Xunit;

namespace Ovra.Tests.SignIn;

public class FirstRoadTests
{
    [AvaloniaFact]
    public async Task A_customer_signs_in_with_a_typed_code_and_stays_signed_in()
    {
        await using var app = await TestApp.Fresh();

        app.Type("inputiMSISDN", TestApp.Prepaid);
        app.Tap("hyrOTPButton");
        await app.Sees("confirmMsisdnTv", "+355 691000001");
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
}
