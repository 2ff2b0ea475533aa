using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Contacts;
using Ovra.Foundation.Panels;
using Ovra.Platform;
using Ovra.Values;

namespace Ovra.DataMarket.Giving;

/// <summary>Gives a bundle to another number, and shows what has been given and how much more may be.</summary>
public sealed partial class BundleTransfer : MarketTab
{
    readonly ContactListPluginWrapper contacts;
    readonly RecentRecipients recent;
    string receiverMsisdnToSend = "";

    public BundleTransfer(Scene scene, DataMarketServices market, Generation generation)
        : base(scene, market, generation)
    {
        contacts = market.Contacts;
        recent = new(market.Store, Cons.latesMsisdnVidedEvizorJsonSerialized);
        Offers = new(scene, market, generation);
    }

    /// <summary>The oldest screen's form: without contacts and limits, and with its own words for a success.</summary>
    public bool IsBasic { get; init; }

    public TransferOffers Offers { get; }

    [ObservableProperty]
    public partial string receiverInput { get; set; } = "";

    [ObservableProperty]
    public partial IReadOnlyList<string> latestMsisdnList { get; private set; } = [];

    [ObservableProperty, NotifyPropertyChangedFor(nameof(HasLimits))]
    public partial TransferLimit? dailyLimit { get; private set; }

    [ObservableProperty, NotifyPropertyChangedFor(nameof(HasLimits))]
    public partial TransferLimit? monthlyLimit { get; private set; }
    public bool HasLimits => dailyLimit != null || monthlyLimit != null;

    [ObservableProperty]
    public partial IReadOnlyList<PastTransfer> PastTransfers { get; private set; } = [];

    [ObservableProperty]
    public partial bool ConfirmationPanel { get; set; }

    [ObservableProperty]
    public partial string confirmation_choosenMsisdn { get; private set; } = "";

    [ObservableProperty]
    public partial TransferOffer? confirmation_choosenTransferBundle { get; private set; }
    public Prompt SuccesfullTransferPanel { get; } = new();

    /// <summary>The customer has put the news of a success away.</summary>
    public event Action? Done;

    protected override void OnOpen()
    {
        getLast_3_MsisdnFromLocalList();
        Offers.Open();
        Read();
    }

    protected override void Read()
    {
        Run(getTranferHistory);
        if (!IsBasic)
            Run(getTranferLimits);
    }

    async Task getTranferHistory()
    {
        if (await Ask(Http.prepareGetTransferHistoryVidedEvizor(), Beside) is { } entries)
            PastTransfers = [.. entries.Select(entry => new PastTransfer(entry, Texts["tarvo_market_transfer_sent_date"]))];
    }

    async Task getTranferLimits()
    {
        if (await Ask(Http.prepareGetTransferLimitsVidedEvizor(), Beside) is not { } limits)
            return;
        foreach (var limit in limits)
        {
            if (limit["category"][0]["value"] == "daily_limit")
                dailyLimit = new(limit);
            if (limit["category"][0]["value"] == "monthly_limit")
                monthlyLimit = new(limit);
        }
    }

    // ---- the recipient

    void getLast_3_MsisdnFromLocalList() => latestMsisdnList = recent.Latest;

    void saveMsisdnToLocalList(string number) => recent.Add(number);

    [RelayCommand]
    void UseRecent(string number) => receiverInput = number;

    [RelayCommand]
    public void merrSelectedContact() => contacts.startAndroidActivity(Scene, contactPickerCallback);

    public void contactPickerCallback(string phoneNumberMessage)
    {
        if (PhoneNumbers.Local(phoneNumberMessage) is { } number)
            receiverInput = number;
        else if (phoneNumberMessage != "")
            Complain("tarvo_market_contact_not_mobile");
    }

    // ---- giving

    [RelayCommand]
    public void ValidateTransfer()
    {
        if (PhoneNumbers.Local(receiverInput) is not { } number)
            Complain("tarvo_market_number_format");
        else if (Offers.Picked is not { } bundle)
            Complain("tarvo_market_no_bundle");
        else
        {
            // However it was written, the field and the confirmation show the number that the bundle goes to.
            receiverInput = number;
            receiverMsisdnToSend = "355" + number[1..];
            confirmation_choosenMsisdn = Texts["tarvo_market_confirmation_number"] + receiverInput;
            confirmation_choosenTransferBundle = bundle;
            ConfirmationPanel = true;
        }
    }

    [RelayCommand]
    public void closeTransferConfirmationPanel() => ConfirmationPanel = false;

    [RelayCommand]
    public Task ConfirmTransfer() =>
        ConfirmationPanel && confirmation_choosenTransferBundle is { } bundle
            ? Run(() => TransferBundle(bundle.Name, receiverMsisdnToSend, bundle.Category))
            : Task.CompletedTask;

    async Task TransferBundle(string productId, string receiverMsisdn, string category)
    {
        var typed = receiverInput;
        if (
            await Order(Http.prepareTransferVidedEvizor(productId, receiverMsisdn, category), $"give {productId} {receiverMsisdn}")
            is not { } reply
        )
            return;
        saveMsisdnToLocalList(typed);
        ConfirmationPanel = false;
        var successfullTransferText = IsBasic ? Texts["tarvo_market_transfer_done_text"] : reply["desc"].Text;
        SuccesfullTransferPanel.Tell(
            Texts["tarvo_market_transfer_done"],
            successfullTransferText,
            Texts["videdevizor_done_button"],
            closeTransferSuccessfullPanel
        );
    }

    void closeTransferSuccessfullPanel()
    {
        Done?.Invoke();
        // The oldest screen is read again as a whole.
        if (!IsBasic)
            Read();
    }
}
