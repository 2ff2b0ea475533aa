using System.Security.Cryptography;
using Ovra.Engine;

namespace Ovra.Backend;

// Half a real operator would fail only when a customer comes to the other half. So the file is checked as a whole, at the start.
partial class Settings
{
    static readonly string[] Hosts =
    [
        "nationalLiveHost",
        "nationalSandboxHost",
        "groupLiveHost",
        "processorHost",
        "tokenisationHost",
        "paymentListenerHost",
        "compressionHost",
    ];
    static readonly string[] LinkHosts = ["appHost", "webHost"];
    static readonly string[] OptionalHosts = ["groupStagingHost", "errorCollectorHost"];

    /// <summary>What every real operator has its own of, beside the credentials of its gateways.</summary>
    static readonly string[] OwnValues =
    [
        "compressionCredential",
        "operatorWebOrigin",
        "identityCallback",
        "complaintMailbox",
        "placeholderPicture",
        "securityTokenId",
        "loginCheckPassword",
        "studentPinWord",
        "registrationPassword",
        "appHost",
        "webHost",
        "storePage",
        "mivraStorePage",
    ];

    static readonly string[] OptionalValues =
    [
        "nationalEnvironment",
        "groupEnvironment",
        "nationalLiveClientId",
        "nationalLiveClientSecret",
        "nationalSandboxWord",
        "groupLiveClientId",
        "groupLiveClientSecret",
        "groupStagingClientId",
        "groupStagingClientSecret",
        "pinnedKey",
        "placeholderFirstName",
        "placeholderFamilyName",
        "testProductId",
        "camera",
    ];

    /// <summary>Every setting that there is.</summary>
    internal static IEnumerable<string> Names => [.. Hosts, .. OptionalHosts, .. OwnValues, .. OptionalValues];

    /// <summary>No host is configured: the app brings its own operator.</summary>
    public static bool NeedsLocalOperator(Json file) => !Hosts.Concat(OptionalHosts).Any(name => file[name].Exists);

    /// <summary>What is wrong or missing in the settings file, in one line; null when the app can work with it.</summary>
    public static string? Problem(Json file)
    {
        if (file.Exists && file.Kind != JsonKind.Object)
            return "Settings stand in braces, each with its name.";
        var faults = new List<string>();
        foreach (var (name, _) in file.Members.Where(setting => !Names.Contains(setting.Key)))
            faults.Add($"There is no setting {name}{Meant(name)}.");
        foreach (var name in Hosts.Concat(OptionalHosts).Where(name => file[name].Exists && !IsHost(file[name])))
            faults.Add($"{name} must be an address that begins with https://.");
        if (file["nationalEnvironment"].Text is not ("" or "live" or "sandbox"))
            faults.Add("nationalEnvironment must be live or sandbox.");
        if (file["groupEnvironment"].Text is not ("" or "live" or "staging"))
            faults.Add("groupEnvironment must be live or staging.");
        if (file["pinnedKey"].Text is { Length: > 0 } key && !IsPublicKey(Digits(key)))
            faults.Add("pinnedKey must be a public key in hexadecimal digits: no certificate, and no fingerprint.");
        if (file["operatorWebOrigin"].Text is { Length: > 0 } origin && !(IsHost(origin) && new Uri(origin).AbsolutePath == "/"))
            faults.Add("operatorWebOrigin must be https:// and the name of a host.");
        if (file["placeholderPicture"].Text is { Length: > 0 } picture && !IsWebAddress(picture))
            faults.Add("placeholderPicture must be an address that begins with https://.");
        foreach (var name in LinkHosts.Where(name => file[name].Text is { Length: > 0 } host && !IsName(HostName(host))))
            faults.Add($"{name} must be the name of a host.");

        var missing = NeedsLocalOperator(file) ? [] : Needed(file).Where(name => file[name].Text == "").ToList();
        if (missing.Count > 0)
            faults.Add($"A real operator also needs {string.Join(", ", missing)}.");
        return faults.Count > 0 ? string.Join(' ', faults) : null;
    }

    static IEnumerable<string> Needed(Json file)
    {
        var group = file["groupEnvironment"] == "staging" ? "groupStaging" : "groupLive";
        var hosts = Hosts.Select(name => name == "groupLiveHost" ? group + "Host" : name);
        // A gateway on this machine is a developer's, with the local operator behind it, which takes the stand-ins.
        if (Uri.TryCreate(file["nationalLiveHost"], UriKind.Absolute, out var gateway) && gateway.IsLoopback)
            return hosts;
        string[] national =
            file["nationalEnvironment"] == "sandbox" ? ["nationalSandboxWord"] : ["nationalLiveClientId", "nationalLiveClientSecret"];
        return [.. hosts, .. national, group + "ClientId", group + "ClientSecret", .. OwnValues];
    }

    static bool IsHost(string text) => IsWebAddress(text) && new Uri(text).Query == "";

    static bool IsWebAddress(string text) =>
        Uri.TryCreate(text, UriKind.Absolute, out var address)
        && (address.Scheme == "https" || address.Scheme == "http" && address.IsLoopback);

    /// <summary>With its port, if it has one.</summary>
    static bool IsName(string text) => Uri.TryCreate($"https://{text}/", UriKind.Absolute, out var address) && address.Authority == text;

    /// <summary>As certificates hold it: an RSA key as DER, the point of an elliptic curve as it is.</summary>
    static bool IsPublicKey(string digits)
    {
        if (digits.Length % 2 > 0 || !digits.All(char.IsAsciiHexDigit))
            return false;
        var key = Convert.FromHexString(digits);
        if (key is [4, ..])
            return key.Length is 65 or 97 or 133;
        try
        {
            using var rsa = RSA.Create();
            rsa.ImportRSAPublicKey(key, out var length);
            return length == key.Length;
        }
        catch (CryptographicException)
        {
            return false;
        }
    }

    static string Meant(string name) =>
        Names.FirstOrDefault(n => n.Equals(name, StringComparison.OrdinalIgnoreCase)) is { } meant ? $": it is {meant}" : "";
}
