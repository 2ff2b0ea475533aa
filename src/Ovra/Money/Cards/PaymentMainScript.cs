using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Foundation.Contacts;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Foundation.Web;
using Ovra.Platform;

namespace Ovra.Money.Cards;

/// <summary>Top-ups by card. The app never keeps a card: it only knows the card processor's names for them.</summary>
public sealed partial class PaymentMainScript : Screen
{
    /// <summary>
    /// A step at the operator's gateway. Nothing of this screen goes into an error report, and what was typed stays, also when the
    /// sign-in expires between two steps: somebody who has pressed "pay" must not find a fresh form without a word.
    /// </summary>
    static readonly Handling Step = Handling.StayRenewing with { Reports = false };

    readonly PreferenceStore store;
    readonly Settings settings;
    readonly WebPages pages;
    readonly SceneTransitioner navigation;

    public PaymentMainScript(
        Scene scene,
        Requests requests,
        SplashReader reader,
        PreferenceStore store,
        Settings settings,
        WebPages pages,
        ContactListPluginWrapper contacts,
        SceneTransitioner navigation
    )
        : base(scene, requests)
    {
        this.store = store;
        this.settings = settings;
        this.pages = pages;
        this.navigation = navigation;
        var msisdn = store.Text(Cons.authUserMsisdn);
        truncatedHashedMsisdn = GeneralFunctions.Get_N_Characters_From_String(GeneralFunctions.ComputeSha256Hash(msisdn), 50);
        Texts = reader.Page("recharge");
        Amounts = new(Texts);
        Receiver = new(scene, contacts, () => Texts["recharge_number_wrong"]);
        cardMng_ref = new(this, requests.ErrorPanel, scene.Time);
    }

    public PageTexts Texts { get; }
    public rechargeAmounts Amounts { get; }
    public cardManagment cardMng_ref { get; }

    [ObservableProperty]
    public partial bool IsForFriend { get; private set; }

    /// <summary>The friend.</summary>
    public Receiver Receiver { get; }

    protected override void OnOpen() =>
        _ = Chain(
            async () =>
            {
                await Get_CS_CustomerID();
                if (Wallet == Wallet.Reading)
                    Wallet = Wallet.Unread;
            },
            canBeLeft: true
        );

    /// <summary>Runs steps that belong together under one loading panel, so that no other can begin between them.</summary>
    Task Chain(Func<Task> steps, bool canBeLeft = false) =>
        Run(async () =>
        {
            using var blocking = Requests.Loading.Show(canBeLeft: canBeLeft);
            await steps();
        });

    [RelayCommand]
    void ChooseOwnNumber() => IsForFriend = false;

    [RelayCommand]
    public void activateTopUpFriendOnFriendTabPress() => IsForFriend = true;

    public void GoBack() => navigation.openMainMenu();

    protected override bool OnBack()
    {
        GoBack();
        return true;
    }
}
