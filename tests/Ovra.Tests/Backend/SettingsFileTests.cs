/*
 * Checks how the settings are judged and read. Settings.Problem gives null for settings that can
 * be used and otherwise a text that says what is wrong; the Settings constructor then brings hosts
 * and the pinned key into one form, which Link.Read relies on. One test compares the names in the
 * README with Settings.Names in both directions, so a setting has to be added or renamed in both
 * places at once.
 */
using System.Runtime.CompilerServices;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Links;
using Xunit;

namespace Ovra.Tests.Backend;

/// <summary>An operator that is configured by halves is told at the start, not by a customer.</summary>
public class SettingsFileTests
{
    /// <summary>
    /// Hosts on this machine, over plain http and without any client secret or password. That is
    /// accepted, while a single https host such as national.test calls for the other hosts and the
    /// secrets.
    /// </summary>
    const string LocalGateway = """
        "nationalLiveHost":"http://127.0.0.1:9/n","nationalSandboxHost":"http://127.0.0.1:9/s","groupLiveHost":"http://127.0.0.1:9/g","compressionHost":"http://127.0.0.1:9/c",
        "processorHost":"http://127.0.0.1:9/p","tokenisationHost":"http://127.0.0.1:9/t","paymentListenerHost":"http://127.0.0.1:9/l"
        """;

    [Theory]
    [InlineData("", null)]
    [InlineData("\"storePage\":\"https://store.test/ovra\"", null)]
    [InlineData(LocalGateway, null)]
    [InlineData(LocalGateway + ",\"groupEnvironment\":\"staging\"", "groupStagingHost.")]
    [InlineData("\"nationalLiveHost\":\"https://national.test\"", "groupLiveHost")]
    [InlineData("\"nationalLiveHost\":\"https://national.test\"", "nationalLiveClientSecret")]
    [InlineData("\"nationalLiveHost\":\"https://national.test\"", "loginCheckPassword")]
    [InlineData("\"groupLiveHost\":\"https://group.test\"", "nationalLiveHost")]
    [InlineData("\"nationalLiveHost\":\"national.test\"", "nationalLiveHost must be an address")]
    [InlineData("\"errorCollectorHost\":\"http://errors.test\"", "errorCollectorHost must be an address")]
    [InlineData("\"nationalEnvironment\":\"Sandbox\"", "nationalEnvironment must be live or sandbox")]
    [InlineData("\"groupEnvironment\":\"sandbox\"", "groupEnvironment must be live or staging")]
    [InlineData("\"pinnedKey\":\"04:AB\"", "pinnedKey must be")]
    [InlineData("\"pinnedkey\":\"\"", "There is no setting pinnedkey: it is pinnedKey.")]
    [InlineData("\"nationalHost\":\"https://national.test\"", "There is no setting nationalHost.")]
    [InlineData("\"operatorWebOrigin\":\"https://operator.test/\"", null)]
    [InlineData("\"operatorWebOrigin\":\"operator.test\"", "operatorWebOrigin must be")]
    [InlineData("\"operatorWebOrigin\":\"https://operator.test/shop\"", "operatorWebOrigin must be")]
    [InlineData("\"placeholderPicture\":\"https://operator.test/soon.png?v=2\"", null)]
    [InlineData("\"placeholderPicture\":\"soon.png\"", "placeholderPicture must be")]
    [InlineData("\"webHost\":\"https://ovra.test/app\"", "webHost must be")]
    public void The_file_is_complete_or_says_what_is_wrong(string settings, string? problem)
    {
        // The rows hold the inside of a JSON object. The text is searched for a part because it
        // may name several problems: nationalLiveHost alone is answered with groupLiveHost,
        // nationalLiveClientSecret and loginCheckPassword in one text. Names must match in case
        // too, so pinnedkey is told of pinnedKey.
        var told = Settings.Problem(Json.Read("{" + settings + "}"));

        if (problem == null)
            Assert.Null(told);
        else
            Assert.Contains(problem, told);
    }

