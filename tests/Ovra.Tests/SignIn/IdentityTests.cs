using System.Text;
using Avalonia.Headless.XUnit;
using Ovra.Operator;
using Ovra.Platform;
using Xunit;

namespace Ovra.Tests.SignIn;

public class IdentityTests
{
    /// <summary>Fills in a form of the identity service as its page in the web view does.</summary>
    static async Task<Answer> Submit(TestApp app, string form, params (string Name, string Value)[] fields)
    {
        var state = app.Phone.Pages[^1].Address.Query.Split("state=")[^1];
        var body = string.Join('&', fields.Prepend(("state", state)).Select(f => $"{f.Item1}={Uri.EscapeDataString(f.Item2)}"));
        return (
            await app.Operator.Ask(Server.From("POST", "/identity/" + form, new Dictionary<string, string>(), Encoding.UTF8.GetBytes(body)))
        )!;
    }

    static string Code(TestApp app) => app.Sms[^1][..6];

    /// <summary>Signs in on the identity service's pages and returns where they lead then.</summary>
    static async Task<string> SignInThere(TestApp app, string number, string firstName = "")
    {
        await Submit(app, "number", ("number", number));
        return (await Submit(app, "code", ("code", Code(app)), ("first", firstName), ("last", "Leka"))).Headers["Location"];
    }

    [AvaloniaFact]
    public async Task Somebody_new_signs_in_on_the_identity_page()
    {
        await using var app = await TestApp.Fresh(atOffer: true);
        app.Tap("createIdentity");
        await app.Sees("WebPage");
        Assert.False(app.Phone.Page.RunsScripts);
        var refusal = Encoding.UTF8.GetString((await Submit(app, "number", ("number", "069 12"))).Body);
        Assert.Contains("wrong-number", refusal.Split("<body")[1].Split('>')[0]);
        Assert.Contains("value=\"069 12\"", refusal);

        app.Phone.Page.GoTo(await SignInThere(app, "069 765 4321", "Besa"));

        await app.Sees("profileName", "Besa");
        Assert.Equal(
            ("355697654321", "IDAAS", "1"),
            (app.Store.Text(Cons.authUserMsisdn), app.Store.Text(Cons.loginType), app.Store.Text(Cons.KorOrNot))
        );
        Assert.False(app.Shows("WebPage"));
    }

    [AvaloniaFact]
    public async Task Numbers_that_cannot_sign_in_are_told_why_there_too()
    {
        await using var app = await TestApp.Fresh(atOffer: true);
        await app.Use("useIdentity", then: "WebPage");
        foreach (var refusal in (string[])["403 locked", "217 pending", "218 closed", "222 closed", "491 not-young", "429 too-many"])
        {
            var answer = await Submit(app, "number", ("number", "0691000" + refusal[..3]));
            Assert.Contains($"\"number {refusal[4..]}\"", Encoding.UTF8.GetString(answer.Body));
        }
        Assert.Empty(app.Sms);
    }

    [AvaloniaFact]
    public async Task Only_an_answer_to_the_apps_own_question_signs_in()
    {
        await using var app = await TestApp.Fresh();
        app.Tap("hyrIDAASButton");
        await app.Sees("WebPage");
        var back = await SignInThere(app, "69" + TestApp.Prepaid[1..]);

        app.Phone.Page.GoTo(back.Split("&state=")[0] + "&state=another");
        app.App.Device.Links.Deliver("ovra://authenticate?code=1&state=another");
        await app.Until(() => !app.Shows("WebPage") && app.Scene == "SignIn", "the sign-in screen");
        Assert.DoesNotContain(app.Operator.Received, r => r.Name == "preparePOSTIDAASWebTokenExchange");

        // A login that ended in the system's browser comes back as a link.
        app.App.Device.Links.Deliver("ovra://authenticate" + new Uri(back).Query);
        await app.Sees("profileName", "Ana");
    }

    [AvaloniaFact]
    public async Task An_exchange_without_tokens_signs_nobody_in()
    {
        await using var app = await TestApp.Fresh();
        await app.Use("hyrIDAASButton", then: "WebPage");
        app.RefuseNext("TokenExchange", 200);

        app.Phone.Page.GoTo(await SignInThere(app, "69" + TestApp.Prepaid[1..]));

        await app.Sees("errorMessagePanel");
        Assert.False(app.Store.Has(Cons.loginType));
    }

    [AvaloniaFact]
    public async Task A_login_that_cannot_begin_or_end_is_explained()
    {
        await using var app = await TestApp.Fresh();
        app.IsOnline = false;
        app.Tap("hyrIDAASButton");
        await app.Sees("noConnectionPanel");
        app.IsOnline = true;
        app.Tap("NoConnectionTryAgain");

        app.Tap("hyrIDAASButton");
        await app.Sees("WebPage");
        var back = await SignInThere(app, "69" + TestApp.Prepaid[1..]);
        app.Time.Advance(TimeSpan.FromMinutes(11));
        app.Phone.Page.GoTo(back);
        await app.Sees("errorMessagePanel", "has expired");
        Assert.Equal("", app.Store.Text(Cons.loggedInUserKorAccessToken));
    }
}
