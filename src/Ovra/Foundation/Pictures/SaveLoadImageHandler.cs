using Avalonia;
using Ovra.Backend;
using Ovra.Platform;

namespace Ovra.Foundation.Pictures;

/// <summary>Pictures in files that the caller names, as the menu bars keep them. <see cref="LoadImageUtils"/> shows them by their path.</summary>
public sealed class SaveLoadImageHandler
{
    const int TimeOut = 60;

    readonly PictureFiles files;
    readonly GeneralFunctions general;
    readonly DebugLog log;
    readonly Lock writing = new();
    readonly Dictionary<string, string> addresses = [];

    internal SaveLoadImageHandler(PictureFiles files, GeneralFunctions general, DebugLog log)
    {
        this.files = files;
        this.general = general;
        this.log = log;
    }

    /// <summary>Fetches a picture into a file. What is no picture leaves the old file as it was.</summary>
    /// <param name="unwanted">Once its cancelling has returned, nothing is written any more.</param>
    /// <returns>Whether the file holds the picture now.</returns>
    public async Task<bool> SaveImageLocally(string url, string localSavePath, CancellationToken unwanted)
    {
        using var waitsForTheWrite = unwanted.Register(() =>
        {
            lock (writing) { }
        });
        var reply = await files.Download(url, TimeOut, unwanted);
        var failure = await Task.Run(() =>
        {
            if (reply.Status != 200 || !PictureFiles.IsPicture(reply.Bytes))
                return "There is no picture.";
            try
            {
                lock (writing)
                    if (!unwanted.IsCancellationRequested)
                        PictureFiles.Save(localSavePath, reply.Bytes);
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                return e.Message;
            }
            return null;
        });
        if (unwanted.IsCancellationRequested)
            return false;
        var path = localSavePath.Replace('/', '\\');
        if (failure == null)
            log.Write(nameof(SaveImageLocally), "Saved Data to: " + path);
        else
            Failed($"SaveImageLocally Failed To Save Data to: {path} {failure}");
        return failure == null;
    }

    /// <summary>What to show for a picture: its file if there is one, otherwise its address.</summary>
    public string Of(string localSavePath, string url)
    {
        addresses[localSavePath] = url;
        return File.Exists(localSavePath) ? localSavePath : url;
    }

    internal async Task<SharedPicture?> loadImageLocally(string filePath, PixelSize place, CancellationToken gone)
    {
        var failure = "There is no picture.";
        var picture = await files.Decode(
            () =>
            {
                try
                {
                    return File.ReadAllBytes(filePath);
                }
                catch (Exception e) when (e is IOException or UnauthorizedAccessException)
                {
                    failure = e.Message;
                    return null;
                }
            },
            place,
            gone
        );
        if (picture != null || gone.IsCancellationRequested)
            return picture;
        Failed($"Failed To Load Data from: {filePath.Replace('/', '\\')} Excetion Message {failure}");
        // A damaged file counts as none.
        if (!addresses.TryGetValue(filePath, out var url))
            return null;
        var reply = await files.Download(url, TimeOut, gone);
        return reply.Status == 200 ? await files.Decode(() => reply.Bytes, place, gone) : null;
    }

    void Failed(string message)
    {
        log.Write(nameof(SaveLoadImageHandler), message);
        general.writeToLogFile(Cons.dashboardLog, message);
    }
}
