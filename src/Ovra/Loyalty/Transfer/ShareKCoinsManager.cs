/*
 * Drives a coin transfer from the choice of a receiver to the congratulation. Show fills the
 * recent numbers and, while no amount is selected, asks the backend for its options; each option
 * becomes a chip, and selecting a chip also fills the three limit counters. ValidatePhoneNumber
 * must come before sendTransactionRequest, because it stores the receiver that is sent and builds
 * the confirmation. The JSON of the selected option serves as the request body, with the receiver
 * written into it just before the order is placed.
 */
using System.Windows.Input;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Design.Controls;
using Ovra.Engine;
using Ovra.Foundation.Contacts;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Platform;
using Ovra.Values;

namespace Ovra.Loyalty.Transfer;

/// <summary>Sends coins to another number, in one of the amounts that the backend offers.</summary>
public sealed partial class ShareKCoinsManager(
    Scene scene,
    Requests requests,
    SplashReader reader,
    PreferenceStore store,
    ContactListPluginWrapper contacts,
    SceneTransitioner navigation
) : Screen(scene, requests)
{
    readonly RecentRecipients recipients = new(store, Cons.rewardTransferKcoinsLatestNumbers);
    /// <summary>
    /// Stored when ValidatePhoneNumber accepts the number and sent as it stood then, so a later
    /// edit of the field does not change who receives the coins.
    /// </summary>
    string receiverMsisdnToSend = "";

    public PageTexts Texts { get; } = reader.Page("KCoinTransfer");
    /// <summary>
    /// Created at first use, because a property initializer cannot refer to Texts, another member
    /// of the same instance.
    /// </summary>
    public ShareKcoinsSplashManager Labels => field ??= new(Texts);

    /// <summary>
    /// The message is passed as a function, so its text is looked up when it is needed and not when
    /// the receiver is created.
    /// </summary>
    public Receiver Receiver => field ??= new(Scene, contacts, () => Texts["kcoinstransfer_bad_number"]);

    [ObservableProperty]
    public partial IReadOnlyList<RecentNumber> RecentNumbers { get; private set; } = [];

    [ObservableProperty]
    public partial bool AreRecentShown { get; set; }

    [ObservableProperty]
    public partial IReadOnlyList<rewardKCoinTransferTypeItemManager> kCoinTypeItems { get; private set; } = [];

    /// <summary>Null until the options have come.</summary>
    [ObservableProperty, NotifyCanExecuteChangedFor(nameof(ValidatePhoneNumberCommand))]
    public partial rewardKCoinTransferTypeItemManager? Selected { get; private set; }

    [ObservableProperty]
    public partial IReadOnlyList<TransferCounter> Counters { get; private set; } = [];

    [ObservableProperty]
    public partial bool IsConfirming { get; set; }

    [ObservableProperty]
    public partial IReadOnlyList<ReceiptLine> Confirmation { get; private set; } = [];
    public Prompt congratsContainer { get; } = new();

    /// <summary>The options have been asked for, and there are none to show.</summary>
    [ObservableProperty]
    public partial bool HasNoOptions { get; private set; }

    [RelayCommand]
    public void Show()
    {
        addRecentNumbers(recipients.Latest);
        // A selection made earlier survives a new showing. After a failed or empty answer Selected
        // is still null, so the next showing asks again.
        if (Selected == null)
            Run(getSharingKCoinsConfigs);
    }

    // ---- to whom

    void addRecentNumbers(IEnumerable<string> recentNumbers) =>
        RecentNumbers = [
            .. recentNumbers.Select(number => new RecentNumber(PhoneNumbers.Readable(number), new RelayCommand(() => Take(number)))),
        ];

    /// <summary>
    /// Takes the number as it was stored, not the readable form that its button shows.
    /// </summary>
    void Take(string number)
    {
        Receiver.Take(number);
        AreRecentShown = false;
    }

    // ---- how many

    async Task getSharingKCoinsConfigs()
    {
        // Trying again goes through Show, so the recent numbers are refreshed too.
        var handling = new Handling { TryAgain = Show, Resends = true };
        if (await Ask(Http.prepareRewardGetTransferKCoinsConfigs(), handling) is { } transactionObjects)
            addKCoinTypeBtns(transactionObjects);
        // Judged by the selection and not by the answer: a failed request, an empty list and a
        // list without a readable amount all count as no options.
        HasNoOptions = Selected == null;
    }

    void addKCoinTypeBtns(Json sharingKCoinObjectTypes)
    {
        // Options whose amount cannot be read as a number are dropped here, so they never become a
        // chip.
        kCoinTypeItems =
        [
            .. sharingKCoinObjectTypes.Select(option => new rewardKCoinTransferTypeItemManager(option, Select)).Where(o => o.HasAmount),
        ];
        // The first usable option is selected at once, which enables ValidatePhoneNumber. With an
        // empty list nothing is selected and the command stays disabled.
        if (kCoinTypeItems is [var first, ..])
            Select(first);
    }

    void Select(rewardKCoinTransferTypeItemManager chip)
    {
        // The old chip is cleared before the new one is marked. When the same chip is chosen
        // twice, the reverse order would leave it unmarked.
        Selected?.setUnselected();
        (Selected = chip).setSelected();
        fillPercentageValues(chip);
    }

    void fillPercentageValues(rewardKCoinTransferTypeItemManager option)
    {
        // Pairs the characteristic that holds the used amount with the one that holds its limit,
        // both read from the chosen option, so the counters must be rebuilt at each selection.
        TransferCounter Counter(string name, string value, string limit) =>
            new(name, option.getValueFromCharacteristics(value), option.getValueFromCharacteristics(limit));
        Counters =
        [
            Counter(Labels.firstCircleDesc, "number_of_transfer_value", "number_of_transfer_limit"),
            Counter(Labels.secondCircleDesc, "transfering_actual_value", "transfering_max_value"),
            Counter(Labels.thirdCircleDesc, "receiving_actual_value", "receiving_max_value"),
        ];
    }

    // ---- sending

    bool HasOption => Selected != null;

    [RelayCommand(CanExecute = nameof(HasOption))]
    void ValidatePhoneNumber()
    {
        // Without a number that can be sent, the complaint comes first, and the check of the
        // receiver field is handed over as its follow-up. The confirmation does not open.
        if (Receiver.Sent is not { } number)
        {
            Requests.ErrorPanel.Complain(Texts["kcoinstransfer_bad_number"], then: () => Receiver.Check());
            return;
        }
        Receiver.Check();
        // Must be set before the confirmation is filled, which reads the receiver from this field.
        receiverMsisdnToSend = number;
        fillConfrimTransactionPanel();
        IsConfirming = true;
    }

    void fillConfrimTransactionPanel()
    {
        List<ReceiptLine> lines = [new(Texts["kcoinstransfer_to"], PhoneNumbers.Readable(receiverMsisdnToSend))];
        // The fee gets a line only when it is not empty: a fee of 5 reads "5 KCoins". Selected
        // cannot be null here, since the command that leads here needs an option.
        if (Selected!.transactionFee != "")
            lines.Add(new(Labels.transactionFee, $"{Selected.transactionFee} KCoins"));
        Confirmation = lines;
    }

    [RelayCommand]
    void Decline() => IsConfirming = false;

    /// <summary>
    /// Relies on ValidatePhoneNumber having run: that needs a selected option, and Selected is not
    /// set back to null afterwards.
    /// </summary>
    [RelayCommand]
    Task sendTransactionRequest() => Run(() => requestCompleteSharingKcoinsTransaction(Selected!.Option, receiverMsisdnToSend));

    async Task requestCompleteSharingKcoinsTransaction(Json transactionObject, string receiverMsisdn)
    {
        // Closed before the request goes out, so the confirmation is gone whether the order
        // succeeds or is refused.
        IsConfirming = false;
        // Walks down to roles, receiver, id, creating each level that is absent or empty inside
        // the option itself. An option without "roles" ends up with roles.receiver.id[0].value
        // holding the number.
        var roles = Member(transactionObject, "roles", Json.Object());
        var receiver = Member(roles, "receiver", Json.Object());
        // The substitute array already holds one empty object, so index 0 exists. A later transfer
        // with the same option overwrites this value.
        Member(receiver, "id", Json.Array(Json.Object()))[0]["value"] = receiverMsisdn;
        var order = new Order($"coin transfer {Selected!.text} {receiverMsisdn}") { AfterRefusal = Handling.OnlyClose };
        if (await Place(Http.prepareRewardPostShareKcoinsTransaction(transactionObject), order) == null)
            return;

        // Reached only when the order brought a result, so a refused transfer adds nothing to the
        // recent numbers.
        recipients.Append(receiverMsisdn);
        var success = Texts.Fill("kcointransfer_successText", transactionObject["name"], receiverMsisdn, transactionObject["desc"]);
        congratsContainer.Tell(Labels.congratsSuccess, success, Texts["kcoinstransfer_done"], navigation.openReward);
        // The customer is taken back to the rewards after 4 seconds even without touching the
        // panel, which is given the same way out.
        RunTaskAfterDelay(4, navigation.openReward);
    }

    /// <summary>An option may come without a place for its receiver.</summary>
    static Json Member(Json parent, string name, Json empty) => parent[name].Count > 0 ? parent[name] : parent[name] = empty;
}

