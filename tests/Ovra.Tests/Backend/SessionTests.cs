using Avalonia.Headless.XUnit;
using Ovra.Platform;
using Xunit;

namespace Ovra.Tests.Backend;

/// <summary>What happens when the sign-in runs out.</summary>
public class SessionTests
{
    static int Refreshes(TestApp app) => app.Operator.Received.Count(r => r.Name == "prepareIDAASRefreshToken");

    [AvaloniaFact]
    public async Task An_expired_token_is_renewed_once_and_the_screen_read_again()
    {
        await using var app = await TestApp.SignedIn();
        await app.Sees("Credit", "950");
        app.Operator.State.Customers["355691000001"].Credit = 700;
        app.Operator.ExpireTokens();
        var old = app.Store.Text(Cons.loggedInUserKorAccessToken);

        await app.Open("NewMM");

        await app.Sees("Credit", "700");
        Assert.Equal(1, Refreshes(app));
        Assert.NotEqual(old, app.Store.Text(Cons.loggedInUserKorAccessToken));
        Assert.Equal(app.Store.Text(Cons.loggedInUserKorAccessToken), app.Store.Text(Cons.loggedInUserEu2Token));
    }

    [AvaloniaFact]
    public async Task A_refresh_reaches_the_store_although_the_screen_that_asked_has_gone()
    {
        await using var app = await TestApp.SignedIn();
        await app.Sees("Credit", "950");
        app.Operator.ExpireTokens();
        app.Operator.Switches.Delay = TimeSpan.FromSeconds(1);
        var old = app.Store.Text(Cons.loggedInUserKorAccessToken);

        await app.Open("NewMM");
        await app.Until(() => app.App.Log.Lines.Any(l => l.Contains("OAuth2/v2/token")), "the refresh to start");
        await app.Open("PINverification");

        await app.Until(() => app.Store.Text(Cons.loggedInUserKorAccessToken) != old, "the new token");
        Assert.Equal("PINverification", app.Scene); // its own requests were not refused, so it stays as it is
    }

    [AvaloniaFact]
    public async Task A_refused_refresh_signs_out_and_keeps_only_texts_name_and_rating()
    {
        await using var app = await TestApp.SignedIn();
        await app.Sees("profileName", "Ana");
        app.Store.Set(Cons.RatingfirstTimeIndicator, "x");
        app.Store.Set(Cons.RatingCounterStartDate, "no date at all");
        app.Operator.State.Tokens.Clear();

        app.App.Stage.Reload();

        await app.Until(() => app.Scene == "SignIn", "the sign-in screen");
        Assert.Equal("", app.Store.Text(Cons.loggedInUserKorAccessToken));
        Assert.Equal("", app.Store.Text(Cons.hashedMsisdn));
        Assert.Equal("Ana", app.Store.Text(Cons.localProfileFirstName));
        Assert.Equal("notFirstTimeIndicator", app.Store.Text(Cons.RatingfirstTimeIndicator));
        Assert.Equal("no date at all", app.Store.Text(Cons.RatingCounterStartDate));
        Assert.True(app.App.Texts.ramSplash["pages"].Count > 0);

        // Somebody else signs in: the kept name is not theirs.
        app.App.Session.SignIn(keys => keys[Cons.authUserMsisdn] = "355691000002");
        Assert.Equal("", app.Store.Text(Cons.localProfileFirstName));
    }

    [AvaloniaFact]
    public async Task A_request_refused_again_right_after_a_refresh_does_not_refresh_for_ever()
    {
        await using var app = await TestApp.SignedIn();
        await app.Sees("Credit", "950");
        (app.Operator.Switches.Refusals, app.Operator.Switches.Status, app.Operator.Switches.Only) = (100, 401, "serviceBalance");

        await app.Open("NewMM");
        for (var i = 0; i < 50; i++) await app.Until(() => true, "time");
        await app.Until(() => app.Operator.Received.Count(r => r.Name == "prepareGetAvailableBalanceToSell" && r.Answer.Status == 401) >= 2, "the second refusal");
        for (var i = 0; i < 50; i++) await app.Until(() => true, "time");

        Assert.Equal(1, Refreshes(app));
        Assert.Equal("NewMM", app.Scene);
    }

    [AvaloniaFact]
    public async Task Reports_carry_no_secret_and_reach_the_developer_only_after_the_operator()
    {
        await using var app = await TestApp.SignedIn();
        await app.Sees("Credit", "950");
        (app.Operator.Switches.Refusals, app.Operator.Switches.Only) = (1, "serviceBalance");
        app.Operator.Switches.Message = $"refused for {app.Store.Text(Cons.loggedInUserKorAccessToken)}";

        await app.Open("NewMM");
        await app.Until(() => app.Operator.Received.Count(r => r.Name == "prepareSendErrorDetails") == 2, "both reports");

        var reports = app.Operator.Received.Where(r => r.Name == "prepareSendErrorDetails").Select(r => r.Call).ToList();
        Assert.Equal(["national", "collector"], reports.Select(r => r.Host));
        Assert.Equal("", reports[1].Header("Authorization"));
        Assert.All(reports, r => Assert.DoesNotContain(app.Store.Text(Cons.loggedInUserKorAccessToken), r.Text));
        Assert.All(reports, r => Assert.Contains("refused for ***", r.Text));
    }
}
