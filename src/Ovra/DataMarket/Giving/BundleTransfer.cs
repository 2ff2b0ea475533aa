/*
 * Gives a bundle to another number in steps. ValidateTransfer checks the recipient and the picked
 * offer and fixes both for the confirmation; ConfirmTransfer places the order; putting the success
 * panel away raises Done. OnOpen fills the recent numbers and opens the offers, and Read fetches
 * the history and the limits. IsBasic, set when the object is made, leaves out the limits and the
 * label for the contacts and changes what follows a success.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Contacts;
using Ovra.Foundation.Panels;
using Ovra.Platform;

namespace Ovra.DataMarket.Giving;

/// <summary>Gives a bundle to another number, and shows what has been given and how much more may be.</summary>
public sealed partial class BundleTransfer : MarketTab
{
    readonly RecentRecipients recent;
    /// <summary>
    /// The recipient in the form that is sent, fixed by ValidateTransfer. It is kept apart from the
    /// field, so a later edit there does not redirect a transfer that is being confirmed.
    /// </summary>
    string receiverMsisdnToSend = "";

    public BundleTransfer(Scene scene, DataMarketServices market, Generation generation)
        : base(scene, market, generation)
    {
        recent = new(market.Store, Cons.latesMsisdnVidedEvizorJsonSerialized);
        Offers = new(scene, market, generation);
        // The text is passed as a function, so it is looked up when it is needed and not on
        // construction.
        Receiver = new(scene, market.Contacts, notMobile: () => Texts["tarvo_market_not_mobile"]);
    }

    /// <summary>The oldest screen's form: without contacts and limits, and with its own words for a success.</summary>
    public bool IsBasic { get; init; }

    /// <summary>What a screen reader calls the way to the contacts; "" where there is none.</summary>
    public string ContactsLabel => IsBasic ? "" : Texts["tarvo_market_contacts"];

    public TransferOffers Offers { get; }
    public Receiver Receiver { get; }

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
        // Not awaited, so the limits are asked for without waiting for the history to arrive.
        Run(getTranferHistory);
        if (!IsBasic)
            Run(getTranferLimits);
    }

    async Task getTranferHistory()
    {
        // Without an answer the earlier entries stay on show.
        if (await Ask(Http.prepareGetTransferHistoryVidedEvizor(), Beside) is { } entries)
            PastTransfers = [.. entries.Select(entry => new PastTransfer(entry, Texts["tarvo_market_transfer_sent_date"], Scene.Time))];
    }

    async Task getTranferLimits()
    {
        if (await Ask(Http.prepareGetTransferLimitsVidedEvizor(), Beside) is not { } limits)
            return;
        foreach (var limit in limits)
        {
            // Entries of other categories are passed over, and a limit that the answer lacks keeps
            // its former value.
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
    void UseRecent(string number) => Receiver.Number = number;

    // ---- giving

    [RelayCommand]
    public void ValidateTransfer()
    {
        // The recipient comes first: with neither a number nor a bundle, the customer hears about
        // the number alone.
        if (Receiver.Sent is not { } number)
            Complain("tarvo_market_number_format", then: () => Receiver.Check());
        else if (Offers.Picked is not { } bundle)
            Complain("tarvo_market_no_bundle");
        else
        {
            // However it was written, the field and the confirmation show the number that the bundle goes to.
            Receiver.Check();
            receiverMsisdnToSend = number;
            // Read after Check, so that the text carries the number as the field now shows it.
            confirmation_choosenMsisdn = Texts["tarvo_market_confirmation_number"] + Receiver.Number;
            confirmation_choosenTransferBundle = bundle;
            ConfirmationPanel = true;
        }
    }

    [RelayCommand]
    public void closeTransferConfirmationPanel() => ConfirmationPanel = false;

    /// <summary>
    /// Does nothing until ValidateTransfer has fixed a bundle. It uses the bundle and number fixed
    /// there, not what is picked at this moment.
    /// </summary>
    [RelayCommand]
    public Task ConfirmTransfer() =>
        confirmation_choosenTransferBundle is { } bundle
            ? Run(() => TransferBundle(bundle.Name, receiverMsisdnToSend, bundle.Category))
            : Task.CompletedTask;

    async Task TransferBundle(string productId, string receiverMsisdn, string category)
    {
        // Taken before the wait, since the field may hold something else once the reply is in.
        // This is the form the field shows, kept for the recent numbers, while receiverMsisdn is
        // the one that is sent.
        var receiver = Receiver.Number;
        var request = Http.prepareTransferVidedEvizor(productId, receiverMsisdn, category);
        // The order's text joins product and recipient, so the same bundle for another number
        // gives another text. Without a reply the confirmation stays open and the number is not
        // added to the recent ones.
        if (await Place(request, Ordering($"give {productId} {receiverMsisdn}")) is not { } reply)
            return;
        saveMsisdnToLocalList(receiver);
        ConfirmationPanel = false;
        // The basic form has a fixed text; the others show the description from the reply.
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
        // Listeners hear of it before the new read starts; without any, the call is skipped.
        Done?.Invoke();
        // The oldest screen is read again as a whole.
        if (!IsBasic)
            Read();
    }
}
