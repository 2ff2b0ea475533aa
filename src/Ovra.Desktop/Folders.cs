using Ovra.Engine;

namespace Ovra.Desktop;

/// <summary>Where this user's settings and data lie. OVRA_DATA moves both, for a second customer on one machine.</summary>
sealed record Folders(string Data, string Settings)
{
    public static Folders FromEnvironment()
    {
        if (Environment.GetEnvironmentVariable("OVRA_DATA") is { Length: > 0 } own)
            return At(Path.GetFullPath(own));
        // Made when something is stored there: whoever may not do that gets a sentence about it.
        static string Place(Environment.SpecialFolder folder) =>
            Path.Combine(Environment.GetFolderPath(folder, Environment.SpecialFolderOption.DoNotVerify), "ovra");
        return new(
            Place(Environment.SpecialFolder.LocalApplicationData),
            Path.Combine(Place(Environment.SpecialFolder.ApplicationData), "settings.json")
        );
    }

    static Folders At(string folder) => new(folder, Path.Combine(folder, "settings.json"));

    public Json ReadSettings()
    {
        if (!File.Exists(Settings))
            return Json.Missing;
        var settings = Json.Read(File.ReadAllText(Settings));
        if (!settings.Exists)
            throw new NoStartException($"{Settings} is not valid JSON. Correct it, or delete it to use the local operator.");
        return settings;
    }
}
