using Avalonia.Platform;

namespace Ovra.Foundation.Web;

/// <summary>Web pages that come with the app. They are copied into the data folder, where a web view can read them.</summary>
sealed class PackagedPages(string dataFolder)
{
    static readonly Uri Source = new("avares://Ovra/Pages/");
    readonly Uri folder = new(Path.Combine(dataFolder, "pages") + "/");

    /// <summary>The copy's address, or null when no such page comes with the app. Its picture and script of the same name come along.</summary>
    public Uri? Unpack(string name)
    {
        Copy(name.Replace(".html", ".jpg"));
        Copy(name.Replace(".html", ".js"));
        return Copy(name);
    }

    Uri? Copy(string name)
    {
        // A name that leads out of the folder is no page of ours.
        if (!Uri.TryCreate(Source, name, out var source) || !Source.IsBaseOf(source) || !AssetLoader.Exists(source))
            return null;
        var copy = new Uri(folder, Source.MakeRelativeUri(source));
        Directory.CreateDirectory(Path.GetDirectoryName(copy.LocalPath)!);
        using var from = AssetLoader.Open(source);
        using var to = File.Create(copy.LocalPath);
        from.CopyTo(to);
        return copy;
    }

    public bool Has(Uri address) => address.IsFile && folder.IsBaseOf(address);
}
