/*
 * Runs the app through TestApp against a simulated operator and follows a sign-in through expiry,
 * renewal, refusal, log-out and a change of customer. The usual path is to sign in, wait until the
 * first reading shows on the screen, let the tokens expire, and open or reload a screen: its
 * refused request leads to prepareIDAASRefreshToken, whose tokens go into the store before the
 * screen is read again. Hold keeps an answer back until the function it returns is called, which
 * lets a test put another event in between. Other tests look at what the secret mask, the debug
 * log and the error reports let through.
 */
using System.Collections.Concurrent;
using System.Text.Json.Nodes;
using Avalonia;
using Avalonia.Headless.XUnit;
using Avalonia.Media.Imaging;
using Avalonia.Platform;
using Ovra.Backend;
using Ovra.Foundation.Requesting;
using Ovra.Platform;
using Xunit;

namespace Ovra.Tests.Backend;

/// <summary>What happens when the sign-in runs out.</summary>
public class SessionTests
{
    /// <summary>
    /// Counts the refresh requests that reached the operator, so a second one sent needlessly shows
    /// up even where the screen looks right.
    /// </summary>
    static int Refreshes(TestApp app) => app.Operator.Received.Count(r => r.Name == "prepareIDAASRefreshToken");

    [AvaloniaFact]
    public async Task An_expired_token_is_renewed_once_and_the_screen_read_again()
    {
        await using var app = await TestApp.SignedIn();
        // Waits for the first reading to end. Otherwise its own requests could meet the expired
        // tokens, and the counts below would not belong to the step under test.
        await app.Sees("Credit", "950");
        app.Operator.State.Customers["355691000001"].Credit = 700;
        app.Operator.ExpireTokens();
        var old = app.Store.Text(Cons.loggedInUserKorAccessToken);

        await app.Open("NewMM", "its opening");

        await app.Sees("Credit", "700");
        // The screen was read again after the renewal, and must still have the opening it was
        // first opened with.
        Assert.Equal("its opening", app.App.Stage.Current!.Opening);
        Assert.Equal(1, Refreshes(app));
        Assert.NotEqual(old, app.Store.Text(Cons.loggedInUserKorAccessToken));
        // One renewal writes the access token under both keys, so they must agree afterwards.
        Assert.Equal(app.Store.Text(Cons.loggedInUserKorAccessToken), app.Store.Text(Cons.loggedInUserEu2Token));

        // The second renewal takes what the first one has brought.
        app.Time.Advance(TimeSpan.FromMinutes(2));
        // A new figure again, since 700 already stands on the screen and waiting for it would
        // prove nothing.
        app.Line().Credit = 600;
        app.Operator.ExpireTokens();
        await app.Open("NewMM");
        await app.Sees("Credit", "600");
        Assert.Equal(2, Refreshes(app));
    }

    [AvaloniaFact]
    public async Task A_refresh_reaches_the_store_although_the_screen_that_asked_has_gone()
    {
        await using var app = await TestApp.SignedIn();
        await app.Sees("Credit", "950");
        app.Operator.ExpireTokens();
        // Slows the operator's answers, so that there is time to leave the screen while the
        // refresh is under way.
        app.Operator.Switches.Delay = TimeSpan.FromSeconds(1);
        var old = app.Store.Text(Cons.loggedInUserKorAccessToken);

        await app.Open("NewMM");
        // The token address in the log shows that the refresh has begun. If the next screen were
        // opened earlier, the refresh might belong to that one instead.
        await app.Until(() => app.App.Log.Lines.Any(l => l.Contains("OAuth2/v2/token")), "the refresh to start");
        await app.Open("PINverification");

        await app.Until(() => app.Store.Text(Cons.loggedInUserKorAccessToken) != old, "the new token");
        Assert.Equal("PINverification", app.Scene); // its own requests were not refused, so it stays as it is
    }

    [AvaloniaFact]
    public async Task A_refresh_that_brings_no_refresh_token_leaves_the_old_one()
    {
        await using var app = await TestApp.SignedIn();
        // The refresh token is kept under two keys, and both must outlive an answer that lacks
        // one.
        string[] Kept() => [app.Store.Text(Cons.loggedInUserKorRefreshAccessToken), app.Store.Text(Cons.loggedInUserEu2RefreshToken)];
        var old = Kept();
        app.Rewrite(
            "prepareIDAASRefreshToken",
            answer =>
            {
                answer.AsObject().Remove("refresh_token");
                return answer;
            }
        );
        // Seeing 700 proves that the renewal succeeded and the screen was read again, so the
        // tokens are compared after the new ones were stored.
        app.Line().Credit = 700;
        app.Operator.ExpireTokens();

        await app.Open("NewMM");

        await app.Sees("Credit", "700");
        Assert.Equal(old, Kept());
    }

