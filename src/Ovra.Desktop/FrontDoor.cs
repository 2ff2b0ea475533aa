using System.Net.Sockets;
using System.Text;

namespace Ovra.Desktop;

/// <summary>Takes links from later starts of the program, which end once they have handed them over.</summary>
sealed class FrontDoor : IDisposable
{
    readonly Socket socket;
    readonly string path;

    FrontDoor(Socket socket, string path) => (this.socket, this.path) = (socket, path);

    /// <summary>A link has come, "" when the program was only started again.</summary>
    public event Action<string>? Knocked;

    /// <summary>Null when an app is running already and has been told.</summary>
    public static FrontDoor? Open(string folder, string[] arguments)
    {
        Platform.PrivateFolder.Create(folder);
        var path = Path.Combine(folder, "door");
        var address = new UnixDomainSocketEndPoint(path);
        using (var other = new Socket(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified))
        {
            try
            {
                other.Connect(address);
                other.Send(Encoding.UTF8.GetBytes(arguments.FirstOrDefault() ?? ""));
                return null;
            }
            catch (SocketException) { File.Delete(path); }
        }
        var socket = new Socket(AddressFamily.Unix, SocketType.Stream, ProtocolType.Unspecified);
        socket.Bind(address);
        socket.Listen();
        var door = new FrontDoor(socket, path);
        _ = Task.Run(door.Listen);
        return door;
    }

    async Task Listen()
    {
        var link = new byte[8192];
        while (true)
        {
            try
            {
                using var visitor = await socket.AcceptAsync();
                var length = 0;
                while (length < link.Length && await visitor.ReceiveAsync(link.AsMemory(length)) is > 0 and var more) length += more;
                Knocked?.Invoke(Encoding.UTF8.GetString(link, 0, length));
            }
            catch (ObjectDisposedException) { return; }
            catch (SocketException) when (!File.Exists(path)) { return; }
            catch (SocketException) { } // that visitor has gone; the next one is welcome
        }
    }

    public void Dispose()
    {
        File.Delete(path);
        socket.Dispose();
    }
}
