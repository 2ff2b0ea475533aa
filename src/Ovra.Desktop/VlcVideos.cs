using System.Reflection;
using System.Runtime.InteropServices;
using Avalonia;
using Avalonia.Media;
using Avalonia.Media.Imaging;
using Avalonia.Platform;
using Avalonia.Threading;
using LibVLCSharp.Shared;
using Ovra.Platform;

namespace Ovra.Desktop;

/// <summary>Videos played by the system's VLC library.</summary>
sealed class VlcVideos : IVideos
{
    readonly Lazy<bool> isInstalled = new(() => NativeLibrary.TryLoad("libvlc.so.5", out _));
    readonly Lazy<LibVLC> vlc = new(() =>
    {
        // The binding looks for a name that only developers' packages bring.
        NativeLibrary.SetDllImportResolver(typeof(LibVLC).Assembly, (name, assembly, path) => name == "libvlc" ? NativeLibrary.Load("libvlc.so.5", assembly, path) : 0);
        return new LibVLC("--quiet", "--no-xlib", "--no-video-title-show", "--no-osd", "--no-spu");
    });

    public IVideo? Open(Uri address, int largest) => isInstalled.Value ? new VlcVideo(vlc, address, largest) : null;
}

/// <summary>All calls go to VLC one after the other from the background, since some of them wait for its threads.</summary>
sealed class VlcVideo : IVideo
{
    readonly int largest;
    Task work;
    MediaPlayer? player;
    WriteableBitmap? picture;
    ILockedFramebuffer? frame;
    bool isPaused, isDisposed, isDrawn;

    public VlcVideo(Lazy<LibVLC> vlc, Uri address, int largest)
    {
        this.largest = largest;
        work = Task.Run(() =>
        {
            if (isDisposed) return;
            using var media = new Media(vlc.Value, address, ":start-paused", ":network-caching=500");
            player = new MediaPlayer(media) { EnableKeyInput = false, EnableMouseInput = false };
            player.SetVideoFormatCallbacks(Format, null);
            player.SetVideoCallbacks(Lock, Unlock, Display);
            player.EndReached += (_, _) => Tell(() => Ended?.Invoke());
            player.EncounteredError += (_, _) => Tell(() => Failed?.Invoke());
            player.Play();
        });
    }

    public event Action? Prepared;
    public event Action? Ended;
    public event Action? Failed;
    public event Action? Drawn;

    public bool IsPrepared { get; private set; }
    public PixelSize Size { get; private set; }
    public TimeSpan Length { get; private set; }
    public TimeSpan Position => TimeSpan.FromMilliseconds(Math.Max(0, player?.Time ?? 0));
    public IImage? Picture => isDrawn ? picture : null;

    void Do(Action<MediaPlayer> what) => work = work.ContinueWith(_ => { if (player != null) what(player); }, TaskScheduler.Default);

    void Tell(Action what) => Dispatcher.UIThread.Post(() => { if (!isDisposed) what(); });

    public void Play()
    {
        isPaused = false;
        if (IsPrepared) Do(p => { if (p.State == VLCState.Ended) { p.Stop(); p.Play(); } else p.SetPause(false); });
    }

    public void Pause()
    {
        isPaused = true;
        if (IsPrepared) Do(p => p.SetPause(true));
    }

    public void Dispose()
    {
        if (isDisposed) return;
        isDisposed = true;
        work = work.ContinueWith(_ =>
        {
            player?.Stop();
            player?.Dispose();
            picture?.Dispose();
        }, TaskScheduler.Default);
    }

    // ---- called by VLC's threads

    uint Format(ref nint opaque, nint chroma, ref uint width, ref uint height, ref uint pitches, ref uint lines)
    {
        Marshal.Copy("RV32"u8.ToArray(), 0, chroma, 4);
        var scale = Math.Min(1, (double)largest / Math.Max(width, height));
        var size = new PixelSize(Math.Max(2, (int)(width * scale)), Math.Max(2, (int)(height * scale)));
        (width, height) = ((uint)size.Width, (uint)size.Height);
        picture = new WriteableBitmap(size, new Vector(96, 96), PixelFormats.Bgr32, AlphaFormat.Opaque);
        using var first = picture.Lock();
        (pitches, lines) = ((uint)first.RowBytes, height);
        Size = size;
        return 1;
    }

    nint Lock(nint opaque, nint planes)
    {
        frame = picture!.Lock();
        Marshal.WriteIntPtr(planes, frame.Address);
        return 0;
    }

    void Unlock(nint opaque, nint id, nint planes) => frame!.Dispose();

    void Display(nint opaque, nint id) => Tell(() =>
    {
        isDrawn = true;
        Drawn?.Invoke();
        if (IsPrepared) return;
        IsPrepared = true;
        Length = TimeSpan.FromMilliseconds(player!.Length);
        Prepared?.Invoke();
        if (!isPaused) Play();
    });
}