/// <summary>
/// Text is the readable form of the number, while Take carries the stored one.
/// </summary>
public sealed record RecentNumber(string Text, ICommand Take);

/// <summary>How much of a limit is used up.</summary>
public sealed record TransferCounter(string Name, Json Value, Json Limit)
{
    public string CenterText => TextHelperTools.getPriceInCommaSeparated(Value);
    /// <summary>
    /// Without a limit there is no lower text, and only the used amount is shown.
    /// </summary>
    public string DownText => Limit != "" ? "/ " + TextHelperTools.getPriceInCommaSeparated(Limit) : "";

    /// <summary>The filled part of its ring, in degrees.</summary>
    public double Sweep => 360 * Figures.Share(Value, Limit);
}

/// <summary>The chip of one amount.</summary>
public sealed partial class rewardKCoinTransferTypeItemManager(Json option, Action<rewardKCoinTransferTypeItemManager> tapped)
    : ObservableObject
{
    /// <summary>
    /// Handed out as the request body, into which the transfer writes its receiver.
    /// </summary>
    public Json Option => option;
    public string text => getValueFromCharacteristics("transaction_value");

    /// <summary>Nobody sends coins whose number they cannot read.</summary>
    public bool HasAmount => Figures.Read(getValueFromCharacteristics("transaction_value")) != null;
    public string transactionFee => getValueFromCharacteristics("transaction_fee");
    public string Id => "Amount" + text;

    /// <summary>
    /// Changed only through setSelected and setUnselected, which the manager's Select calls as a
    /// pair, so at most one chip is marked.
    /// </summary>
    [ObservableProperty]
    public partial bool IsSelected { get; private set; }

    /// <summary>
    /// When a name occurs more than once, the last entry wins. A name that is not found gives
    /// Json.Missing instead of null, so callers can pass the result on without a check.
    /// </summary>
    public Json getValueFromCharacteristics(string searchingName) =>
        option["parts"]
            ["adjustmentSpecification"]["characteristicsValue"]
            .LastOrDefault(c => c["characteristicName"] == searchingName)
            ?["value"]
        ?? Json.Missing;

    public void setSelected() => IsSelected = true;

    public void setUnselected() => IsSelected = false;

    [RelayCommand]
    void Choose() => tapped(this);
}

/// <summary>The recent numbers: folded in at first.</summary>
public sealed class DropDownCategoryKCoinTransfer : FoldOut;
