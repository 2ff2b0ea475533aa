using CommunityToolkit.Mvvm.ComponentModel;
using Ovra.Engine;
using Ovra.Foundation;

namespace Ovra.DataMarket.Giving;

/// <summary>What was bought, sold and given: each list is read when it is first shown.</summary>
public sealed partial class ProductHistory(Scene scene, OvraApp app) : MarketTab(scene, app, Handling.Usual)
{
    public const string Bought = "BOUGHT", Sold = "SOLD", Transferred = "";

    readonly Dictionary<string, HistoryList> lists = [];

    [ObservableProperty, NotifyPropertyChangedFor(nameof(BoughtBtn), nameof(SoldBtn), nameof(TransferedBtn))]
    public partial HistoryList? Shown { get; private set; }
    public bool BoughtBtn => Shown?.Kind == Bought;
    public bool SoldBtn => Shown?.Kind == Sold;
    public bool TransferedBtn => Shown?.Kind == Transferred;

    public void Show(string kind)
    {
        if (lists.TryAdd(kind, new(kind))) Run(() => getProductHistory(kind, lists[kind]));
        Shown = lists[kind];
    }

    /// <summary>Something more has been given: that list is out of date.</summary>
    public void Forget() => lists.Remove(Transferred);

    async Task getProductHistory(string productType, HistoryList HistoryContainer)
    {
        if (await Ask(Http.prepareGetProductsHistory(productType), Blocking) is { } entries) HistoryContainer.Rows = [.. entries.Select(entry => new PastProduct(entry, productType))];
    }
}

public sealed partial class HistoryList(string kind) : ObservableObject
{
    public string Kind => kind;
    /// <summary>Null until they have come.</summary>
    [ObservableProperty] public partial IReadOnlyList<PastProduct>? Rows { get; set; }
}
