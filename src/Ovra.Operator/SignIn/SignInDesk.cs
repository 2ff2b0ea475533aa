using System.Security.Cryptography;
using System.Text.Json.Nodes;

namespace Ovra.Operator.SignIn;

/// <summary>PIN, login check and tokens.</summary>
sealed class SignInDesk
{
    readonly LocalOperator local;

    public SignInDesk(LocalOperator local)
    {
        this.local = local;
        local.On("prepareSendMsisdnGetPin", SendPin);
        local.On("prepareSendPin", CheckPin);
        local.On("preparecheckIfUserAlreadyRegistered", CheckLogin);
        local.On("prepareIDAASRefreshToken", Refresh);
    }

    static readonly TimeSpan PinLife = TimeSpan.FromMinutes(5);

    Customer? Line(string number) => local.State.Customers.GetValueOrDefault(number);

    Answer SendPin(Call call)
    {
        var number = call.Json!["roles"]!["requestor"]!["id"]![0]!["value"]!.GetValue<string>();
        if (!local.State.Customers.TryGetValue(number, out var customer))
            local.State.Customers[number] = customer = new Customer { Number = number, IsRegistered = false };
        customer.Pin = RandomNumberGenerator.GetInt32(100_000).ToString("D5");
        customer.PinUntil = local.Time.GetUtcNow() + PinLife;
        local.SendSms(number, call.Language == "en"
            ? $"Your code is {customer.Pin}. Enter it in Ovra or tap:\nhttps://ovra.test/hyr/{customer.Pin}"
            : $"Kodi yt është {customer.Pin}. Shkruaje te Ovra ose prek:\nhttps://ovra.test/hyr/{customer.Pin}");
        return Answer.Ok();
    }

    Answer CheckPin(Call call)
    {
        var pin = Uri.UnescapeDataString(call.Path[(call.Path.LastIndexOf('/') + 1)..]);
        var customer = Line(call.Json!["roles"]!["requestor"]!["id"]![0]!["value"]!.GetValue<string>());
        if (customer != null && customer.Pin != "" && customer.Pin == pin && customer.PinUntil > local.Time.GetUtcNow()) return Answer.Ok();
        return Answer.Refused(call.Language == "en" ? "That is not the code we sent you. Check the SMS and try again." : "Ky nuk është kodi që të dërguam. Shiko SMS-në dhe provoje përsëri.", "13");
    }

    Answer CheckLogin(Call call)
    {
        var details = call.Json!["details"]!;
        var customer = Line(details["usernameText"]!.GetValue<string>());
        if (customer == null || customer.Pin == "" || details["pin"]![0]!["value"]!.GetValue<string>() != customer.Pin)
            return Answer.Refused(call.Language == "en" ? "The code has expired. Ask for a new one." : "Kodi ka skaduar. Kërko një të ri.", "13");
        if (!customer.IsRegistered) return Answer.Refused(call.Language == "en" ? "This number has no Ovra account yet." : "Ky numër nuk ka ende llogari Ovra.", "216");
        if (customer.LeftBecause != null)
            return Answer.Refused(call.Language == "en" ? "You have deleted your Ovra account. To come back, call us." : "E ke fshirë llogarinë Ovra. Për t'u kthyer, na telefono.", "222");
        customer.Pin = "";
        var (access, refresh) = local.GiveTokens(customer.Number);
        return Answer.Ok(Records.Characteristics(
            ("hashedMsisdn", Hash(customer.Number)), ("classOfService", customer.ClassOfService), ("tariffPlan", customer.TariffPlan), ("updateApp", "false"),
            ("access_token", access), ("refresh_token", refresh), ("customer_type", customer.IsSubscriber ? "1" : "0")));
    }

    Answer Refresh(Call call)
    {
        if (local.UseRefreshToken(call.Field("refresh_token")) is not { } number || Line(number) is not { } customer) return Answer.Refused("The refresh token is not valid.", "invalid_grant");
        return Answer.Ok(Tokens(customer));
    }

    JsonObject Tokens(Customer customer)
    {
        var (access, refresh) = local.GiveTokens(customer.Number);
        static JsonObject Asset(string type, string id) => new() { ["assetType"] = type, ["id"] = id };
        return new JsonObject
        {
            ["access_token"] = access, ["refresh_token"] = refresh,
            ["user_info"] = new JsonObject
            {
                ["phone_number"] = customer.Number,
                ["userAssets"] = new JsonArray(Asset("hashedMsisdn", Hash(customer.Number)), Asset("classOfService", customer.ClassOfService), Asset("tariffPlan", customer.TariffPlan)),
            },
        };
    }

    static string Hash(string number) => Convert.ToHexStringLower(SHA256.HashData(System.Text.Encoding.UTF8.GetBytes(number)));
}