    [AvaloniaFact]
    public async Task A_refresh_that_is_answered_after_the_window_has_closed_keeps_the_customer_signed_in()
    {
        await using var app = await TestApp.SignedIn();
        app.Operator.ExpireTokens();
        // The answer is held back until the app has ended, so the renewal has to finish without a
        // window.
        var answer = app.Hold("prepareIDAASRefreshToken");
        await app.Open("NewMM");
        await app.Until(() => app.Held == 1, "the refresh");

        app.App.End();
        // The task is fetched before the answer is let go, so that the test can wait for this very
        // renewal to end.
        var renewal = app.App.RefreshTokenHandler.Renewal!;
        answer();
        await app.Until(() => renewal.IsCompleted, "its end");
        // Takes the hold away before the restart, so that it cannot catch a request of the
        // restarted app.
        app.LeaveAlone("prepareIDAASRefreshToken");
        await app.Restart();

        await app.Sees("Credit", "950");
        // Still one refresh: the restarted app got in with the token that came after the window
        // had closed. Had that been lost, it would have held an expired one and needed a second
        // refresh.
        Assert.Equal(1, Refreshes(app));
    }

    [AvaloniaFact]
    public async Task A_refused_refresh_signs_out_and_keeps_only_texts_name_and_rating()
    {
        await using var app = await TestApp.SignedIn();
        await app.Sees("profileName", "Ana");
        app.Store.Set(Cons.RatingfirstTimeIndicator, "x");
        app.Store.Set(Cons.RatingCounterStartDate, "no date at all");
        // Unlike ExpireTokens, this makes the operator forget its tokens altogether, so the
        // renewal is refused too and the sign-in cannot be saved.
        app.Operator.State.Tokens.Clear();

        app.App.Stage.Reload();

        await app.Until(() => app.Scene == "SignIn", "the sign-in screen");
        Assert.Equal("", app.Store.Text(Cons.loggedInUserKorAccessToken));
        Assert.Equal("", app.Store.Text(Cons.hashedMsisdn));
        Assert.Equal("Ana", app.Store.Text(Cons.localProfileFirstName));
        // The indicator is not simply kept: "x" went in and a fixed text comes out. The start date
        // on the next line does come back as it was, even though it is no date.
        Assert.Equal("notFirstTimeIndicator", app.Store.Text(Cons.RatingfirstTimeIndicator));
        Assert.Equal("no date at all", app.Store.Text(Cons.RatingCounterStartDate));
        Assert.True(app.App.Texts.ramSplash["pages"].Count > 0);

        // Somebody else signs in: the kept name is not theirs.
        app.App.Session.SignIn(keys => keys[Cons.authUserMsisdn] = "355691000002");
        // SignIn compares customers by the number written here. Another number than the one before
        // drops the name that the sign-out had kept.
        Assert.Equal("", app.Store.Text(Cons.localProfileFirstName));
    }

    /// <summary>A student card may sign in without a refresh token.</summary>
    [AvaloniaFact]
    public async Task Without_a_refresh_token_the_sign_in_ends_at_once_and_the_next_customer_starts_afresh()
    {
        await using var app = await TestApp.SignedIn();
        await app.Sees("Credit", "950");
        var documents = app.Asked("prepareGetSplash");
        // Stands in for the first customer's cached pictures. The folder must be gone once the
        // sign-in has ended.
        var pictures = Directory.CreateDirectory(Path.Combine(app.App.Device.DataFolder, "customCachedData", "Ana")).FullName;
        // With nothing to renew by, the sign-out has to come without a request to the operator,
        // hence the 0 refreshes below.
        app.Store.Set(Cons.loggedInUserEu2RefreshToken, "");
        app.Operator.ExpireTokens();

        app.App.Stage.Reload();

        await app.Until(() => app.Scene == "SignIn", "the sign-in screen");
        Assert.Equal((0, false), (Refreshes(app), Directory.Exists(pictures)));

        await app.SignIn(TestApp.Postpaid);
        await app.Sees("profileName", "Bora");
        // Counts from the figure taken before the sign-out, so two more are expected: one without
        // a customer and one for the new line.
        await app.Until(
            () => app.Asked("prepareGetSplash") == documents + 2,
            "the document for the sign-in screen, and the one for her line"
        );
        // The first customer's sign-in ended without a renewal. That must not keep the app from
        // renewing the second one's.
        app.Operator.ExpireTokens();
        await app.Open("NewMM");
        await app.Until(() => Refreshes(app) == 1, "the renewal of her sign-in");
    }

