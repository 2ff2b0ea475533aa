using System.Text;
using Ovra.Engine;

namespace Ovra.Backend;

/// <summary>What came back. Without a status the request failed on the way: no network, time-out or a refused certificate.</summary>
public sealed class WebReply
{
    public static WebReply Failed(string why) => new() { Failure = why };

    public int Status { get; init; }
    public string Failure { get; init; } = "";
    public bool TransportError => Status == 0;
    public HeaderTable Headers { get; init; } = [];
    public byte[] Bytes { get; init; } = [];
    public string Text => field ??= Encoding.UTF8.GetString(Bytes);

    /// <summary>The body as JSON, <see cref="Json.Missing"/> when it is none.</summary>
    public Json Body { get; init; } = Json.Missing;

    public string Message => Body["message"];
    /// <summary>The backend's error code, compared as text.</summary>
    public string ErrorCode => Body["errorCode"][0]["value"];
    public bool TokenExpired => Status == 401 && Body["error"] == "invalid_token";
}
