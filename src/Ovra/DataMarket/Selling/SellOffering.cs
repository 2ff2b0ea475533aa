using CommunityToolkit.Mvvm.ComponentModel;
using Ovra.Engine;

namespace Ovra.DataMarket.Selling;

/// <summary>An amount of data that may be put on sale, with its fee and the limits of its price.</summary>
public sealed partial class SellOffering(Json record) : ObservableObject
{
    public string Id { get; } = record["id"][0]["value"];
    public string Name { get; } = record["name"];
    public string Description { get; } = record["desc"];
    public string ShortDescription { get; } = record["shortDescription"];
    public Amount Amount { get; } = Amount.Of(record["desc"]);
    public bool IsEnabled { get; } = record["type"] != "disabled";
    /// <summary>The customer has this amount on sale already.</summary>
    public bool IsListed { get; } = record["type"] == "active";
    /// <summary>In per cent of the price.</summary>
    public int Fee { get; } = MarketTab.Whole(MarketTab.Characteristic(record, "transaction_fee"));
    public MinMax Prices { get; } = new(Price(record, "min_price"), Price(record, "max_price"));
    [ObservableProperty] public partial bool IsChosen { get; set; }

    static int Price(Json record, string name) => (int)((Json)MarketTab.Characteristic(record, name)).Whole;

    /// <summary>What is left of a price for the seller, in whole KCoins.</summary>
    public int Received(int price) => (100 - Fee) * price / 100;
}

public sealed record MinMax(int min, int max);

/// <summary>The price that the customer asks, within the limits of the chosen amount.</summary>
public sealed partial class SellSliderCntr : ObservableObject
{
    [ObservableProperty] public partial MinMax Limits { get; private set; } = new(0, 0);
    [ObservableProperty] public partial int Price { get; set; }

    /// <summary>The price stays as it is, as far as the new limits let it.</summary>
    public void UpdateSlider(MinMax limits)
    {
        // A slider moves its value while its ends change one after the other.
        var price = Math.Max(limits.min, Math.Min(limits.max, Price));
        Limits = limits;
        Price = price;
    }
}
