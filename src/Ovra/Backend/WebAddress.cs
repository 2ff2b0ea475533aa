namespace Ovra.Backend;

/// <summary>For players that follow an address wherever it leads, to a file of this machine too: here the way is gone ahead of them.</summary>
public static class WebAddress
{
    // It leaves neither the web nor, once there, TLS.
    static readonly HttpClient Web = new(
        new SocketsHttpHandler { ConnectCallback = Network.Connect, PooledConnectionLifetime = TimeSpan.Zero }
    )
    {
        Timeout = TimeSpan.FromSeconds(10),
    };

    /// <summary>Where a web address ends up; null when it leads nowhere or out of the web. Waits for the answer.</summary>
    public static Uri? Follow(Uri address)
    {
        using var question = new HttpRequestMessage(HttpMethod.Get, address);
        // The beginning is enough to tell.
        question.Headers.Range = new(0, 0);
        try
        {
            using var answer = Web.Send(question, HttpCompletionOption.ResponseHeadersRead);
            return (int)answer.StatusCode is >= 300 and < 400 ? null : answer.RequestMessage?.RequestUri;
        }
        catch (Exception e) when (e is HttpRequestException or OperationCanceledException or FormatException)
        {
            return null;
        }
    }
}
