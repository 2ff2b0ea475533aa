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

    /// <summary>No host is configured: the app brings its own operator.</summary>
    public static bool NeedsLocalOperator(Json file) => !Hosts.Concat(OptionalHosts).Any(name => file[name].Exists);

    /// <summary>What is wrong or missing in the settings file, in one line; null when the app can work with it.</summary>
    public static string? Problem(Json file)
    {
        if (file.Exists && file.Kind != JsonKind.Object)
            return "Settings stand in braces, each with its name.";
        var faults = new List<string>();
        foreach (var name in Hosts.Concat(OptionalHosts).Where(name => file[name].Exists && !IsHost(file[name])))
            faults.Add($"{name} must be an address that begins with https://.");
        if (file["nationalEnvironment"].Text is not ("" or "live" or "sandbox"))
            faults.Add("nationalEnvironment must be live or sandbox.");
        if (file["groupEnvironment"].Text is not ("" or "live" or "staging"))
            faults.Add("groupEnvironment must be live or staging.");
        if (!file["pinnedKey"].Text.All(char.IsAsciiHexDigit))
            faults.Add("pinnedKey must be written in hexadecimal digits.");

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

    static bool IsHost(string text)
    {
        if (!Uri.TryCreate(text, UriKind.Absolute, out var address) || address.Query != "")
            return false;
        return address.Scheme == "https" || address.Scheme == "http" && address.IsLoopback;
    }
}
