using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Records;

namespace Ovra.DataMarket.Donating;

/// <summary>A cause in the list.</summary>
public sealed partial class Cause(OfferRecord record, Action<Cause> open)
{
    public string Id { get; } = record.Id;
    public string Name { get; } = record.Name;
    public string Period { get; } = PeriodOf(record);
    public string Picture { get; } = record.Characteristic("image");
    public bool IsMain { get; } = record.Type.Equals("main_cause", StringComparison.OrdinalIgnoreCase);

    [RelayCommand]
    void Open() => open(this);

    internal static string PeriodOf(OfferRecord record) =>
        $"{record.Record["validityPeriod"]["fromDate"]["date"]} - {record.Record["validityPeriod"]["toDate"]["date"]}";
}

/// <summary>A cause with what has been given to it, and the amount that the customer is about to give.</summary>
public sealed partial class CauseDetails(OfferRecord record, string picture) : ObservableObject
{
    readonly int least = Least(record),
        step = MarketTab.Whole(record.Characteristic("inc_value"));

    public string Name { get; } = record.Name;
    public string Period { get; } = Cause.PeriodOf(record);
    public string Picture => picture;
    public string Description { get; } = record.Desc;
    public string Total { get; } = record.Characteristic("total_donated");
    public string Own { get; } = record.Characteristic("user_donated");

    /// <summary>It still takes donations.</summary>
    public bool IsOpen { get; } = !record.Status.Equals("completed", StringComparison.OrdinalIgnoreCase);

    [ObservableProperty, NotifyCanExecuteChangedFor(nameof(LessCommand))]
    public partial int Amount { get; private set; } = Least(record);

    static int Least(OfferRecord record) => MarketTab.Whole(record.Characteristic("min_value"));

    bool IsAboveLeast => Amount > least;

    [RelayCommand]
    void More() => Amount += step;

    [RelayCommand(CanExecute = nameof(IsAboveLeast))]
    void Less() => Amount -= step;
}
