/*
 * Holds the state behind each step of a purchase: details, way to pay, confirmations, overwrite
 * question and congratulations. A panel is filled with an offer and the action of its button, and
 * its texts are computed from that offer when read. Hold therefore announces all properties at
 * once, and a subclass must set its own fields before calling it. The payment panel also decides
 * whether it needs to appear at all. After a purchase Finish takes the actions away, so that a
 * late tap orders nothing.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Design.Controls;
using Ovra.Engine;
using Ovra.Foundation.Texts;

namespace Ovra.Offers.Portfolio;

/// <summary>A step on the way to an order. One of each serves every offer: its texts follow the offer that it holds.</summary>
public abstract partial class PurchasePanel(PageTexts texts) : ObservableObject
{
    /// <summary>
    /// Null means that the button has nothing to do; CanProceed follows from it.
    /// </summary>
    Action? proceedAction;

    public PageTexts Texts => texts;
    /// <summary>
    /// Starts as an offer over Json.Missing, so that bindings can read texts before a real offer is
    /// held.
    /// </summary>
    public PortfolioOffer packageDataObject { get; private set; } = new CatalogueOffer(Json.Missing);

    [ObservableProperty]
    public partial bool IsOpen { get; set; }

    /// <param name="proceed">Null for an offer that cannot be bought.</param>
    protected void Hold(PortfolioOffer offer, Action? proceed)
    {
        packageDataObject = offer;
        proceedAction = proceed;
        // An empty name tells bindings that every property may have changed. The texts are
        // computed and would not announce a new offer themselves.
        OnPropertyChanged(string.Empty);
        // The command does not listen to property changes, so its button has to be told
        // separately.
        ProceedActionCommand.NotifyCanExecuteChanged();
    }

    /// <summary>
    /// Fills the panel before opening it, so that the former offer is not seen.
    /// </summary>
    protected void Show(PortfolioOffer offer, Action? proceed)
    {
        Hold(offer, proceed);
        IsOpen = true;
    }

    /// <summary>The offer has been bought: no button orders it again, also while the panel is fading.</summary>
    public virtual void Finish()
    {
        // With the action gone ProceedAction does nothing, even if the button still looks enabled.
        proceedAction = null;
        IsOpen = false;
    }

    protected string About(string key) => texts.Fill(key, packageDataObject.Name);

    bool CanProceed => proceedAction != null;

    [RelayCommand(CanExecute = nameof(CanProceed))]
    protected void ProceedAction() => proceedAction?.Invoke();
}

/// <summary>What an offer holds and what it costs.</summary>
public sealed class PortofolioBucketPanelManager(PageTexts texts) : PurchasePanel(texts)
{
    public string title => packageDataObject.Name;
    public IReadOnlyList<ReceiptLine> bucketListItemsContainer => packageDataObject.Lines;
    public string description => packageDataObject.Description;
    public string longDescription => packageDataObject.Values("longDesc").FirstOrDefault("");
    public string priceAmount => IsFree ? Texts["portofoli_free"] : packageDataObject.Price.Amount;
    public string priceUnit => IsFree ? "" : packageDataObject.Price.Unit;
    public string Validity => packageDataObject.Validity.ToString();

    /// <summary>
    /// A price without a figure is not free: null does not equal 0, and the amount is then shown as
    /// it stands.
    /// </summary>
    bool IsFree => packageDataObject.Price.Figure == 0;

    public void setUpAndShow(PortfolioOffer offer, Action? newProceedAction) => Show(offer, newProceedAction);
}

/// <summary>A question with the offer's price under it.</summary>
public abstract class PricedPanel(PageTexts texts, string titleKey) : PurchasePanel(texts)
{
    public string title => About(titleKey);
    public string costAmount => packageDataObject.Price.Amount;
    public string costUnit => packageDataObject.Price.Unit;
    public virtual string bundleDescription => "";

    public void setUpPanel(PortfolioOffer offer, Action? newProceedAction) => Show(offer, newProceedAction);
}

public sealed class PortofolioPreviewBundlePanelManager(PageTexts texts) : PricedPanel(texts, "portofoli_activate_text")
{
    /// <summary>
    /// A catalogue offer describes itself in its last longDesc value. For a personal one the text
    /// is put together from the amounts, joined with " &amp; ", and the validity.
    /// </summary>
    public override string bundleDescription =>
        packageDataObject.Type == PackageType.standard
            ? packageDataObject.Values("longDesc").LastOrDefault("")
            : Texts.Fill(
                "portofoli_amount_for_validity",
                string.Join(" & ", packageDataObject.Allowances.Select(a => a.Amount)),
                packageDataObject.Validity
            );
}

public sealed class PortofolioBalanceConfirmActivateBundlePanelManager(PageTexts texts)
    : PricedPanel(texts, "portofoli_balance_confirm_activate_title_text");

public sealed class PortofolioBillConfirmActivateBundlePanelManager(PageTexts texts)
    : PricedPanel(texts, "portofoli_bill_confirm_activate_title_text");

public sealed class PortofolioLoanConfirmActivatePanelManager(PageTexts texts) : PurchasePanel(texts)
{
    /// <summary>
    /// The empty quantity stands in when there is no loan price, because bindings also read this
    /// text for offers that cannot be borrowed for.
    /// </summary>
    public string description => Texts.Fill("portofoli_loan_text_3", packageDataObject.Loan?.Price ?? new("", ""), packageDataObject.Name);
    /// <summary>
    /// Stays empty without a loan, with an empty fee or with a fee of 0. A fee whose Figure is null
    /// but whose Amount has text is still shown.
    /// </summary>
    public string loanDescription2 =>
        packageDataObject.Loan is { Fee: { Amount: not "", Figure: not 0 } } loan ? Texts.Fill("portofoli_loan_text_2", loan.Fee) : "";

    public void setUpAndShow(PortfolioOffer offer, Action newProceedAction) => Show(offer, newProceedAction);

    public void setProceedAction(Action proceedAction) => Hold(packageDataObject, proceedAction);
}

/// <summary>Names the running bundles that the offer would end.</summary>
public sealed class PortofolioOverwritePanelManager(PageTexts texts) : PurchasePanel(texts)
{
    public string description => About("portofoli_overwrite_description");
    public IReadOnlyList<string> overwitedBundlesContainer { get; private set; } = [];

    public void setUpPanel(PortfolioOffer offer, Json overwiteResponse, Action newProceedAction)
    {
        // Set before Show, whose notification makes the view read the list again.
        overwitedBundlesContainer = [.. overwiteResponse["productOfferingQualification"].Select(bundle => bundle["name"].Text)];
        Show(offer, newProceedAction);
    }
}

/// <summary>How to pay. It shows only where there is a choice.</summary>
public sealed partial class PortofolioPaymentTypePanelManager(PageTexts texts) : PurchasePanel(texts)
{
    /// <summary>
    /// Each is null when its method is not offered, which also hides the matching button flag
    /// below.
    /// </summary>
    Action? proceedBalanceAction,
        proceedLoanAction,
        proceedBillAction;

    public bool balanceButton => proceedBalanceAction != null;
    public bool loanButton => proceedLoanAction != null;
    public bool billButton => proceedBillAction != null;
    public int availablePaymentMethods { get; private set; }

    /// <summary>A method is offered when the offer lists it and the card has an action for it.</summary>
    public void Initiate(PortfolioOffer offer, Action? newBalanceAction, Action? newLoanAction, Action? newBillAction)
    {
        // Cleared first, since the panel is reused and the switch sets only methods that this
        // offer lists.
        proceedBalanceAction = proceedLoanAction = proceedBillAction = null;
        // Each arm stores the action in its field and also yields it; OfType then drops the nulls.
        // An offer listing airtime, loan and bill, with no loan action, gives two entries.
        List<Action> offered =
        [
            .. offer
                .PaymentMethods.Select(method =>
                    method switch
                    {
                        "airtime" => proceedBalanceAction = newBalanceAction,
                        "loan" => proceedLoanAction = newLoanAction,
                        "bill" => proceedBillAction = newBillAction,
                        _ => null,
                    }
                )
                .OfType<Action>(),
        ];
        availablePaymentMethods = offered.Count;
        // The held action matters when there is just one method, as then the last is the only one.
        // With none it is null. Hold also refreshes the three button flags and does not open the
        // panel.
        Hold(offer, offered.LastOrDefault());
    }

    public void ProceedPayment()
    {
        // With a single method the choice is skipped and its action runs at once, which leads to a
        // confirmation or, for a bite paid by airtime, directly to the order.
        if (availablePaymentMethods > 1)
            IsOpen = true;
        else
            ProceedAction();
    }

    public override void Finish()
    {
        base.Finish();
        // The three buttons do not go through proceedAction, so the base method alone would leave
        // them able to order again.
        proceedBalanceAction = proceedLoanAction = proceedBillAction = null;
    }

    [RelayCommand]
    void ProceedBalanceAction() => proceedBalanceAction?.Invoke();

    [RelayCommand]
    void ProceedLoanAction() => proceedLoanAction?.Invoke();

    [RelayCommand]
    void ProceedBillAction() => proceedBillAction?.Invoke();
}

public sealed partial class PortofolioCongratsPanelManager : ObservableObject
{
    [ObservableProperty]
    public partial bool IsOpen { get; set; }

    [ObservableProperty]
    public partial string description { get; private set; } = "";

    public void setDescription(string text)
    {
        // The text is set before the panel opens, so it never appears with the former one.
        description = text;
        IsOpen = true;
    }
}
