using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Web;
using Ovra.Platform;

namespace Ovra.Money.Cards;

// One payment: a check of the device, the request, and if the bank asks for it 3-D Secure and the request again.
partial class PaymentMainScript
{
    /// <summary>Whom a top-up is for.</summary>
    readonly record struct TopUpAttributes(string paymentMethod, string relatedPartyRole, string relatedPartyId);

    TopUpAttributes MyTopUpAttributes => new("Default", "subscriber", store.Text(Cons.authUserMsisdn));
    TopUpAttributes FriendTopUpAttributes => new("Default", "beneficiary", Receiver.Number);
    TopUpAttributes TopUpAttributesAssigned;
    string selectedRechargeAmount = "";

    /// <summary>How often this payment has been asked for. Each time the bank has been asked in between, so it is no second tap.</summary>
    int timesAsked;

    [ObservableProperty]
    public partial bool successPanel { get; private set; }

    [ObservableProperty]
    public partial string PaidAmount { get; private set; } = "";

    [ObservableProperty]
    public partial string PaidFor { get; private set; } = "";

    /// <summary>A payment was declined.</summary>
    public Prompt Declined { get; } = new();

    /// <summary>Somebody else's credit is not the customer's to see.</summary>
    static Whereabouts AskFriend { get; } = new("order_ask_friend");

    Handling Paying => Step with { Waiting = Texts["topup_paying"] };

    /// <summary>
    /// The top-up button. Each payment gets a reference of its own, so the gateway would take a second tap for a second payment.
    /// </summary>
    [RelayCommand]
    async Task Pay()
    {
        if (Wallet != Wallet.Ready)
            return;
        var isNumber = !IsForFriend || Receiver.Check();
        if (!Amounts.Check() || !isNumber)
            return;
        TopUpAttributesAssigned = IsForFriend ? FriendTopUpAttributes : MyTopUpAttributes;
        rechargeAmountHandler();
        timesAsked = 0;
        await Run(() => generatePayerAuthenticationSetupToken(""));
        // Until its end can be seen, a tap is still meant for this payment.
        await Scene.Stage.Frames.Drawn();
    }

    /// <summary>Once for each payment: what the bank has been shown is what is paid.</summary>
    void rechargeAmountHandler() => selectedRechargeAmount = Amounts.Chosen;

    Task generatePayerAuthenticationSetupToken(string PaymentFail_ID) =>
        generatePA_TOKEN(
            Cons.PayerAuthenticationSetup,
            Base64(HttpCollections.PayerAuthenticationBody(truncatedHashedMsisdn, CS_customerID)),
            "POST",
            PaymentFail_ID
        );

    async Task generatePA_TOKEN(string CS_tokenPurpose, string CS_requestBody, string CS_methodType, string PaymentFail_ID)
    {
        if (await Ask(Http.prepareGenerateCS_TOKEN(CS_tokenPurpose, CS_requestBody, CS_methodType), Paying) is not { } setUp)
            return;
        string Value(string name) => GeneralFunctions.getStringFromCharacteristicsValueForObject(setUp, name);
        var PA_accessToken = Value("accessToken");
        var PA_deviceDataCollectionUrl = Value("deviceDataCollectionUrl");
        var PA_referenceId = Value("referenceId");
        await openDataCollectionWebview(new(PA_deviceDataCollectionUrl, PA_accessToken), PA_referenceId, PaymentFail_ID);
    }

    async Task openDataCollectionWebview(BankForm urlToOpen, string threeDS_refernceID, string PaymentFail_ID)
    {
        if (OpenPage("local_www/dataCollection.html", urlToOpen) is not { } page)
            return;
        var loaded = EndOf(page);
        page.Finished += (status, _) => loaded.TrySetResult(status is 200 or 304);
        // Its collection has only begun when it has loaded: it goes on under the loading panel.
        if (await loaded.Task)
            await TopUpHandler(TopUpAttributesAssigned, threeDS_refernceID, PaymentFail_ID);
        else
            page.Close();
    }

