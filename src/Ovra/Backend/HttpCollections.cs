using Avalonia.Media.Imaging;
using Ovra.Engine;
using Ovra.Platform;
using Ovra.Values;

namespace Ovra.Backend;

/// <summary>What a request factory draws on.</summary>
/// <param name="ReadText">Value and second text of a page's item in the Configuration document.</param>
public sealed record HttpSources(
    PreferenceStore Store,
    Settings Settings,
    TimeProvider Time,
    DebugLog Log,
    string OsType,
    string AppVersion,
    Func<string, string, (string Value, string Text)> ReadText
)
{
    /// <summary>The label of the step that asks, for the debug log.</summary>
    public Func<string> RunningStep { get; init; } = () => "";
}

/// <summary>
/// Makes every request that the app sends, one operation each. A factory holds the session as it was when the factory was
/// made, so callers take a new one for each request.
/// </summary>
public sealed partial class HttpCollections
{
    readonly HttpSources from;

    public readonly string korAccessToken,
        eu2Token,
        selectedLanguage,
        msisdn,
        osType,
        appVersion,
        urbanAirshipChannelID,
        time;

    /// <summary>Seconds that an answer may take.</summary>
    public const int webRequestTimeout = 60;
    public readonly EnviromentCredentials Eu2LiveEnviroment,
        Eu2DevEnviroment,
        Eu2WorkingEnviroment;
    public readonly EnviromentCredentials ApiKNZTLiveEnviroment,
        ApiKNZTDevEnviroment,
        ApiKNZTWorkingEnviroment;
    public readonly List<string> optionsList = [.. Enumerable.Repeat("96881B7D56DXXXEE05357BEE9C36B33", 4)];
    public readonly List<string> optionsListStatus = [.. Enumerable.Repeat("inactive", 4)];

    public HttpCollections(HttpSources from)
    {
        this.from = from;
        var store = from.Store;
        var settings = from.Settings;
        korAccessToken = store.Text(Cons.loggedInUserKorAccessToken);
        eu2Token = store.Text(Cons.loggedInUserEu2Token);
        selectedLanguage = store.Text(Cons.selectedLanguage);
        msisdn = store.Text(Cons.authUserMsisdn);
        urbanAirshipChannelID = store.Text(Cons.urbanAirshipChannelId);
        osType = from.OsType;
        appVersion = from.AppVersion;
        time = Days.Stamp(from.Time);

        Eu2LiveEnviroment = new(settings.GroupLiveHost, settings.GroupLiveClientId, settings.GroupLiveClientSecret, eu2Token);
        Eu2DevEnviroment = new(settings.GroupStagingHost, settings.GroupStagingClientId, settings.GroupStagingClientSecret, eu2Token);
        ApiKNZTLiveEnviroment = new(
            settings.NationalLiveHost,
            settings.NationalLiveClientId,
            settings.NationalLiveClientSecret,
            korAccessToken
        );
        ApiKNZTDevEnviroment = new(
            settings.NationalSandboxHost,
            settings.NationalSandboxWord,
            settings.NationalSandboxWord,
            korAccessToken
        );
        Eu2WorkingEnviroment = settings.GroupEnvironment == "staging" ? Eu2DevEnviroment : Eu2LiveEnviroment;
        ApiKNZTWorkingEnviroment = settings.NationalEnvironment == "sandbox" ? ApiKNZTDevEnviroment : ApiKNZTLiveEnviroment;
    }

    // ---- the recipe of every builder

    /// <summary>The four headers that end nearly every request; a builder names those it leaves out.</summary>
    [Flags]
    enum Tail
    {
        None = 0,
        Language = 1,
        ContentType = 2,
        Os = 4,
        Version = 8,
        Standard = 15,
    }

    WebRequest Get(EnviromentCredentials host, Address address, Headers headers, Tail tail = Tail.Standard) =>
        Request("GET", host, address, headers, null, tail);

    WebRequest Post(EnviromentCredentials host, Address address, Headers headers, Json? body, Tail tail = Tail.Standard) =>
        Request("POST", host, address, headers, body, tail);

    WebRequest Put(EnviromentCredentials host, Address address, Headers headers, Json? body, Tail tail = Tail.Standard) =>
        Request("PUT", host, address, headers, body, tail);

    WebRequest Patch(EnviromentCredentials host, Address address, Headers headers, Json? body, Tail tail = Tail.Standard) =>
        Request("PATCH", host, address, headers, body, tail);

    /// <summary>A request to a gateway, with the token of its environment unless the headers say otherwise.</summary>
    WebRequest Request(string verb, EnviromentCredentials host, Address address, Headers headers, Json? body, Tail tail) =>
        Request(
            verb,
            host.hostName,
            address,
            headers.Has("Authorization") ? headers : headers.With("Authorization", "Bearer " + host.client_token),
            body?.Write(),
            tail
        );

    /// <summary>A request to any host, with exactly the given body text.</summary>
    WebRequest Request(string verb, string host, Address address, Headers headers, string? body, Tail tail) =>
        Finish(
            new WebRequest(verb, host + address)
            {
                Body = body == null ? [] : System.Text.Encoding.UTF8.GetBytes(body),
                Certificate = Check,
            },
            headers,
            tail
        );

