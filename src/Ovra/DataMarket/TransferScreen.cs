/*
 * Holds the tabs for giving and for history, with the donations beside them, and switches between
 * the two. Each switch goes through Show, which counts the opening if it was given a name, sets
 * Tab and opens the tab; the panel flags are computed from Tab. Derived screens can override Show,
 * OpenProfileAndHistory and DonationBtn to add to this.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.DataMarket.Donating;
using Ovra.DataMarket.Giving;
using Ovra.Engine;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;

namespace Ovra.DataMarket;

/// <summary>What the data market and the transfer screen share: the tabs for giving and for the history, and the donations over them.</summary>
public abstract partial class TransferScreen : Controller
{
    readonly DataMarketServices market;

    protected TransferScreen(Scene scene, DataMarketServices market, Generation generation)
        : base(scene)
    {
        this.market = market;
        Texts = market.Texts.Page("videdEvizor");
        Transfer = new(scene, market, generation);
        // History takes the usual handling whatever the generation says, but keeps its Stays.
        History = new(scene, market, generation with { Handling = Handling.Usual });
        Donations = new(scene, market, generation);
        Transfer.Done += () =>
        {
            OpenTransfer();
            // Drops the stored list of given bundles, so the history asks for it anew the next
            // time that kind is shown.
            History.Forget();
        };
    }

    public PageTexts Texts { get; }
    public BundleTransfer Transfer { get; }
    public ProductHistory History { get; }
    public Donations Donations { get; }

    [ObservableProperty]
    public partial MarketTab? Tab { get; private set; }
    public bool TransferPanel => Tab == Transfer;
    public bool HistoryPanel => Tab == History;
    public virtual bool DonationBtn => !HistoryPanel;

    /// <summary>A picture of what the view shows, as a PNG file.</summary>
    public Func<byte[]>? CaptureScreenShot { get; set; }

    protected override void OnOpen() => OpenTransfer();

    [RelayCommand]
    public void OpenTransfer() => Show(Transfer, "Transfer");

    [RelayCommand]
    public virtual void OpenProfileAndHistory(string? type) => Show(History);

    [RelayCommand]
    public void OpenDonation()
    {
        Count(market, "Donation");
        Donations.Show();
    }

    /// <summary>
    /// The view has to set CaptureScreenShot before this can run.
    /// </summary>
    [RelayCommand]
    public void TakeScreenShot() => market.Share.SharePicture("shared_img.png", CaptureScreenShot!());

    protected override bool OnBack() => Donations.GoBack();

    protected virtual void Show(MarketTab tab, string? countedAs = null)
    {
        if (countedAs != null)
            Count(market, countedAs);
        // Set before opening, so the panel is already the current one when the tab starts to read.
        Tab = tab;
        tab.Open();
    }

    /// <summary>
    /// Static, so that TransferMainController, which is not a TransferScreen, can count its opening
    /// too.
    /// </summary>
    internal static void Count(DataMarketServices market, string opened) =>
        market.Analytics.Track("EventsScene", "EventType", $"Tarvo_Market – {opened}");

    // Every panel and tab button follows from the tab.
    partial void OnTabChanged(MarketTab? value) => OnPropertyChanged(string.Empty);
}
