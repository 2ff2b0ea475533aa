using Ovra.Engine;

namespace Ovra.Backend;

/// <summary>
/// Hosts, ids and credentials. What the settings file leaves out points to the local operator, which accepts the values
/// given here; none of them is a secret.
/// </summary>
public sealed partial class Settings(Json file, Uri localOperator)
{
    string Host(string name, string folder) =>
        file[name].Text is { Length: > 0 } host ? host.TrimEnd('/') + "/" : new Uri(localOperator, folder + "/").AbsoluteUri;

    string Text(string name, string otherwise) => file[name].Text is { Length: > 0 } text ? text : otherwise;

    // The four environments of the two gateways
    public string GroupLiveHost => Host("groupLiveHost", "group");
    public string GroupLiveClientId => Text("groupLiveClientId", "local0group0live0client0id000001");
    public string GroupLiveClientSecret => Text("groupLiveClientSecret", "localgroupsecret");
    public string GroupStagingHost => Host("groupStagingHost", "group");
    public string GroupStagingClientId => Text("groupStagingClientId", "local0group0staging0client0id001");
    public string GroupStagingClientSecret => Text("groupStagingClientSecret", "localstagesecret");
    public string NationalLiveHost => Host("nationalLiveHost", "national");
    public string NationalLiveClientId => Text("nationalLiveClientId", "10ca1c11e4710000000000000000000000000000000000000000000000000001");
    public string NationalLiveClientSecret =>
        Text("nationalLiveClientSecret", "10ca15ec2e700000000000000000000000000000000000000000000000000001");
    public string NationalSandboxHost => Host("nationalSandboxHost", "sandbox");
    public string NationalSandboxWord => Text("nationalSandboxWord", "sandbox");

    /// <summary>"live" or "staging", "live" or "sandbox": what the requests go to.</summary>
    public string GroupEnvironment => Text("groupEnvironment", "live");
    public string NationalEnvironment => Text("nationalEnvironment", "live");

    /// <summary>The servers' public key in hexadecimal; empty = any valid certificate.</summary>
    public string PinnedKey => Digits(Text("pinnedKey", ""));

    /// <summary>Without the marks that other programs put between the bytes of a key.</summary>
    static string Digits(string key) => key.Replace(":", "").Replace(" ", "");

    /// <summary>The operator runs here: the local one, or a gateway for trying things out.</summary>
    public bool IsOnThisMachine => new Uri(NationalLiveHost).IsLoopback;

    // Outside services
    public bool HasErrorCollector => NeedsLocalOperator(file) || file["errorCollectorHost"].Exists;
    public string ErrorCollectorHost => Host("errorCollectorHost", "collector");

    /// <summary>The card processor, and its service that takes encrypted card numbers.</summary>
    public string ProcessorHost => Host("processorHost", "processor");
    public string TokenisationHost => Host("tokenisationHost", "tokenisation");

    /// <summary>Where a bank's page leads once its customer has answered it.</summary>
    public string PaymentListener => Host("paymentListenerHost", "payments") + "auth/paymentAPI/v2/listener/";
    public string CompressionHost => Host("compressionHost", "compression");
    public string CompressionCredential => Text("compressionCredential", "bG9jYWw6Y29tcHJlc3Npb24tY3JlZGVudGlhbC0wMDE=");

    // Fixed values that the backends expect in some requests
    public string SecurityTokenId => Text("securityTokenId", "OVRA1");
    public string LoginCheckPassword => Text("loginCheckPassword", "Local123?");
    public string StudentPinWord => Text("studentPinWord", "local");
    public string RegistrationPassword => Text("registrationPassword", "string");
    public string PlaceholderFirstName => Text("placeholderFirstName", "Zorira");
    public string PlaceholderFamilyName => Text("placeholderFamilyName", "Ovra");

    /// <summary>Stands in a new listing for the pictures that follow it.</summary>
    public string PlaceholderPicture => Text("placeholderPicture", "https://korvanet.example/placeholder.png");

    /// <summary>Takes the pictures with which the upload is tried.</summary>
    public string TestProductId => Text("testProductId", "TEST-PRODUCT");

    /// <summary>Scheme and host of the operator's public web site.</summary>
    public string OperatorWebOrigin => Text("operatorWebOrigin", "https://korvanet.example").TrimEnd('/');
    public string ComplaintMailbox => Text("complaintMailbox", "complaints@korvanet.example");

    /// <summary>Where the identity provider leads a login in the system's browser; from there it comes back as a link.</summary>
    public string IdentityCallback => Text("identityCallback", new Uri(localOperator, "identity/back").AbsoluteUri);

    /// <summary>What to use instead of the first video device: another one, or a Motion-JPEG file that stands in for it.</summary>
    public string Camera => Text("camera", "");

    // The app's own links
    public string AppHost => HostName(Text("appHost", "app.ovra.test"));
    public string WebHost => HostName(Text("webHost", "ovra.test"));

    /// <summary>Of a host that may be given as an address, like all others.</summary>
    static string HostName(string host) => host.Split("://")[^1].TrimEnd('/').ToLowerInvariant();

    public string StorePage => Text("storePage", "https://store.example/ovra");
    public string MivraStorePage => Text("mivraStorePage", "https://store.example/mivra");

    /// <summary>What no log and no report may show.</summary>
    public IEnumerable<string> Secrets =>
        [
            GroupLiveClientId,
            GroupLiveClientSecret,
            GroupStagingClientId,
            GroupStagingClientSecret,
            NationalLiveClientId,
            NationalLiveClientSecret,
            CompressionCredential,
            LoginCheckPassword,
        ];
}
