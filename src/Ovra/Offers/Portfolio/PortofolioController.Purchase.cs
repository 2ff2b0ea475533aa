/*
 * Leads a tapped offer through the purchase panels to an order and handles the reply. Show wires
 * the panels together with delayed actions, so nothing is sent until the customer confirms the
 * last step. The activation methods choose the request by kind of offer, and the shared Order
 * method places it and sorts the outcome. A pending reply opens the overwrite panel, whose
 * confirmation places a second order. An accepted one closes the panels and shows the
 * congratulations.
 */
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Requesting;
using static Ovra.Offers.Portfolio.PackageVisualTypeType;

namespace Ovra.Offers.Portfolio;

// From a card to its order: details, how to pay, confirmation, and perhaps the question whether a running bundle may go.
partial class PortofolioController
{
    /// <summary>
    /// Created at first use, because an initializer cannot read the instance property Texts. Later
    /// reads return the same object, so the panel that Show fills is the one that Congratulate
    /// closes.
    /// </summary>
    public PortofolioBucketPanelManager packageBucketPanel => field ??= new(Texts);
    public PortofolioPreviewBundlePanelManager activateOvraBitePanel => field ??= new(Texts);
    public PortofolioPaymentTypePanelManager paymentTypePanel => field ??= new(Texts);
    public PortofolioBalanceConfirmActivateBundlePanelManager balanceConfirmActivatePanel => field ??= new(Texts);
    public PortofolioBillConfirmActivateBundlePanelManager ovraBitesBillConfirmTypePanel => field ??= new(Texts);
    public PortofolioLoanConfirmActivatePanelManager pegaLoanConfirmActivatePanel => field ??= new(Texts);
    public PortofolioOverwritePanelManager overwriteBundlePanel => field ??= new(Texts);
    public PortofolioCongratsPanelManager successfullActivationPanel { get; } = new();

    void Show(PortfolioOffer offer, PackageVisualTypeType visualType)
    {
        // Builds an action and sends nothing yet. The kind of offer picks the request, and the
        // visual type is carried along only for the congratulations.
        Action Order(PaymentMethod method) =>
            () =>
                Run(() =>
                    offer.Type == PackageType.standard
                        ? ActivateStandardOffer(offer, method, visualType)
                        : ActivatePegaOffer(offer, method, visualType)
                );

        // Extras skip the choice of payment and are ordered with airtime straight from the details
        // panel, whatever payment methods the offer lists.
        if (visualType == extra)
        {
            packageBucketPanel.setUpAndShow(offer, Order(PaymentMethod.airtime));
            return;
        }
        // A bite's preview has named the price already.
        paymentTypePanel.Initiate(
            offer,
            newBalanceAction: visualType == ovraBite
                ? Order(PaymentMethod.airtime)
                : () => balanceConfirmActivatePanel.setUpPanel(offer, Order(PaymentMethod.airtime)),
            // Nobody borrows without knowing how much.
            newLoanAction: offer.Loan is { Price.IsNumber: true }
                ? () => pegaLoanConfirmActivatePanel.setUpAndShow(offer, Order(PaymentMethod.loan))
                : null,
            newBillAction: visualType == bundle ? null : () => ovraBitesBillConfirmTypePanel.setUpPanel(offer, Order(PaymentMethod.bill))
        );
        // Must follow Initiate, which counts the methods. A bundle that lists airtime and bill has
        // one, because bill gets no action for bundles, so ProceedPayment then goes straight to
        // the balance confirmation.
        var canBeBought = paymentTypePanel.availablePaymentMethods > 0 && offer.Price.IsNumber;
        // Null still lets the customer read the details, but disables the button.
        Action? proceed = canBeBought ? paymentTypePanel.ProceedPayment : null;
        if (visualType == ovraBite)
            activateOvraBitePanel.setUpPanel(offer, proceed);
        else
            packageBucketPanel.setUpAndShow(offer, proceed);
    }

