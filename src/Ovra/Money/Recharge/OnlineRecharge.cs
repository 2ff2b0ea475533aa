/*
 * Takes a top-up from form to payment page. Choosing an option runs amountSelected, prepareData
 * checks amount and number and copies both into the confirmation panel, and callRecharge sends
 * those copies and opens the address that comes back. The order matters: callRecharge reads only
 * ConfirmedAmount and receiverMsisdn, which prepareData must have filled, and not the form itself.
 * The history panel stands apart and reads its list anew whenever openHistoryPanel runs.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Design.Controls;
using Ovra.Engine;
using Ovra.Foundation.Contacts;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Records;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Foundation.Web;
using Ovra.Platform;
using Ovra.Values;

namespace Ovra.Money.Recharge;

/// <summary>Tops up a number on the operator's payment page. How that ends is the page's to tell: the screen does not learn it.</summary>
public sealed partial class OnlineRecharge(
    Scene scene,
    Requests requests,
    SplashReader reader,
    PreferenceStore store,
    ContactListPluginWrapper contacts,
    UniWebviewController webview,
    Analytics analytics
) : Screen(scene, requests)
{
    /// <summary>
    /// Both bounds are themselves payable; see IsPayable.
    /// </summary>
    public const int Least = 100,
        Most = 10000;

    public PageTexts Texts { get; } = reader.Page("recharge");

    /// <summary>The number to top up, the own one or a friend's.</summary>
    public Receiver rechargeMsisdn { get; } = new(scene, contacts, () => reader.Page("recharge")["recharge_number_wrong"]);

    [ObservableProperty]
    public partial string otherAmount { get; set; } = "";

    [ObservableProperty]
    public partial string AmountError { get; private set; } = "";
    /// <summary>
    /// Built at the first read and then kept. The same objects must come back each time, because
    /// amountSelected marks the choice on them and compares them by reference; an initializer could
    /// not do it, as it may not use Texts or amountSelected.
    /// </summary>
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
    /// <summary>
    /// A label without a figure passes through AmountOption.Amount unchanged, so "Tjetër" arrives
    /// here, is lowered to "tjetër" and gives true, while "500" or null gives false. The page's
    /// text for that option must stay one of these two words, or the typed amount is never used.
    /// </summary>
    public bool IsOtherChosen => selectedAmount?.ToLowerInvariant() is "tjetër" or "other";

    /// <summary>Whose credit the confirmed top-up raises, as backends take it.</summary>
    string receiverMsisdn = "";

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

    [RelayCommand]
    public void getmyMsisdn() => rechargeMsisdn.Take(store.Text(Cons.authUserMsisdn));

    void amountSelected(AmountOption amountOption)
    {
        foreach (var option in AmountsList)
            option.IsSelected = option == amountOption;
        // Emptying the field clears the error through OnotherAmountChanged, but only if the field
        // held something; hence the next line clears it in any case.
        otherAmount = "";
        AmountError = "";
        selectedAmount = amountOption.Amount;
    }

    partial void OnotherAmountChanged(string value) => AmountError = "";

    [RelayCommand]
    public void prepareData()
    {
        analytics.Track("EventsScene", "EventType", "Online_Recharge – Continue_Button");
        var amount = IsOtherChosen ? otherAmount : selectedAmount ?? "";
        AmountError = IsPayable(amount) ? "" : Texts["topup_amount_wrong"];
        // Check stands first so that it runs even when the amount is already wrong, and both
        // fields can be judged in one press.
        if (!rechargeMsisdn.Check() || AmountError != "")
        {
            Requests.ErrorPanel.Complain(Texts["recharge_validation_tx_fail_description"]);
            return;
        }
        // Kept apart from the form, so that the number sent is the one that was checked, whatever
        // is typed afterwards.
        receiverMsisdn = rechargeMsisdn.Sent!;
        ConfirmedLines = [new(Texts["recharge_confirmation_lb_selected_number"], rechargeMsisdn.Number)];
        ConfirmedAmount = amount;
        confirmationPanel = true;
    }

    /// <summary>
    /// Whole amounts from 100 to 10000. A value read as 100.5 is in range but truncates to 100, so
    /// it is refused, as is 99; text that gives no figure reads as null and fails the range test.
    /// </summary>
    public static bool IsPayable(string amount) =>
        Figures.Read(amount) is >= Least and <= Most and var value && value == decimal.Truncate(value);

    [RelayCommand]
    public Task callRecharge() =>
        Run(() =>
        {
            analytics.Track("EventsScene", "EventType", "Online_Recharge – Confirm_Button");
            return ReCharge(ConfirmedAmount, receiverMsisdn);
        });

    // Nothing is bought here: the answer is the address of a page on which the customer may pay.
    async Task ReCharge(string rechargeAmount, string receiverMsisdn)
    {
        var request = Http.prepareOnlineRecharge(rechargeAmount, receiverMsisdn);
        // No reply, or a 401, ends it here with the confirmation panel still open, so the customer
        // can confirm again. Any other reply closes the panel first, then is told as a refusal,
        // opened as an address, or handed on as unreadable.
        if (await Try(request, Handling.Stay) is not { Status: not 401 } reply)
            return;
        confirmationPanel = false;
        if (!reply.IsSuccess)
        {
            rechargeErrorPanel.Tell(Texts["recharge_refused_title"], Reason(reply), Texts["recharge_close"]);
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
        // Without an answer the earlier list and count stay as they were: "–" if nothing was ever
        // read. TryAgain goes through openHistoryPanel, so the repeat is run in the same way as
        // the first attempt.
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
                    Days.Shown(entry["last-activity-date"]),
                    entry["name"],
                    entry["service-identifier"]["$"],
                    Quantity.Of(entry["details"]["amount"])
                )),
        ];
        HistoryCount = $"{RechargeContainer.Count}";
        // Set only after a successful read, so "no history" cannot show while the answer is
        // awaited for the first time.
        HasNoHistory = RechargeContainer.Count == 0;
    }
}

public sealed record RechargeElement(string Date, string Name, string Number, Quantity Amount);
