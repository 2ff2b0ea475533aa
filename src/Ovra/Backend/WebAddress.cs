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
            var end = answer.RequestMessage?.RequestUri;
            // A proxy is asked for any address, and its refusal is an answer too.
            var isWeb = end?.Scheme is "http" or "https";
            return isWeb && (int)answer.StatusCode is < 300 or >= 400 ? end : null;
        }
        catch (Exception e) when (e is HttpRequestException or OperationCanceledException or FormatException)
        {
            return null;
        }
    }
}
