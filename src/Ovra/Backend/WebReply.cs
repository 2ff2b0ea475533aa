using System.Text;
using Ovra.Engine;

namespace Ovra.Backend;

/// <summary>What came back. Without a status the request failed on the way: no network, time-out or a refused certificate.</summary>
public sealed class WebReply
{
    /// <summary>The error code of an order that the credit does not reach for.</summary>
    public const string NoCredit = "211";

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

    /// <summary>
    /// A gateway has given up waiting for what lies behind it, which may have done all that it was asked. For an order that is as
    /// good as no answer.
    /// </summary>
    public bool GaveUpWaiting => Status is 408 or 502 or 504;
    public bool TokenExpired => Status == 401 && Body["error"] == "invalid_token";
}
