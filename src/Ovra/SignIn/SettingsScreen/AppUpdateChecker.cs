/*
 * Reads a stored flag and the version texts once, at construction, so an instance does not see a
 * flag that changes later. The command leads to the store only when that flag said outdated.
 */
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation;
using Ovra.Foundation.Texts;
using Ovra.Platform;

namespace Ovra.SignIn.SettingsScreen;

/// <summary>Tells which version this is and leads to the store when there is a newer one.</summary>
public sealed partial class AppUpdateChecker(SplashReader reader, PreferenceStore store, GeneralFunctions general, Device device)
{
    readonly PageTexts texts = reader.Page("app_version");

    /// <summary>
    /// Only the exact text "true" counts; any other, "True" included, means up to date.
    /// </summary>
    public bool IsOutdated { get; } = store.Text(Cons.appUpdateOrNot) == "true";
    /// <summary>
    /// With version 2.1 a text "Version {0}" becomes "Version 2.1".
    /// </summary>
    public string Version { get; } = reader.getStringFromSplash("settings", "settings_version").Replace("{0}", device.AppVersion);
    public string InstalledVersion { get; } =
        reader.getStringFromSplash("settings", "settings_version_installed").Replace("{0}", device.AppVersion);
    public string UpdateTittle => texts["app_version_outdated_title"];
    public string UpdateDesc => texts["app_version_outdated_subtitle"];
    public string appVersionLatestVersion => texts["app_version_updated"];

    [RelayCommand]
    public void goToStore()
    {
        if (IsOutdated)
            general.goToStore();
    }
}
