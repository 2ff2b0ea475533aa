using System.Runtime.InteropServices;
using Avalonia;
using Avalonia.Media;
using Avalonia.Media.Imaging;
using Avalonia.Platform;
using Avalonia.Threading;
using LibVLCSharp.Shared;
using Ovra.Backend;
using Ovra.Platform;

namespace Ovra.Desktop;

/// <summary>Videos played by the system's VLC library.</summary>
sealed class VlcVideos : IVideos
{
    readonly Lazy<bool> isInstalled = new(() => NativeLibrary.TryLoad("libvlc.so.5", out _));
    readonly Lazy<LibVLC> vlc = new(() =>
    {
        // The binding looks for a name that only developers' packages bring.
        NativeLibrary.SetDllImportResolver(
            typeof(LibVLC).Assembly,
            (name, assembly, path) => name == "libvlc" ? NativeLibrary.Load("libvlc.so.5", assembly, path) : 0
        );
        return new LibVLC(
            "--quiet",
            "--no-xlib",
            "--no-video-title-show",
            "--no-osd",
            "--no-spu",
            "--avcodec-hw=none",
            "--no-lua",
            "--swscale-mode=0"
        );
    });

    /// <summary>The library is there, and so are the parts that play.</summary>
    public bool CanPlay => isInstalled.Value && vlc.IsValueCreated;

    public IVideo? Open(Uri address, PixelSize place)
    {
        Media Film(LibVLC vlc)
        {
            var film = WebAddress.Follow(address) ?? throw new VLCException("The address leads to no video.");
            return new(vlc, film, ":network-caching=500", SoundCard.IsThere ? ":audio" : ":no-audio");
        }
        return Open(Film, whole => Fit(whole, place), Task.CompletedTask);
    }

    /// <param name="fit">How large its pictures come, by their own size.</param>
    /// <param name="before">It is opened only after this.</param>
    public VlcVideo? Open(Func<LibVLC, Media> media, Func<PixelSize, PixelSize> fit, Task before) =>
        isInstalled.Value ? new VlcVideo(vlc, media, fit, before) : null;

    /// <summary>What is but a thread narrower or lower than its place fills it.</summary>
    static PixelSize Fit(PixelSize whole, PixelSize place)
    {
        const int thread = 4;
        var scale = Math.Min((double)place.Width / whole.Width, (double)place.Height / whole.Height);
        int Side(int length, int room) => length * scale > room - thread ? room : Math.Max(2, (int)(length * scale));
        return new PixelSize(Side(whole.Width, place.Width), Side(whole.Height, place.Height));
    }
}

/// <summary>All calls go to VLC one after the other from the background, since some of them wait for its threads.</summary>
sealed class VlcVideo : IVideo
{
    readonly Func<PixelSize, PixelSize> fit;

    /// <summary>VLC may draw. While it pauses, it would convert the same picture twelve times a second.</summary>
    readonly ManualResetEventSlim moving = new(true);
    Task work;
    MediaPlayer? player;
    WriteableBitmap? picture;
    ILockedFramebuffer? frame;
    volatile bool isPaused,
        isDisposed,
        isPrepared,
        isDrawn;
    long milliseconds,
        length;

    public VlcVideo(Lazy<LibVLC> vlc, Func<LibVLC, Media> open, Func<PixelSize, PixelSize> fit, Task before)
    {
        this.fit = fit;
        work = before.ContinueWith(
            _ =>
            {
                if (isDisposed)
                    return;
                try
                {
                    Start(vlc.Value, open);
                }
                // The library is there, but not the parts that play.
                catch (VLCException)
                {
                    Tell(() => Failed?.Invoke());
                }
            },
            TaskScheduler.Default
        );
    }

    void Start(LibVLC vlc, Func<LibVLC, Media> open)
    {
        using var media = open(vlc);
        player = new MediaPlayer(media) { EnableKeyInput = false, EnableMouseInput = false };
        player.SetVideoFormatCallbacks(Format, null);
        player.SetVideoCallbacks(Lock, Unlock, Display);
        player.TimeChanged += KeepTime;
        player.LengthChanged += KeepLength;
        player.EndReached += TellEnd;
        player.EncounteredError += TellFailure;
        player.Mute = isPaused;
        player.Play();
    }

    public event Action? Prepared;
    public event Action? Ended;
    public event Action? Failed;
    public event Action? Drawn;

    public bool IsPrepared => isPrepared;
    public PixelSize Size { get; private set; }
    public TimeSpan Length => TimeSpan.FromMilliseconds(Volatile.Read(ref length));
    public TimeSpan Position => TimeSpan.FromMilliseconds(Volatile.Read(ref milliseconds));
    public IImage? Picture => isDrawn && !isDisposed ? picture : null;

