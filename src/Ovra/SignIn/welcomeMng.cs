using System.Net;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Platform;

namespace Ovra.SignIn;

/// <summary>Greets a new customer and asks for consent to everything at once; each consent can be changed in the settings.</summary>
public sealed partial class welcomeMng(
    Scene scene,
    Requests requests,
    PreferenceStore store,
    SplashReader reader,
    SceneTransitioner navigation,
    generalTutorial tutorial
) : Screen(scene, requests)
{
    bool MainMenuClicked,
        SettingsClicked;

    public PageTexts Texts { get; } = reader.Page("welcome");
    public string Title => FirstName == "" ? Texts["welcome_title"] : Texts["welcome_title_name"].Replace("{0}", FirstName);
    string FirstName => Scene.OpenedWith<WelcomeOpening>()?.FirstName.Trim() ?? store.Text(Cons.localProfileFirstName);
    public string termsAndConditionsTitle { get; } = reader.getStringFromSplash("privacy", "privacy_title");

    /// <summary>The backend writes signs such as &amp;euml; as in a web page.</summary>
    public string termsAndConditionsText { get; } = WebUtility.HtmlDecode(reader.getStringFromSplash("privacy", "privacy_description"));

    /// <summary>The tour that lies over this screen at first.</summary>
    public generalTutorial Tutorial => tutorial;

    /// <summary>The consent is on its way.</summary>
    [ObservableProperty, NotifyCanExecuteChangedFor(nameof(MainMenuCommand), nameof(SettingsCommand))]
    public partial bool IsAgreeing { get; private set; }
    bool CanAgree => !IsAgreeing;

    [RelayCommand]
    public void OpenMainMenu() => navigation.openMainMenu();

    [RelayCommand]
    public void OpenSettings() => navigation.openSettings();

    [RelayCommand(CanExecute = nameof(CanAgree))]
    Task MainMenu()
    {
        MainMenuClicked = true;
        SettingsClicked = false;
        return Run(getDataPermissions);
    }

    [RelayCommand(CanExecute = nameof(CanAgree))]
    Task Settings()
    {
        MainMenuClicked = false;
        SettingsClicked = true;
        return Run(getDataPermissions);
    }

    async Task getDataPermissions()
    {
        IsAgreeing = true;
        try
        {
            if (await Ask(Http.prepareGetContactPreferncesAndDataPermissions(), Handling.Stay with { Blocks = false }) is not { } profiles)
                return;
            store.Set(Cons.PPID, profiles[0]["id"][0]["value"]);
            await UpdateAllContactPreferencesAndDataPermissions(store.Text(Cons.PPID));
        }
        finally
        {
            IsAgreeing = false;
        }
    }

    async Task UpdateAllContactPreferencesAndDataPermissions(string ppid)
    {
        var request = Http.prepareUpdateAllContactPreferencesAndDataPermissions(ppid);
        if (await Try(request, Handling.Stay) is not { } reply)
            return;
        if (reply.IsSuccess)
        {
            if (MainMenuClicked)
                OpenMainMenu();
            else if (SettingsClicked)
                OpenSettings();
        }
        else if (reply.Status != 401 || reply.TokenExpired)
            Refused(request, reply, Handling.Stay);
    }
}
