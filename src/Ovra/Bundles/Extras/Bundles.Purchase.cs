/*
 * Orders an extra product, from its receipt to the message of success. openActivationPanel fixes
 * the product in OnReceipt, and the later steps read it from there. activateBundle then either
 * asks how to pay or orders directly. Both ways that use credit pass the eligibility test in
 * OrderIf, while PayByBill goes straight to Order.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Bundles.Buying;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Requesting;

namespace Ovra.Bundles.Extras;

// The receipt, the way of paying and the order.
partial class Bundles
{
    public BundleReceipt Receipt { get; }

    [ObservableProperty]
    public partial ExtraProduct? OnReceipt { get; private set; }

    /// <summary>A hybrid line chooses between its bill and its credit.</summary>
    [ObservableProperty]
    public partial bool AsksHowToPay { get; set; }
    public string PayFromBalanceText => Texts["Bundles_payBalance Button"];
    public string ReceiptTitle => shop.ShopTexts["kuvo_receipt_title"];
    public Prompt Failure { get; } = new();
    public Prompt RoamingSuccess { get; } = new();
    public Prompt AddOnSuccess { get; } = new();

    /// <summary>
    /// These three need openActivationPanel to have run; before that OnReceipt is null and reading
    /// them throws.
    /// </summary>
    string bundleIdToActivate => OnReceipt!.Id;
    string bundleCategoryIdToActivate => OnReceipt!.CategoryId;
    string UserEligibilityStatusToBuySelectedBundle => OnReceipt!.Eligibility;

    [RelayCommand]
    void openActivationPanel()
    {
        // Pins the product in view, so a later swipe changes the carousel but not what is ordered.
        // It needs an open category.
        var product = OnReceipt = Detail!.InView;
        Receipt.Content = new(product.Title, product.Details.Select(part => part.Line), [], product.Price);
        Receipt.IsOpen = true;
    }

    [RelayCommand]
    void CloseActivationPanel() => Receipt.IsOpen = false;

    void CloseHybridPanel() => AsksHowToPay = false;

    [RelayCommand]
    Task activateBundle() =>
        Run(async () =>
        {
            if (shop.Line.ChoosesHowToPay)
            {
                // Only the panel closes; OnReceipt stays set, since the payment commands still
                // order from it.
                Receipt.IsOpen = false;
                AsksHowToPay = true;
            }
            else
                await OrderIf("activate", "ADD");
        });

    [RelayCommand]
    Task PayByBill() => Run(() => Order("ADD_WITH_BILL"));

    [RelayCommand]
    Task PayFromBalance() => Run(() => OrderIf("activate_with_action", "ADD_WITH_BALANCE"));

    async Task OrderIf(string eligibility, string actionCode)
    {
        // ExtraProduct lowers the case of the word, so the expected one must be lower case too. A
        // product marked "Activate" passes the direct way, but not PayFromBalance, which wants
        // "activate_with_action".
        if (UserEligibilityStatusToBuySelectedBundle == eligibility)
        {
            await Order(actionCode);
            return;
        }
        CloseActivationPanel();
        shop.TellNoCredit(Failure, Texts["Bundles_not_enough_amount_title"]);
    }

    Task Order(string actionCode) => BundleActivation(bundleIdToActivate, bundleCategoryIdToActivate, actionCode, "notImportant");

    async Task BundleActivation(string productID, string productCategory, string actionCode, string productDesc)
    {
        var order = new Order("bundle " + productID) { Waiting = shop.ShopTexts["kuvo_activating"], SeenAt = Whereabouts.Balance };
        // Without a reply the panels stay as they are and no success is told.
        if (await Place(Http.prepareActivatePromotionalProduct1(productID, productCategory, actionCode, productDesc), order) == null)
            return;
        // Closes both panels, because the order may have come from either, and closing a closed
        // one changes nothing.
        CloseActivationPanel();
        CloseHybridPanel();
        (OnReceipt is RoamingDataStructure ? RoamingSuccess : AddOnSuccess).Tell(
            Texts["Bundles_title_Succesful_confirmation"],
            Texts["Bundles_subtitle_Succesful_confirmation"],
            shop.CloseText,
            CloseSuccesPanel
        );
    }

    void CloseSuccesPanel() => Scene.Stage.Reload();
}
