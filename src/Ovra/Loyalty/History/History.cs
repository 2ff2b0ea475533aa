using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Values;

namespace Ovra.Loyalty.History;

/// <summary>The history tab: its texts, and which of its two lists shows.</summary>
public sealed class HistorySplash(PageTexts texts, HistoryMngr earned, Redemed used)
{
    public PageTexts Texts => texts;
    public HistoryMngr Earned => earned;
    public Redemed Used => used;
    public AchievementMenuManager ShowsUsed { get; } =
        new(on =>
        {
            if (on)
                used.Open();
        });

    public void Show() => earned.Open();

    public void Refresh()
    {
        earned.Refresh();
        used.Refresh();
    }
}

/// <summary>Coins that came or went. The coins that went have no day on which they expire.</summary>
public sealed record HistoryRow(string Date, string Activity, string Coins, string Expires = "");

/// <summary>One side of the history. Most customers never open the tab, so nothing is read before they do.</summary>
public abstract class HistoryList : Screen
{
    protected const int Limit = 10;
    static readonly Handling Reading = new()
    {
        Blocks = false,
        Reports = false,
        AfterRefusal = Handling.OnlyClose,
    };

    bool wasShown,
        isBehindNews;

    protected HistoryList(Scene scene, Requests requests, PageTexts texts)
        : base(scene, requests) => Shelf = new(texts, "more_history_empty", Limit, Run, Page);

    public Shelf Shelf { get; }

    protected override bool OpensWithScene => false;

    protected override void OnOpen()
    {
        wasShown = true;
        _ = Shelf.Refresh();
    }

    /// <summary>Coins have moved. The customer is just being told for what, and no error may cover that.</summary>
    public void Refresh()
    {
        if (!wasShown)
            return;
        isBehindNews = true;
        _ = Shelf.Refresh();
        isBehindNews = false;
    }

    protected abstract Task<IEnumerable<object>?> Page(int count);

    protected static HistoryRow Row(Json entry, string date, string expires = "") =>
        new(
            Days.Shown(date),
            entry["desc"],
            TextHelperTools.getPriceInCommaSeparated(entry["loyaltyAccountAmount"]["value"]),
            Days.Shown(expires)
        );

    protected async Task<Json?> Entries(string type, int count, int limit, string sort, string fieldToSort) =>
        await Ask(Http.prepareRewardGetHistory(type, sort, fieldToSort, count, limit), Reading with { Explains = !isBehindNews })
            is { Kind: JsonKind.Array } entries
            ? entries
            : null;
}

/// <summary>The coins earned. The backend sorts them; each of the two dates keeps its own direction.</summary>
public sealed partial class HistoryMngr(Scene scene, Requests requests, PageTexts texts) : HistoryList(scene, requests, texts)
{
    [ObservableProperty]
    public partial bool SortsByExpiry { get; private set; }

    [ObservableProperty]
    public partial bool earnedProfitSortUp { get; private set; } = true;

    [ObservableProperty]
    public partial bool earnedExpireSortUp { get; private set; } = true;

    [RelayCommand]
    void sortEarnedByProfitDate()
    {
        SortsByExpiry = false;
        earnedProfitSortUp = !earnedProfitSortUp;
        _ = Shelf.StartOver();
    }

    [RelayCommand]
    void sortEarnedByExpireDate()
    {
        SortsByExpiry = true;
        earnedExpireSortUp = !earnedExpireSortUp;
        _ = Shelf.StartOver();
    }

    protected override Task<IEnumerable<object>?> Page(int count) =>
        getHistoryEarned(
            count,
            Limit,
            (SortsByExpiry ? earnedExpireSortUp : earnedProfitSortUp) ? "asc" : "desc",
            SortsByExpiry ? "expiry" : "profit"
        );

    async Task<IEnumerable<object>?> getHistoryEarned(int count, int limit, string sort, string fieldToSort) =>
        (await Entries("earned", count, limit, sort, fieldToSort))?.Select(entry =>
        {
            // What holds the period comes as a list or as an object.
            var period = (entry["characteristic"][0].FirstOrDefault() ?? Json.Missing)["validityPeriod"];
            return Row(entry, period["fromDate"]["date"], period["toDate"]["date"]);
        });
}

/// <summary>The coins used.</summary>
public sealed class Redemed(Scene scene, Requests requests, PageTexts texts) : HistoryList(scene, requests, texts)
{
    protected override Task<IEnumerable<object>?> Page(int count) => getHistoryRedemed(count, Limit, "asc", "profit");

    async Task<IEnumerable<object>?> getHistoryRedemed(int count, int limit, string sort, string fieldToSort) =>
        (await Entries("used", count, limit, sort, fieldToSort))?.Select(entry => Row(entry, entry["lastModified"]["value"]));
}
