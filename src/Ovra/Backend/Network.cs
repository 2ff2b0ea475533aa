using System.Collections.Concurrent;
using System.Net;
using System.Net.NetworkInformation;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Authentication;
using System.Security.Cryptography.X509Certificates;

namespace Ovra.Backend;

/// <summary>The network as the operating system has it, also after the phone has changed from one to another.</summary>
public sealed class Network : HttpMessageHandler
{
    internal static readonly HttpRequestOptionsKey<string> PinnedKey = new(nameof(PinnedKey));
    static readonly HttpRequestOptionsKey<bool> HasBegun = new(nameof(HasBegun));

    /// <summary>So long an address may keep silent before the next one of its host is tried as well.</summary>
    static readonly TimeSpan Moment = TimeSpan.FromMilliseconds(250);

    /// <summary>A connection is checked once, when it is made. So the requests that want a certain key have connections of their own.</summary>
    ConcurrentDictionary<string, HttpMessageInvoker> connections = new();
    readonly X509ChainPolicy? trust;

    /// <param name="trust">Other roots than those of the system.</param>
    public Network(X509ChainPolicy? trust = null)
    {
        this.trust = trust;
        try
        {
            NetworkChange.NetworkAddressChanged += (_, _) => LeaveConnections();
        }
        // The system does not tell: connections that rest are given up soon in any case.
        catch (NetworkInformationException) { }
    }

    /// <summary>The phone has another address, so nothing comes through the old connections any more. They end by themselves: one may just carry an order.</summary>
    internal void LeaveConnections() => connections = new();

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancel)
    {
        var pinned = request.Options.TryGetValue(PinnedKey, out var key) ? key : "";
        try
        {
            return await connections.GetOrAdd(pinned, _ => new(Checking(new(pinned)))).SendAsync(request, cancel);
        }
        // There was never a connection to carry it, be it only that its time ran out before.
        catch (Exception e) when (e is HttpRequestException or OperationCanceledException && !request.Options.TryGetValue(HasBegun, out _))
        {
            var reason = e is OperationCanceledException ? "no connection in time" : e.Message;
            throw new HttpRequestException(HttpRequestError.ConnectionError, reason, e.InnerException);
        }
    }

    SocketsHttpHandler Checking(AcceptAllCertificatesSignedWithASpecificKeyPublicKey check) =>
        new()
        {
            UseCookies = false,
            // A redirect would take the body along, to whatever host it names.
            AllowAutoRedirect = false,
            AutomaticDecompression = DecompressionMethods.All,
            PooledConnectionIdleTimeout = TimeSpan.FromSeconds(20),
            ConnectCallback = Connect,
            // Asked for each header of a request, the first thing that a connection carries of it.
            RequestHeaderEncodingSelector = (_, request) =>
            {
                request.Options.Set(HasBegun, true);
                return null;
            },
            SslOptions = new SslClientAuthenticationOptions
            {
                CertificateChainPolicy = trust,
#pragma warning disable CA5359 // It refuses by exceptions: only so do the reasons reach the log.
                RemoteCertificateValidationCallback = (_, certificate, _, errors) =>
                {
                    if (errors != SslPolicyErrors.None || certificate is not X509Certificate2 given)
                        throw new AuthenticationException($"the certificate is refused: {errors}");
                    // Byte by byte: the log would take some of its figures for a phone number.
                    if (!check.ValidateCertificate(given.RawData))
                        throw new AuthenticationException(
                            "the server shows another key than the pinned one: "
                                + BitConverter.ToString(given.GetPublicKey()).Replace('-', ':')
                        );
                    return true;
                },
#pragma warning restore CA5359
            },
        };

    /// <summary>To the host, or to the proxy on the way: whichever of its addresses answers first.</summary>
    internal static async ValueTask<Stream> Connect(SocketsHttpConnectionContext context, CancellationToken cancel) =>
        await Connect(await Dns.GetHostAddressesAsync(context.DnsEndPoint.Host, cancel), context.DnsEndPoint.Port, cancel);

    internal static async Task<Stream> Connect(IPAddress[] host, int port, CancellationToken cancel)
    {
        var addresses = new Queue<IPAddress>(host);
        using var end = CancellationTokenSource.CreateLinkedTokenSource(cancel);
        var attempts = new List<Task<Socket>>();
        Exception? failure = null;
        try
        {
            while (addresses.Count + attempts.Count > 0)
            {
                if (addresses.TryDequeue(out var address))
                    attempts.Add(Connect(address, port, end.Token));
                var ended = Task.WhenAny(attempts);
                if (addresses.Count > 0 && await Task.WhenAny(ended, Task.Delay(Moment, cancel)) != ended)
                    continue;
                var attempt = await ended;
                attempts.Remove(attempt);
                if (attempt.IsCompletedSuccessfully)
                    return new NetworkStream(await attempt, ownsSocket: true);
                failure = attempt.Exception?.InnerException;
            }
        }
        finally
        {
            await end.CancelAsync();
            foreach (var attempt in attempts)
                _ = Drop(attempt);
        }
        cancel.ThrowIfCancellationRequested();
        throw failure ?? new SocketException((int)SocketError.HostNotFound);
    }

    static async Task<Socket> Connect(IPAddress address, int port, CancellationToken cancel)
    {
        var socket = new Socket(address.AddressFamily, SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            await socket.ConnectAsync(address, port, cancel);
            return socket;
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }

    /// <summary>It may have got through just when another one did.</summary>
    static async Task Drop(Task<Socket> attempt)
    {
        await ((Task)attempt).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
        if (attempt.IsCompletedSuccessfully)
            (await attempt).Dispose();
    }
}
