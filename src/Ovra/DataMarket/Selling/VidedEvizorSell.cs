/*
 * Leads the customer from choosing an amount and a price through a confirmation to the order that
 * puts the data on sale. Page is the driving state: a tap or a page change sets it, and from it
 * follow Chosen, the slider's limits and the mark on each offering. SellAction freezes the
 * offering and price for the confirmation, and confirmSellAction sends that frozen pair. Balance
 * and Listings are areas of their own, opened along with this one and read again when a sale or a
 * withdrawal changes them.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Design.Controls;
using Ovra.Engine;
using Ovra.Foundation.Panels;

namespace Ovra.DataMarket.Selling;

/// <summary>Putting some of one's data on sale: an amount, a price, and what is left of it after the fee.</summary>
public sealed partial class VidedEvizorSell : MarketTab
{
    readonly Action openTab;
    /// <summary>
    /// Set together with the price in SellAction, which has to run before confirmSellAction.
    /// </summary>
    SellOffering? selectedSellProduct;
    int selectedSellProductPriceToSend;

    /// <param name="openTab">Shows this tab from its start.</param>
    public VidedEvizorSell(Scene scene, DataMarketServices market, Generation generation, Action openTab)
        : base(scene, market, generation)
    {
        this.openTab = openTab;
        Balance = new(scene, market, generation);
        Listings = new(
            scene,
            market,
            generation,
            withdrawn: () =>
            {
                // Balance and offerings are both read with Behind, so a failure here does not
                // cover the message about the withdrawal.
                Balance.Refresh();
                Run(RefreshOfferings);
            }
        );
    }

    public DataBalance Balance { get; }
    public OwnListings Listings { get; }
    public SellSliderCntr Slider { get; } = new();

    [ObservableProperty]
    public partial IReadOnlyList<SellOffering> Offerings { get; private set; } = [];

    /// <summary>The place of the chosen amount in the list.</summary>
    [ObservableProperty]
    public partial int Page { get; set; }

    /// <summary>
    /// Whether selling is possible depends on Chosen, so the command has to be told whenever it
    /// changes.
    /// </summary>
    [ObservableProperty, NotifyCanExecuteChangedFor(nameof(SellActionCommand)), NotifyPropertyChangedFor(nameof(IsTooMuch))]
    public partial SellOffering? Chosen { get; private set; }
    public bool IsTooMuch => Chosen is { IsEnabled: false };

    [ObservableProperty]
    public partial bool sellConfirmation { get; set; }

    [ObservableProperty]
    public partial IReadOnlyList<ReceiptLine> Lines { get; private set; } = [];

    [ObservableProperty]
    public partial string receivedTotal { get; private set; } = "";
    public Prompt sellAndbuySuccessPanel { get; } = new();

    protected override void OnOpen()
    {
        Read();
        Balance.Open();
        Listings.Open();
    }

    protected override void Read() => Run(getPreDefinedProductsToSell);

    Task getPreDefinedProductsToSell() => Need(Http.prepareGetPredefinedProductsToSell(), Blocking, ShowOfferings);

    /// <summary>Which amounts there are to sell, and which are on sale already, changes with every withdrawal.</summary>
    async Task RefreshOfferings()
    {
        // Without an answer the old offerings stay, and HasFailed is left alone because this does
        // not go through Need.
        if (await Ask(Http.prepareGetPredefinedProductsToSell(), Behind) is { } records)
            ShowOfferings(records);
    }

    /// <summary>
    /// Records without readable price limits or fee are dropped by From. If none is left the
    /// exception makes Need mark the area as failed. When the chosen id is no longer there,
    /// FindIndex gives -1, which becomes page 0.
    /// </summary>
    void ShowOfferings(Json records)
    {
        Offerings = [.. records.Select(record => SellOffering.From(new(record))).OfType<SellOffering>()];
        if (Offerings.Count == 0)
            throw new FormatException("There is no amount to sell.");
        // The chosen amount stays chosen when they are read again.
        Page = Math.Max(0, Offerings.ToList().FindIndex(offering => offering.Id == Chosen?.Id));
        // Called directly because setting Page to the value it already has raises no change, while
        // the offerings are new objects that still need choosing and marking.
        sellChooseQuantityListDragChange(Page);
    }

    // ---- the amount

    [RelayCommand]
    void Tap(SellOffering offering)
    {
        // The complaint does not end the tap: the listed amount is chosen all the same.
        if (offering.IsListed)
            Complain("videdevizor_sell_listed_already");
        // The offering must come from the current list; First throws if it does not.
        Page = Offerings.Index().First(o => o.Item == offering).Index;
    }

    partial void OnPageChanged(int value) => sellChooseQuantityListDragChange(value);

    void sellChooseQuantityListDragChange(int page)
    {
        // A page outside the list, such as -1, changes nothing.
        if (Offerings.ElementAtOrDefault(page) is not { } offering)
            return;
        Chosen = offering;
        // The price is kept if it fits: with limits of 10 to 50, a price of 70 becomes 50 and one
        // of 30 stays.
        Slider.UpdateSlider(offering.Prices);
        changeVisualitySellScriptChooseQuantityListItems(page);
    }

    void changeVisualitySellScriptChooseQuantityListItems(int selectedIndex)
    {
        foreach (var (index, offering) in Offerings.Index())
            offering.IsChosen = index == selectedIndex;
    }

    // ---- listing it

    bool CanSell => Chosen is { IsEnabled: true };

    [RelayCommand(CanExecute = nameof(CanSell))]
    public void SellAction()
    {
        // CanSell guarantees this for the command; a direct caller must see to it that an amount
        // is chosen.
        var offering = Chosen!;
        var price = Slider.Price;
        // The amounts may be read again while the customer reads the confirmation.
        selectedSellProduct = offering;
        selectedSellProductPriceToSend = price;
        Lines =
        [
            new(Texts["videdevizor_sell_view_amount"], offering.Description),
            new(Texts["videdevizor_sell_view_price"], $"{price} {Texts["videdevizor_coins"]}"),
            new(Texts["videdevizor_sell_view_donation"], $"{offering.Fee}%"),
        ];
        // Whole division rounds down: with a fee of 15 and a price of 25, 85 * 25 / 100 gives 21.
        receivedTotal = offering.Received(price).ToString();
        sellConfirmation = true;
    }

    [RelayCommand]
    void CloseConfirmation() => sellConfirmation = false;

    [RelayCommand]
    public Task confirmSellAction() => Run(() => SellProduct(selectedSellProduct!, selectedSellProductPriceToSend));

    async Task SellProduct(SellOffering offering, int price)
    {
        var request = Http.prepareSellProduct(
            offering.Name,
            offering.Description,
            offering.ShortDescription,
            offering.Id,
            price.ToString()
        );
        // Without a reply the confirmation stays open with the same frozen pair, so the customer
        // can confirm again or close it.
        if (await Place(request, Ordering($"sell data {offering.Id} {price}") with { SeenAt = Sales }) is not { } reply)
            return;
        sellConfirmation = false;
        sellAndbuySuccessPanel.Tell(
            Texts["videdevizor_confirmation_successful_sell"],
            reply["desc"],
            Texts["videdevizor_done_button"],
            closeSellSuccessfullPanel
        );
    }

    void closeSellSuccessfullPanel()
    {
        // The tab is shown first; then the listings and the balance, which the sale has changed,
        // are read explicitly.
        openTab();
        Listings.ReadAgain();
        Balance.ReadAgain();
    }
}
