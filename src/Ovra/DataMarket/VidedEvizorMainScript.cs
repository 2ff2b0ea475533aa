using CommunityToolkit.Mvvm.Input;
using Ovra.DataMarket.Buying;
using Ovra.DataMarket.Giving;
using Ovra.DataMarket.Selling;
using Ovra.Engine;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Requesting;

namespace Ovra.DataMarket;

/// <summary>The data market: buying and selling data for KCoins, besides giving it away.</summary>
public sealed partial class VidedEvizorMainScript : TransferScreen
{
    static readonly Generation Market = new(Handling.Renewing, Stays: true);

    public VidedEvizorMainScript(Scene scene, DataMarketServices market, MarketAreas areas)
        : base(scene, market, Market)
    {
        Areas = areas;
        Buy = new(scene, market, Market, OpenBuy);
        Sell = new(scene, market, Market, OpenSell);
        Buy.PropertyChanged += (_, _) => OnPropertyChanged(nameof(DonationBtn));
    }

    public MarketAreas Areas { get; }
    public VidedEvizorBuy Buy { get; }
    public VidedEvizorSell Sell { get; }

    public bool BuyPanel => Tab == Buy;
    public bool SellPanel => Tab == Sell;
    public override bool DonationBtn => base.DonationBtn && !Buy.BuyMainPanel;

    protected override void OnOpen()
    {
        if (Scene.OpenedWith<DonationOpening>() != null)
            OpenDonation();
        if (Scene.OpenedWith<DataMarketOpening>() is { AtSales: true })
            OpenSell();
        else
            base.OnOpen();
    }

    protected override void Show(MarketTab tab, string? countedAs = null)
    {
        Buy.CloseCategory();
        base.Show(tab, countedAs);
    }

    [RelayCommand]
    public void OpenBuy() => Show(Buy, "Buy");

    [RelayCommand]
    public void OpenSell() => Show(Sell, "Sell");

    /// <param name="type">Makes no difference here: this screen lists only what was given.</param>
    public override void OpenProfileAndHistory(string? type)
    {
        History.Show(ProductHistory.Transferred);
        base.OpenProfileAndHistory(type);
    }
}