    async Task open3DSWebview(BankForm urlToOpen, string threeDS_refernceID, string PaymentFail_ID)
    {
        if (OpenPage("local_www/3ds.html", urlToOpen) is not { } page)
            return;
        var answered = EndOf(page);
        bool IsListener(Uri address) => address.AbsoluteUri.StartsWith(settings.PaymentListener, StringComparison.OrdinalIgnoreCase);
        // A link on the bank's page may lead anywhere, and what is there has no say in the payment.
        var mayAnswer = true;
        page.Started += to => mayAnswer = to.IsFile || urlToOpen.IsAt(to) || IsListener(to);
        page.MessageReceived += _ =>
        {
            if (mayAnswer)
                answered.TrySetResult(true);
        };
        page.Finished += (_, address) =>
        {
            if (IsListener(address))
                answered.TrySetResult(true);
        };
        if (!await answered.Task)
            return;
        page.Close();
        await TopUpHandler(TopUpAttributesAssigned, threeDS_refernceID, PaymentFail_ID);
    }

    WebPage? OpenPage(string name, BankForm form)
    {
        // Both pages need a script to pass on what their address holds.
        if (form.IsSafe)
            return pages.OpenPackaged(name, $"{form.Query}#{store.Text(Cons.selectedLanguage)}", new() { Scripts = true });
        Requests.ErrorPanel.General(Handling.OnlyClose);
        return null;
    }

    /// <summary>False when the page is closed first. It is set once, however often a page says that it is done.</summary>
    static TaskCompletionSource<bool> EndOf(WebPage page)
    {
        var end = new TaskCompletionSource<bool>();
        page.Closed += () => end.TrySetResult(false);
        return end;
    }

    // Without a token the default card is charged.
    Task TopUpHandler(TopUpAttributes assignedAttributes, string threeDS_refernceID, string PaymentFail_ID) =>
        TopUp(
            selectedRechargeAmount,
            "",
            assignedAttributes.paymentMethod,
            assignedAttributes.relatedPartyRole,
            assignedAttributes.relatedPartyId,
            "2023-11-05",
            threeDS_refernceID,
            PaymentFail_ID
        );

    async Task TopUp(
        string topUpValue,
        string paymentMethodToken,
        string paymentMethodType,
        string relatedPartyRole,
        string relatedPartyId,
        string expiry,
        string threeDS_refernceID,
        string PaymentFail_ID
    )
    {
        var request = Http.prepareTopUpMe(
            topUpValue,
            paymentMethodToken,
            paymentMethodType,
            relatedPartyRole,
            relatedPartyId,
            expiry,
            threeDS_refernceID,
            PaymentFail_ID
        );
        var order = new Order($"top-up {relatedPartyId} {topUpValue} {PaymentFail_ID} {timesAsked++}")
        {
            Waiting = Texts["topup_paying"],
            Brings = static payment => StateOf(payment) is Authorized or PendingAuthentication or DeclinedByBank,
            SeenAt = TopUpAttributesAssigned == MyTopUpAttributes ? Whereabouts.Balance : AskFriend,
            Resends = true,
            AfterRefusal = Handling.OnlyClose,
            IsCardPayment = true,
        };
        var payment = await Place(request, order);
        foreach (var deviceCheck in pages.Shown.ToList())
            deviceCheck.Close();
        if (payment != null)
            await Follow(payment, threeDS_refernceID);
    }

    const string Authorized = "AUTHORIZED",
        PendingAuthentication = "PENDING_AUTHENTICATION",
        DeclinedByBank = "DECLINED";

    static string StateOf(Json payment) => payment["status"].Text.ToUpperInvariant();

    async Task Follow(Json payment, string threeDS_refernceID)
    {
        switch (StateOf(payment))
        {
            case Authorized:
                PaidAmount = payment["paymentItem"][0]["amount"]["value"].Text is { Length: > 0 } amount ? amount : selectedRechargeAmount;
                PaidFor =
                    TopUpAttributesAssigned == MyTopUpAttributes
                        ? Texts["topup_paid_own"]
                        : Texts.Fill("topup_paid_friend", TopUpAttributesAssigned.relatedPartyId);
                successPanel = true;
                break;
            case PendingAuthentication:
                var method = payment["paymentMethod"];
                await open3DSWebview(new(method["terminationURL"], method["paymentSessionRequest"]), threeDS_refernceID, payment["id"]);
                break;
            default:
                Declined.Tell(Texts["topup_declined_title"], Texts["topup_declined_text"], Texts["recharge_close"]);
                break;
        }
    }

    [RelayCommand]
    void CloseSuccess() => Scene.Stage.Reload();
}
