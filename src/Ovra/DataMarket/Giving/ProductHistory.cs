using CommunityToolkit.Mvvm.ComponentModel;
using Ovra.Engine;

namespace Ovra.DataMarket.Giving;

/// <summary>What was bought, sold and given: each list is read when it is first shown.</summary>
public sealed partial class ProductHistory(Scene scene, DataMarketServices market, Generation generation)
    : MarketTab(scene, market, generation)
{
    public const string Bought = "BOUGHT",
        Sold = "SOLD",
        Transferred = "";

    readonly Dictionary<string, HistoryList> lists = [];

    [
        ObservableProperty,
        NotifyPropertyChangedFor(nameof(BoughtBtn), nameof(SoldBtn), nameof(TransferedBtn), nameof(EmptyTitle), nameof(EmptyText))
    ]
    public partial HistoryList? Shown { get; private set; }
    public bool BoughtBtn => Shown?.Kind == Bought;
    public bool SoldBtn => Shown?.Kind == Sold;
    public bool TransferedBtn => Shown?.Kind == Transferred;

    public string EmptyTitle => Texts[TransferedBtn ? "videdevizor_history_none_given" : "videdevizor_history_empty"];
    public string EmptyText => Texts[TransferedBtn ? "videdevizor_history_none_given_text" : "videdevizor_history_empty_text"];

    public void Show(string kind)
    {
        var isNew = lists.TryAdd(kind, new(kind));
        Shown = lists[kind];
        if (isNew)
            Read();
    }

    // Which list to read is known only once one is shown.
    protected override void OnOpen() { }

    protected override void Read() => Run(() => getProductHistory(Shown!.Kind, Shown));

    /// <summary>Something more has been given: that list is out of date.</summary>
    public void Forget() => lists.Remove(Transferred);

    async Task getProductHistory(string productType, HistoryList HistoryContainer)
    {
        var entries = await Ask(Http.prepareGetProductsHistory(productType), Blocking);
        HistoryContainer.HasFailed = entries == null;
        HistoryContainer.Rows = entries?.Select(entry => new PastProduct(entry, productType, Scene.Time)).ToList();
    }
}

public sealed partial class HistoryList(string kind) : ObservableObject
{
    public string Kind => kind;

    /// <summary>Null until they have come.</summary>
    [ObservableProperty]
    public partial IReadOnlyList<PastProduct>? Rows { get; set; }

    [ObservableProperty]
    public partial bool HasFailed { get; set; }
}
