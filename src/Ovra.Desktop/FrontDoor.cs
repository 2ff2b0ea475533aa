using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Ovra.Desktop;

/// <summary>Takes links from later starts of the program, which end once they have handed them over.</summary>
sealed class FrontDoor : IDisposable
{
    const int AlreadyLocked = 11;
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(10);

    readonly Socket socket;
    readonly string path;
    readonly FileStream sign;

    FrontDoor(Socket socket, string path, FileStream sign)
    {
        this.socket = socket;
        this.path = path;
        this.sign = sign;
    }

    /// <summary>Null when an app is running already and has been told.</summary>
    public static FrontDoor? Open(string folder, string[] arguments)
    {
        Platform.PrivateFolder.Create(folder);
        var path = Path.Combine(folder, "door");
        for (var began = Environment.TickCount64; Environment.TickCount64 - began < Patience.TotalMilliseconds; Thread.Sleep(50))
        {
            // Of two starts at one moment, the lock lets one in. The other's link waits until there is a door to knock at.
            if (TakeSign(path + ".lock") is { } sign)
                return new FrontDoor(Listening(path), path, sign);
            if (Knock(path, arguments.FirstOrDefault() ?? ""))
                return null;
        }
        throw new NoStartException(
            $"Ovra is running already with the data folder {folder}, but does not answer. End it, or name another folder in OVRA_DATA."
        );
    }

    /// <summary>Null while another program holds it. It is free again when that program has ended, however it ended.</summary>
    static FileStream? TakeSign(string path)
    {
        try
        {
            return new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException e) when (e.HResult == AlreadyLocked)
        {
            return null;
        }
    }

    static bool Knock(string path, string link)
    {
        using var other = new Socket(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified);
        try
        {
            WithAddress(path, other.Connect);
            other.Send(Encoding.UTF8.GetBytes(link));
            return true;
        }
        catch (SocketException)
        {
            return false;
        }
    }

    static Socket Listening(string path)
    {
        // Left by a program that was killed.
        File.Delete(path);
        var socket = new Socket(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified);
        WithAddress(path, socket.Bind);
        socket.Listen();
        return socket;
    }

    /// <summary>The address of a socket holds about a hundred letters. To a longer path leads a short link, for as long as it takes.</summary>
    static void WithAddress(string path, Action<EndPoint> use)
    {
        const int longest = 100;
        if (Encoding.UTF8.GetByteCount(path) <= longest)
        {
            use(new UnixDomainSocketEndPoint(path));
            return;
        }
        var way = Directory.CreateTempSubdirectory("ovra-").FullName;
        try
        {
            var link = Path.Combine(way, "data");
            Directory.CreateSymbolicLink(link, Path.GetDirectoryName(path)!);
            use(new UnixDomainSocketEndPoint(Path.Combine(link, Path.GetFileName(path))));
        }
        finally
        {
            Directory.Delete(way, recursive: true);
        }
    }

    /// <summary>Hands over each link that comes, "" when the program was only started again. Who has knocked before has waited.</summary>
    public void Answer(Action<string> knocked) => Task.Run(() => Listen(knocked));

    async Task Listen(Action<string> knocked)
    {
        var link = new byte[8192];
        while (true)
        {
            try
            {
                using var visitor = await socket.AcceptAsync();
                var length = 0;
                while (length < link.Length && await visitor.ReceiveAsync(link.AsMemory(length)) is > 0 and var more)
                    length += more;
                knocked(Encoding.UTF8.GetString(link, 0, length));
            }
            catch (ObjectDisposedException)
            {
                return;
            }
            catch (SocketException) when (!File.Exists(path))
            {
                return;
            }
            catch (SocketException) { } // that visitor has gone; the next one is welcome
        }
    }

    /// <summary>Answers nobody any more. Another start waits outside until this one has ended, and opens a window of its own then.</summary>
    public void Close()
    {
        File.Delete(path);
        socket.Dispose();
    }

    public void Dispose()
    {
        Close();
        sign.Dispose();
    }
}
