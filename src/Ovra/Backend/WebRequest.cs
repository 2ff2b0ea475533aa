using System.Text;

namespace Ovra.Backend;

/// <summary>A request ready to be sent: nothing has left the device yet.</summary>
public sealed class WebRequest(string verb, string address)
{
    /// <summary>
    /// Reads an address that somebody else wrote: a document, a reply, another customer. It is escaped as a browser would,
    /// and what is no web address leads nowhere.
    /// </summary>
    public static WebRequest Fetch(string address, TimeSpan? timeOut = null)
    {
        var isWeb = Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme is ("http" or "https");
        return new("GET", isWeb ? uri!.GetLeftPart(UriPartial.Query) : "")
        {
            TimeOut = timeOut ?? Patience,
            FollowsRedirects = true,
            Largest = Most,
        };
    }

    /// <summary>Somebody else decides how large the answer to such a request is. No picture of a listing needs as much.</summary>
    const long Most = 20_000_000;

    /// <summary>How long an answer may take.</summary>
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(HttpCollections.webRequestTimeout);

    /// <summary>Bytes that get away in a second where there is hardly a signal.</summary>
    const int SlowestLine = 16_000;

    public string Verb => verb;

    /// <summary>The address exactly as it goes out.</summary>
    public string Address => address;
    public HeaderTable Headers { get; } = [];
    public byte[] Body
    {
        get => field ??= MakeBody?.Invoke() ?? [];
        init;
    }

    /// <summary>For a body that takes time to make: made when the request is sent.</summary>
    public Func<byte[]>? MakeBody { get; init; }

    /// <summary>It carries pictures, which may take minutes on a slow line: nobody has to stay for it.</summary>
    public bool IsUpload => MakeBody != null;

    /// <summary>The body as error reports tell it: text as sent, files by name, type and size.</summary>
    public string BodyText
    {
        get => field ?? Encoding.UTF8.GetString(Body);
        init;
    }

    /// <summary>Set for forms and uploads, whose content type belongs to the body and not to the request.</summary>
    public string? BodyType { get; init; }

    /// <summary>Counts from when the body is there, and leaves a slow line the time to send it.</summary>
    public TimeSpan TimeOut
    {
        get => field + TimeSpan.FromSeconds(Body.Length / SlowestLine);
        init;
    } = Patience;

    /// <summary>The second half of the certificate check. Without one any valid certificate will do.</summary>
    public AcceptAllCertificatesSignedWithASpecificKeyPublicKey? Certificate { get; init; }

    /// <summary>
    /// It orders something, whatever its verb: it is never repeated on its way, and an answer whose beginning says that it is done
    /// counts also when the rest of it gets lost.
    /// </summary>
    public bool IsOrder { get; set; }

    /// <summary>Whether an answer may send it on to another address. A request that carries anything of the customer's stays where it was sent.</summary>
    public bool FollowsRedirects { get; private init; }

    /// <summary>Bytes of an answer, unpacked, beyond which it is given up.</summary>
    public long Largest { get; private init; } = int.MaxValue;

    /// <summary>The step that asks and whether its answer stays out of the debug log.</summary>
    public string Step { get; set; } = "";
    public bool HidesReply { get; set; }
}

/// <summary>Headers by name without regard to case; the spelling set last is sent.</summary>
public sealed class HeaderTable : List<KeyValuePair<string, string>>
{
    public string this[string name]
    {
        get => this.FirstOrDefault(h => h.Key.Equals(name, StringComparison.OrdinalIgnoreCase)).Value ?? "";
        set
        {
            RemoveAll(h => h.Key.Equals(name, StringComparison.OrdinalIgnoreCase));
            Add(new(name, Legal(value)));
        }
    }

    /// <summary>A header carries visible ASCII on one line; everything else is percent-encoded.</summary>
    static string Legal(string value) =>
        value.All(c => c is >= ' ' and <= '~' or '\t')
            ? value
            : string.Concat(
                value.EnumerateRunes().Select(r => r.Value is >= ' ' and <= '~' ? r.ToString() : Uri.EscapeDataString(r.ToString()))
            );

    public bool Has(string name) => Exists(h => h.Key.Equals(name, StringComparison.OrdinalIgnoreCase));
}
