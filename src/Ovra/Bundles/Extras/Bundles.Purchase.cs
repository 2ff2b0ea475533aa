using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Bundles.Buying;
using Ovra.Design.Controls;
using Ovra.Foundation;

namespace Ovra.Bundles.Extras;

// The receipt, the way of paying and the order.
partial class Bundles
{
    public BundleReceipt Receipt { get; }
    [ObservableProperty] public partial ExtraProduct? OnReceipt { get; private set; }
    /// <summary>A hybrid line chooses between its bill and its credit.</summary>
    [ObservableProperty] public partial bool AsksHowToPay { get; set; }
    public string PayFromBalanceText => Texts["Bundles_payBalance Button"];
    public Prompt Failure { get; } = new();
    public Prompt RoamingSuccess { get; } = new();
    public Prompt AddOnSuccess { get; } = new();

    [RelayCommand]
    void openActivationPanel()
    {
        var product = OnReceipt = Detail!.InView;
        Receipt.Content = new([.. product.Details.Select(line => new ReceiptLine(line.Label, line.Amount))], [], product.Price);
        Receipt.IsOpen = true;
    }

    [RelayCommand] void CloseActivationPanel() => Receipt.IsOpen = false;

    [RelayCommand]
    Task activateBundle() => Run(async () =>
    {
        if (shop.ClassOfService == "hybrid") (Receipt.IsOpen, AsksHowToPay) = (false, true);
        else await OrderIf("activate", "ADD");
    });

    [RelayCommand] Task PayByBill() => Run(() => BundleActivation(OnReceipt!, "ADD_WITH_BILL"));
    [RelayCommand] Task PayFromBalance() => Run(() => OrderIf("activate_with_action", "ADD_WITH_BALANCE"));

    async Task OrderIf(string eligibility, string actionCode)
    {
        if (OnReceipt!.Eligibility == eligibility)
        {
            await BundleActivation(OnReceipt, actionCode);
            return;
        }
        Receipt.IsOpen = false;
        shop.TellNoCredit(Failure, Texts["Bundles_not_enough_amount_title"]);
    }

    async Task BundleActivation(ExtraProduct product, string actionCode)
    {
        var handling = Renewing with { Order = "bundle " + product.Id, Waiting = Receipt.Texts["kuvo_activating"] };
        if (!await Tell(Http.prepareActivatePromotionalProduct1(product.Id, product.CategoryId, actionCode, "notImportant"), handling)) return;
        Receipt.IsOpen = AsksHowToPay = false;
        (product is RoamingDataStructure ? RoamingSuccess : AddOnSuccess)
            .Tell(Texts["Bundles_title_Succesful_confirmation"], Texts["Bundles_subtitle_Succesful_confirmation"], shop.Text("kuvo_close", "Mbyll"), CloseSuccesPanel);
    }

    void CloseSuccesPanel() => Scene.Stage.Reload();
}
