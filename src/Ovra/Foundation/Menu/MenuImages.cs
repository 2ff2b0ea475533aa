using Ovra.Foundation.Pictures;
using Ovra.Platform;

namespace Ovra.Foundation.Menu;

/// <summary>
/// The pictures of the menu bars, kept as files so that they show without a network. As long as their folder is there, they
/// count as complete.
/// </summary>
public sealed class MenuImages(Device device, PreferenceStore store, SaveLoadImageHandler files)
{
    const string Cached = "customCachedData";

    readonly string customDirectoryPath = Path.Combine(device.DataFolder, Cached, "NewMM", "Images");
    CancellationTokenSource signedOut = new();

    /// <summary>Where a record's picture lies. Its key comes from afar, so no sign of it may mean anything to a path.</summary>
    public string PathOf(string key) => Path.Combine(customDirectoryPath, Uri.EscapeDataString(key).Replace(".", "%2E"));

    /// <summary>A record's picture to show: the file, or as long as there is none its address.</summary>
    public string Of(SplashMenuItem record) => record.key != "" ? files.Of(PathOf(record.key), record.name) : record.name;

    /// <summary>False when the pictures have to be fetched.</summary>
    public bool checkIfDirectoryisCreated()
    {
        createPathForDirectoryCreation();
        return Directory.Exists(customDirectoryPath);
    }

    void createPathForDirectoryCreation() => store.Set(Cons.customDirectoryPathImagesMainMenu, customDirectoryPath);

    public void Delete() => Delete(customDirectoryPath);

    /// <summary>The next customer may have another kind of line, and so other menus.</summary>
    public void Forget()
    {
        // A picture that is still on its way would bring the folder back.
        signedOut.Cancel();
        signedOut = new();
        Delete(Path.Combine(device.DataFolder, Cached));
    }

    static void Delete(string folder)
    {
        try
        {
            if (Directory.Exists(folder))
                Directory.Delete(folder, recursive: true);
        }
        catch (IOException) { } // a picture is just arriving
    }

    /// <summary>Fetches the pictures of these records.</summary>
    public Task SaveSplashBottomMenuData(IEnumerable<SplashMenuItem> records) =>
        Task.WhenAll(records.Where(r => r.key != "").Select(r => files.SaveImageLocally(r.name, PathOf(r.key), signedOut.Token)));
}
