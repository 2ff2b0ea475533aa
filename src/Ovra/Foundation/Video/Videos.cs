using Avalonia;
using Ovra.Foundation.Errors;
using Ovra.Platform;

namespace Ovra.Foundation.Video;

/// <summary>Opens videos for screens. Without a player the customer is told once, and the still stays.</summary>
public sealed class Videos(Device device, DeviceNotices notices)
{
    /// <summary>Null when there is nothing to play. Whoever opens a video disposes it.</summary>
    /// <param name="place">The pixels that it has on the screen.</param>
    public IVideo? Open(string address, PixelSize place)
    {
        if (!Uri.TryCreate(address.Trim(), UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
            return null;
        if (device.Videos.Open(uri, place) is { } video)
            return video;
        notices.Tell(DeviceNotice.NoVideo);
        return null;
    }
}
