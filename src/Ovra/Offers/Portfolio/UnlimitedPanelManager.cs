/*
 * Lets the customer choose a number of days and finds the offer for it. Calendar cells, the slider
 * and the two step commands all end in UpdateActiveValues, which brings the number into range and
 * refreshes the texts, the covered cells, the price and the chosen offer. Buying passes that offer
 * to the callback from the constructor and is disabled where the number has none.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Texts;

namespace Ovra.Offers.Portfolio;

/// <summary>Unlimited use for a number of days, chosen on a calendar or with a slider. Not every number has an offer.</summary>
public sealed partial class UnlimitedPanelManager : ObservableObject
{
    /// <summary>
    /// Limits the calendar to 42 cells. Longer offers can still be reached with the slider.
    /// </summary>
    const int MostWeeks = 6;

    readonly SortedDictionary<int, PortfolioOffer> unlimitedSDict;
    readonly Action<PortfolioOffer> clickAction;

    public UnlimitedPanelManager(
        PageTexts texts,
        DateTime now,
        SortedDictionary<int, PortfolioOffer> unlimitedSDict,
        Action<PortfolioOffer> clickAction
    )
    {
        Texts = texts;
        this.unlimitedSDict = unlimitedSDict;
        this.clickAction = clickAction;
        // The keys are sorted, so the ends are the shortest and longest offer. The dictionary must
        // not be empty, and both limits must be set before InitialisePanel uses them.
        minDaysToReserve = unlimitedSDict.Keys.First();
        maxDaysToReserve = unlimitedSDict.Keys.Last();
        InitialisePanel(now);
    }

    public PageTexts Texts { get; }
    public int minDaysToReserve { get; }
    public int maxDaysToReserve { get; }
    public IReadOnlyList<string> Weekdays => Texts["portofoli_weekdays"].Split(',');
    public IReadOnlyList<UnlimitedDayManager> daysContainer { get; private set; } = [];

    [ObservableProperty]
    public partial double sliderDays { get; set; }

    [ObservableProperty]
    public partial string sliderDaysText { get; private set; } = "";

    [ObservableProperty]
    public partial string DaysWord { get; private set; } = "";

    [ObservableProperty]
    public partial string price { get; private set; } = "";

    [ObservableProperty, NotifyCanExecuteChangedFor(nameof(BuyBtnPresserCommand))]
    public partial PortfolioOffer? Chosen { get; private set; }

    /// <summary>Whole weeks from Monday to Sunday, from this one on and as far as the longest offer reaches.</summary>
    void InitialisePanel(DateTime now)
    {
        // DayOfWeek counts from Sunday as 0; this counts from Monday, so Monday gives 0 and Sunday
        // 6.
        var sinceMonday = ((int)now.DayOfWeek + 6) % 7;
        // Index of the cell for the last day. On a Wednesday with 30 days it is 2 + 30 - 1 = 31,
        // and 31 / 7 + 1 makes 5 weeks.
        var lastCell = sinceMonday + maxDaysToReserve - 1;
        daysContainer =
        [
            .. Enumerable
                .Range(0, 7 * Math.Clamp(lastCell / 7 + 1, 1, MostWeeks))
                .Select(k =>
                {
                    // Today's cell gets 1 and earlier days of the week get 0 or less. On a
                    // Wednesday cell 0 has -1, which dates it two days back, to Monday.
                    var days = k - sinceMonday + 1;
                    return new UnlimitedDayManager(
                        now.AddDays(days - 1).Day,
                        days,
                        days >= 1 && days <= maxDaysToReserve,
                        UpdateActiveValues
                    );
                }),
        ];
        UpdateActiveValues(minDaysToReserve);
    }

    void UpdateActiveValues(int selectedDays)
    {
        // A tap on a day before the shortest offer is thus raised to that offer's length.
        var days = Math.Clamp(selectedDays, minDaysToReserve, maxDaysToReserve);
        // A changed value calls this method again through OnsliderDaysChanged. The inner call sets
        // the same number, which raises nothing, so it ends there.
        sliderDays = days;
        sliderDaysText = days.ToString();
        DaysWord = Texts[days == 1 ? "portofoli_day" : "portofoli_days"];
        foreach (var day in daysContainer)
            day.IsCovered = day.Days >= 1 && day.Days <= days;
        // A number between two offers may have none. Chosen is then null, the price reads "-" and
        // the buy command is disabled.
        Chosen = unlimitedSDict.GetValueOrDefault(days);
        price = Chosen == null ? "-" : $"{Chosen.Price.Amount}<size=80%> {Chosen.Price.Unit}";
    }

    partial void OnsliderDaysChanged(double value) => DaysSliderChanged();

    /// <summary>
    /// The cast cuts off the fraction: a slider at 4.6 selects 4 days and is set back to 4.
    /// </summary>
    void DaysSliderChanged() => UpdateActiveValues((int)sliderDays);

    [RelayCommand]
    void IncreaseDay() => UpdateActiveValues((int)sliderDays + 1);

    [RelayCommand]
    void DecreaseDay() => UpdateActiveValues((int)sliderDays - 1);

    bool HasOffer => Chosen != null;

    /// <summary>
    /// The null-forgiving mark relies on HasOffer, which keeps the command disabled without an
    /// offer.
    /// </summary>
    [RelayCommand(CanExecute = nameof(HasOffer))]
    void BuyBtnPresser() => clickAction(Chosen!);
}

/// <param name="days">From today up to this day: today is 1.</param>
public sealed partial class UnlimitedDayManager(int day, int days, bool isBookable, Action<int> choose) : ObservableObject
{
    /// <summary>
    /// The day of the month, whereas Days counts from today: on the 5th, the cell with Days 3 reads
    /// 7.
    /// </summary>
    public string text => day.ToString();
    public int Days => days;
    public bool IsBookable => isBookable;

    [ObservableProperty]
    public partial bool IsCovered { get; set; }

    [RelayCommand(CanExecute = nameof(IsBookable))]
    void Choose() => choose(days);
}
