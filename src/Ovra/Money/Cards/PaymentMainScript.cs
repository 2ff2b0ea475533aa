using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Foundation.Contacts;
using Ovra.Foundation.Web;
using Ovra.Platform;

namespace Ovra.Money.Cards;

/// <summary>Tops up the own or a friend's number with a card that the card processor keeps.</summary>
public sealed partial class PaymentMainScript : Screen
{
    /// <summary>Nothing of this screen goes into an error report, and what was typed stays after a failure.</summary>
    static readonly Handling Step = new() { Renews = Renewal.OnEvery401, Reports = false, TryAgain = static () => { } };

    readonly PreferenceStore store;
    readonly Settings settings;
    readonly WebPages pages;
    readonly ContactListPluginWrapper contacts;
    readonly SceneTransitioner navigation;
    readonly SceneTransitionTimeController transitionTime;
    readonly DebugLog log;
    readonly TopUpAttributes MyTopUpAttributes;

    public PaymentMainScript(
        Scene scene, Requests requests, SplashReader reader, PreferenceStore store, Settings settings, WebPages pages, ContactListPluginWrapper contacts,
        SceneTransitioner navigation, SceneTransitionTimeController transitionTime, DebugLog log) : base(scene, requests)
    {
        (this.store, this.settings, this.pages, this.contacts, this.navigation, this.transitionTime, this.log) = (store, settings, pages, contacts, navigation, transitionTime, log);
        var msisdn = store.Text(Cons.authUserMsisdn);
        truncatedHashedMsisdn = GeneralFunctions.Get_N_Characters_From_String(GeneralFunctions.ComputeSha256Hash(msisdn), 50);
        MyTopUpAttributes = new("Default", "subscriber", msisdn);
        Texts = reader.Page("recharge");
        Amounts = new(Texts);
        cardMng_ref = new(this, requests.ErrorPanel, scene.Time);
    }

    public PageTexts Texts { get; }
    public rechargeAmounts Amounts { get; }
    public cardManagment cardMng_ref { get; }

    [ObservableProperty] public partial bool IsForFriend { get; private set; }
    [ObservableProperty] public partial string receiverInput { get; set; } = "";
    [ObservableProperty] public partial string ReceiverError { get; private set; } = "";

    protected override void OnOpen() => _ = Chain(Get_CS_CustomerID);

    /// <summary>Runs steps that belong together under one loading panel, so that no other can begin between them.</summary>
    Task Chain(Func<Task> steps, string waiting = "") => Run(async () =>
    {
        using var blocking = Requests.Loading.Show(waiting);
        await steps();
    });

    [RelayCommand] void ChooseOwnNumber() => IsForFriend = false;
    [RelayCommand] public void activateTopUpFriendOnFriendTabPress() => IsForFriend = true;
    [RelayCommand] public void merrSelectedContact() => contacts.startAndroidActivity(Scene, ContactListCallback);

    public void ContactListCallback(string phoneNumberMessage)
    {
        if (PhoneNumbers.Local(phoneNumberMessage) is { } number) receiverInput = number;
        else if (phoneNumberMessage != "") ReceiverError = Texts["topup_number_wrong"];
    }

    partial void OnreceiverInputChanged(string value) => ReceiverError = "";

    /// <summary>The top-up button.</summary>
    [RelayCommand]
    void Pay()
    {
        ReceiverError = IsForFriend && PhoneNumbers.Local(receiverInput) == null ? Texts["topup_number_wrong"] : "";
        if (!Amounts.Check() || ReceiverError != "") return;
        TopUpAttributesAssigned = IsForFriend ? new("Default", "beneficiary", receiverInput) : MyTopUpAttributes;
        rechargeAmountHandler();
        generatePayerAuthenticationSetupToken("");
    }

    public void GoBack()
    {
        transitionTime.leavedAnotherSceneDateTime = Scene.Time.GetUtcNow();
        navigation.openMainMenu();
    }

    protected override bool OnBack()
    {
        GoBack();
        return true;
    }
}
