using System.Net;
using System.Net.Security;
using System.Net.Sockets;
using System.Security.Cryptography;
using System.Security.Cryptography.X509Certificates;
using System.Text;
using Microsoft.Extensions.Time.Testing;
using Ovra.Backend;
using Xunit;
using WebRequest = Ovra.Backend.WebRequest;

namespace Ovra.Tests.Backend;

public class TransportTests
{
    static readonly DateTimeOffset Now = DateTimeOffset.UtcNow;

    static X509Certificate2 Root(string name)
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        var request = new CertificateRequest($"CN={name}", key, HashAlgorithmName.SHA256);
        request.CertificateExtensions.Add(new X509BasicConstraintsExtension(true, false, 0, true));
        return request.CreateSelfSigned(Now.AddDays(-1), Now.AddDays(2));
    }

    static X509Certificate2 Server(X509Certificate2 root, string host, int until = 1)
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        var request = new CertificateRequest($"CN={host}", key, HashAlgorithmName.SHA256);
        var names = new SubjectAlternativeNameBuilder();
        names.AddDnsName(host);
        request.CertificateExtensions.Add(names.Build());
        using var certificate = request.Create(root, Now.AddHours(-20), Now.AddHours(until), RandomNumberGenerator.GetBytes(8));
        using var whole = certificate.CopyWithPrivateKey(key);
        return X509CertificateLoader.LoadPkcs12(whole.Export(X509ContentType.Pfx), null);
    }

    /// <summary>Asks a server that shows this certificate as "localhost".</summary>
    static async Task<WebReply> Ask(X509Certificate2 certificate, X509Certificate2 trusted, string pin = "")
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var serving = Task.Run(async () =>
        {
            using var client = await listener.AcceptTcpClientAsync();
            await using var stream = new SslStream(client.GetStream());
            try
            {
                await stream.AuthenticateAsServerAsync(certificate);
                await stream.ReadAtLeastAsync(new byte[4096], 1);
                await stream.WriteAsync(Encoding.ASCII.GetBytes("HTTP/1.1 200 OK\r\nContent-Length: 2\r\nConnection: close\r\n\r\n{}"));
            }
            catch (Exception e) when (e is IOException or System.Security.Authentication.AuthenticationException) { } // refused, as some tests want
        });
        var trust = new X509ChainPolicy { TrustMode = X509ChainTrustMode.CustomRootTrust, RevocationMode = X509RevocationMode.NoCheck };
        trust.CustomTrustStore.Add(trusted);
        var transport = new Transport(Transport.Network(new(pin), trust), TimeProvider.System, new DebugLog(t => t));
        var reply = await transport.Send(new WebRequest("GET", $"https://localhost:{((IPEndPoint)listener.LocalEndpoint).Port}/"));
        await serving;
        return reply;
    }

    [Fact]
    public async Task Only_a_valid_certificate_with_the_pinned_key_is_accepted()
    {
        using var root = Root("Ovra test root");
        using var stranger = Root("Somebody else");
        using var good = Server(root, "localhost");

        Assert.Equal(200, (await Ask(good, root)).Status);
        Assert.Equal(200, (await Ask(good, root, pin: good.GetPublicKeyString().ToLowerInvariant())).Status);

        Assert.True((await Ask(good, stranger)).TransportError, "an unknown root");
        Assert.True((await Ask(Server(root, "other.test"), root)).TransportError, "another host's certificate");
        Assert.True((await Ask(Server(root, "localhost", until: -1), root)).TransportError, "an expired certificate");
        Assert.True((await Ask(Server(root, "localhost"), root, pin: good.GetPublicKeyString())).TransportError, "another key than the pinned one");
        Assert.True((await Ask(good, stranger, pin: good.GetPublicKeyString())).TransportError, "the pinned key without a valid chain");
    }

    [Theory]
    [InlineData("pic/my photo.png", "/pic/my%20photo.png")]
    [InlineData("pic/v\u00ebr\u00eb.png?size=\u00e7", "/pic/v%C3%ABr%C3%AB.png?size=%C3%A7")]
    [InlineData("a.png\r\nX-Injected: yes", "/a.png%0D%0AX-Injected:%20yes")]
    [InlineData("a.png HTTP/1.1\r\nHost: x\r\n\r\nPOST /anything HTTP/1.1", "/a.png%20HTTP/1.1%0D%0AHost:%20x%0D%0A%0D%0APOST%20/anything%20HTTP/1.1")]
    public async Task An_address_from_afar_shapes_nothing_but_its_own_path(string written, string sent)
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var serving = Task.Run(async () =>
        {
            using var client = await listener.AcceptTcpClientAsync();
            var request = new byte[4096];
            var length = await client.GetStream().ReadAtLeastAsync(request, 1);
            await client.GetStream().WriteAsync("HTTP/1.1 200 OK\r\nContent-Length: 2\r\nConnection: close\r\n\r\n{}"u8.ToArray());
            return Encoding.Latin1.GetString(request, 0, length);
        });
        var transport = new Transport(Transport.Network(new("")), TimeProvider.System, new DebugLog(t => t));
        var host = $"http://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}/";

        Assert.True((await transport.Send(new WebRequest("GET", host + written))).TransportError, "sent unescaped");
        Assert.Equal(200, (await transport.Send(WebRequest.Fetch(host + written))).Status);

        var request = await serving;
        Assert.StartsWith($"GET {sent} HTTP/1.1\r\nHost: 127.0.0.1", request);
        Assert.DoesNotContain("\nX-Injected", request);
    }

    [Fact]
    public async Task Nothing_leaves_the_machine_without_TLS()
    {
        var transport = new Transport(new Answering(), TimeProvider.System, new DebugLog(t => t));

        Assert.True((await transport.Send(new WebRequest("GET", "http://gateway.test/x"))).TransportError);
        Assert.Equal(200, (await transport.Send(new WebRequest("GET", "http://127.0.0.1:1/x"))).Status);
        Assert.Equal(200, (await transport.Send(new WebRequest("GET", "https://gateway.test/x"))).Status);
    }

    [Fact]
    public async Task A_silent_server_is_a_transport_error_after_a_minute()
    {
        var time = new FakeTimeProvider();
        var server = new Answering { Silent = true };
        var reply = new Transport(server, time, new DebugLog(t => t)).Send(new WebRequest("GET", "https://gateway.test/x"));

        var givenUp = await server.Asked.Task;
        time.Advance(TimeSpan.FromSeconds(59));
        Assert.False(givenUp.IsCancellationRequested);
        time.Advance(TimeSpan.FromSeconds(1));
        Assert.True(givenUp.IsCancellationRequested);
        Assert.True((await reply).TransportError);
    }

    sealed class Answering : HttpMessageHandler
    {
        public bool Silent { get; init; }
        public TaskCompletionSource<CancellationToken> Asked { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancel)
        {
            Asked.TrySetResult(cancel);
            if (Silent) await Task.Delay(Timeout.Infinite, cancel);
            return new HttpResponseMessage(HttpStatusCode.OK) { Content = new StringContent("{}") };
        }
    }
}
