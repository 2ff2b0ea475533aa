using System.Globalization;
using Avalonia;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Texts;
using Ovra.Platform;

namespace Ovra.Foundation.Pictures;

/// <summary>
/// Keeps pictures: their files on the disk, in a folder for each screen, and the latest decoded ones in memory. The
/// Configuration document ends the files' life by another hash or by their age.
/// </summary>
public sealed class FEImageCacheUtils
{
    const int TimeOut = 20;

    /// <summary>How much may lie in memory without being shown, so that scrolling back costs nothing.</summary>
    const long Spare = 8 << 20;
    const string StampFormat = "dd/MM/yyyy HH:mm:ss";

    readonly SplashReader reader;
    readonly PreferenceStore store;
    readonly GeneralFunctions general;
    readonly Stage stage;
    readonly DebugLog log;
    readonly PictureFiles pictures;
    readonly string generalImagesCacheDirectory;

    readonly Dictionary<string, SharedPicture> ramLocalTextures = [];
    readonly List<string> unused = [];
    readonly Dictionary<string, string> folders = [];

    string localSavedImageCacheInfoString;
    Json lastSettings = Json.Missing;
    readonly Lock files = new();
    Task wiping = Task.CompletedTask;
    int wipes;

    internal FEImageCacheUtils(
        PictureFiles pictures,
        Device device,
        SplashReader reader,
        PreferenceStore store,
        Session session,
        GeneralFunctions general,
        Stage stage,
        DebugLog log
    )
    {
        this.pictures = pictures;
        this.reader = reader;
        this.store = store;
        this.general = general;
        this.stage = stage;
        this.log = log;
        generalImagesCacheDirectory = Path.Combine(device.DataFolder, "Images");
        localSavedImageCacheInfoString = store.Text(Cons.savedImagesCacheJSON);
        session.SignedOut += () =>
        {
            Forget();
            // Photos of the customer are among the files.
            clearDirectory(generalImagesCacheDirectory);
            general.DeleteLogFile(Cons.dashboardLog);
        };
    }

    Json Settings => reader.ramSplash["config"]["imagesCache"];

    public bool IsActive => Settings["active"].Truth;

    // ---- memory

    /// <summary>The picture if it lies in memory, large enough for the place.</summary>
    internal SharedPicture? Find(string address, PixelSize place)
    {
        checkImagesCacheUpdate();
        checkImageCacheExpiracy();
        if (!ramLocalTextures.TryGetValue(address, out var picture) || !picture.Suits(place))
            return null;
        unused.Remove(address);
        return picture;
    }

    void Keep(string address, SharedPicture picture)
    {
        if (ramLocalTextures.Remove(address, out var smaller))
            smaller.LetGo();
        unused.Remove(address);
        ramLocalTextures[address] = picture;
        picture.Unused = () =>
        {
            unused.Add(address);
            for (var bytes = unused.Sum(a => ramLocalTextures[a].Bytes); bytes > Spare; unused.RemoveAt(0))
            {
                ramLocalTextures.Remove(unused[0], out var oldest);
                bytes -= oldest!.Bytes;
                oldest.LetGo();
            }
        };
    }

    /// <summary>Empties the memory. What is on show stays until its place has gone.</summary>
    void Forget()
    {
        foreach (var picture in ramLocalTextures.Values)
            picture.LetGo();
        ramLocalTextures.Clear();
        unused.Clear();
    }

    // ---- lifetimes

    /// <summary>Another hash in the document than at the last load ends all files.</summary>
    public void checkImagesCacheUpdate()
    {
        if (!Settings.Exists || ReferenceEquals(Settings, lastSettings))
            return;
        lastSettings = Settings;
        if (Json.Read(localSavedImageCacheInfoString) is { Exists: true } saved && saved["hash"].Write() != Settings["hash"].Write())
            clearDirectory(generalImagesCacheDirectory);
        localSavedImageCacheInfoString = Settings.Write();
        store.Set(Cons.savedImagesCacheJSON, localSavedImageCacheInfoString);
    }

