using Ovra.Engine;

namespace Ovra.Backend;

/// <summary>Sends requests. A request once sent runs to its end, whoever still waits for it.</summary>
public sealed class Transport(HttpMessageHandler handler, TimeProvider time, DebugLog log)
{
    readonly HttpMessageInvoker client = new(handler);

    /// <summary>Addresses go out exactly as they were built, percent signs and dots included.</summary>
    static readonly UriCreationOptions AsWritten = new() { DangerousDisablePathAndQueryCanonicalization = true };

    /// <summary>By the real clock, after the limit of a request has passed.</summary>
    static readonly TimeSpan Grace = TimeSpan.FromSeconds(1);

    /// <summary>How often a picture may have moved.</summary>
    const int Moves = 5;

    /// <summary>
    /// This machine may be asked, also without TLS: the operator runs on it. Otherwise an address that another customer has written
    /// could reach any service here.
    /// </summary>
    public bool AsksThisMachine { get; init; } = true;

    /// <param name="cancel">For what nobody needs to its end, such as a picture that was scrolled past.</param>
    public Task<WebReply> Send(WebRequest request, CancellationToken cancel = default) =>
        Task.Run(async () =>
        {
            using var end = CancellationTokenSource.CreateLinkedTokenSource(cancel);
            WebReply reply;
            try
            {
                // Counting from before it is asked: whoever hears the question may be sure that the time is running.
                var limit = Task.Delay(request.TimeOut, time, end.Token);
                var answer = Ask(request, end.Token);
                await Task.WhenAny(answer, limit);
                // The device may have stood still meanwhile, asleep for instance: an answer that lies ready still counts.
                if (!answer.IsCompleted && !cancel.IsCancellationRequested)
                    await Task.WhenAny(answer, Task.Delay(Grace, CancellationToken.None));
                if (!answer.IsCompleted)
                    await end.CancelAsync();
                reply = await answer;
            }
            catch (Exception e) when (e is OperationCanceledException || IsFailure(e))
            {
                reply =
                    cancel.IsCancellationRequested ? WebReply.Failed("no longer wanted")
                    : e is OperationCanceledException ? WebReply.Failed("no answer in time")
                    : WebReply.Failed(e.GetBaseException().Message, NeverLeft(e));
            }
            finally
            {
                await end.CancelAsync();
            }
            var outcome = reply.TransportError ? reply.Failure : reply.Status.ToString();
            var isTold = log.IsDetailed && !request.HidesReply && !request.FollowsRedirects;
            log.Write(
                "Transport",
                $"{request.Step} {request.Verb} {request.Address.Split('?')[0]}: {outcome}".TrimStart(),
                isTold ? reply.Text : ""
            );
            return reply;
        });

    /// <summary>There was no connection that could have carried it.</summary>
    static bool NeverLeft(Exception e) =>
        e
            is HttpRequestException
            {
                HttpRequestError: HttpRequestError.NameResolutionError
                    or HttpRequestError.ConnectionError
                    or HttpRequestError.SecureConnectionError
                    or HttpRequestError.ProxyTunnelError
            };

    /// <summary>What comes from the network: no connection, a refused certificate, an answer that breaks off or was packed wrongly.</summary>
    static bool IsFailure(Exception e) =>
        e is HttpRequestException or IOException or InvalidDataException or InvalidOperationException or FormatException;

    async Task<WebReply> Ask(WebRequest request, CancellationToken end)
    {
        var address = request.Address;
        for (var moves = 0; ; moves++)
        {
            if (WhyNot(address, out var place) is { } reason)
                return WebReply.Failed(reason, wasNotSent: true);
            using var response = await Answer(request, place!, end);
            var mayMove = request.FollowsRedirects && moves < Moves;
            var isMoved = (int)response.StatusCode is >= 300 and < 400;
            if (mayMove && isMoved && response.Headers.Location is { } next)
            {
                address = new Uri(new Uri(address), next).GetLeftPart(UriPartial.Query);
                // What was asked over TLS is not looked for without it, on this machine for instance.
                var leavesTls = place!.Scheme == "https" && !address.StartsWith("https:", StringComparison.Ordinal);
                if (leavesTls)
                    return WebReply.Failed("moved away from TLS");
                continue;
            }
            var bytes = await Read(request, response, end);
            return new WebReply
            {
                Status = (int)response.StatusCode,
                Bytes = bytes,
                Body = response.Content.Headers.ContentType?.MediaType?.StartsWith("image/") == true ? Json.Missing : Json.Read(bytes),
                Headers =
                [
                    .. response
                        .Headers.Concat(response.Content.Headers)
                        .Select(h => KeyValuePair.Create(h.Key, string.Join(", ", h.Value))),
                ],
            };
        }
    }

    static async Task<byte[]> Read(WebRequest request, HttpResponseMessage response, CancellationToken end)
    {
        try
        {
            await response.Content.LoadIntoBufferAsync(request.Largest, end);
            return await response.Content.ReadAsByteArrayAsync(end);
        }
        // Its first line has said that the order is done. Whether anything of the rest was needed, whoever ordered knows.
        catch (Exception e) when (request.IsOrder && response.IsSuccessStatusCode && IsFailure(e))
        {
            return [];
        }
    }

    /// <summary>What keeps an address from being asked.</summary>
    string? WhyNot(string text, out Uri? address)
    {
        address = null;
        // Anything but visible ASCII could end the request's first line and begin something else.
        if (text.Any(sign => sign is <= ' ' or > '~'))
            return "an address that is not escaped";
        if (!Uri.TryCreate(text, AsWritten, out address) || address.Scheme is not ("http" or "https"))
            return "no web address";
        if (address.IsLoopback)
            return AsksThisMachine ? null : "an address on this machine";
        return address.Scheme == "https" ? null : "not over TLS";
    }

    async Task<HttpResponseMessage> Answer(WebRequest request, Uri address, CancellationToken end)
    {
        using var message = Message(request, address);
        try
        {
            return await client.SendAsync(message, end);
        }
        // The server has just closed the connection that was kept for the next question. Nothing but a question may be asked twice.
        catch (HttpRequestException e) when (e.InnerException is IOException && request is { Verb: "GET", IsOrder: false })
        {
            using var again = Message(request, address);
            return await client.SendAsync(again, end);
        }
    }

    static HttpRequestMessage Message(WebRequest request, Uri address)
    {
        var message = new HttpRequestMessage(new HttpMethod(request.Verb), address);
        if (request.Certificate is { PUB_KEY: var key })
            message.Options.Set(Network.PinnedKey, key);
        // A content object also where there is no body: only it can carry a content type, and what has none .NET sends up to four times.
        var type = request.BodyType ?? (request.Headers.Has("Content-Type") ? request.Headers["Content-Type"] : null);
        if (request.Body.Length > 0 || type != null || request.IsOrder)
            message.Content = new ByteArrayContent(request.Body);
        if (type != null)
            message.Content!.Headers.TryAddWithoutValidation("Content-Type", type);
        foreach (var (name, value) in request.Headers)
        {
            if (name.Equals("Content-Type", StringComparison.OrdinalIgnoreCase))
                continue;
            if (name.Equals("host", StringComparison.OrdinalIgnoreCase))
                message.Headers.Host = value;
            else
                message.Headers.TryAddWithoutValidation(name, value);
        }
        return message;
    }
}