    /// <summary>Once it has been disposed: VLC has let go of its source.</summary>
    public Task Released => work;

    /// <summary>The picture of this moment; null before the first one.</summary>
    public Task<Bitmap?> Copy()
    {
        var copy = work.ContinueWith(
            _ =>
            {
                if (!isDrawn || isDisposed)
                    return null;
                using var now = picture!.Lock();
                return new Bitmap(PixelFormat.Bgra8888, AlphaFormat.Opaque, now.Address, now.Size, now.Dpi, now.RowBytes);
            },
            TaskScheduler.Default
        );
        work = copy;
        return copy;
    }

    void Tell(Action what) =>
        Dispatcher.UIThread.Post(() =>
        {
            if (!isDisposed)
                what();
        });

    public void Play()
    {
        isPaused = false;
        Follow();
    }

    public void Pause()
    {
        isPaused = true;
        Follow();
    }

    /// <summary>Brings VLC to what is wanted by then, so that the last wish counts, however late VLC is.</summary>
    void Follow() =>
        work = work.ContinueWith(
            _ =>
            {
                if (player == null || isDisposed)
                    return;
                var rests = isPaused;
                player.Mute = rests;
                // It has to run to be prepared, but not to be heard.
                if (!isPrepared)
                    return;
                if (rests)
                    moving.Reset();
                else
                    moving.Set();
                if (rests || player.State != VLCState.Ended)
                    player.SetPause(rests);
                else
                {
                    player.Stop();
                    milliseconds = 0;
                    player.Play();
                }
            },
            TaskScheduler.Default
        );

    public void Dispose()
    {
        if (isDisposed)
            return;
        isDisposed = true;
        work = work.ContinueWith(
            _ =>
            {
                moving.Set();
                if (player == null)
                    return;
                player.Stop();
                // The binding keeps a player for ever that somebody still listens to.
                player.TimeChanged -= KeepTime;
                player.LengthChanged -= KeepLength;
                player.EndReached -= TellEnd;
                player.EncounteredError -= TellFailure;
                player.Dispose();
                picture?.Dispose();
            },
            TaskScheduler.Default
        );
    }

    // ---- called by VLC's threads

    void KeepTime(object? sender, MediaPlayerTimeChangedEventArgs e) => Volatile.Write(ref milliseconds, e.Time);

    void KeepLength(object? sender, MediaPlayerLengthChangedEventArgs e) => Volatile.Write(ref length, e.Length);

    // What holds no video ends at once.
    void TellEnd(object? sender, EventArgs e) => Tell(() => (IsPrepared ? Ended : Failed)?.Invoke());

    void TellFailure(object? sender, EventArgs e) => Tell(() => Failed?.Invoke());

    uint Format(ref nint opaque, nint chroma, ref uint width, ref uint height, ref uint pitches, ref uint lines)
    {
        // The one format that a picture is drawn from as it lies there; any other would be converted again.
        Marshal.Copy("BGRA"u8.ToArray(), 0, chroma, 4);
        // What VLC offers here is rounded up to whole blocks, but already turned the way the camera was held.
        uint seenWidth = 0,
            seenHeight = 0;
        if (player!.Size(0, ref seenWidth, ref seenHeight) && seenWidth > 0)
            (width, height) = (width > height) == (seenWidth > seenHeight) ? (seenWidth, seenHeight) : (seenHeight, seenWidth);
        var size = fit(new PixelSize((int)width, (int)height));
        if (picture?.PixelSize != size)
            picture = new WriteableBitmap(size, new Vector(96, 96), PixelFormat.Bgra8888, AlphaFormat.Opaque);
        using var first = picture.Lock();
        width = (uint)size.Width;
        height = (uint)size.Height;
        pitches = (uint)first.RowBytes;
        lines = (uint)size.Height;
        Size = size;
        return 1;
    }

    nint Lock(nint opaque, nint planes)
    {
        moving.Wait(500);
        frame = picture!.Lock();
        Marshal.WriteIntPtr(planes, frame.Address);
        return 0;
    }

    void Unlock(nint opaque, nint id, nint planes) => frame!.Dispose();

    void Display(nint opaque, nint id) =>
        Tell(() =>
        {
            if (isPaused && isDrawn)
                return;
            isDrawn = true;
            Drawn?.Invoke();
            if (IsPrepared)
                return;
            isPrepared = true;
            Prepared?.Invoke();
            Follow();
        });
}
