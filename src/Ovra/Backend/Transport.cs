using System.Net.Http.Headers;
using System.Net.Security;
using System.Security.Cryptography.X509Certificates;
using Ovra.Engine;

namespace Ovra.Backend;

/// <summary>Sends requests. A request once sent runs to its end, whoever still waits for it.</summary>
public sealed class Transport(HttpMessageHandler handler, TimeProvider time, DebugLog log)
{
    readonly HttpMessageInvoker client = new(handler);

    /// <summary>Addresses go out exactly as they were built, percent signs and dots included.</summary>
    static readonly UriCreationOptions AsWritten = new() { DangerousDisablePathAndQueryCanonicalization = true };

    /// <summary>The network as the operating system has it, with the certificate check on every connection.</summary>
    /// <param name="trust">Other roots than those of the system.</param>
    public static HttpMessageHandler Network(AcceptAllCertificatesSignedWithASpecificKeyPublicKey check, X509ChainPolicy? trust = null) => new SocketsHttpHandler
    {
        UseCookies = false,
        AllowAutoRedirect = true,
        AutomaticDecompression = System.Net.DecompressionMethods.All,
        PooledConnectionIdleTimeout = TimeSpan.FromMinutes(1),
        SslOptions = new SslClientAuthenticationOptions
        {
            CertificateChainPolicy = trust,
            RemoteCertificateValidationCallback = (_, certificate, _, errors) =>
                errors == SslPolicyErrors.None && certificate is X509Certificate2 given && check.ValidateCertificate(given.RawData),
        },
    };

    /// <param name="cancel">For what nobody needs to its end, such as a picture that was scrolled past.</param>
    public Task<WebReply> Send(WebRequest request, CancellationToken cancel = default) => Task.Run(async () =>
    {
        // Anything but visible ASCII could end the request's first line and begin something else.
        if (request.Address.Any(sign => sign is <= ' ' or > '~')) return WebReply.Failed("an address that is not escaped");
        if (!Uri.TryCreate(request.Address, AsWritten, out var address)) return WebReply.Failed("no address");
        if (address.Scheme != Uri.UriSchemeHttps && !address.IsLoopback) return WebReply.Failed("not over TLS");
        using var limit = new CancellationTokenSource(request.TimeOut, time);
        using var end = CancellationTokenSource.CreateLinkedTokenSource(limit.Token, cancel);
        try
        {
            using var message = Message(request, address);
            using var response = await client.SendAsync(message, end.Token);
            var bytes = await response.Content.ReadAsByteArrayAsync(end.Token);
            var reply = new WebReply
            {
                Status = (int)response.StatusCode,
                Bytes = bytes,
                Body = response.Content.Headers.ContentType?.MediaType?.StartsWith("image/") == true ? Json.Missing : Json.Read(bytes),
                Headers = [.. response.Headers.Concat(response.Content.Headers).Select(h => KeyValuePair.Create(h.Key, string.Join(", ", h.Value)))],
            };
            log.Write("Transport", $"{request.Verb} {address.AbsolutePath}: {reply.Status}");
            return reply;
        }
        catch (Exception e) when (e is HttpRequestException or OperationCanceledException or IOException or FormatException)
        {
            log.Write("Transport", $"{request.Verb} {address.AbsolutePath}: {e.GetType().Name}");
            return WebReply.Failed(e.Message);
        }
    });

    static HttpRequestMessage Message(WebRequest request, Uri address)
    {
        var message = new HttpRequestMessage(new HttpMethod(request.Verb), address);
        // A content object also where there is no body: only it can carry a content type.
        var type = request.BodyType ?? (request.Headers.Has("Content-Type") ? request.Headers["Content-Type"] : null);
        if (request.Body.Length > 0 || type != null) message.Content = new ByteArrayContent(request.Body);
        if (type != null) message.Content!.Headers.TryAddWithoutValidation("Content-Type", type);
        foreach (var (name, value) in request.Headers)
        {
            if (name.Equals("Content-Type", StringComparison.OrdinalIgnoreCase)) continue;
            if (name.Equals("host", StringComparison.OrdinalIgnoreCase)) message.Headers.Host = value;
            else message.Headers.TryAddWithoutValidation(name, value);
        }
        return message;
    }
}
