/*
 * Signs a customer in with a PIN sent by SMS. SendPin draws and stores it, CheckPin confirms it
 * and notes the time, and CheckLogin asks for it again before it gives out tokens, which Refresh
 * later renews. The steps share the Pin, PinUntil and ProvedAt of the Customer; RegistrationDesk
 * relies on the same Pin and ProvedAt, and tells CheckLogin why a number without an account cannot
 * come in.
 */
using System.Security.Cryptography;

namespace Ovra.Operator.SignIn;

/// <summary>PIN, login check and tokens.</summary>
sealed class SignInDesk
{
    readonly LocalOperator local;
    readonly RegistrationDesk registration;

    public SignInDesk(LocalOperator local, RegistrationDesk registration)
    {
        this.local = local;
        this.registration = registration;
        local.On("prepareSendMsisdnGetPin", SendPin);
        local.On("prepareSendPin", CheckPin);
        local.On("preparecheckIfUserAlreadyRegistered", CheckLogin);
        local.On("prepareIDAASRefreshToken", Refresh);
    }

    /// <summary>
    /// How long after SendPin a PIN can be confirmed in CheckPin.
    /// </summary>
    static readonly TimeSpan PinLife = TimeSpan.FromMinutes(5);

    /// <summary>
    /// Null for an unknown number; looking it up adds no customer.
    /// </summary>
    Customer? Known(string number) => local.State.Customers.GetValueOrDefault(number);

    Answer SendPin(Call call)
    {
        var number = call.Json!["roles"]!["requestor"]!["id"]![0]!["value"]!.GetValue<string>();
        var customer = local.Line(number);
        if (customer.RefusedWith == "429")
            return Answer.Refused(
                call.Say("Ke kërkuar shumë kode. Provoje përsëri pas një ore.", "You have asked for too many codes. Try again in an hour."),
                "429"
            );
        // From 0 to 99999 with leading zeros, so 42 becomes 00042. It replaces the previous PIN,
        // so the code in an older SMS stops working.
        customer.Pin = RandomNumberGenerator.GetInt32(100_000).ToString("D5");
        customer.PinUntil = local.Time.GetUtcNow() + PinLife;
        local.SendSms(
            number,
            call.Say(
                $"Kodi yt është {customer.Pin}. Shkruaje te Ovra ose prek:\nhttps://ovra.test/hyr/{customer.Pin}",
                $"Your code is {customer.Pin}. Enter it in Ovra or tap:\nhttps://ovra.test/hyr/{customer.Pin}"
            )
        );
        return Answer.Ok();
    }

    Answer CheckPin(Call call)
    {
        // The PIN is the last segment of the path, percent-decoded. Without a slash LastIndexOf
        // gives -1, and the whole path is taken.
        var pin = Uri.UnescapeDataString(call.Path[(call.Path.LastIndexOf('/') + 1)..]);
        var customer = Known(call.Json!["roles"]!["requestor"]!["id"]![0]!["value"]!.GetValue<string>());
        // The pattern also rules out null, so the conditions after it can read the customer. An
        // unknown number, a mark of "13", a wrong PIN and a late one all get the same answer.
        if (
            customer is { RefusedWith: not "13" }
            && customer.Pin != ""
            && customer.Pin == pin
            && customer.PinUntil > local.Time.GetUtcNow()
        )
        {
            // Starts the time that IsProved measures. Pin is not cleared, because CheckLogin and
            // RegisterIdCard ask for it again.
            customer.ProvedAt = local.Time.GetUtcNow();
            return Answer.Ok();
        }
        return Answer.Refused(
            call.Say(
                "Ky nuk është kodi që të dërguam. Shiko SMS-në dhe provoje përsëri.",
                "That is not the code we sent you. Check the SMS and try again."
            ),
            "13"
        );
    }

    Answer CheckLogin(Call call)
    {
        var details = call.Json!["details"]!;
        var customer = Known(details["usernameText"]!.GetValue<string>());
        if (customer == null || customer.Pin == "" || details["pin"]![0]!["value"]!.GetValue<string>() != customer.Pin)
            return Answer.Refused(call.Say("Kodi ka skaduar. Kërko një të ri.", "The code has expired. Ask for a new one."), "13");
        if (customer.RefusedWith == "403")
            return Answer.Refused(
                call.Say("Kjo linjë është e bllokuar. Na telefono për ta zhbllokuar.", "This line is locked. Call us to unlock it."),
                "403"
            );
        // WhyNot first settles a card that is due, so this very sign-in can succeed. It comes
        // before the test for a deleted account, so a number that is not registered hears about
        // its card or missing account instead.
        if (registration.WhyNot(call, customer) is { } refusal)
            return refusal;
        if (customer.LeftBecause != null)
            return Answer.Refused(
                call.Say(
                    "E ke fshirë llogarinë Ovra. Për t'u kthyer, na telefono.",
                    "You have deleted your Ovra account. To come back, call us."
                ),
                "222"
            );
        return Answer.Ok(local.SignedIn(call, customer, "access_token"));
    }

    Answer Refresh(Call call)
    {
        // Both patterns must hold: a token whose number is not among the customers is refused like
        // one that is not valid.
        if (local.UseRefreshToken(call.Field("refresh_token")) is not { } number || Known(number) is not { } customer)
            return Answer.Refused("The refresh token is not valid.", "invalid_grant");
        return Answer.Ok(local.IdentityTokens(customer));
    }
}