    /// <summary>So does their age, unless the document lets them live for ever.</summary>
    public void checkImageCacheExpiracy()
    {
        var life = Settings["deltaTimeToDeleteCacheInSeconds"].Whole;
        if (!Settings.Exists || life == -1)
            return;
        var now = stage.Time.GetLocalNow().DateTime;
        var known = DateTime.TryParseExact(
            store.Text(Cons.savedImagesCacheLastCreationTime),
            StampFormat,
            CultureInfo.InvariantCulture,
            DateTimeStyles.None,
            out var stamp
        );
        if (known && (now - stamp).TotalSeconds <= life)
            return;
        if (known)
            clearDirectory(generalImagesCacheDirectory);
        store.Set(Cons.savedImagesCacheLastCreationTime, now.ToString(StampFormat, CultureInfo.InvariantCulture));
    }

    public void clearDirectory(string directory)
    {
        if (!Directory.Exists(directory))
            return;
        Forget();
        folders.Clear();
        wipes++;
        wiping = Task.Run(() =>
        {
            try
            {
                lock (files)
                    Directory.Delete(directory, recursive: true);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                log.Write(nameof(clearDirectory), e.Message);
            }
        });
    }

    // ---- files

    public string getSaveDirectory() => getSaveDirectoryForCurrentScene();

    public string getSaveDirectoryForCurrentScene() => Path.Combine(generalImagesCacheDirectory, stage.Current?.Name ?? "");

    /// <summary>The address as a file name. The hash tells apart what is too long or differs in letter case alone.</summary>
    static string FileName(string imageUrl) =>
        $"{GeneralFunctions.Get_N_Characters_From_String(Uri.EscapeDataString(imageUrl), 100)}-{GeneralFunctions.ComputeSha256Hash(imageUrl)[..16]}";

    /// <summary>From the disk, else from the network.</summary>
    internal async Task<SharedPicture?> loadTextureLocallyOrDownloadAndSave(string imageUrl, PixelSize place, CancellationToken gone)
    {
        // A picture stays with the screen that showed it first.
        if (!folders.TryGetValue(imageUrl, out var folder))
            folders[imageUrl] = folder = getSaveDirectory();
        var wipe = wipes;
        await wiping;
        var picture =
            await pictures.Decode(() => getTexture2DFromLocalDir(folder, imageUrl), place, gone)
            ?? await DownloadImageAndSaveLocaly(folder, imageUrl, place, gone);
        if (picture != null && wipe == wipes)
            Keep(imageUrl, picture);
        return picture;
    }

    async Task<SharedPicture?> DownloadImageAndSaveLocaly(string directoryToSave, string imageUrl, PixelSize place, CancellationToken gone)
    {
        var started = stage.Time.GetTimestamp();
        var wipe = wipes;
        var reply = await pictures.Download(imageUrl, TimeOut, gone);
        if (gone.IsCancellationRequested)
            return null;
        var elapsed = stage.Time.GetElapsedTime(started);
        log.Write(
            nameof(DownloadImageAndSaveLocaly),
            (int)elapsed.TotalSeconds == TimeOut ? "Download termination due to frontend timeout." : $"Image download time: {elapsed}"
        );
        if (reply.Status != 200)
            return null;
        var picture = await pictures.Decode(() => reply.Bytes, place, CancellationToken.None);
        // What is no picture, such as a network's own sign-in page, must not be kept as one.
        if (picture != null)
            _ = Task.Run(
                () =>
                {
                    lock (files)
                        if (wipe == wipes)
                            SaveImageBytesToDir(reply.Bytes, directoryToSave, imageUrl);
                },
                CancellationToken.None
            );
        return picture;
    }

    void SaveImageBytesToDir(byte[] imageBytes, string directoryToSave, string imageUrl)
    {
        try
        {
            PictureFiles.Save(Path.Combine(directoryToSave, FileName(imageUrl)), imageBytes);
            log.Write(nameof(SaveImageBytesToDir), "Saved Data to: " + directoryToSave.Replace('/', '\\'));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Failed("Failed To Save Data to: " + directoryToSave.Replace('/', '\\'));
        }
    }

    byte[]? getTexture2DFromLocalDir(string saveDirectory, string imageUrl)
    {
        var path = Path.Combine(saveDirectory, FileName(imageUrl));
        var problem = "There is no such file.";
        try
        {
            if (File.Exists(path))
                return File.ReadAllBytes(path);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            problem = e.Message;
        }
        Failed($"Failed To Load Data from: {path.Replace('/', '\\')} Exception Message {problem}");
        return null;
    }

    void Failed(string message)
    {
        log.Write(nameof(FEImageCacheUtils), message);
        general.writeToLogFile(Cons.dashboardLog, message);
    }
}
