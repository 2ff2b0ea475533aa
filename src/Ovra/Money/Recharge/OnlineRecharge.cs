using System.Globalization;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Design.Controls;
using Ovra.Engine;
using Ovra.Foundation.Contacts;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Records;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Foundation.Web;
using Ovra.Platform;
using Ovra.Values;

namespace Ovra.Money.Recharge;

/// <summary>Opens the screen on the list of past top-ups.</summary>
public sealed record RechargeHistoryOpening;

/// <summary>Tops up a number on the operator's payment page. How that ends is the page's to tell: the screen does not learn it.</summary>
public sealed partial class OnlineRecharge(
    Scene scene,
    Requests requests,
    SplashReader reader,
    PreferenceStore store,
    ContactListPluginWrapper contacts,
    UniWebviewController webview,
    SceneTransitioner navigation,
    Analytics analytics
) : Screen(scene, requests)
{
    public const int Least = 100,
        Most = 10000;

    public PageTexts Texts { get; } = reader.Page("recharge");

    [ObservableProperty]
    public partial string rechargeMsisdn { get; set; } = "";

    [ObservableProperty]
    public partial string otherAmount { get; set; } = "";
    public IReadOnlyList<AmountOption> AmountsList =>
        field ??= [
            .. ((string[])["1st", "2nd", "3rd", "other"]).Select(key => new AmountOption(
                Texts["recharge_lb_circle_" + key],
                amountSelected
            )),
        ];

    /// <summary>The chosen option's label.</summary>
    [ObservableProperty, NotifyPropertyChangedFor(nameof(IsOtherChosen))]
    public partial string? selectedAmount { get; private set; }
    public bool IsOtherChosen => selectedAmount?.ToLowerInvariant() is "tjetër" or "other";

    [ObservableProperty]
    public partial bool confirmationPanel { get; set; }

    [ObservableProperty]
    public partial IReadOnlyList<ReceiptLine> ConfirmedLines { get; private set; } = [];

    [ObservableProperty]
    public partial string ConfirmedAmount { get; private set; } = "";
    public Prompt rechargeErrorPanel { get; } = new();

    [ObservableProperty]
    public partial bool historyPanel { get; set; }

    [ObservableProperty]
    public partial IReadOnlyList<RechargeElement> RechargeContainer { get; private set; } = [];

    /// <summary>A list that could not be read has no count: 0 would say that a payment was not made.</summary>
    [ObservableProperty]
    public partial string HistoryCount { get; private set; } = "–";

    [ObservableProperty]
    public partial bool HasNoHistory { get; private set; }

    protected override void OnOpen()
    {
        if (Scene.OpenedWith<RechargeHistoryOpening>() != null)
            _ = openHistoryPanel();
    }

    [RelayCommand]
    public void getmyMsisdn() => rechargeMsisdn = PhoneNumbers.Local(store.Text(Cons.authUserMsisdn)) ?? rechargeMsisdn;

    [RelayCommand]
    public void merrSelectedContact() => contacts.startAndroidActivity(Scene, ContactListCallback);

    public void ContactListCallback(string phoneNumberMessage)
    {
        if (PhoneNumbers.Local(phoneNumberMessage) is { } number)
            rechargeMsisdn = number;
        // Unsaid, the number that stood there before would pass for the contact's.
        else if (phoneNumberMessage != "")
            Requests.ErrorPanel.specificErrorCustomMessage(Texts["recharge_contact_wrong"], Texts["recharge_close"]);
    }

    void amountSelected(AmountOption amountOption)
    {
        foreach (var option in AmountsList)
            option.IsSelected = option == amountOption;
        otherAmount = "";
        selectedAmount = amountOption.Label;
    }

    [RelayCommand]
    public void prepareData()
    {
        analytics.Track("EventsScene", "EventType", "Online_Recharge – Continue_Button");
        var amount = IsOtherChosen ? otherAmount : selectedAmount ?? "";
        if (PhoneNumbers.Local(rechargeMsisdn) == null || !IsPayable(amount))
        {
            Requests.ErrorPanel.specificErrorCustomMessage(Texts["recharge_validation_tx_fail_description"], Texts["recharge_close"]);
            return;
        }
        ConfirmedLines = [new(Texts["recharge_confirmation_lb_selected_number"], rechargeMsisdn)];
        ConfirmedAmount = amount;
        confirmationPanel = true;
    }

    public static bool IsPayable(string amount) =>
        int.TryParse(amount, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) && value is >= Least and <= Most;

    [RelayCommand]
    public Task callRecharge() =>
        Run(() =>
        {
            analytics.Track("EventsScene", "EventType", "Online_Recharge – Confirm_Button");
            // Typed with the country code, it must not get a second one.
            return ReCharge(ConfirmedAmount, "355" + PhoneNumbers.Local(ConfirmedLines[0].Value)![1..]);
        });

    async Task ReCharge(string rechargeAmount, string receiverMsisdn)
    {
        var request = Http.prepareOnlineRecharge(rechargeAmount, receiverMsisdn);
        if (await Try(request, Handling.Stay) is not { Status: not 401 } reply)
            return;
        confirmationPanel = false;
        if (reply.Status != 200)
        {
            rechargeErrorPanel.Tell(
                Texts["recharge_refused_title"],
                reply.Message is { Length: > 0 } why ? why : reader.getFaultFromSplash("general_error"),
                Texts["recharge_close"]
            );
            Requests.Report(Scene, request, reply);
        }
        else if (reply.Message.StartsWith("http", StringComparison.OrdinalIgnoreCase))
            webview.openWebviewWithUrl(reply.Message);
        else
            Requests.Unreadable(Scene, request, reply, Handling.Stay);
    }

    [RelayCommand]
    public Task openHistoryPanel() =>
        Run(() =>
        {
            historyPanel = true;
            return getRechargeHistory();
        });

    [RelayCommand]
    public void closeHistoryPanel() => historyPanel = false;

    async Task getRechargeHistory()
    {
        if (
            await Ask(Http.prepareGetRechargeHistory(), new() { TryAgain = () => _ = openHistoryPanel(), Resends = true })
            is not { } history
        )
            return;
        RechargeContainer =
        [
            .. BalanceRecords
                .Entries(history)
                .Select(entry => new RechargeElement(
                    entry["last-activity-date"],
                    entry["name"],
                    entry["service-identifier"]["$"],
                    Quantity.Of(entry["details"]["amount"])
                )),
        ];
        HistoryCount = $"{RechargeContainer.Count}";
        HasNoHistory = RechargeContainer.Count == 0;
    }

    public void GoBack() => navigation.openMainMenu();

    protected override bool OnBack()
    {
        GoBack();
        return true;
    }
}

public sealed record RechargeElement(string Date, string Name, string Number, Quantity Amount);
