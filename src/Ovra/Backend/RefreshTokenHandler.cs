using Ovra.Engine;
using Ovra.Platform;

namespace Ovra.Backend;

/// <summary>
/// Renews the sign-in when a request was refused as expired.
/// The refresh belongs to the session: whoever asked for it may have gone when the reply comes.
/// </summary>
public sealed class RefreshTokenHandler
{
    /// <summary>Where a customer lands whose sign-in cannot be renewed.</summary>
    public const string SignInScene = "SignIn";

    readonly Func<HttpCollections> http;
    readonly Transport transport;
    readonly PreferenceStore store;
    readonly Session session;
    readonly Stage stage;
    readonly ErrorReports reports;
    readonly DebugLog log;

    /// <summary>So soon after a refresh a refusal is not about an expired token.</summary>
    static readonly TimeSpan JustNow = TimeSpan.FromMinutes(1);

    /// <summary>The scenes to be read again after the refresh.</summary>
    readonly HashSet<Scene> refused = [];

    /// <summary>A request may also carry a token that never was ours: the card processor's.</summary>
    readonly HashSet<string> replacedTokens = [];

    /// <summary>When the present token came.</summary>
    DateTimeOffset refreshed;
    Task? refresh;
    bool blocked;

    public RefreshTokenHandler(
        Func<HttpCollections> http,
        Transport transport,
        PreferenceStore store,
        Session session,
        Stage stage,
        ErrorReports reports,
        DebugLog log
    )
    {
        this.http = http;
        this.transport = transport;
        this.store = store;
        this.session = session;
        this.stage = stage;
        this.reports = reports;
        this.log = log;
        stage.Opened += _ => blocked = false;
        stage.Left += (_, again) =>
        {
            if (!again)
                refreshed = default;
        };
        session.SignedOut += () =>
        {
            refused.Clear();
            // What still carries one of them is not the next customer's.
            replacedTokens.Clear();
            refreshed = default;
            refresh = null;
        };
    }

    /// <summary>The identity service could not be reached for a scene that needs it.</summary>
    public event Action<Scene>? Unreachable;

    /// <summary>
    /// While one is under way. The old sign-in may be worth nothing any more then, and only the answer brings the new one: the app
    /// does not end before that.
    /// </summary>
    public Task? Renewal => refresh;

    /// <summary>Another number for each customer that signs in during a run.</summary>
    public int Customer => session.Number;

    /// <summary>
    /// Takes a refusal with 401 over, until the asker is read again or the renewal has failed. Null when the sign-in is not
    /// what is wrong: nobody is signed in, or the token has just come.
    /// </summary>
    public Task? TakeOver(WebRequest request, Scene asker)
    {
        if (!MayHelp(request))
            return null;
        refused.Add(asker);
        // Reading again is enough where the token has been replaced meanwhile.
        return refresh == null && CarriesReplacedToken(request) ? ReloadRefused() : refreshToken();
    }

    /// <summary>Whether a new sign-in may help a request that was refused with 401.</summary>
    bool MayHelp(WebRequest request) =>
        session.IsSignedIn && (CarriesReplacedToken(request) || stage.Time.GetUtcNow() - refreshed >= JustNow);

    /// <summary>Whether the request can be sent again with a new sign-in. One for an outside service never gets our token.</summary>
    public bool CanRenew(WebRequest request)
    {
        var isOurs = TokenOf(request) != "" && (CarriesToken(request) || CarriesReplacedToken(request));
        return isOurs && MayHelp(request);
    }

    /// <summary>Renews the sign-in for a request that its asker will send again. False when there is no new one.</summary>
    public async Task<bool> Renew(WebRequest request)
    {
        var whose = session.Number;
        if (refresh != null || CarriesToken(request))
            await refreshToken();
        if (whose != session.Number || !session.IsSignedIn || CarriesToken(request))
            return false;
        request.Headers["Authorization"] = "Bearer " + store.Text(Cons.loggedInUserKorAccessToken);
        return true;
    }

    static string TokenOf(WebRequest request) => request.Headers["Authorization"].Split(' ')[^1];

