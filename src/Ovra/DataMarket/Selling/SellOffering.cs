using CommunityToolkit.Mvvm.ComponentModel;
using Ovra.Foundation.Records;
using Ovra.Values;

namespace Ovra.DataMarket.Selling;

/// <summary>An amount of data that may be put on sale, with its fee and the limits of its price.</summary>
/// <param name="fee">In per cent of the price.</param>
public sealed partial class SellOffering(OfferRecord record, MinMax prices, int fee) : ObservableObject
{
    /// <summary>Null when nobody can tell what it may cost, or what is left of that for the seller.</summary>
    public static SellOffering? From(OfferRecord record)
    {
        int? Figure(string name) => Figures.ReadWhole(record.Characteristic(name));
        return Figure("min_price") is { } least && Figure("max_price") is { } most && Figure("transaction_fee") is { } fee
            ? new(record, new(least, most), fee)
            : null;
    }

    public string Id { get; } = record.Id;
    public string Name { get; } = record.Name;
    public string Description { get; } = record.Desc;
    public string ShortDescription { get; } = record.Record["shortDescription"];
    public Amount Amount { get; } = Amount.Of(record.Desc);
    public bool IsEnabled { get; } = record.Type != "disabled";

    /// <summary>The customer has this amount on sale already.</summary>
    public bool IsListed { get; } = record.Type == "active";

    public int Fee => fee;
    public MinMax Prices => prices;

    [ObservableProperty]
    public partial bool IsChosen { get; set; }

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
