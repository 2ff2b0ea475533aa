using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Design.Controls;
using Ovra.Engine;
using Ovra.Foundation;

namespace Ovra.DataMarket.Selling;

/// <summary>Putting some of one's data on sale: an amount, a price, and what is left of it after the fee.</summary>
public sealed partial class VidedEvizorSell : MarketTab
{
    readonly Action openTab;
    int selectedSellProductPriceToSend;

    /// <param name="openTab">Shows this tab from its start.</param>
    public VidedEvizorSell(Scene scene, OvraApp app, Generation generation, Action openTab) : base(scene, app, generation)
    {
        this.openTab = openTab;
        Listings = new(scene, app, generation, withdrawn: () => Run(() => getAvailableBalanceToSell(Beside)));
    }

    public OwnListings Listings { get; }
    public SellSliderCntr Slider { get; } = new();

    [ObservableProperty] public partial string bundleName { get; private set; } = "";
    [ObservableProperty] public partial string sellAvailableTransfer { get; private set; } = "";
    [ObservableProperty] public partial string amountInCircle { get; private set; } = "";
    [ObservableProperty] public partial string unitTypeInCircle { get; private set; } = "";

    [ObservableProperty] public partial IReadOnlyList<SellOffering> Offerings { get; private set; } = [];
    /// <summary>The place of the chosen amount in the list.</summary>
    [ObservableProperty] public partial int Page { get; set; }
    [ObservableProperty, NotifyCanExecuteChangedFor(nameof(SellActionCommand)), NotifyPropertyChangedFor(nameof(IsTooMuch))]
    public partial SellOffering? Chosen { get; private set; }
    public bool IsTooMuch => Chosen is { IsEnabled: false };

    [ObservableProperty] public partial bool sellConfirmation { get; set; }
    [ObservableProperty] public partial IReadOnlyList<ReceiptLine> Lines { get; private set; } = [];
    [ObservableProperty] public partial string receivedTotal { get; private set; } = "";
    public Prompt sellAndbuySuccessPanel { get; } = new();

    protected override void OnOpen()
    {
        Read();
        Listings.Open();
    }

    protected override void Read()
    {
        if (Offerings.Count == 0) Run(getPreDefinedProductsToSell);
        Run(() => getAvailableBalanceToSell(Blocking));
    }

    Task getPreDefinedProductsToSell() => Need(Http.prepareGetPredefinedProductsToSell(), Blocking, records =>
    {
        if (records.Count == 0) throw new FormatException("There is no amount to sell.");
        Offerings = [.. records.Select(record => new SellOffering(new(record)))];
        sellChooseQuantityListDragChange(0);
    });

    Task getAvailableBalanceToSell(Handling handling) => Need(Http.prepareGetAvailableBalanceToSell("data"), handling, balances =>
    {
        var allowance = balances[0]["details"]["balanceAllowance"][0]["allowance"];
        (bundleName, amountInCircle, unitTypeInCircle) = (balances[0]["name"], allowance["value"], allowance["unitCode"]);
        sellAvailableTransfer = Texts.Fill("videdevizor_sell_available_balance", amountInCircle + unitTypeInCircle);
    });

    // ---- the amount

    [RelayCommand]
    void Tap(SellOffering offering)
    {
        if (offering.IsListed) Complain("videdevizor_sell_listed_already");
        Page = Offerings.Index().First(o => o.Item == offering).Index;
    }

    partial void OnPageChanged(int value) => sellChooseQuantityListDragChange(value);

    void sellChooseQuantityListDragChange(int page)
    {
        if (Offerings.ElementAtOrDefault(page) is not { } offering) return;
        Chosen = offering;
        Slider.UpdateSlider(offering.Prices);
        changeVisualitySellScriptChooseQuantityListItems(page);
    }

    void changeVisualitySellScriptChooseQuantityListItems(int selectedIndex)
    {
        foreach (var (index, offering) in Offerings.Index()) offering.IsChosen = index == selectedIndex;
    }

    // ---- listing it

    bool CanSell => Chosen is { IsEnabled: true };

    [RelayCommand(CanExecute = nameof(CanSell))]
    public void SellAction()
    {
        var (offering, price) = (Chosen!, Slider.Price);
        selectedSellProductPriceToSend = price;
        Lines =
        [
            new(Texts["videdevizor_sell_view_amount"], offering.Description),
            new(Texts["videdevizor_sell_view_price"], $"{price} {Texts["videdevizor_coins"]}"),
            new(Texts["videdevizor_sell_view_donation"], $"{offering.Fee}%"),
        ];
        receivedTotal = offering.Received(price).ToString();
        sellConfirmation = true;
    }

    [RelayCommand] void CloseConfirmation() => sellConfirmation = false;

    [RelayCommand] public Task confirmSellAction() => Run(() => sellConfirmation ? SellProduct(Chosen!, selectedSellProductPriceToSend) : Task.CompletedTask);

    async Task SellProduct(SellOffering offering, int price)
    {
        var request = Http.prepareSellProduct(offering.Name, offering.Description, offering.ShortDescription, offering.Id, price.ToString());
        if (await Order(request, $"sell data {offering.Id} {price}") is not { } reply) return;
        sellConfirmation = false;
        sellAndbuySuccessPanel.Tell(Texts["videdevizor_confirmation_successful_sell"], reply["desc"], Texts["videdevizor_done_button"], closeSellSuccessfullPanel);
    }

    void closeSellSuccessfullPanel()
    {
        openTab();
        Listings.ReadAgain();
        Run(() => getAvailableBalanceToSell(Blocking));
    }
}
