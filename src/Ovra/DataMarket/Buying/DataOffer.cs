using System.Globalization;
using CommunityToolkit.Mvvm.ComponentModel;
using Ovra.Engine;

namespace Ovra.DataMarket.Buying;

/// <summary>The offers of one size.</summary>
/// <param name="available">What stands behind their number.</param>
public sealed class DataCategory(Json record, string available)
{
    public string Id { get; } = record["id"][0]["value"];
    public string Title { get; } = record["desc"];
    public string Picture { get; } = MarketTab.Characteristic(record, "iconURL");
    public bool IsEnabled { get; } = record["type"] != "disabled";
    public string Count { get; } = MarketTab.Characteristic(record, "available_products");
    public string CountText => $"{Count}  {available}";
}

/// <summary>Data that somebody sells, until the offer runs out.</summary>
public sealed partial class DataOffer : ObservableObject
{
    readonly DateTimeOffset until;
    readonly string daysLeft;

    /// <param name="daysLeft">What stands behind the number of days.</param>
    public DataOffer(Json record, DateTimeOffset now, string daysLeft)
    {
        (Id, CategoryId, Title, Creator) = (record["id"][0]["value"], record["category"][0]["value"], record["desc"], record["createdBy"]["value"]);
        (Price, Picture) = (MarketTab.FinalPrice(record)["value"], MarketTab.Characteristic(record, "iconURL"));
        IsGroup = MarketTab.Characteristic(record, "product_type") == "group";
        Size = IsGroup ? MarketTab.Whole(MarketTab.Characteristic(record, "product_size")) : 1;
        until = now + TimeSpan.Parse(record["validityPeriod"]["toDate"]["date"], CultureInfo.InvariantCulture);
        this.daysLeft = daysLeft;
        Tick(now);
    }

    public string Id { get; }
    public string CategoryId { get; }
    public string Title { get; }
    public string Creator { get; }
    public string Price { get; }
    public string Picture { get; }
    /// <summary>It stands for several offers of the operator itself.</summary>
    public bool IsGroup { get; }
    public int Size { get; }

    [ObservableProperty] public partial string Days { get; private set; } = "";
    /// <summary>What is left besides the whole days.</summary>
    [ObservableProperty] public partial string Clock { get; private set; } = "";
    [ObservableProperty] public partial bool IsOn { get; private set; }

    public void Tick(DateTimeOffset now)
    {
        var left = TimeSpan.FromSeconds(Math.Max(0, Math.Round((until - now).TotalSeconds)));
        (Days, Clock, IsOn) = ($"{left.Days} {daysLeft}", left.ToString(@"hh\:mm\:ss"), left > TimeSpan.Zero);
    }
}
