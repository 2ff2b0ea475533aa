using CommunityToolkit.Mvvm.ComponentModel;
using Ovra.Engine;
using Ovra.Foundation.Records;

namespace Ovra.DataMarket.Selling;

/// <summary>An amount of data that may be put on sale, with its fee and the limits of its price.</summary>
public sealed partial class SellOffering(OfferRecord record) : ObservableObject
{
    public string Id { get; } = record.Id;
    public string Name { get; } = record.Name;
    public string Description { get; } = record.Desc;
    public string ShortDescription { get; } = record.Record["shortDescription"];
    public Amount Amount { get; } = Amount.Of(record.Desc);
    public bool IsEnabled { get; } = record.Type != "disabled";

    /// <summary>The customer has this amount on sale already.</summary>
    public bool IsListed { get; } = record.Type == "active";

    /// <summary>In per cent of the price.</summary>
    public int Fee { get; } = MarketTab.Whole(record.Characteristic("transaction_fee"));
    public MinMax Prices { get; } = new(Price(record, "min_price"), Price(record, "max_price"));

    [ObservableProperty]
    public partial bool IsChosen { get; set; }

    static int Price(OfferRecord record, string name) => (int)((Json)record.Characteristic(name)).Whole;

    /// <summary>What is left of a price for the seller, in whole KCoins.</summary>
    public int Received(int price) => (100 - Fee) * price / 100;
}

public sealed record MinMax(int min, int max);

/// <summary>The price that the customer asks, within the limits of the chosen amount.</summary>
public sealed partial class SellSliderCntr : ObservableObject
{
    [ObservableProperty]
    public partial MinMax Limits { get; private set; } = new(0, 0);

    [ObservableProperty]
    public partial int Price { get; set; }

    /// <summary>The price stays as it is, as far as the new limits let it.</summary>
    public void UpdateSlider(MinMax limits)
    {
        // A slider moves its value while its ends change one after the other.
        var price = Math.Max(limits.min, Math.Min(limits.max, Price));
        Limits = limits;
        Price = price;
    }
}
