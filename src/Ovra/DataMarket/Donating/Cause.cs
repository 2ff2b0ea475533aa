/*
 * Turns offer records into what the donation screens show: Cause for an entry of the list,
 * CauseDetails for the cause that is opened. A Cause hands itself to the action it was given.
 * CauseDetails starts at the least amount and lets the customer move it in fixed steps.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Records;
using Ovra.Foundation.Texts;
using Ovra.Values;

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
        $"{Days.Shown(record.Record["validityPeriod"]["fromDate"]["date"])} - {Days.Shown(record.Record["validityPeriod"]["toDate"]["date"])}";
}

/// <summary>A cause with what has been given to it, and the amount that the customer is about to give.</summary>
public sealed partial class CauseDetails(OfferRecord record, string picture) : ObservableObject
{
    readonly int? least = Least(record);
    /// <summary>
    /// Zero when the record has no readable step, which keeps More disabled.
    /// </summary>
    readonly int step = Figures.ReadWhole(record.Characteristic("inc_value")) ?? 0;

    public string Name { get; } = record.Name;
    public string Period { get; } = Cause.PeriodOf(record);
    public string Picture => picture;
    public string Description { get; } = record.Desc;
    public string Total { get; } = TextHelperTools.getPriceInCommaSeparated(record.Characteristic("total_donated"));
    public string Own { get; } = TextHelperTools.getPriceInCommaSeparated(record.Characteristic("user_donated"));

    bool TakesDonations { get; } = !record.Status.Equals("completed", StringComparison.OrdinalIgnoreCase);

    /// <summary>It takes donations, and tells from which amount on.</summary>
    public bool IsOpen => TakesDonations && least != null;

    /// <summary>It takes donations, but nobody can tell from which amount on.</summary>
    public bool IsUnclear => TakesDonations && least == null;

    /// <summary>
    /// Starts at 0 when the least amount is unknown. A change asks again for Less alone, since More
    /// depends on the step, which stays fixed.
    /// </summary>
    [ObservableProperty, NotifyCanExecuteChangedFor(nameof(LessCommand))]
    public partial int Amount { get; private set; } = Least(record) ?? 0;

    static int? Least(OfferRecord record) => Figures.ReadWhole(record.Characteristic("min_value"));

    /// <summary>
    /// False when least is null. As the amount starts at the least and moves by whole steps, Less
    /// ends exactly there: with a least of 5 and a step of 10, 5 goes to 15 and back to 5.
    /// </summary>
    bool IsAboveLeast => Amount > least;
    bool CanGrow => step > 0;

    [RelayCommand(CanExecute = nameof(CanGrow))]
    void More() => Amount += step;

    [RelayCommand(CanExecute = nameof(IsAboveLeast))]
    void Less() => Amount -= step;
}
