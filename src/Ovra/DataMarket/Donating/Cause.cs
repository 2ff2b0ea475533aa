using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;

namespace Ovra.DataMarket.Donating;

/// <summary>A cause in the list.</summary>
public sealed partial class Cause(Json record, Action<Cause> open)
{
    public string Id { get; } = record["id"][0]["value"];
    public string Name { get; } = record["name"];
    public string Period { get; } = PeriodOf(record);
    public string Picture { get; } = MarketTab.Characteristic(record, "image");
    public bool IsMain { get; } = record["type"].Text.Equals("main_cause", StringComparison.OrdinalIgnoreCase);

    [RelayCommand] void Open() => open(this);

    internal static string PeriodOf(Json record) => $"{record["validityPeriod"]["fromDate"]["date"]} - {record["validityPeriod"]["toDate"]["date"]}";
}

/// <summary>A cause with what has been given to it, and the amount that the customer is about to give.</summary>
public sealed partial class CauseDetails(Json record, string picture) : ObservableObject
{
    readonly int least = Least(record), step = MarketTab.Whole(MarketTab.Characteristic(record, "inc_value"));

    public string Name { get; } = record["name"];
    public string Period { get; } = Cause.PeriodOf(record);
    public string Picture => picture;
    public string Description { get; } = record["desc"];
    public string Total { get; } = MarketTab.Characteristic(record, "total_donated");
    public string Own { get; } = MarketTab.Characteristic(record, "user_donated");
    /// <summary>It still takes donations.</summary>
    public bool IsOpen { get; } = !record["status"].Text.Equals("completed", StringComparison.OrdinalIgnoreCase);

    [ObservableProperty, NotifyCanExecuteChangedFor(nameof(LessCommand))] public partial int Amount { get; private set; } = Least(record);

    static int Least(Json record) => MarketTab.Whole(MarketTab.Characteristic(record, "min_value"));

    bool IsAboveLeast => Amount > least;

    [RelayCommand] void More() => Amount += step;
    [RelayCommand(CanExecute = nameof(IsAboveLeast))] void Less() => Amount -= step;
}
