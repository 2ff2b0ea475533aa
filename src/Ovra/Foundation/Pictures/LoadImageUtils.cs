using Avalonia;
using Ovra.Design.Controls;
using Ovra.Foundation.Texts;
using Ovra.Platform;

namespace Ovra.Foundation.Pictures;

/// <summary>Loads remote pictures, through the cache if the Configuration document has switched it on.</summary>
public sealed class LoadImageUtils : IPictures
{
    /// <summary>Seconds for a download that is not kept.</summary>
    public const int requestTimeout = 10;

    readonly PictureFiles files;
    readonly FEImageCacheUtils cache;
    readonly SaveLoadImageHandler ownFiles;
    readonly SplashReader reader;
    readonly string ownFolder;
    readonly Dictionary<string, Loading> running = [];

    internal LoadImageUtils(PictureFiles files, FEImageCacheUtils cache, SaveLoadImageHandler ownFiles, SplashReader reader, Device device)
    {
        this.files = files;
        this.cache = cache;
        this.ownFiles = ownFiles;
        this.reader = reader;
        ownFolder = device.DataFolder + Path.DirectorySeparatorChar;
    }

    public ValueTask<LentPicture?> loadImage(string imageUrl, PixelSize place, CancellationToken gone)
    {
        // How much larger than its place the document wants a picture decoded.
        var factor = (double)reader.ramSplash["config"]["texture_scale_quality_factor"].Number is > 0 and var wanted ? wanted : 1.4;
        var size = new PixelSize((int)(place.Width * factor), (int)(place.Height * factor));
        return cache.IsActive && cache.Find(imageUrl, size) is { } known ? new(known.Lend()) : new(Wait(imageUrl, size, gone));
    }

    /// <summary>Places that want the same picture at once wait for the same load.</summary>
    async Task<LentPicture?> Wait(string url, PixelSize place, CancellationToken gone)
    {
        while (true)
        {
            // A finished load may still have others on their way out of it.
            if (!running.TryGetValue(url, out var loading) || loading.Picture.IsCompleted)
                running[url] = loading = new Loading(
                    abandoned => Load(url, place, abandoned),
                    ended =>
                    {
                        if (running.GetValueOrDefault(url) == ended)
                            running.Remove(url);
                    }
                );
            loading.Join();
            using var leaving = gone.Register(loading.Leave);
            var picture = await loading.Picture;
            if (gone.IsCancellationRequested)
                return null;
            var lent = picture?.Lend();
            loading.Leave();
            if (picture == null || picture.Suits(place))
                return lent;
            lent!.Dispose(); // it was for a smaller place
        }
    }

    Task<SharedPicture?> Load(string url, PixelSize place, CancellationToken abandoned) =>
        IsOwnFile(url) ? ownFiles.loadImageLocally(url, place, abandoned)
        : cache.IsActive ? cache.loadTextureLocallyOrDownloadAndSave(url, place, abandoned)
        : loadAndAddImage(url, place, abandoned);

    /// <summary>Addresses come from afar, and one may begin with our folder only to lead out of it.</summary>
    bool IsOwnFile(string url) => url.StartsWith(ownFolder, StringComparison.Ordinal) && !url.Contains("/../") && !url.Contains('\0');

    /// <summary>The direct download: nothing is kept.</summary>
    async Task<SharedPicture?> loadAndAddImage(string url, PixelSize place, CancellationToken gone)
    {
        var reply = await files.Download(url, requestTimeout, gone);
        return reply.Status is > 0 and < 400 ? await files.Decode(() => reply.Bytes, place, gone) : null;
    }

    /// <summary>Fetches a picture before its place is shown. Where nothing is kept, that would be in vain.</summary>
    public async Task DownloadTexture(string url, PixelSize place, CancellationToken gone)
    {
        if (cache.IsActive && url != "")
            (await loadImage(url, place, gone))?.Dispose();
    }

    /// <summary>A load and how many places wait for it.</summary>
    sealed class Loading
    {
        readonly CancellationTokenSource abandoned = new();
        readonly Action<Loading> ended;
        int waiting;

        public Loading(Func<CancellationToken, Task<SharedPicture?>> load, Action<Loading> ended)
        {
            Picture = load(abandoned.Token);
            this.ended = ended;
        }

        public Task<SharedPicture?> Picture { get; }

        public void Join() => waiting++;

        public async void Leave()
        {
            if (--waiting > 0)
                return;
            ended(this);
            abandoned.Cancel();
            (await Picture)?.GiveBack();
        }
    }
}