    /// <summary>
    /// The last argument keeps offer, method and visual type for a second order, should the reply
    /// ask whether a running bundle may go.
    /// </summary>
    Task ActivateStandardOffer(PortfolioOffer offer, PaymentMethod paymentMethod, PackageVisualTypeType visualType) =>
        Order(
            Http.prepareActivatePortofolioStandardOffer(offer.Record, paymentMethod),
            offer,
            visualType,
            pending => OverwriteStandardOffer(offer, pending, paymentMethod, visualType)
        );

    Task ActivatePegaOffer(PortfolioOffer offer, PaymentMethod paymentMethod, PackageVisualTypeType visualType) =>
        Order(
            Http.prepareActivatePortofolioPegaOffer(offer.Record, paymentMethod),
            offer,
            visualType,
            pending => OverwritePegaOffer(offer, pending, paymentMethod, visualType)
        );

    /// <summary>
    /// Passes no overwrite callback, so the question is asked at most once. A second reply with
    /// status 200 that is still pending ends in Requests.Unclear.
    /// </summary>
    Task OverwriteStandardOffer(PortfolioOffer offer, Json pending, PaymentMethod paymentMethod, PackageVisualTypeType visualType) =>
        Order(Http.prepareOverwritePortofolioStandardOffer(offer.Record, pending, paymentMethod), offer, visualType);

    Task OverwritePegaOffer(PortfolioOffer offer, Json pending, PaymentMethod paymentMethod, PackageVisualTypeType visualType) =>
        Order(Http.prepareOverWritePortofolioPegaOffer(offer.Record, pending, paymentMethod), offer, visualType);

    /// <param name="overwrite">Orders again, in place of the bundles that the reply names. Null for that second order itself.</param>
    async Task Order(WebRequest request, PortfolioOffer offer, PackageVisualTypeType visualType, Func<Json, Task>? overwrite = null)
    {
        var order = new Order("portfolio " + offer.Id) { SeenAt = Whereabouts.Balance, IsRefusalUsual = true };
        // A refusal is handled first, then the question, then success, and last a finished request
        // whose reply confirms nothing. A result that is neither refused nor done shows nothing
        // here.
        var result = await TryPlace(request, order);
        if (result.Refusal is { } refusal)
            Refused(request, refusal, order);
        else if (result.IsDone && result.Body["state"] == "pending" && overwrite != null)
            overwriteBundlePanel.setUpPanel(offer, result.Body, () => Run(() => overwrite(result.Body)));
        else if (result.IsDone && IsAccepted(result.Reply))
            Congratulate(offer, visualType);
        else if (result.IsDone)
            Requests.Unclear(
                Scene,
                request,
                result.Reply,
                order,
                new InvalidDataException("The reply does not say what has been ordered.")
            );
    }

    /// <summary>With 200 the backend may also ask whether a running bundle may go; with any other success the order exists, whatever else it says.</summary>
    static bool IsAccepted(WebReply reply) =>
        reply.Status != 200 || reply.Body["state"].Text is "acknowledged" or "inProgress" or "completed";

    void Congratulate(PortfolioOffer offer, PackageVisualTypeType visualType)
    {
        // Lists the panels from the last step back to the first. Those this purchase never opened
        // are included, as finishing them does no harm.
        PurchasePanel[] road =
        [
            overwriteBundlePanel,
            pegaLoanConfirmActivatePanel,
            ovraBitesBillConfirmTypePanel,
            balanceConfirmActivatePanel,
            paymentTypePanel,
            activateOvraBitePanel,
            packageBucketPanel,
        ];
        foreach (var panel in road)
            panel.Finish();
        var text = visualType is bundle or cvmBundle ? "portofoli_success_text_bundle" : "portofoli_success_text_bonus";
        // Setting the description also opens the panel, so this follows the closing of the others.
        successfullActivationPanel.setDescription(Texts.Fill(text, offer.Record["name"].Write()));
        HandleActivationSuccesfully();
    }

    void HandleActivationSuccesfully() => reloadSceneForSeconds(3);
}
