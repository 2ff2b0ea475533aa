using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Contacts;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Platform;
using Ovra.Values;

namespace Ovra.SignIn;

/// <summary>The first screen: hands a signed-in customer on to home, and takes everybody else's number.</summary>
public sealed partial class SignIn(
    Scene scene,
    Requests requests,
    PreferenceStore store,
    SplashReader reader,
    SceneTransitioner navigation,
    ContactListPluginWrapper contacts,
    IDAASWebLogin identity
) : Screen(scene, requests)
{
    /// <summary>A document has been asked for and answered since this screen opened.</summary>
    bool splashArrived;

    /// <summary>The identity login is to be offered as soon as it is known that there is one.</summary>
    bool promptIsDue;

    [ObservableProperty]
    public partial PageTexts Texts { get; private set; } = reader.Page("sign_in");

    [ObservableProperty]
    public partial PageTexts PrivacyTexts { get; private set; } = reader.Page("privacy");

    [ObservableProperty]
    public partial string inputiMSISDN { get; set; } = "";

    partial void OninputiMSISDNChanged(string value) => errorHandlerPanel = false;

    /// <summary>The number is too short.</summary>
    [ObservableProperty]
    public partial bool errorHandlerPanel { get; private set; }

    [ObservableProperty]
    public partial bool confirmationPanel { get; set; }

    [ObservableProperty]
    public partial string confirmMsisdnTv { get; private set; } = "";

    [ObservableProperty]
    public partial bool hyrOTPButton { get; private set; }

    [ObservableProperty]
    public partial bool hyrIDAASButton { get; private set; }

    [ObservableProperty]
    public partial bool idaasPromtPanel { get; set; }

    /// <summary>Tells what the identity login is.</summary>
    [ObservableProperty]
    public partial bool idaasMoreInfoPanel { get; set; }

    [ObservableProperty]
    public partial bool TermsPanel { get; set; }

    [ObservableProperty]
    public partial bool IsAlbanian { get; private set; } = true;

    public bool IsSignedIn => store.Text(Cons.loggedInUserKorAccessToken) != "";

    protected override void OnOpen()
    {
        if (IsSignedIn)
        {
            if (FriendQuestion.In(Requests.UnderWay) is { } question)
                navigation.openScene(SceneNames.PINverification, question);
            else
                navigation.openMainMenu();
            return;
        }
        if (store.Text(Cons.selectedLanguage) == "")
            store.Set(Cons.selectedLanguage, "al");
        ManageSplashTexts();
        ReadSplash();
        RunTaskAfterDelay(1, StartSMSReader);
        Run(async () =>
        {
            await Wait(0.5);
            await UntilOrderIsRead();
            promptIsDue = Scene.OpenedWith<IdentityOpening>() == null;
            OfferIdentity();
        });
    }

    /// <summary>With the permission to read SMS the code need not be typed.</summary>
    public void StartSMSReader() => contacts.startRequestSmsPermissionActivity();

    void ReadSplash() => Run(() => getSplashData(Cons.splashVersionNumber, ""));

    async Task getSplashData(string version, string hash)
    {
        var request = Http.prepareGetSplash(version, hash);
        // Only the texts are read again: a number that has been typed stays.
        if (await Try(request, new Handling { TryAgain = ReadSplash }) is not { } reply)
            return;
        if (reply.IsSuccess && reader.Take(reply))
            ManageSplashTexts();
        if (!reply.IsSuccess || !reader.HasDocument)
        {
            Requests.ErrorPanel.General(ReadSplash);
            Requests.Report(Scene, request, reply);
            return;
        }
        splashArrived = true;
    }

    void ManageSplashTexts()
    {
        Texts = reader.Page("sign_in");
        PrivacyTexts = reader.Page("privacy");
        hyrOTPButton = !reader.HasDocument || Texts["sign_in_show_otp_button"].Equals("true", StringComparison.OrdinalIgnoreCase);
        hyrIDAASButton = Texts["sign_in_show_idaas_button"].Equals("true", StringComparison.OrdinalIgnoreCase);
        IsAlbanian = store.Text(Cons.selectedLanguage, "al") == "al";
        OfferIdentity();
    }

    /// <summary>Nobody who has begun to type a number is interrupted.</summary>
    void OfferIdentity()
    {
        if (!promptIsDue || !hyrIDAASButton)
            return;
        promptIsDue = false;
        idaasPromtPanel = inputiMSISDN == "";
    }

    [RelayCommand]
    Task SignInWithIdentity()
    {
        idaasPromtPanel = idaasMoreInfoPanel = false;
        return identity.StartWebIDSDKLogin();
    }

    [RelayCommand]
    void ExplainIdentity() => idaasMoreInfoPanel = true;

    [RelayCommand]
    void OpenTerms() => TermsPanel = true;

    /// <summary>0 is Albanian, anything else English.</summary>
    public void DropdownLanguageSwitcherChagned(int value)
    {
        store.Set(Cons.selectedLanguage, value == 0 ? "al" : "en");
        // As long as no document has come, the app's own words change at once.
        ManageSplashTexts();
        RunTaskAfterDelay(0.5, ReadSplash);
    }

    [RelayCommand]
    void ChooseAlbanian()
    {
        if (!IsAlbanian)
            DropdownLanguageSwitcherChagned(0);
    }

    [RelayCommand]
    void ChooseEnglish()
    {
        if (IsAlbanian)
            DropdownLanguageSwitcherChagned(1);
    }

    [RelayCommand]
    public void ValidateMsisdn()
    {
        errorHandlerPanel = inputiMSISDN.Length <= 7;
        if (errorHandlerPanel)
            return;
        store.Set(Cons.authUserMsisdn, "3556" + inputiMSISDN);
        confirmMsisdnTv = PhoneNumbers.Readable("3556" + inputiMSISDN);
        confirmationPanel = true;
    }

    /// <summary>The PIN is only asked for when there are texts for the screen that takes it.</summary>
    [RelayCommand]
    public Task confirmMsisdn() => Run(() => splashArrived ? SendMsisdnGetPin() : getSplashData(Cons.splashVersionNumber, ""));

    async Task SendMsisdnGetPin()
    {
        var request = Http.prepareSendMsisdnGetPin();
        // The number stays typed and confirmed, so trying again only has to send again.
        if (await Try(request, new Handling { TryAgain = () => confirmMsisdnCommand.Execute(null) }) is not { } reply)
            return;
        if (reply.IsSuccess)
        {
            navigation.openScene(SceneNames.PINverification);
            return;
        }
        confirmationPanel = false;
        Refused(request, reply, Handling.Stay);
    }

    [RelayCommand]
    public void CloseMsisdnConfirmation() => confirmationPanel = false;

    [RelayCommand]
    public void CloseAllPanels() => confirmationPanel = false;

    /// <summary>There is nothing to go back to: the back key only puts panels away.</summary>
    protected override bool OnBack() => true;
}
