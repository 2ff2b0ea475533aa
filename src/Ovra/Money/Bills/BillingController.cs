using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Design.Controls;
using Ovra.Engine;
using Ovra.Foundation.Records;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Platform;
using Ovra.Values;

namespace Ovra.Money.Bills;

/// <summary>The bills of a line with a plan, and the last one as a document.</summary>
public sealed partial class BillingController(
    Scene scene,
    Requests requests,
    SplashReader reader,
    PreferenceStore store,
    IPdfReader pdfReader
) : Screen(scene, requests)
{
    /// <summary>The screen renews no sign-in by itself, only when the customer asks it to try again.</summary>
    Handling reading = new() { Renews = Renewal.Never, TryAgain = Handling.OnlyClose };
    string base64PDFBinaryString = "";

    public PageTexts Texts { get; } = reader.Page("Billing");

    [ObservableProperty]
    public partial string accountTypeName { get; private set; } = "";

    [ObservableProperty]
    public partial Quantity billTotalAmountTxt { get; private set; } = Quantity.None;

    [ObservableProperty]
    public partial string lastBillAmountTxt { get; private set; } = "–";

    [ObservableProperty]
    public partial string lastBillPeriodTxt { get; private set; } = "–";

    [ObservableProperty]
    public partial IReadOnlyList<ReceiptLine> billsScrollviewItemsContainer { get; private set; } = [];

    [ObservableProperty, NotifyCanExecuteChangedFor(nameof(openPDFCommand))]
    public partial bool HasBills { get; private set; }

    [ObservableProperty]
    public partial bool HasNoBills { get; private set; }
    public string WhyNoBills => Texts[store.Line.HasBill ? "Billing_none_yet" : "Billing_none_prepaid"];

    [ObservableProperty]
    public partial IPdf? pdfViewer { get; private set; }

    [ObservableProperty]
    public partial bool billingViewerActive { get; set; }

    protected override void OnOpen() => Read();

    void Read()
    {
        _ = Run(getPlanAndCustomerAccountId);
        _ = Run(getBills);
    }

    public override void ReadAgain()
    {
        HasFailed = false;
        Renewing(Read)();
    }

    /// <summary>With the same expired sign-in, trying again could only fail again.</summary>
    Action Renewing(Action again) =>
        () =>
        {
            reading = reading with { Renews = Renewal.OnInvalidToken, Resends = true };
            again();
        };

    async Task getPlanAndCustomerAccountId()
    {
        var request = Http.prepareGetPlanAndCustomerAccountId();
        if (await Try(request, reading with { Blocks = false }) is not { } reply)
            return;
        if (!reply.Body.Exists)
            Requests.Unreadable(Scene, request, reply, Handling.Quiet);
        // A late refusal must not wipe the name that a second try has brought.
        else if (reply.IsSuccess)
            accountTypeName = reply.Body["categories"][0]["$"];
    }

    async Task getBills()
    {
        var request = Http.prepareGetBills();
        var handling = reading with { TryAgain = ReadAgain };
        var reply = await Try(request, handling);
        HasFailed = reply?.Body.Kind != JsonKind.Array;
        if (reply == null)
            return;
        if (HasFailed)
        {
            Requests.Unreadable(Scene, request, reply, handling);
            return;
        }
        static string Billed(Json bill) => Quantity.Of(bill["details"]["last-billed-amount"]).ToString();
        billsScrollviewItemsContainer =
        [
            .. reply.Body.Where(bill => bill["type"]["$"] != "lastBill").Select(bill => new ReceiptLine(bill["name"]["$"], Billed(bill))),
        ];
        HasBills = reply.Body.Count > 0;
        HasNoBills = reply.Body.Count == 0;
        if (BalanceRecords.Entry(reply.Body, "lastBill") is not { } last)
            return;
        billTotalAmountTxt = Quantity.Of(last["details"]["last-overdue-amount"]);
        lastBillAmountTxt = Billed(last);
        var period = last["validity-period"];
        lastBillPeriodTxt = $"{Days.Shown(period["from-date"]["date"])} - {Days.Shown(period["to-date"]["date"])}";
    }

    [RelayCommand(CanExecute = nameof(HasBills))]
    public Task openPDF() => Run(() => base64PDFBinaryString != "" ? showPDF() : getLastBill(shouldOpenPDF: true));

    async Task getLastBill(bool shouldOpenPDF)
    {
        var request = Http.prepareGetLastBill();
        if (await Try(request, reading) is not { } reply)
            return;
        if (reply.TokenExpired)
            Requests.ErrorPanel.General(Renewing(() => _ = openPDF()));
        var document = reply.Body["binary-object"]["$"].Text;
        if (!reply.Body.Exists || !System.Buffers.Text.Base64.IsValid(document))
            Requests.Unreadable(Scene, request, reply, Handling.Quiet);
        else
            base64PDFBinaryString = document;
        if (shouldOpenPDF && base64PDFBinaryString != "")
            await showPDF();
    }

    async Task showPDF()
    {
        using (Requests.Loading.Show())
            pdfViewer ??= await pdfReader.Open(GetPDFDataBytes()).WaitAsync(Closed);
        billingViewerActive = pdfViewer != null;
        if (billingViewerActive)
            return;
        base64PDFBinaryString = "";
        Requests.ErrorPanel.handleContentForErrorMessagePanelWithoughtBackendResponseWithoughtCallback();
    }

    byte[] GetPDFDataBytes() => Convert.FromBase64String(base64PDFBinaryString);
}
