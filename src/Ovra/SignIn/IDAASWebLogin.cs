using System.Web;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Web;
using Ovra.Platform;
using Ovra.Values;

namespace Ovra.SignIn;

/// <summary>Signs in at the operator's identity provider, on its own web page.</summary>
public sealed partial class IDAASWebLogin(
    Scene scene,
    Requests requests,
    Session session,
    WebPages pages,
    GeneralFunctions general,
    SceneTransitioner navigation,
    Settings settings,
    PendingIdentity pending
) : Screen(scene, requests)
{
    protected override void OnOpen()
    {
        // Back from the system's browser. Only an answer to our own question counts.
        if (Scene.OpenedWith<IdentityOpening>() is { } back && back.deepLinkParamState == pending.State && !session.IsSignedIn)
            Run(() => POSTIDAASWebTokenExchange(back.deepLinkParamCode, back.deepLinkParamState, settings.IdentityCallback));
    }

    [RelayCommand]
    public Task StartWebIDSDKLogin() => Run(IDAASWebPreAuthorize);

    async Task IDAASWebPreAuthorize()
    {
        if (await Ask(Http.prepareGETIDAASWebPreAuthorise(), Handling.StaySignedOut) is not { } reply)
            return;
        string state = reply["state"],
            page = reply["redirect_url"],
            callback = reply["callback_url"];
        if (state == "" || page == "" || callback == "")
            throw new InvalidDataException("The identity service named no login page.");
        pending.State = state;
        OpenIDAASWebView(state, page, callback);
    }

    void OpenIDAASWebView(string state, string redirect_url, string callback_url)
    {
        if (pages.Open(redirect_url, new WebPageOptions { Callback = callback_url }) is not { } page)
            return;
        page.Started += address =>
        {
            if (!address.AbsoluteUri.EndsWith(".pdf", StringComparison.OrdinalIgnoreCase))
                return;
            page.Stop();
            general.OpenUrlExternaly(address.AbsoluteUri);
        };
        page.CalledBack += address =>
        {
            page.Close();
            var answer = HttpUtility.ParseQueryString(address.Query);
            if (answer["code"] is { Length: > 0 } code && answer["state"] == state)
                Run(() => POSTIDAASWebTokenExchange(code, state, callback_url));
        };
    }

    async Task POSTIDAASWebTokenExchange(string subject_token, string state, string callback_url)
    {
        var request = Http.preparePOSTIDAASWebTokenExchange(subject_token, state, callback_url);
        if (await Try(request, Handling.StaySignedOut) is not { } reply)
            return;
        if (!reply.IsSuccess || reply.Body["access_token"] == "")
        {
            Refused(request, reply, Handling.StaySignedOut);
            return;
        }
        session.SignIn(keys =>
        {
            RefreshTokenHandler.StoreTokens(keys, reply.Body);
            keys[Cons.KorOrNot] = "1";
            string number = reply.Body["user_info"]["phone_number"];
            keys[Cons.authUserMsisdn] = PhoneNumbers.Sent(number) ?? number;
            keys[Cons.loginType] = nameof(Cons.LoginType.IDAAS);
        });
        navigation.openMainMenu();
    }
}

/// <summary>What the identity provider was asked with last; the answer may come after the screen has closed.</summary>
public sealed class PendingIdentity
{
    public string State { get; set; } = "";
}