    /// <summary>As a certificate holds it, with or without the marks that other programs print.</summary>
    [Fact]
    public void A_pinned_key_is_a_public_key()
    {
        using var rsa = RSA.Create(2048);
        using var curve = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        string? Problem(byte[] key) => Settings.Problem(Json.Object(("pinnedKey", Convert.ToHexStringLower(key))));

        // The bare RSA key is accepted. The same key wrapped with its algorithm
        // (SubjectPublicKeyInfo) and a hash of it are refused, so a pin in one of those common
        // forms is told at the start.
        Assert.Null(Problem(rsa.ExportRSAPublicKey()));
        Assert.NotNull(Problem(rsa.ExportSubjectPublicKeyInfo()));
        Assert.NotNull(Problem(SHA256.HashData(rsa.ExportRSAPublicKey())));

        // An ECDsa object has no direct export of the bare point, so it is taken from the public
        // key of a certificate request.
        var point = new CertificateRequest("CN=gateway.test", curve, HashAlgorithmName.SHA256).PublicKey.EncodedKeyValue.RawData;
        Assert.Null(Problem(point));
        // BitConverter prints upper-case pairs with dashes, here turned into colons. The setting
        // drops the marks and gives plain upper-case hex, which can be compared with a
        // certificate's key.
        var marked = new Settings(Json.Object(("pinnedKey", BitConverter.ToString(point).Replace('-', ':'))), Here);
        Assert.Equal(Convert.ToHexString(point), marked.PinnedKey);
    }

    static readonly Uri Here = new("http://127.0.0.1:1/");

    [Theory]
    [InlineData("ovra.test")]
    [InlineData("https://Ovra.test/")]
    public void A_host_of_links_may_be_given_as_an_address(string host)
    {
        var settings = new Settings(Json.Object(("webHost", host), ("appHost", "https://app.ovra.test")), Here);

        Assert.Equal("ovra.test", settings.WebHost);
        Assert.Equal("kuvo", Link.Read("https://ovra.test/deepLinks/kuvo", settings)?.Keyword);
        Assert.Equal("kuvo", Link.Read("https://app.ovra.test/kuvo", settings)?.Keyword);
    }

    /// <summary>Whoever follows it must not be told that a setting does not exist.</summary>
    [Fact]
    public void The_README_names_every_setting()
    {
        var readme = File.ReadAllText(Readme());
        // Cuts out the part between two fixed texts of the README. If one of them is changed
        // there, IndexOf gives -1 and the range throws.
        var tables = readme[
            readme.IndexOf("## Settings", StringComparison.Ordinal)..readme.IndexOf("| page | keys |", StringComparison.Ordinal)
        ];
        // A row starts with "| `". Split leaves an empty text before the first bar, so index 1 is
        // the first cell, which may hold several names with commas between them.
        var settings = tables
            .Split('\n')
            .Where(line => line.StartsWith("| `", StringComparison.Ordinal))
            .Select(line => line.Split('|')[1]);

        // Names in the README that are no settings. The next line looks the other way, for
        // settings that the README leaves out.
        Assert.Empty(settings.SelectMany(names => names.Split(',')).Select(name => name.Trim(' ', '`')).Except(Settings.Names));
        Assert.All(Settings.Names, name => Assert.Contains($"`{name}`", tables));
    }

    /// <summary>
    /// The compiler fills in the path of this source file, and the README lies three folders above
    /// its folder. The test therefore needs the source tree where it was built.
    /// </summary>
    static string Readme([CallerFilePath] string here = "") => Path.Combine(Path.GetDirectoryName(here)!, "../../../README.md");

    [Fact]
    public void What_holds_no_settings_is_told_too()
    {
        // No settings at all are accepted, as an empty object is, but a JSON value of another kind
        // is a problem.
        Assert.Null(Settings.Problem(Json.Missing));
        Assert.NotNull(Settings.Problem(Json.Read("[]")));
    }
}
