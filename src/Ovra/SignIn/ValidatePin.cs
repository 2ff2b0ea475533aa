using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Platform;
using Ovra.SignIn.Shared;
using Ovra.Values;

namespace Ovra.SignIn;

/// <summary>Takes the PIN, typed or out of an SMS or link, and signs the customer in.</summary>
public sealed partial class ValidatePin(
    Scene scene,
    Requests requests,
    PreferenceStore store,
    Session session,
    SplashReader reader,
    GeneralFunctions general,
    SceneTransitioner navigation,
    Device device,
    Settings settings,
    StudentCardForm studentCard,
    IdCardForm idCard
) : Screen(scene, requests)
{
    protected override void OnOpen()
    {
        device.Sms.OnSMSReceived += OnSMSReceived;
        device.Links.LinkActivated += HandlePinUrl;
        pinValidityTime = (int)reader.ramSplash["config"]["pin_validation_seconds"].Whole;
        StartCountdown();
        PrepareForms();
        if (Scene.OpenedWith<FriendQuestion>() is not { } question)
            return;
        newcomer = question.FirstName;
        referalPanel = true;
    }

    protected override void OnClose()
    {
        device.Sms.OnSMSReceived -= OnSMSReceived;
        device.Links.LinkActivated -= HandlePinUrl;
    }

    protected override bool OnBack()
    {
        returnSignIn();
        return true;
    }

    public PageTexts Texts { get; } = reader.Page("validate_pin");
    public PageTexts SignInTexts { get; } = reader.Page("sign_in");
    public PageTexts PrivacyTexts { get; } = reader.Page("privacy");
    public string Number { get; } = PhoneNumbers.Readable(store.Text(Cons.authUserMsisdn));

    [RelayCommand]
    public void returnSignIn() => navigation.openSignIn();

    [RelayCommand]
    public void openOptOutCallCenter() => general.OpenUrlExternaly(SignInTexts["sign_in_opt_out_call_center_number"]);

    [RelayCommand]
    public void GoToMivra() => general.OpenUrlExternaly(settings.MivraStorePage);
}
