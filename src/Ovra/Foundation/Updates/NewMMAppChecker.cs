using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Records;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Platform;

namespace Ovra.Foundation.Updates;

/// <summary>Asks on the home screen whether there is a newer app, and says so once for each version.</summary>
public sealed partial class NewMMAppChecker(
    Scene scene,
    Requests requests,
    PreferenceStore store,
    SplashReader reader,
    GeneralFunctions general,
    Device device
) : Screen(scene, requests)
{
    public PageTexts Texts { get; } = reader.Page("app_version");

    [ObservableProperty]
    public partial bool AppUpdatePanel { get; set; }

    [ObservableProperty]
    public partial string header { get; private set; } = "";

    [ObservableProperty]
    public partial string description { get; private set; } = "";

    protected override void OnOpen() =>
        RunTaskAfterDelay(
            1,
            () =>
            {
                if (general.isNumberKorvanet())
                    _ = Run(getYouthProfileForUpdate);
            }
        );

    async Task getYouthProfileForUpdate()
    {
        if (await Ask(Http.prepareGetYouthProfile(), Handling.QuietRenewing) is not { } profile)
            return;
        var outdated = new YouthProfile(profile[0])["update_app"]["value"].Text;
        store.Set(Cons.appUpdateOrNot, outdated);
        if (outdated != "true" || store.Text(Cons.lastVersionWhichShowedUpdateAppPopup) == device.AppVersion)
            return;
        await UntilOrderIsRead();
        header = Texts["app_version_header"];
        description = Texts["app_version_desc"];
        AppUpdatePanel = true;
        store.Set(Cons.lastVersionWhichShowedUpdateAppPopup, device.AppVersion);
    }

    [RelayCommand]
    public void GoToStore()
    {
        AppUpdatePanel = false;
        general.goToStore();
    }

    [RelayCommand]
    void Later() => AppUpdatePanel = false;
}
