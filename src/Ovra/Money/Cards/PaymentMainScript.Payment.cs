using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Foundation;
using Ovra.Foundation.Web;
using Ovra.Money.Recharge;
using Ovra.Platform;

namespace Ovra.Money.Cards;

// One payment: a check of the device, the request, and if the bank asks for it 3-D Secure and the request again.
partial class PaymentMainScript
{
    /// <summary>Whom a top-up is for.</summary>
    readonly record struct TopUpAttributes(string paymentMethod, string relatedPartyRole, string relatedPartyId);

    TopUpAttributes TopUpAttributesAssigned;

    [ObservableProperty] public partial bool successPanel { get; private set; }
    [ObservableProperty] public partial string PaidAmount { get; private set; } = "";
    [ObservableProperty] public partial string PaidFor { get; private set; } = "";
    /// <summary>A payment was declined, or nobody knows how it ended.</summary>
    public Prompt Trouble { get; } = new();

    string selectedRechargeAmount = "";

    /// <summary>Once for each payment: what the bank has been shown is what is paid.</summary>
    void rechargeAmountHandler() => selectedRechargeAmount = Amounts.Chosen;

    void generatePayerAuthenticationSetupToken(string PaymentFail_ID) => _ = Run(() =>
        generatePA_TOKEN(Cons.PayerAuthenticationSetup, Base64(HttpCollections.PayerAuthenticationBody(truncatedHashedMsisdn, CS_customerID)), "POST", PaymentFail_ID));

    async Task generatePA_TOKEN(string CS_tokenPurpose, string CS_requestBody, string CS_methodType, string PaymentFail_ID)
    {
        if (await Ask(Http.prepareGenerateCS_TOKEN(CS_tokenPurpose, CS_requestBody, CS_methodType), Step with { Waiting = Texts["topup_paying"] }) is not { } setUp) return;
        string Value(string name) => GeneralFunctions.getStringFromCharacteristicsValueForObject(setUp, name);
        openDataCollectionWebview(Query(Value("deviceDataCollectionUrl"), Value("accessToken")), Value("referenceId"), PaymentFail_ID);
    }

    static string Query(string address, string jwt) => $"?URL={Uri.EscapeDataString(address)}&JWT={Uri.EscapeDataString(jwt)}";

    void openDataCollectionWebview(string urlToOpen, string threeDS_refernceID, string PaymentFail_ID)
    {
        if (OpenPage("local_www/dataCollection.html", urlToOpen) is not { } page) return;
        var pay = Once(page, threeDS_refernceID, PaymentFail_ID);
        page.Finished += (status, _) =>
        {
            if (status is 200 or 304) pay();
            else page.Close();
        };
    }

    void open3DSWebview(string urlToOpen, string threeDS_refernceID, string PaymentFail_ID)
    {
        if (OpenPage("local_www/3ds.html", urlToOpen) is not { } page) return;
        var pay = Once(page, threeDS_refernceID, PaymentFail_ID);
        page.Finished += (_, address) => { if (address.AbsoluteUri.StartsWith(settings.PaymentListener, StringComparison.OrdinalIgnoreCase)) pay(); };
        page.MessageReceived += _ => pay();
    }

    // Both pages need a script to pass on what their address holds.
    WebPage? OpenPage(string name, string query) => pages.OpenPackaged(name, $"{query}#{store.Text(Cons.selectedLanguage)}", new() { Scripts = true });

    /// <summary>Closes the page and pays. A page may say twice that it is done, or say so after the customer has closed it.</summary>
    Action Once(WebPage page, string threeDS_refernceID, string PaymentFail_ID)
    {
        var isOver = false;
        page.Closed += () => isOver = true;
        return () =>
        {
            if (isOver) return;
            page.Close();
            TopUpHandler(TopUpAttributesAssigned, threeDS_refernceID, PaymentFail_ID);
        };
    }

    // Without a token the default card is charged.
    void TopUpHandler(TopUpAttributes assignedAttributes, string threeDS_refernceID, string PaymentFail_ID) => _ = Run(() => TopUp(
        selectedRechargeAmount, "", assignedAttributes.paymentMethod, assignedAttributes.relatedPartyRole, assignedAttributes.relatedPartyId, "2023-11-05", threeDS_refernceID, PaymentFail_ID));

    async Task TopUp(string topUpValue, string paymentMethodToken, string paymentMethodType, string relatedPartyRole, string relatedPartyId, string expiry, string threeDS_refernceID, string PaymentFail_ID)
    {
        var request = Http.prepareTopUpMe(topUpValue, paymentMethodToken, paymentMethodType, relatedPartyRole, relatedPartyId, expiry, threeDS_refernceID, PaymentFail_ID);
        var handling = Step with { Order = $"top-up {relatedPartyId} {topUpValue}", Waiting = Texts["topup_paying"], Unanswered = TellUnsure };
        if (await Try(request, handling) is not { } reply) return;
        var payment = reply.Body;
        if (reply.Status is >= 400 and < 500) Refused(request, reply, handling);
        else if (reply.Status is not (200 or 201) || !payment["status"].Exists) TellUnsure();
        else switch (payment["status"].Text.ToUpperInvariant())
        {
            case "AUTHORIZED":
                PaidAmount = payment["paymentItem"][0]["amount"]["value"];
                PaidFor = relatedPartyRole == "subscriber" ? Texts["topup_paid_own"] : Texts.Fill("topup_paid_friend", relatedPartyId);
                successPanel = true;
                break;
            case "PENDING_AUTHENTICATION":
                open3DSWebview(Query(payment["paymentMethod"]["terminationURL"], payment["paymentMethod"]["paymentSessionRequest"]), threeDS_refernceID, payment["id"]);
                break;
            case "DECLINED": Trouble.Tell(Texts["topup_declined_title"], Texts["topup_declined_text"], Texts["recharge_close"]); break;
            default: TellUnsure(); break;
        }
    }

    /// <summary>The money may have been taken: "try again" could take it twice.</summary>
    void TellUnsure() => Trouble.Ask(
        Texts["topup_unsure_title"], Texts["topup_unsure_text"], Texts["topup_unsure_button"], () => navigation.openScene("OnlineRecharge", new RechargeHistoryOpening()), Texts["recharge_close"]);

    [RelayCommand] void CloseSuccess() => Scene.Stage.Reload();
}
