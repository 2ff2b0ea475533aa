using System.Text;
using Ovra.Engine;

namespace Ovra.Backend;

/// <summary>What came back. Without a status the request failed on the way: no network, time-out or a refused certificate.</summary>
public sealed class WebReply
{
    /// <summary>The error code of an order that the credit does not reach for.</summary>
    public const string NoCredit = "211";

    /// <summary>With these codes a backend refuses an order, whatever the status beside them.</summary>
    static readonly HashSet<string> Refusals = [NoCredit, "213", "402", "432", "434"];

    public static WebReply Failed(string why, bool wasNotSent = false) => new() { Failure = why, WasNotSent = wasNotSent };

    public int Status { get; init; }
    public string Failure { get; init; } = "";

    /// <summary>It never left the device: no backend can have acted on it.</summary>
    public bool WasNotSent { get; init; }
    public bool TransportError => Status == 0;

    /// <summary>Done: 201 says that what was asked for exists now.</summary>
    public bool IsSuccess => Status is 200 or 201;
    public HeaderTable Headers { get; init; } = [];
    public byte[] Bytes { get; init; } = [];
    public string Text => field ??= Encoding.UTF8.GetString(Bytes);

    /// <summary>The body as JSON, <see cref="Json.Missing"/> when it is none.</summary>
    public Json Body { get; init; } = Json.Missing;

    public string Message => Body["message"];

    /// <summary>The backend's error code, compared as text.</summary>
    public string ErrorCode => Body["errorCode"][0]["value"];

    /// <summary>The backend has understood and says no. Unlike a fault of its own, a time-out or a rush, that does not pass by asking again.</summary>
    public bool IsFinal => Status is >= 400 and < 500 and not (401 or 408 or 429);

    /// <summary>An order has been carried out, whichever success the status tells of.</summary>
    public bool IsDone => Status is >= 200 and < 300 && !IsRefusal && !IsWebPage;

    /// <summary>
    /// An order has been refused. Any other failure comes from a gateway that gave up waiting, or from a backend that broke down on
    /// the way: it may have done all that it was asked.
    /// </summary>
    public bool IsRefusal => Status is >= 400 and < 500 and not 408 || Refusals.Contains(ErrorCode);

    /// <summary>Somebody on the way has put a page in place of the backend's answer, about maintenance for instance.</summary>
    bool IsWebPage =>
        Headers["Content-Type"].StartsWith("text/html", StringComparison.OrdinalIgnoreCase)
        || Text.TrimStart('\uFEFF', ' ', '\r', '\n', '\t') is var text
            && (
                text.StartsWith("<!doctype", StringComparison.OrdinalIgnoreCase)
                || text.StartsWith("<html", StringComparison.OrdinalIgnoreCase)
            );

    public bool TokenExpired => Status == 401 && Body["error"] == "invalid_token";
}
