using System.Net;

namespace Ovra.Operator;

/// <summary>Serves the operator on a loopback port.</summary>
public sealed class Server : IDisposable
{
    const int First = 47831;
    readonly LocalOperator local;
    readonly HttpListener listener;

    Server(LocalOperator local, HttpListener listener)
    {
        this.local = local;
        this.listener = listener;
    }

    public LocalOperator Operator => local;

    /// <summary>Starts on the port of the last run if it is free, since the app has stored addresses with it.</summary>
    public static Server Start(string? file, TimeProvider time)
    {
        var local = new LocalOperator(file, time);
        var last = local.State.Port is > 0 and <= IPEndPoint.MaxPort ? local.State.Port : First;
        foreach (var port in (int[])[last, .. Enumerable.Range(First, 50)])
        {
            var listener = new HttpListener();
            local.Address = new Uri($"http://127.0.0.1:{port}/");
            listener.Prefixes.Add(local.Address.AbsoluteUri);
            try
            {
                listener.Start();
            }
            catch (HttpListenerException)
            {
                listener.Close();
                continue;
            }
            local.MovesTo(port);
            var server = new Server(local, listener);
            _ = Task.Run(server.Serve);
            return server;
        }
        throw new InvalidOperationException("No free port for the local operator.");
    }

    async Task Serve()
    {
        while (listener.IsListening)
        {
            HttpListenerContext context;
            try
            {
                context = await listener.GetContextAsync();
            }
            catch (Exception e) when (e is HttpListenerException or ObjectDisposedException)
            {
                return;
            }
            _ = Task.Run(() => Serve(context));
        }
    }

    async Task Serve(HttpListenerContext context)
    {
        var request = context.Request;
        // The listener resets a connection that has rested for 15 seconds, and a request that takes it just then is lost.
        context.Response.KeepAlive = false;
        try
        {
            var body = new MemoryStream();
            await request.InputStream.CopyToAsync(body);
            var headers = request.Headers.AllKeys.ToDictionary(n => n!, n => request.Headers[n] ?? "", StringComparer.OrdinalIgnoreCase);
            if (await local.Ask(From(request.HttpMethod, request.RawUrl ?? "/", headers, body.ToArray())) is not { } answer)
                return;
            context.Response.StatusCode = answer.Status;
            context.Response.ContentType = answer.Type;
            foreach (var (name, value) in answer.Headers)
                context.Response.Headers[name] = value;
            context.Response.ContentLength64 = answer.Body.Length;
            await context.Response.OutputStream.WriteAsync(answer.Body);
            context.Response.Close();
        }
        catch (Exception e) when (e is HttpListenerException or IOException or ObjectDisposedException)
        {
            context.Response.Abort(); // the app has gone
        }
        catch (Exception e)
        {
            Console.Error.WriteLine($"Local operator: {request.RawUrl}: {e}");
            context.Response.StatusCode = 500;
            context.Response.Close();
        }
    }

    /// <summary>A request from its raw address: the first folder names the host it is meant for.</summary>
    public static Call From(string verb, string rawAddress, IReadOnlyDictionary<string, string> headers, byte[] body)
    {
        var path = rawAddress.TrimStart('/');
        var mark = path.IndexOf('?');
        var query = mark < 0 ? "" : path[(mark + 1)..];
        if (mark >= 0)
            path = path[..mark];
        var slash = path.IndexOf('/');
        return new Call(verb, slash < 0 ? path : path[..slash], slash < 0 ? "" : path[(slash + 1)..], query, headers, body);
    }

    /// <summary>What has no answer yet gets none: closing it gently would call all of it done.</summary>
    public void Dispose() => listener.Abort();
}
