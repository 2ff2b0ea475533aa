using Avalonia;
using Avalonia.Media;
using Avalonia.Media.Imaging;
using Avalonia.Threading;
using LibVLCSharp.Shared;
using Ovra.Platform;

namespace Ovra.Desktop;

/// <summary>The first video device, or the source that the settings name, read by the library that plays videos.</summary>
/// <param name="named">A device such as /dev/video2, or a Motion-JPEG file that stands in for one; "" for the first device.</param>
sealed class VlcCamera(VlcVideos videos, string named) : ICamera
{
    VlcVideo? last;

    public ILivePicture Open(int longestSide)
    {
        var source = named != "" ? named : FirstDevice();
        if (source == null)
            return new LivePicture(null, () => CameraFault.NoCamera);
        // A device can be opened only once, and letting go of it takes a moment.
        last = videos.Open(vlc => Media(vlc, source), whole => Shrink(whole, longestSide), last?.Released ?? Task.CompletedTask);
        return new LivePicture(last, () => videos.CanPlay ? CameraFault.NoPicture : CameraFault.NotInstalled);
    }

    static string? FirstDevice() =>
        Directory
            .EnumerateFiles("/dev", "video*")
            .Where(path => int.TryParse(path["/dev/video".Length..], out _))
            .MinBy(path => int.Parse(path["/dev/video".Length..]));

    static Media Media(LibVLC vlc, string source) =>
        source.StartsWith("/dev/", StringComparison.Ordinal)
            ? new Media(vlc, "v4l2://" + source, FromType.FromLocation, ":live-caching=50")
            : new Media(vlc, source, FromType.FromPath, ":demux=mjpeg", ":mjpeg-fps=15");

    static PixelSize Shrink(PixelSize whole, int longestSide)
    {
        var scale = Math.Min(1, (double)longestSide / Math.Max(whole.Width, whole.Height));
        return new PixelSize(Math.Max(2, (int)(whole.Width * scale)), Math.Max(2, (int)(whole.Height * scale)));
    }

    sealed class LivePicture : ILivePicture
    {
        readonly VlcVideo? video;
        readonly Func<CameraFault> why;
        bool isDisposed;

        /// <param name="video">Null when there will be no picture at all.</param>
        public LivePicture(VlcVideo? video, Func<CameraFault> why)
        {
            this.video = video;
            this.why = why;
            // Whoever opened it listens by then.
            if (video == null)
                Dispatcher.UIThread.Post(Fail);
            else
            {
                video.Failed += Fail;
                video.Ended += Fail;
            }
        }

        public event Action<CameraFault>? Failed;
        public event Action? Drawn
        {
            add => video?.Drawn += value;
            remove => video?.Drawn -= value;
        }
        public IImage? Picture => video?.Picture;

        public Task<Bitmap?> Take() => video?.Copy() ?? Task.FromResult<Bitmap?>(null);

        public void Dispose()
        {
            isDisposed = true;
            video?.Dispose();
        }

        void Fail()
        {
            if (!isDisposed)
                Failed?.Invoke(why());
        }
    }
}