    [AvaloniaFact]
    public async Task A_refresh_that_is_answered_after_the_log_out_signs_nobody_in()
    {
        await using var app = await TestApp.SignedIn();
        await app.Sees("Credit", "950");
        var answer = app.Hold("prepareIDAASRefreshToken");
        // Starts the refresh directly, so no screen and no refused request takes part. The token
        // is read from the store before SignOut.
        var refresh = app.App.RefreshTokenHandler.refreshToken("refresh_token", "", app.Store.Text(Cons.loggedInUserEu2RefreshToken));
        await app.Until(() => Refreshes(app) == 1, "the refresh");

        app.App.Session.SignOut();
        answer();

        await app.Until(() => refresh.IsCompleted, "its end");
        // The answer brings good tokens after the sign-out, and storing them would sign the
        // customer in again.
        Assert.False(app.App.Session.IsSignedIn);
    }

    /// <summary>Photos may be on their way for minutes, and outlive their screen.</summary>
    [AvaloniaTheory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task What_one_customer_has_sent_never_goes_out_again_for_the_next(bool isRenewed)
    {
        // Two orders of events lead to the same end. With true, the token is renewed first and the
        // photo's refusal comes after the change of customer, when the store holds a newer token.
        // With false, the refusal comes first and the renewal it asks for is answered after the
        // change. In both cases a resend would carry the first customer's photo under the second
        // one's sign-in.
        await using var app = await TestApp.SignedIn();
        await app.Sees("Credit", "950");
        app.Operator.ExpireTokens();
        var refusal = app.Hold("prepareMarketPlaceUploadProductImage");
        var renewal = app.Hold("prepareIDAASRefreshToken");
        using var photo = new Bitmap(new MemoryStream(TestPhone.Photo(30, 20).Content));
        var request = app.App.Requests.Http.prepareMarketPlaceUploadProductImage("a listing", [photo], ImageType.PNG);
        // Not awaited here, because the answer is held back. The task is looked at after the
        // change of customer.
        var upload = app.App.Requests.Try(app.App.Stage.Current!, request, Handling.Stay, CancellationToken.None);
        await app.Until(() => app.Held == 1, "the photo");
        if (isRenewed)
        {
            var refresh = app.App.RefreshTokenHandler.refreshToken("refresh_token", "", app.Store.Text(Cons.loggedInUserEu2RefreshToken));
            renewal();
            await app.Until(() => refresh.IsCompleted, "the renewal");
        }
        else
        {
            refusal();
            // Held goes on counting after an answer is let go: the photo was the first, the
            // renewal is the second.
            await app.Until(() => app.Held == 2, "the renewal");
        }

        // The change of customer has to come before the last held answer is let go, since that
        // answer is what could trigger the resend.
        await app.HandOver(TestApp.Postpaid);
        (isRenewed ? refusal : renewal)();

        Assert.Null(await upload);
        // One request in all: the upload ended without a reply and was not sent a second time.
        Assert.Equal(1, app.Asked("prepareMarketPlaceUploadProductImage"));
    }

    [AvaloniaFact]
    public async Task A_refresh_without_an_answer_is_explained_and_tried_again_with_the_screen()
    {
        await using var app = await TestApp.SignedIn();
        await app.Sees("Credit", "950");
        app.Operator.ExpireTokens();
        // An empty object is neither a new token nor a refusal. So the customer stays signed in
        // and sees an error with a way to try again, where a refusal would have led to the sign-in
        // screen.
        app.Rewrite("prepareIDAASRefreshToken", _ => new JsonObject());

        await app.Open("NewMM");
        await app.Sees("errorMessagePanel");
        Assert.Equal((1, true), (Refreshes(app), app.App.Session.IsSignedIn));

        app.Tap("ErrorTryAgain");
        await app.Until(() => Refreshes(app) == 2, "another refresh");
    }

    [AvaloniaFact]
    public async Task A_screen_that_is_read_again_is_not_where_the_customer_came_from()
    {
        await using var app = await TestApp.SignedIn();
        await app.Open("Settings");
        var before = app.App.Stage.Current;

        app.App.Stage.Reload();

        // ReadAgain gets the scene from before the reload, so the check below sees the state after
        // the new reading. If the reload counted as a step, lastScene would be "Settings".
        await app.ReadAgain(before);
        Assert.Equal("NewMM", app.App.SceneFlow.lastScene);
    }

    [AvaloniaTheory]
    [InlineData(
        """{"a":[{"characteristicName":"access_token","value":"live"}]}""",
        """{"a":[{"characteristicName":"access_token","value":"***"}]}"""
    )]
    [InlineData("""{"characteristicName":"token","value":"live"}""", """{"characteristicName":"token","value":"***"}""")]
    [InlineData("""{"characteristicName":"hashedMsisdn","value":"5e1f"}""", """{"characteristicName":"hashedMsisdn","value":"***"}""")]
    [InlineData(
        """{"id":[{"value":"live"}],"a":[{"characteristicName":"coupon_code","value":"live"}],"b":"live music","c":""}""",
        """{"id":[{"value":"***"}],"a":[{"characteristicName":"coupon_code","value":"***"}],"b":"live music","c":""}"""
    )]
    [InlineData("""{"binaryAttachment":{"id":[{"value":"live"}]}}""", """{"binaryAttachment":"***"}""")]
    [InlineData("https://a.test/v2/validateSecurityToken/live?a=1", "https://a.test/v2/validateSecurityToken/***?a=1")]
    [InlineData("subject_token=live&state=1", "subject_token=***&state=1")]
    [InlineData("""{"a":[{"characteristicName":"access_token","value":"live"}""", "58 characters that cannot be read")]
    [InlineData("""{"characteristicsValue":[{"value":"live""", "39 characters that cannot be read")]
    [InlineData("""{"access_token": "live""", "22 characters that cannot be read")]
    [InlineData("""{"message":"the gateway is do""", """{"message":"the gateway is do""")]
    [InlineData("""{"a":"sandbox","b":"the sandbox is down","c":""}""", """{"a":"***","b":"the sandbox is down","c":""}""")]
    public async Task Tokens_that_were_never_stored_are_hidden_too(string content, string reported)
    {
        // Nobody is signed in, so the mask has no stored token to look for and must go by names
        // and places: a value beside a telling characteristicName, a value under "id", a whole
        // binaryAttachment, a part of an address or a form field. Text cut off in the middle of
        // such JSON is replaced by its length: {"access_token": "live has 22 characters. Cut-off
        // text without a telling name stays. "sandbox" is hidden where it is the whole value, and
        // stays inside a sentence.
        await using var app = await TestApp.Fresh();

        Assert.Equal(reported, new SecretMask(app.App.Settings, app.Store).HideContent(content));
    }

    [AvaloniaFact]
    public async Task A_request_refused_again_right_after_a_refresh_does_not_refresh_for_ever()
    {
        await using var app = await TestApp.SignedIn();
        await app.Sees("Credit", "950");
        // More refusals than the test can use up, and for the balance alone: the token request
        // still succeeds, so the app gets a new token and is refused again with it.
        app.Operator.Switches.Refusals = 100;
        app.Operator.Switches.Status = 401;
        app.Operator.Switches.Only = "serviceBalance";

        await app.Open("NewMM");
        // The condition holds at once, so these rounds merely give the app turns to go on working.
        for (var i = 0; i < 50; i++)
            await app.Until(() => true, "time");
        // At least two refusals are needed, one before the renewal and one after it. With fewer, a
        // count of one refresh would prove nothing.
        await app.Until(
            () => app.Operator.Received.Count(r => r.Name == "prepareGetAvailableBalanceToSell" && r.Answer.Status == 401) >= 2,
            "the second refusal"
        );
        // Gives a second refresh time to show itself, if the app were to start one.
        for (var i = 0; i < 50; i++)
            await app.Until(() => true, "time");

        Assert.Equal(1, Refreshes(app));
        Assert.Equal("NewMM", app.Scene);
    }

    /// <summary>An order is not asked again by itself, so no better answer ever tells that its new token was good.</summary>
    [AvaloniaTheory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task An_order_that_was_refused_as_expired_can_renew_the_next_token_too(bool afterVisit)
    {
        await using var app = await TestApp.SignedIn();
        await app.Sees("Credit", "950");
        var session = app.App.RefreshTokenHandler;
        var scene = app.App.Stage.Current!;
        // Builds a new request at each call, as a customer who orders again would.
        WebRequest Order() => app.App.Requests.Http.prepareActivateSpareTyre("SPARE-DATA", "spare_tire");

        // The first refusal starts a renewal, so TakeOver returns its task. The wait goes on until
        // the screen has been replaced as well, because the next call needs the scene that is
        // current then.
        var renewal = session.TakeOver(Order(), scene)!;
        await app.Until(() => renewal.IsCompleted && app.App.Stage.Current != scene, "the refresh");
        // Refused again right after the renewal, the order gets null: no further refresh, which
        // would otherwise go round in circles.
        Assert.Null(session.TakeOver(Order(), app.App.Stage.Current!));

        if (afterVisit)
            await app.Open("Settings");
        else
            app.Time.Advance(TimeSpan.FromHours(1));
        // The block lifts in either of two ways, by opening another screen or after an hour,
        // without any request having succeeded with the new token in the test.
        Assert.True(session.CanRenew(Order()));
    }

    [AvaloniaFact]
    public async Task The_debug_log_tells_who_asked_and_what_came_but_not_of_whom()
    {
        await using var app = await TestApp.SignedIn();
        await app.Sees("Credit", "950");
        // Lines may be written from other threads while the test reads them, which a plain list
        // would not bear.
        var lines = new ConcurrentQueue<string>();
        // Subscribes after the sign-in, so the queue holds what the app writes from here on.
        app.App.Log.Written += lines.Enqueue;

        await app.Open("Settings");
        await app.Open("Billing");
        await app.Open("NewMM");
        await app.Sees("Credit", "950");
        app.Operator.ExpireTokens();
        await app.Open("NewMM");
        await app.Until(() => lines.Any(l => l.StartsWith("Transport") && l.Contains("/token: 200")), "the renewal");

        // The line names "Refresh" as the one who asked, and shows the field of the token with its
        // value masked.
        Assert.Contains(lines, line => line.StartsWith("Transport: Refresh POST ") && line.Contains("\"access_token\":\"***\""));
        // The last eight digits of the customer's number, so that it is found with or without what
        // stands before them: 355691000001 contains 91000001.
        string[] hidden = ["91000001", app.Store.Text(Cons.loggedInUserKorAccessToken), app.Store.Text(Cons.loggedInUserEu2RefreshToken)];
        Assert.All(hidden, secret => Assert.DoesNotContain(lines, line => line.Contains(secret)));
    }

    [AvaloniaFact]
    public async Task A_request_to_an_outside_service_is_never_sent_again_with_the_customers_token()
    {
        await using var app = await TestApp.SignedIn();
        await app.Sees("Credit", "950");
        app.Operator.Switches.Refusals = 1;
        app.Operator.Switches.Status = 401;
        app.Operator.Switches.Only = "shrink";
        var photo = new WriteableBitmap(new PixelSize(2, 2), new Vector(96, 96), PixelFormat.Rgba8888, AlphaFormat.Unpremul);
        // This handling allows both a renewal at a 401 and a second sending, so it gives no reason
        // to hold back. What holds back must be that the host is not the operator's.
        var handling = new Handling { Renews = Renewal.OnEvery401, Resends = true };

        var compression = app.App.Requests.Try(
            app.App.Stage.Current!,
            app.App.Requests.Http.prepareTinyPNGRequest([photo]),
            handling,
            default
        );

        await app.Until(() => compression.IsCompleted, "its end");
        // The service has its own Basic credentials. A request rebuilt after a renewal would start
        // with "Bearer " and fail here.
        Assert.All(
            app.Operator.Received.Where(r => r.Call.Host == "compression"),
            r => Assert.StartsWith("Basic ", r.Call.Header("Authorization"))
        );
    }

    [AvaloniaFact]
    public async Task Reports_carry_no_secret_and_reach_the_developer_only_after_the_operator()
    {
        await using var app = await TestApp.SignedIn();
        await app.Sees("Credit", "950");
        app.Operator.Switches.Refusals = 1;
        app.Operator.Switches.Only = "serviceBalance";
        // The refusal repeats the live token, as a backend might in its message. The report quotes
        // that message, so the token would go out with it unless it is masked.
        app.Operator.Switches.Message = $"refused for {app.Store.Text(Cons.loggedInUserKorAccessToken)}";

        await app.Open("NewMM");
        await app.Until(() => app.Operator.Received.Count(r => r.Name == "prepareSendErrorDetails") == 2, "both reports");

        var reports = app.Operator.Received.Where(r => r.Name == "prepareSendErrorDetails").Select(r => r.Call).ToList();
        // The order counts: the operator's host gets its report first, the developer's collector
        // second. The second must go without the customer's Authorization.
        Assert.Equal(["national", "collector"], reports.Select(r => r.Host));
        Assert.Equal("", reports[1].Header("Authorization"));
        Assert.All(reports, r => Assert.DoesNotContain(app.Store.Text(Cons.loggedInUserKorAccessToken), r.Text));
        // Beside the check that the token is absent, this one shows that the message itself still
        // arrives, with the token alone replaced.
        Assert.All(reports, r => Assert.Contains("refused for ***", r.Text));
    }
}
