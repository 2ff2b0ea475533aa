using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;

namespace Ovra.Operator.SignIn;

/// <summary>What several desks say and keep of a line.</summary>
static class Answers
{
    /// <summary>A line that nobody has asked for before starts empty. Numbers that begin with 69 are the operator's own.</summary>
    public static Customer Line(this LocalOperator local, string number)
    {
        if (local.State.Customers.TryGetValue(number, out var customer))
            return customer;
        var own = number.StartsWith("35569", StringComparison.Ordinal);
        return local.State.Customers[number] = new Customer
        {
            Number = number,
            IsRegistered = false,
            IsSubscriber = own,
            TariffPlan = own ? "Plimo" : "",
            LoyaltyStatus = "PreActive",
        };
    }

    /// <summary>An address as this server gave it out, perhaps on another port; anything else is no picture of ours.</summary>
    public static void SetPicture(this LocalOperator local, Customer customer, string address)
    {
        var picture =
            Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.AbsolutePath.StartsWith("/pictures/", StringComparison.Ordinal)
                ? uri.PathAndQuery[1..]
                : "";
        if (picture == customer.Picture)
            return;
        local.Uploads.Drop(customer.Picture);
        customer.Picture = picture;
    }

    /// <summary>Signs a number in, as the gateways tell it.</summary>
    /// <param name="token">The name that the access token goes by.</param>
    public static JsonObject SignedIn(this LocalOperator local, Call call, Customer customer, string token)
    {
        customer.Pin = "";
        var (access, refresh) = local.GiveTokens(customer.Number);
        return Records.Characteristics(
            ("hashedMsisdn", Hash(customer.Number)),
            ("classOfService", customer.ClassOfService),
            ("tariffPlan", customer.TariffPlan),
            ("updateApp", local.Switches.NeedsUpdate(call)),
            (token, access),
            ("refresh_token", refresh),
            ("customer_type", customer.IsSubscriber ? "1" : "0")
        );
    }

    /// <summary>The same as the identity service tells it.</summary>
    public static JsonObject IdentityTokens(this LocalOperator local, Customer customer)
    {
        var (access, refresh) = local.GiveTokens(customer.Number);
        static JsonObject Asset(string type, string id) => new() { ["assetType"] = type, ["id"] = id };
        return new JsonObject
        {
            ["access_token"] = access,
            ["refresh_token"] = refresh,
            ["user_info"] = new JsonObject
            {
                ["phone_number"] = customer.Number,
                ["userAssets"] = new JsonArray(
                    Asset("hashedMsisdn", Hash(customer.Number)),
                    Asset("classOfService", customer.ClassOfService),
                    Asset("tariffPlan", customer.TariffPlan)
                ),
            },
        };
    }

    static string Hash(string number) => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(number)));
}