    bool CarriesReplacedToken(WebRequest request) => replacedTokens.Contains(TokenOf(request));

    bool CarriesToken(WebRequest request) => TokenOf(request) == store.Text(Cons.loggedInUserKorAccessToken);

    Task refreshToken() =>
        refreshToken("refresh_token", store.Text(Cons.loggedInUserKorRefreshAccessToken), store.Text(Cons.loggedInUserEu2RefreshToken));

    /// <summary>Renews the tokens; a second caller waits for the same refresh. Only the last argument is sent.</summary>
    public Task refreshToken(string credentialType, string refreshToken, string refreshTokenEu2)
    {
        if (refresh != null)
            return refresh;
        if (refreshTokenEu2 == "")
            SignOut();
        else if (blocked)
            Fail();
        else
            return refresh = Refresh(refreshTokenEu2);
        return Task.CompletedTask;
    }

    async Task Refresh(string token)
    {
        var whose = session.Number;
        try
        {
            // However soon the reply is there: a refresh that ended before it was noted would count as running for ever.
            var reply = await transport
                .Send(http().prepareIDAASRefreshToken(token))
                .ConfigureAwait(ConfigureAwaitOptions.ContinueOnCapturedContext | ConfigureAwaitOptions.ForceYielding);
            if (whose != session.Number)
                return;
            blocked = true; // until the next scene, unless all goes well
            if (reply.TransportError)
            {
                Fail();
                return;
            }
            if (reply.Status != 200)
            {
                log.Write(nameof(refreshToken), $"{reply.ErrorCode} {reply.Message}");
                SignOut();
                return;
            }
            if (reply.Body["access_token"].Text == "")
            {
                Fail();
                return;
            }
            replacedTokens.Add(store.Text(Cons.loggedInUserKorAccessToken));
            store.Change(keys =>
            {
                StoreTokens(keys, reply.Body);
                // Where none comes the one that was sent stays good.
                if (reply.Body["refresh_token"].Text == "")
                    keys[Cons.loggedInUserKorRefreshAccessToken] = keys[Cons.loggedInUserEu2RefreshToken] = token;
            });
            store.Save();
            blocked = false;
            refreshed = stage.Time.GetUtcNow();
        }
        finally
        {
            if (whose == session.Number)
                refresh = null;
        }
        await ReloadRefused();
    }

    /// <summary>Both gateways take the same pair. What the reply says of the customer is stored with it.</summary>
    public static void StoreTokens(IDictionary<string, string> keys, Json reply)
    {
        keys[Cons.loggedInUserKorAccessToken] = keys[Cons.loggedInUserEu2Token] = reply["access_token"];
        keys[Cons.loggedInUserKorRefreshAccessToken] = keys[Cons.loggedInUserEu2RefreshToken] = reply["refresh_token"];
        foreach (var asset in reply["user_info"]["userAssets"])
            if (asset["assetType"].Text is Cons.hashedMsisdn or Cons.classOfService or Cons.tariffPlan)
                keys[asset["assetType"]] = asset["id"];
    }

    void Fail()
    {
        if (stage.Current is { } scene && refused.Remove(scene))
            Unreachable?.Invoke(scene);
    }

    void SignOut()
    {
        session.ForcedSignOut();
        stage.Load(SignInScene);
    }

    async Task ReloadRefused()
    {
        await Task.Delay(TimeSpan.FromSeconds(0.1), stage.Time);
        if (stage.Current is { } scene && refused.Contains(scene))
            stage.Reload(withOpening: true);
        refused.Clear();
    }

    /// <inheritdoc cref="ErrorReports.Send"/>
    public Task sendErrorDetails(
        string serviceUrl,
        string serviceHeaders,
        string serviceRequestBody,
        string serviceResponse,
        string sceneName,
        string methodType,
        string serviceStatusCode,
        string frontendException
    ) =>
        reports.Send(
            serviceUrl,
            serviceHeaders,
            serviceRequestBody,
            serviceResponse,
            sceneName,
            methodType,
            serviceStatusCode,
            frontendException
        );
}
