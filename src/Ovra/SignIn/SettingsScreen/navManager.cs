/*
 * Runs the settings screen: which panel is open, and what is loaded when the screen opens. Opening
 * closes the panels, starts reading the consents, marks the language, goes on to the account if
 * that was asked for, and builds the reasons for leaving. The panel flags are the shared state;
 * each open command first closes the others through GoBackToSettings. The consents, the language
 * and leaving are handled in the same class and use the same store, texts and request helpers.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Platform;

namespace Ovra.SignIn.SettingsScreen;

/// <summary>Settings: the list, and the panels that it opens.</summary>
public sealed partial class navManager(
    Scene scene,
    Requests requests,
    PreferenceStore store,
    Session session,
    SplashReader reader,
    SceneTransitioner navigation,
    Analytics analytics,
    MyAccountController account
) : Screen(scene, requests)
{
    public PageTexts Texts { get; } = reader.Page("settings");
    public PageTexts PrivacyTexts { get; } = reader.Page("privacy");

    // At most one of these is open.
    [ObservableProperty]
    public partial bool LanguagePan { get; set; }

    [ObservableProperty]
    public partial bool PrivacyPan { get; set; }

    [ObservableProperty]
    public partial bool TcPan { get; set; }

    [ObservableProperty]
    public partial bool PrivacyStatementPan { get; set; }

    [ObservableProperty]
    public partial bool LogOutPan { get; set; }

    [ObservableProperty]
    public partial bool ContactPrefPan { get; set; }

    [ObservableProperty]
    public partial bool DataPermPan { get; set; }

    [ObservableProperty]
    public partial bool MyAccountPan { get; set; }

    /// <summary>
    /// "One|Two||" gives two lines, as empty parts are dropped.
    /// </summary>
    public string[] PrivacyInShort { get; } =
        reader.getStringFromSplash("privacy", "privacy_short").Split('|', StringSplitOptions.RemoveEmptyEntries);

    protected override void OnOpen()
    {
        // Closes whatever panel an earlier visit left open.
        GoBackToSettings();
        // Not awaited, so the rest of the opening does not wait for the consents to arrive.
        Run(ReadConsents);
        ShowLanguage();
        // A screen opened with a MyAccountOpening goes straight to the account.
        if (Scene.OpenedWith<MyAccountOpening>() != null)
            OpenMyAccount();
        // The reasons are made anew at each opening, so none of them starts as chosen.
        BuildOptOutReasons();
    }

    /// <summary>
    /// Closes the panels of the list. MyAccountPan is not among them and keeps its value.
    /// </summary>
    [RelayCommand]
    public void GoBackToSettings() =>
        LanguagePan = PrivacyPan = TcPan = PrivacyStatementPan = LogOutPan = ContactPrefPan = DataPermPan = false;

    [RelayCommand]
    public void OpenLanguagePan()
    {
        // Closing comes first here and in the commands below; the other way round it would close
        // the panel just opened.
        GoBackToSettings();
        LanguagePan = true;
    }

    [RelayCommand]
    public void OpenPrivacyPan()
    {
        GoBackToSettings();
        PrivacyPan = true;
    }

    [RelayCommand]
    public void OpenTcPan()
    {
        GoBackToSettings();
        TcPan = true;
    }

    [RelayCommand]
    public void OpenPrivacyStatementPan()
    {
        GoBackToSettings();
        PrivacyStatementPan = true;
    }

    [RelayCommand]
    public void OpenLogOutPan()
    {
        GoBackToSettings();
        LogOutPan = true;
    }

    [RelayCommand]
    public void OpenContactPrefPan()
    {
        GoBackToSettings();
        ContactPrefPan = true;
    }

    [RelayCommand]
    public void OpenDataPermPan()
    {
        GoBackToSettings();
        DataPermPan = true;
    }

    [RelayCommand]
    void OpenMyAccount()
    {
        // The account is a screen of its own, so it needs Open as well as the flag; its opening
        // reads the profile.
        MyAccountPan = true;
        account.Open();
    }

    /// <summary>
    /// Leaves for another scene, so no panel flag changes.
    /// </summary>
    [RelayCommand]
    public void OpenSupportScene() => navigation.openScene(SceneNames.ContactUs);
}
