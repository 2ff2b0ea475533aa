/*
 * Asks the backend whether the number with an accepted PIN can sign in, and either opens the main
 * menu or shows why not. SendPin calls checkIfUserAlreadyRegistered once the PIN is accepted. A
 * good reply goes into the session through StoreSession, which the student card registration also
 * uses with another token name. Otherwise the error code chooses the panel, and ValidoPin puts old
 * panels away before the next attempt.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Platform;

namespace Ovra.SignIn;

/// <summary>The login check: signs in, or says why this number cannot.</summary>
public sealed partial class ValidatePin
{
    [ObservableProperty]
    public partial bool idCardRegistrationPendingForApprovalPanel { get; set; }

    [ObservableProperty]
    public partial bool idCardRegistrationRefusedPanel { get; set; }

    [ObservableProperty]
    public partial bool optedOutPanel { get; set; }

    /// <summary>What the backend says on the refused and the opted-out panel.</summary>
    [ObservableProperty]
    public partial string LoginMessage { get; private set; } = "";

    [ObservableProperty]
    public partial bool idCardBTN { get; private set; } = true;

    /// <summary>Puts away whatever answer stands over the screen.</summary>
    [RelayCommand]
    void ClosePanels() =>
        pinNotValidPanel =
            idCardRegistrationPendingForApprovalPanel =
            idCardRegistrationRefusedPanel =
            optedOutPanel =
            notYouthPanel =
                false;

    async Task checkIfUserAlreadyRegistered(string pin, string userFbAccessToken)
    {
        var request = Http.preparecheckIfUserAlreadyRegistered(pin, userFbAccessToken);
        if (await Try(request, Answering) is not { } reply)
        {
            // SendPin has already set this to true for the accepted PIN, so each way out that does
            // not sign in has to take it back.
            successBall = false;
            return;
        }
        // A successful status without an access token does not sign in; it falls through to the
        // error codes below.
        if (reply.IsSuccess && Value(reply.Body, "access_token") != "")
        {
            session.SignIn(keys =>
            {
                StoreSession(keys, reply.Body, "access_token");
                // Set only on this path: SignInStudent fills the session without a login type.
                keys[Cons.loginType] = nameof(Cons.LoginType.OTP);
            });
            navigation.openMainMenu();
            return;
        }
        successBall = false;
        // Set before the switch, so the refused and opted-out panels open with the current
        // message.
        LoginMessage = reply.Message;
        switch (reply.ErrorCode)
        {
            case "216":
                // Opens the choice of ways to register. That also makes IsRegistering true, so
                // codes arriving by SMS are ignored from then on.
                connectToFb();
                break;
            case "217":
                idCardRegistrationPendingForApprovalPanel = true;
                // ClosePanels does not turn this back on, so it stays false after the panel is put
                // away.
                idCardBTN = false;
                break;
            case "218":
                idCardRegistrationRefusedPanel = true;
                break;
            case "222":
                optedOutPanel = true;
                break;
            default:
                Refused(request, reply, Answering);
                break;
        }
    }

    static string Value(Json reply, string name) => GeneralFunctions.getStringFromCharacteristicsValueForObject(reply, name);

    /// <param name="token">The name that the access token goes by.</param>
    static void StoreSession(IDictionary<string, string> keys, Json reply, string token)
    {
        keys[Cons.hashedMsisdn] = Value(reply, "hashedMsisdn");
        keys[Cons.classOfService] = Value(reply, "classOfService");
        // Written only when the reply names a plan; otherwise the key is left alone. The other
        // keys are overwritten even by an empty value.
        if (Value(reply, "tariffPlan") is { Length: > 0 } plan)
            keys[Cons.tariffPlan] = plan;
        keys[Cons.appUpdateOrNot] = Value(reply, "updateApp");
        // The same token goes under both names, and the refresh token below likewise; change the
        // pairs together.
        keys[Cons.loggedInUserKorAccessToken] = keys[Cons.loggedInUserEu2Token] = Value(reply, token);
        keys[Cons.loggedInUserKorRefreshAccessToken] = keys[Cons.loggedInUserEu2RefreshToken] = Value(reply, "refresh_token");
        keys[Cons.KorOrNot] = Value(reply, "customer_type");
    }
}
