using System.Text.RegularExpressions;
using Ovra.Engine;
using Ovra.Platform;

namespace Ovra.Backend;

/// <summary>Takes secrets out of what is logged or reported.</summary>
public sealed partial class SecretMask(Settings settings, PreferenceStore store)
{
    const string Hidden = "***";

    static readonly HashSet<string> SecretMembers = new(StringComparer.OrdinalIgnoreCase)
    {
        "access_token",
        "refresh_token",
        "subject_token",
        "passwordText",
        "pin",
        "cardNumber",
        "client_secret",
        "token",
        // Whoever has it can try all numbers until one fits.
        Cons.hashedMsisdn,
        // A pass or a coupon: its code goes to the document service there, and comes back as a picture.
        "binaryAttachment",
    };
    static readonly HashSet<string> SecretCharacteristics = new(StringComparer.OrdinalIgnoreCase)
    {
        "client_id",
        "client_secret",
        "clientId",
        "clientSecret",
        "refresh_token",
        "access_token",
        "token",
        "socialToken",
        Cons.hashedMsisdn,
        // Worth money until somebody uses them.
        "coupon_code",
        "coupon_serial",
    };
    static readonly string[] SecretKeys =
    [
        Cons.loggedInUserKorAccessToken,
        Cons.loggedInUserKorRefreshAccessToken,
        Cons.loggedInUserEu2Token,
        Cons.loggedInUserEu2RefreshToken,
        Cons.authUserPIN,
    ];

    /// <summary>The text without any secret that the app holds now.</summary>
    public string Hide(string text)
    {
        foreach (var secret in SecretKeys.Select(k => store.Text(k)).Concat(settings.Secrets))
            if (secret != "")
                text = text.Replace(secret, Hidden);
        return TokenInAddress().Replace(text, Hidden);
    }

    /// <summary>
    /// A line of the debug log, which holds neither phone numbers nor the id of a profile. What a backend says of a person otherwise,
    /// such as name and birth date, is told as it came.
    /// </summary>
    public string HideInLog(string text)
    {
        text = PhoneNumber().Replace(Hide(text), Hidden);
        foreach (var id in (string[])[store.Text(Cons.PPID), store.Text(Cons.hashedMsisdn)])
            if (id.Length > 3)
                text = text.Replace(id, Hidden);
        return text;
    }

    /// <summary>A request or reply without secrets, also those that the app never stored.</summary>
    public string HideContent(string text)
    {
        var json = text.AsSpan().TrimStart() is ['{' or '[', ..] ? Json.Read(text) : Json.Missing;
        if (json.Exists)
        {
            // Each only where it is a whole value: the sandbox word is a short everyday one.
            HashSet<string> secrets = [settings.NationalSandboxWord, .. SecretValues(json)];
            return Hide(HideMembers(json.Copy(), secrets).Write());
        }
        // Cut off or garbled: which value belongs to a secret's name can only be guessed.
        var maySpeakOfSecrets =
            text.Contains("characteristic") || SecretMembers.Any(name => text.Contains('"' + name, StringComparison.OrdinalIgnoreCase));
        return maySpeakOfSecrets ? $"{text.Length} characters that cannot be read" : Hide(Pair().Replace(text, "$1" + Hidden));
    }

    /// <summary>What a characteristic gives away may stand elsewhere in the same message too, such as a bought coupon's code as its id.</summary>
    static IEnumerable<string> SecretValues(Json json)
    {
        var isSecret = SecretCharacteristics.Contains(json["characteristicName"]);
        return json.SelectMany(SecretValues).Concat(isSecret ? [json["value"].Text] : []);
    }

    static Json HideMembers(Json json, HashSet<string> secrets)
    {
        if (json.Kind == JsonKind.Array)
            for (var i = 0; i < json.Count; i++)
                json[i] = HideMembers(json[i], secrets);
        foreach (var (name, value) in json.Members.ToList())
            json[name] = SecretMembers.Contains(name) && value.Exists ? Hidden : HideMembers(value, secrets);
        if (SecretCharacteristics.Contains(json["characteristicName"]) && json["value"].Exists)
            json["value"] = Hidden;
        if (json["assetType"] == Cons.hashedMsisdn)
            json["id"] = Hidden;
        return json.Text != "" && secrets.Contains(json.Text) ? Hidden : json;
    }

    /// <summary>A PIN, or the code from under a bottle's cap.</summary>
    [GeneratedRegex("""(?<=/validateSecurityToken/)[^/?"\s]+""")]
    private static partial Regex TokenInAddress();

    /// <summary>With or without the country's code, also right behind a percent-encoded sign.</summary>
    [GeneratedRegex(@"(?:(?<!\d)|(?<=%[0-9A-F]{2}))(?:355|0)?6\d{8}(?!\d)")]
    private static partial Regex PhoneNumber();

    [GeneratedRegex(
        "((?:access_token|refresh_token|subject_token|passwordText|pin|cardNumber|client_id|client_secret|code)\"?\\s*[=:]\\s*\"?)[^&\"\\s]+",
        RegexOptions.IgnoreCase
    )]
    private static partial Regex Pair();
}
