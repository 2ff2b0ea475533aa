using CommunityToolkit.Mvvm.ComponentModel;
using Ovra.Foundation.Records;
using Ovra.Foundation.Texts;
using Ovra.Values;

namespace Ovra.DataMarket.Buying;

/// <summary>The offers of one size.</summary>
/// <param name="available">What stands behind their number.</param>
public sealed class DataCategory(OfferRecord record, string available)
{
    public string Id { get; } = record.Id;
    public string Title { get; } = record.Desc;
    public string Picture { get; } = record.Characteristic("iconURL");
    public bool IsEnabled { get; } = record.Type != "disabled";

    /// <summary>Null when the backend does not tell.</summary>
    public int? Count { get; } = Figures.ReadWhole(record.Characteristic("available_products"));
    public string CountText { get; } = $"{record.Characteristic("available_products")}  {available}";
}

/// <summary>Data that somebody sells, until the offer runs out.</summary>
public sealed partial class DataOffer : ObservableObject
{
    readonly DateTimeOffset until;
    readonly string daysLeft;

    /// <param name="daysLeft">What stands behind the number of days.</param>
    public DataOffer(OfferRecord record, DateTimeOffset now, string daysLeft)
    {
        Id = record.Id;
        CategoryId = record.Category;
        Title = record.Desc;
        Creator = record.Record["createdBy"]["value"];
        Price = TextHelperTools.getPriceInCommaSeparated(record.FinalPrice);
        Picture = record.Characteristic("iconURL");
        IsGroup = record.Characteristic("product_type") == "group";
        Size = IsGroup ? Figures.ReadWhole(record.Characteristic("product_size")) ?? 1 : 1;
        var left = Left(record.Record["validityPeriod"]["toDate"]["date"]);
        IsReadable = left != null && Figures.Read(record.FinalPrice) != null;
        until = now + (left ?? default);
        this.daysLeft = daysLeft;
        Tick(now);
    }

    /// <summary>Nobody can buy what has no price that can be read, or may have run out.</summary>
    public bool IsReadable { get; }
    public string Id { get; }
    public string CategoryId { get; }
    public string Title { get; }
    public string Creator { get; }
    public string Price { get; }
    public string Picture { get; }

    /// <summary>It stands for several offers of the operator itself.</summary>
    public bool IsGroup { get; }
    public int Size { get; }

    [ObservableProperty]
    public partial string Days { get; private set; } = "";

    /// <summary>What is left besides the whole days.</summary>
    [ObservableProperty]
    public partial string Clock { get; private set; } = "";

    [ObservableProperty]
    public partial bool IsOn { get; private set; }

    /// <summary>A time such as 2.05:30:10, or a number of days.</summary>
    static TimeSpan? Left(string text) =>
        Values.Days.Span(text) ?? (Figures.ReadWhole(text) is { } days and < 10_000 ? TimeSpan.FromDays(days) : null);

    public void Tick(DateTimeOffset now)
    {
        var left = TimeSpan.FromSeconds(Math.Max(0, Math.Round((until - now).TotalSeconds)));
        Days = $"{left.Days} {daysLeft}";
        Clock = left.ToString(@"hh\:mm\:ss");
        IsOn = left > TimeSpan.Zero;
    }
}
