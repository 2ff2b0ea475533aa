/*
 * Checks what Transport and Network let out and what they make of the answers: certificates and
 * pins, addresses, redirects, resends, time limits and connections. Tests about the wire run
 * against sockets on this machine, mostly through Host, which plays back a list of answers and
 * records what it was asked. Tests about rules and time put Answering in place of the network,
 * often with a FakeTimeProvider that moves when the test says so. A failure comes back as a
 * WebReply with TransportError, not as an exception, so the tests await Send and look at the
 * reply.
 */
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
    /// <summary>
    /// One moment for all certificates, so that their times fit together: a server's certificate
    /// must lie within the life of its root, which runs from a day ago to two days ahead.
    /// </summary>
    static readonly DateTimeOffset Now = DateTimeOffset.UtcNow;

    static X509Certificate2 Root(string name)
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        var request = new CertificateRequest($"CN={name}", key, HashAlgorithmName.SHA256);
        // Marks the certificate as an authority, which it must be to issue others.
        request.CertificateExtensions.Add(new X509BasicConstraintsExtension(true, false, 0, true));
        return request.CreateSelfSigned(Now.AddDays(-1), Now.AddDays(2));
    }

    /// <summary>
    /// The last parameter counts hours from now: 1 is still valid, -1 ran out an hour ago. Both
    /// began 20 hours ago, so the expired one was valid for 19 hours.
    /// </summary>
    static X509Certificate2 Server(X509Certificate2 root, string host, int until = 1)
    {
        using var key = ECDsa.Create(ECCurve.NamedCurves.nistP256);
        var request = new CertificateRequest($"CN={host}", key, HashAlgorithmName.SHA256);
        var names = new SubjectAlternativeNameBuilder();
        // Clients compare the host with this extension, so the name has to stand here as well as
        // in the subject.
        names.AddDnsName(host);
        request.CertificateExtensions.Add(names.Build());
        using var certificate = request.Create(root, Now.AddHours(-20), Now.AddHours(until), RandomNumberGenerator.GetBytes(8));
        // Create gives a certificate without its private key, which a server needs to prove
        // itself, so the key is joined to it.
        using var whole = certificate.CopyWithPrivateKey(key);
        // Packing and loading again gives a certificate with a private key of its own, which still
        // works after key and whole are disposed at the end of this method.
        return X509CertificateLoader.LoadPkcs12(whole.Export(X509ContentType.Pfx), null);
    }

    /// <summary>Asks a server that shows this certificate as "localhost".</summary>
    /// <param name="pin">None for a picture, whose host is not the operator's.</param>
    static async Task<WebReply> Ask(X509Certificate2 certificate, X509Certificate2 trusted, string? pin = "")
    {
        // Port 0 lets the system choose a free one, so tests that run side by side do not collide.
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        // The server runs beside the request, because the TLS handshake needs both sides at once.
        // It takes one call and then ends.
        var serving = Task.Run(async () =>
        {
            using var client = await listener.AcceptTcpClientAsync();
            await using var stream = new SslStream(client.GetStream());
            try
            {
                await stream.AuthenticateAsServerAsync(certificate);
                // Waits for the request to begin before answering. Its content does not matter
                // here.
                await stream.ReadAtLeastAsync(new byte[4096], 1);
                await stream.WriteAsync(Encoding.ASCII.GetBytes("HTTP/1.1 200 OK\r\nContent-Length: 2\r\nConnection: close\r\n\r\n{}"));
            }
            catch (Exception e) when (e is IOException or System.Security.Authentication.AuthenticationException) { } // refused, as some tests want
        });
        // Trusts the given root instead of the machine's own list, so the result does not depend
        // on where the tests run. Revocation is not looked up, since these roots publish nothing
        // about it.
        var trust = new X509ChainPolicy { TrustMode = X509ChainTrustMode.CustomRootTrust, RevocationMode = X509RevocationMode.NoCheck };
        trust.CustomTrustStore.Add(trusted);
        var transport = new Transport(new Network(trust), TimeProvider.System, new DebugLog(t => t));
        var address = $"https://localhost:{((IPEndPoint)listener.LocalEndpoint).Port}/";
        var reply = await transport.Send(
            pin == null ? WebRequest.Fetch(address) : new WebRequest("GET", address) { Certificate = new(pin) }
        );
        // The listener is disposed when this method returns, so the server has to be done by then.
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
        // GetPublicKeyString gives upper-case hex, so this also shows that the pin's case does not
        // matter.
        Assert.Equal(200, (await Ask(good, root, pin: good.GetPublicKeyString().ToLowerInvariant())).Status);

        Assert.Equal(200, (await Ask(good, root, pin: null)).Status);

        Assert.True((await Ask(good, stranger)).TransportError, "an unknown root");
        Assert.True((await Ask(good, stranger, pin: null)).TransportError, "an unknown root of a picture's host");
        Assert.True((await Ask(Server(root, "other.test"), root)).TransportError, "another host's certificate");
        Assert.True((await Ask(Server(root, "localhost", until: -1), root)).TransportError, "an expired certificate");
        // A second certificate for the same host from the same root, with another key. Chain and
        // name are good, so the pin alone can refuse it, and Failure says so.
        Assert.Contains("pinned", (await Ask(Server(root, "localhost"), root, pin: good.GetPublicKeyString())).Failure);
        // The reverse: the right key does not make up for an unknown root.
        Assert.True((await Ask(good, stranger, pin: good.GetPublicKeyString())).TransportError, "the pinned key without a valid chain");
    }

    [Theory]
    [InlineData("pic/my photo.png", "/pic/my%20photo.png")]
    [InlineData("pic/v\u00ebr\u00eb.png?size=\u00e7", "/pic/v%C3%ABr%C3%AB.png?size=%C3%A7")]
    [InlineData("a.png\r\nX-Injected: yes", "/a.png%0D%0AX-Injected:%20yes")]
    [InlineData(
        "a.png HTTP/1.1\r\nHost: x\r\n\r\nPOST /anything HTTP/1.1",
        "/a.png%20HTTP/1.1%0D%0AHost:%20x%0D%0A%0D%0APOST%20/anything%20HTTP/1.1"
    )]
    public async Task An_address_from_afar_shapes_nothing_but_its_own_path(string written, string sent)
    {
        using var server = new Host(Empty);

        // The address as it came, with spaces, line breaks or foreign letters, is refused before
        // anything is sent. The host has one answer, and Assert.Single below shows that one
        // request reached it.
        Assert.True((await Web.Send(new WebRequest("GET", server.Address + written))).TransportError, "sent unescaped");
        Assert.Equal(200, (await Web.Send(WebRequest.Fetch(server.Address + written))).Status);

        var request = Assert.Single(server.Asked);
        Assert.StartsWith($"GET {sent} HTTP/1.1\r\nHost: 127.0.0.1", request);
        Assert.DoesNotContain("\nX-Injected", request);
    }

    /// <summary>The body of a request may hold a PIN or the key to the customer's session.</summary>
    [Theory]
    [InlineData(307, true)]
    [InlineData(302, true)]
    [InlineData(307, false)]
    [InlineData(302, false)]
    public async Task Only_a_picture_is_looked_for_where_an_answer_points(int status, bool isPicture)
    {
        using var other = new Host(Empty);
        // A 307 asks the client to repeat the request with its body, while a 302 commonly turns a
        // POST into a GET. Neither may be followed when the request is not a picture.
        using var server = new Host($"HTTP/1.1 {status} Moved\r\nLocation: {other.Address}new\r\nContent-Length: 0\r\n\r\n");

        var reply = await Web.Send(
            isPicture
                ? WebRequest.Fetch(server.Address + "old")
                : new WebRequest("POST", server.Address) { Body = "refresh_token=live"u8.ToArray() }
        );

        // For anything but a picture the redirect itself is the reply, with its own status, and
        // the other host is not called.
        Assert.Equal(isPicture ? 200 : status, reply.Status);
        Assert.Equal(isPicture ? 1 : 0, other.Asked.Count);
    }

    [Theory]
    [InlineData("file:///etc/hostname")]
    [InlineData("http://pictures.test/a.png")]
    [InlineData("ftp://127.0.0.1/a.png")]
    public async Task A_picture_leads_only_to_the_web(string address)
    {
        using var server = new Host($"HTTP/1.1 302 Found\r\nLocation: {address}\r\nContent-Length: 0\r\n\r\n");

        // The address is tried in three ways: behind a redirect, fetched as a picture, and as an
        // ordinary request. The plain http one fails as well, because its host is not this
        // machine.
        Assert.True((await Web.Send(WebRequest.Fetch(server.Address))).TransportError);
        Assert.True((await Web.Send(WebRequest.Fetch(address))).TransportError);
        Assert.True((await Web.Send(new WebRequest("GET", address))).TransportError);
    }

    [Fact]
    public void A_video_leads_only_to_the_web()
    {
        using var video = new Host(Empty);
        using var moved = new Host($"HTTP/1.1 302 Found\r\nLocation: {video.Address}film\r\nContent-Length: 0\r\n\r\n");
        using var thief = new Host("HTTP/1.1 302 Found\r\nLocation: file:///home/film\r\nContent-Length: 0\r\n\r\n");

        // Follow gives the address at which the redirects end, here the one that answers 200. A
        // redirect to a file gives null, so there is nothing to play.
        Assert.Equal(video.Address + "film", WebAddress.Follow(new Uri(moved.Address))?.AbsoluteUri);
        Assert.Null(WebAddress.Follow(new Uri(thief.Address)));
    }

    [Theory]
    [InlineData("gzip")]
    [InlineData("deflate")]
    [InlineData("br")]
    public async Task An_answer_that_cannot_be_unpacked_is_none(string packing)
    {
        // The length is right, 12 bytes, so the failure comes from unpacking. The status 200 has
        // arrived by then, and the reply must be a transport error all the same.
        using var server = new Host($"HTTP/1.1 200 OK\r\nContent-Encoding: {packing}\r\nContent-Length: 12\r\n\r\nnot packed!!");

        Assert.True((await Web.Send(new WebRequest("POST", server.Address))).TransportError);
    }

    /// <summary>Servers close a connection that has rested, just when the next request takes it.</summary>
    [Fact]
    public async Task A_question_lost_with_its_connection_is_asked_again_but_nothing_else_is()
    {
        // A null makes the server hang up without an answer. The first GET gets answer 1. The
        // second meets a null, is asked again and gets answer 3. The order meets a null and fails,
        // the next GET gets answer 5, and the POST meets the last null and fails. That makes six
        // requests. The last answer stays unused: it is there so that a POST sent again would
        // succeed and be noticed.
        using var server = new Host(Empty, null, Empty, null, Empty, null, Empty);
        // Kept for the whole test, as Web builds a new transport at each use, which would have no
        // earlier connection to take up.
        var network = Web;
        WebRequest Request(string verb)
        {
            var request = new WebRequest(verb, server.Address);
            request.Headers["Content-Type"] = "application/json";
            return request;
        }

        Assert.Equal(200, (await network.Send(Request("GET"))).Status);
        Assert.Equal(200, (await network.Send(Request("GET"))).Status);
        // A GET by its verb, but marked as an order: the mark is enough to forbid a second
        // sending.
        var order = new WebRequest("GET", server.Address) { IsOrder = true };
        Assert.True((await network.Send(order)).TransportError);
        Assert.Equal(200, (await network.Send(Request("GET"))).Status);
        Assert.True((await network.Send(Request("POST"))).TransportError);
        Assert.Equal(["GET", "GET", "GET", "GET", "GET", "POST"], server.Asked.Select(a => a.Split(' ')[0]));
    }

    [Theory]
    [InlineData(true, 200)]
    [InlineData(false, 0)]
    public async Task An_order_is_done_as_soon_as_the_answer_has_begun_to_say_so(bool isOrder, int status)
    {
        // Promises 90 bytes, sends a few and ends the connection. For an order the status 200
        // already tells that it was carried out, so it is reported without a body; calling it
        // failed could lead to a second order. For any other request half an answer is none, and
        // the status is 0.
        using var server = new Host("HTTP/1.1 200 OK\r\nContent-Length: 90\r\n\r\n{\"id\": " + Host.Breaks);

        var reply = await Web.Send(new WebRequest("POST", server.Address) { IsOrder = isOrder });

        Assert.Equal((status, false), (reply.Status, reply.Body.Exists));
    }

    /// <summary>Packed it is small, and a seller may have put its address into a listing.</summary>
    [Fact]
    public async Task A_picture_is_given_up_where_none_would_be_as_large()
    {
        var packed = new MemoryStream();
        // The block has to end before the bytes are read, because closing the packer writes the
        // last of them. ToArray still works on the closed MemoryStream.
        using (var packing = new System.IO.Compression.GZipStream(packed, System.IO.Compression.CompressionLevel.Fastest))
            packing.Write(new byte[21_000_000]);
        var head = $"HTTP/1.1 200 OK\r\nContent-Encoding: gzip\r\nContent-Length: {packed.ToArray().Length}\r\n\r\n";
        // Latin1 turns each byte into one character and back, so packed bytes survive as text.
        // Host cuts zeros from the end of an answer, and gzip ends with the unpacked length,
        // lowest byte first: for 21,000,000 the last byte is 1, so nothing is cut. Below
        // 16,777,216 it would be 0.
        using var server = new Host(head + Encoding.Latin1.GetString(packed.ToArray()));

        Assert.True((await Web.Send(WebRequest.Fetch(server.Address))).TransportError);
    }

    [Fact]
    public async Task Services_on_this_machine_are_asked_only_where_the_operator_runs_on_it()
    {
        // Answering replies 200 to whatever reaches it, so an error here can come from Transport
        // alone. Number and name of this machine are both tried, one of them over TLS.
        var transport = new Transport(new Answering(), TimeProvider.System, new DebugLog(t => t)) { AsksThisMachine = false };

        foreach (var address in (string[])["http://127.0.0.1:631/jobs", "https://localhost/jobs"])
            Assert.True((await transport.Send(WebRequest.Fetch(address))).TransportError);
    }

    [Fact]
    public async Task Nothing_leaves_the_machine_without_TLS()
    {
        var log = new DebugLog(t => t);
        var transport = new Transport(new Answering(), TimeProvider.System, log);

        Assert.True((await transport.Send(new WebRequest("GET", "http://gateway.test/x"))).TransportError);
        // Looked at before the two requests below, which could add lines of their own.
        Assert.EndsWith("http://gateway.test/x: not over TLS", Assert.Single(log.Lines));
        // Without TLS, but to this machine, which is allowed as AsksThisMachine is not switched
        // off here.
        Assert.Equal(200, (await transport.Send(new WebRequest("GET", "http://127.0.0.1:1/x"))).Status);
        Assert.Equal(200, (await transport.Send(new WebRequest("GET", "https://gateway.test/x"))).Status);
    }

    [Fact]
    public async Task A_silent_server_is_a_transport_error_after_a_minute()
    {
        var time = new FakeTimeProvider();
        var server = new Answering { Silent = true };
        var reply = new Transport(server, time, new DebugLog(t => t)).Send(new WebRequest("GET", "https://gateway.test/x"));

        // Gives the token with which Transport cancels. Waiting for it makes sure that the request
        // has reached the server before the clock is moved.
        var givenUp = await server.Asked.Task;
        // The limit is pinned from both sides: after 59 seconds the request still runs, one second
        // later it is given up.
        time.Advance(TimeSpan.FromSeconds(59));
        Assert.False(givenUp.IsCancellationRequested);
        time.Advance(TimeSpan.FromSeconds(1));
        Assert.True((await reply).TransportError);
        Assert.True(givenUp.IsCancellationRequested);
    }

    [Fact]
    public async Task A_large_upload_has_the_time_that_a_weak_signal_needs()
    {
        var time = new FakeTimeProvider();
        var server = new Answering { Silent = true };
        // With 6,000,000 bytes to send, the limit lies above seven minutes and at eight at the
        // latest, against one minute for a request without a body.
        var upload = new WebRequest("POST", "https://gateway.test/x") { MakeBody = () => new byte[6_000_000] };
        var reply = new Transport(server, time, new DebugLog(t => t)).Send(upload);

        var givenUp = await server.Asked.Task;
        time.Advance(TimeSpan.FromMinutes(7));
        Assert.False(givenUp.IsCancellationRequested);
        time.Advance(TimeSpan.FromMinutes(1));
        Assert.True((await reply).TransportError);
    }

    /// <summary>Only what a connection has taken may have reached the backend.</summary>
    [Theory]
    [InlineData("http", true, false)]
    [InlineData("http", false, true)]
    [InlineData("https", true, true)]
    public async Task An_order_that_found_no_connection_in_time_has_not_been_sent(string scheme, bool answersCalls, bool wasNotSent)
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        // With answersCalls false the listener's queue is filled, so a call is neither taken nor
        // refused and the order finds no connection.
        using var first = answersCalls ? null : Fill(listener);
        if (answersCalls)
            listener.Start();
        var time = new FakeTimeProvider();
        var reply = new Transport(new Network(), time, new DebugLog(t => t)).Send(
            new WebRequest("POST", $"{scheme}://localhost:{((IPEndPoint)listener.LocalEndpoint).Port}/") { IsOrder = true }
        );
        // Over http the accepted call has received request bytes, so the order may have arrived
        // and WasNotSent must be false. Over https the bytes are the opening of the handshake,
        // which nobody answers, so the order itself has not left.
        using var call = answersCalls ? await listener.AcceptTcpClientAsync() : null;
        if (call != null)
            await call.GetStream().ReadAtLeastAsync(new byte[100], 1);
        // The clock is false but the connection is real, so a limit may be set after the clock has
        // moved. The loop therefore steps on by a minute at a time, with a short real pause, until
        // the reply is there.
        while (!reply.IsCompleted)
        {
            time.Advance(TimeSpan.FromMinutes(1));
            await Task.WhenAny(reply, Task.Delay(20));
        }
        Assert.Equal((0, wasNotSent), ((await reply).Status, (await reply).WasNotSent));
    }

    /// <summary>From now on it takes no more calls, and does not say so.</summary>
    static TcpClient Fill(TcpListener listener)
    {
        // No room for waiting calls, and nobody accepts: the one client below takes the place
        // there is. The caller must hold on to that client, since disposing it could free the
        // place.
        listener.Start(0);
        var only = new TcpClient();
        only.Connect((IPEndPoint)listener.LocalEndpoint);
        return only;
    }

    [Fact]
    public async Task An_address_that_keeps_silent_does_not_keep_its_host_from_answering()
    {
        using var silent = new TcpListener(IPAddress.Parse("127.0.0.2"), 0);
        using var first = Fill(silent);
        var port = ((IPEndPoint)silent.LocalEndpoint).Port;
        // The same port as the silent listener, as Connect takes one port for the whole list of
        // addresses.
        using var alive = new TcpListener(IPAddress.Parse("127.0.0.3"), port);
        alive.Start();

        // Nobody listens at the first one.
        IPAddress[] addresses = [IPAddress.Parse("127.0.0.4"), IPAddress.Parse("127.0.0.2"), IPAddress.Parse("127.0.0.3")];
        // The first address refuses, the second keeps silent and the third answers. Connect has to
        // get past both kinds of failure, and waiting for the silent one to end would hold up the
        // good one.
        await using var stream = await Network.Connect(addresses, port, CancellationToken.None);

        Assert.Equal("127.0.0.3", ((IPEndPoint)((NetworkStream)stream).Socket.RemoteEndPoint!).Address.ToString());
    }

    [Fact]
    public async Task With_another_address_the_phone_takes_new_connections_and_lets_the_old_ones_end()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        var network = new Network();
        var transport = new Transport(network, TimeProvider.System, new DebugLog(t => t));
        var address = $"http://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}/";

        var order = transport.Send(new WebRequest("POST", address) { IsOrder = true });
        using var old = await listener.AcceptTcpClientAsync();
        // Called while the order waits for its answer. The order must still get it over the old
        // connection, which the next two lines show.
        network.LeaveConnections();
        await Answer(old);
        Assert.Equal(200, (await order).Status);

        var question = transport.Send(new WebRequest("GET", address));
        // Accepting succeeds only if the transport opens a second connection. The old one is still
        // open and could have been used again; the limit turns that mistake into a failure instead
        // of an endless wait.
        using var next = await listener.AcceptTcpClientAsync().WaitAsync(TimeSpan.FromSeconds(20));
        await Answer(next);
        Assert.Equal(200, (await question).Status);
    }

    /// <summary>
    /// Waits for the request and answers it, and leaves the connection open, so that it could be
    /// used again.
    /// </summary>
    static async Task Answer(TcpClient client)
    {
        await client.GetStream().ReadAtLeastAsync(new byte[4096], 1);
        await client.GetStream().WriteAsync(Encoding.ASCII.GetBytes(Empty));
    }

    /// <summary>As after a sleep: the limit has passed long ago, and the answer lies ready.</summary>
    [Fact]
    public async Task Time_in_which_the_device_stood_still_costs_no_answer()
    {
        var time = new FakeTimeProvider();
        var server = new Answering { Until = new() };
        var reply = new Transport(server, time, new DebugLog(t => t)).Send(new WebRequest("POST", "https://gateway.test/x"));
        await server.Asked.Task;
        // Passes the limit of a minute by far while the answer is still on its way, and the answer
        // follows at once. If Transport cancelled the moment its time was up, the server's wait
        // would end in an exception and the reply would be an error.
        time.Advance(TimeSpan.FromHours(1));
        server.Until.SetResult();
        Assert.Equal(200, (await reply).Status);
    }

    /// <summary>
    /// Does not ask for the connection to be closed, so a client may keep it for its next request.
    /// </summary>
    const string Empty = "HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\n{}";

    /// <summary>
    /// Makes a new transport at each use, so two uses share no connections. It runs on the real
    /// clock.
    /// </summary>
    static Transport Web => new(new Network(), TimeProvider.System, new DebugLog(t => t));

    /// <summary>A server that gives these answers in turn. Where there is none it hangs up.</summary>
    sealed class Host : IDisposable
    {
        /// <summary>At the end of an answer: the connection ends there.</summary>
        public const string Breaks = "\0";

        readonly TcpListener listener = new(IPAddress.Loopback, 0);

        /// <summary>
        /// Starts listening before it returns, so Address has its port at once and a client can
        /// connect before Serve accepts.
        /// </summary>
        public Host(params string?[] answers)
        {
            listener.Start();
            _ = Serve(new Queue<string?>(answers));
        }

        public string Address => $"http://127.0.0.1:{((IPEndPoint)listener.LocalEndpoint).Port}/";
        /// <summary>
        /// Filled by Serve in the order in which the requests arrive, including those that get no
        /// answer.
        /// </summary>
        public List<string> Asked { get; } = [];

        async Task Serve(Queue<string?> answers)
        {
            while (answers.Count > 0)
            {
                // One connection at a time: the next is accepted when this one has ended, by the
                // client or by a break below. The answers go on from one connection to the next.
                using var client = await listener.AcceptTcpClientAsync();
                var request = new byte[4096];
                // What one read brings counts as one request, so requests to this server have to
                // be short and come in one piece.
                while (await client.GetStream().ReadAsync(request) is > 0 and var length)
                {
                    Asked.Add(Encoding.Latin1.GetString(request, 0, length));
                    // The request is recorded before this, so one that is met with a hang-up still
                    // counts in Asked.
                    if (!answers.TryDequeue(out var answer) || answer == null)
                        break;
                    await client.GetStream().WriteAsync(Encoding.Latin1.GetBytes(answer.TrimEnd(Breaks[0])));
                    if (answer.EndsWith(Breaks))
                        break;
                }
            }
        }

        public void Dispose() => listener.Dispose();
    }

    /// <summary>
    /// Takes the place of the network: it answers 200 with an empty object, at once, when Until is
    /// completed, or not at all when Silent. Asked hands the test the token of the first request.
    /// </summary>
    sealed class Answering : HttpMessageHandler
    {
        public bool Silent { get; init; }
        public TaskCompletionSource? Until { get; init; }
        /// <summary>
        /// Lets the waiting test go on elsewhere. Otherwise it could run inside SetResult, and move
        /// the clock before SendAsync has begun to wait.
        /// </summary>
        public TaskCompletionSource<CancellationToken> Asked { get; } = new(TaskCreationOptions.RunContinuationsAsynchronously);

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancel)
        {
            Asked.TrySetResult(cancel);
            // Ends only through the token, by throwing, so a silent server shows whether and when
            // Transport gives up.
            if (Silent)
                await Task.Delay(Timeout.Infinite, cancel);
            await (Until?.Task ?? Task.CompletedTask).WaitAsync(cancel);
            return new HttpResponseMessage(HttpStatusCode.OK) { Content = new StringContent("{}") };
        }
    }
}