    /// <summary>Fields as a web form sends them.</summary>
    WebRequest Form(string host, Address address, Headers headers, Tail tail, params ReadOnlySpan<(string Name, string Value)> fields)
    {
        var pairs = new List<string>();
        foreach (var (name, value) in fields)
            pairs.Add(Uri.EscapeDataString(name) + "=" + Uri.EscapeDataString(value));
        return Finish(
            new WebRequest("POST", host + address)
            {
                Body = System.Text.Encoding.UTF8.GetBytes(string.Join('&', pairs)),
                BodyType = "application/x-www-form-urlencoded",
                Certificate = Check,
            },
            headers,
            tail
        );
    }

    /// <summary>Pictures and fields as an upload sends them.</summary>
    WebRequest Upload(
        string host,
        Address address,
        Headers headers,
        Tail tail,
        IReadOnlyList<Bitmap> pictures,
        ImageType type,
        params (string Name, string Value)[] fields
    )
    {
        if (!Enum.IsDefined(type))
            throw new ArgumentOutOfRangeException(nameof(type));
        var copies = pictures.Select(GetTextureCopy).ToList();
        return Finish(new WebRequest("POST", host + address) { Certificate = Check }.WithUpload(copies, type, fields), headers, tail);
    }

    WebRequest Finish(WebRequest request, Headers headers, Tail tail)
    {
        request.Headers.AddRange(headers.All);
        if (tail.HasFlag(Tail.Language))
            request.Headers["Accept-Language"] = selectedLanguage;
        if (tail.HasFlag(Tail.ContentType) && !request.Headers.Has("Content-Type"))
            request.Headers["Content-Type"] = "application/json";
        if (tail.HasFlag(Tail.Os))
            request.Headers["X-Application-OS"] = osType;
        if (tail.HasFlag(Tail.Version) && !request.Headers.Has("X-Application-Version"))
            request.Headers["X-Application-Version"] = appVersion;
        return Log(request);
    }

    AcceptAllCertificatesSignedWithASpecificKeyPublicKey Check => new(from.Settings.PinnedKey);

    /// <summary>A POST with headers given one by one.</summary>
    public WebRequest StandardPOSTRequest(string url, string JSONBody, IEnumerable<KeyValuePair<string, string>> headers)
    {
        var request = new WebRequest("POST", url) { Body = System.Text.Encoding.UTF8.GetBytes(JSONBody), Certificate = Check };
        foreach (var (name, value) in headers)
            request.Headers[name] = value;
        from.Log.Write(
            nameof(StandardPOSTRequest),
            url + string.Concat(request.Headers.Where(h => h.Key != "Authorization").Select(h => $"\n{h.Key}: {h.Value}"))
        );
        return Log(request);
    }

    WebRequest Log(WebRequest request)
    {
        if (from.Log.IsDetailed)
            request.Step = from.RunningStep();
        from.Log.Write(nameof(HttpCollections), $"{request.Step} {request.Verb} {request.Address.Split('?')[0]}".TrimStart());
        return request;
    }

    /// <summary>For what the debug log must not tell: a login's state, who a customer is, what pays, or all texts of the app.</summary>
    static WebRequest Quietly(WebRequest request)
    {
        request.HidesReply = true;
        return request;
    }

    /// <summary>A picture of its own with the same pixels, which stays readable when the source has gone.</summary>
    public static Bitmap GetTextureCopy(Bitmap source)
    {
        var copy = new WriteableBitmap(
            source.PixelSize,
            source.Dpi,
            Avalonia.Platform.PixelFormat.Rgba8888,
            Avalonia.Platform.AlphaFormat.Unpremul
        );
        using var pixels = copy.Lock();
        source.CopyPixels(pixels);
        return copy;
    }

    // ---- routing headers

    /// <summary>A request's own headers. Written by the style helpers below, in the order system, operator, country.</summary>
    readonly struct Headers(params HeaderTable table)
    {
        public HeaderTable All => table;

        public bool Has(string name) => table.Has(name);

        public Headers With(string name, string value)
        {
            table[name] = value;
            return this;
        }
    }

    static Headers None => new([]);

    static Headers X(string system, string @operator, string? country = null)
    {
        var headers = None.With("X-Source-System", system).With("X-Source-Operator", @operator);
        return country == null ? headers : headers.With("X-Source-CountryCode", country);
    }

    static Headers XLower(string system, string @operator) => None.With("x-source-system", system).With("x-source-operator", @operator);

    static Headers Kn(string source, string @operator, string? country = "al")
    {
        var headers = None.With("kn-source", source).With("kn-operator", @operator);
        return country == null ? headers : headers.With("kn-country-code", country);
    }

    static Headers Bearer(string token) => None.With("Authorization", "Bearer " + token);
}

/// <summary>How an uploaded picture is encoded.</summary>
public enum ImageType
{
    PNG,
    JPG,
}
