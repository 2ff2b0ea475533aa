using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Records;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Values;

namespace Ovra.Money.Balances;

/// <summary>Every allowance by its kind, on three pages under a row of rings.</summary>
public sealed partial class detailsController(Scene scene, Requests requests, SplashReader reader) : Screen(scene, requests)
{
    ILookup<BundleItemType, UsageCategory>? categories;

    public PageTexts Texts { get; } = reader.Page("detailedBalance");

    [ObservableProperty]
    public partial IReadOnlyList<UsageRing> headerList { get; private set; } = [];

    /// <summary>0 is data, 1 SMS, 2 minutes.</summary>
    [ObservableProperty]
    public partial int Page { get; set; }

    [ObservableProperty]
    public partial IReadOnlyList<UsageCategory> Shown { get; private set; } = [];

    [ObservableProperty]
    public partial bool IsReading { get; private set; }

    [ObservableProperty]
    public partial bool IsEmpty { get; private set; }

    protected override bool OpensWithScene => false;

    protected override void OnOpen() => ReadAgain();

    public override void ReadAgain() => _ = Run(getBalanceDetails);

    /// <param name="gauges">One for each page; those of the first showing stay.</param>
    public void Show(Gauge[] gauges, int page)
    {
        if (headerList.Count == 0)
            headerList = [.. gauges.Select((gauge, i) => new UsageRing(gauge, new RelayCommand(() => Page = i)))];
        Page = page;
        headerListScrolled();
        if (HasFailed)
            ReadAgain();
        else
            Open();
    }

    async Task getBalanceDetails()
    {
        IsReading = true;
        HasFailed = false;
        var list = await Read(
            Http.prepareGetBalanceCheckDetails(),
            new()
            {
                Blocks = false,
                Renews = Renewal.OnEvery401,
                Resends = true,
            }
        );
        IsReading = false;
        if (list == null)
            return;
        categories = (
            from category in BalanceRecords.Entries(list)
            let type = Gauge.TypeOf(category["type"]["$"])
            where type != null
            select UsageCategory.Of(category, type.Value, reader)
        ).ToLookup(category => category.Type);
        showPanelAtIndex(Page);
    }

    partial void OnPageChanged(int value) => headerListScrolled();

    void headerListScrolled()
    {
        showPanelAtIndex(Page);
        makeVisualChangesForHeaderListCircles(Page);
    }

    void showPanelAtIndex(int index)
    {
        if (categories == null || headerList.ElementAtOrDefault(index) is not { } ring)
            return;
        Shown = [.. categories[ring.Gauge.Type]];
        IsEmpty = Shown.Count == 0;
    }

    void makeVisualChangesForHeaderListCircles(int selectedIndex)
    {
        foreach (var (i, ring) in headerList.Index())
            ring.IsSelected = i == selectedIndex;
    }
}

public sealed partial class UsageRing(Gauge gauge, IRelayCommand choose) : ObservableObject
{
    public Gauge Gauge => gauge;
    public double Degrees => gauge.Fill * 360;
    public IRelayCommand Choose => choose;

    [ObservableProperty]
    public partial bool IsSelected { get; set; }
}

public sealed record UsageRow(Gauge Gauge, string Validity);

/// <param name="Sum">What remains of all its allowances.</param>
public sealed record UsageCategory(BundleItemType Type, string Name, string Sum, IReadOnlyList<UsageRow> Rows)
{
    public static UsageCategory Of(Json category, BundleItemType type, SplashReader texts)
    {
        var rows = new List<UsageRow>();
        var remaining = new List<Quantity>();
        foreach (var item in category["parts"]["usage-items"])
        {
            var about = item["characteristics"][0];
            var bucket = new Bucket(Quantity.Of(item["amount"], "@currencyID"), Quantity.Of(item["quantity"], "@unitCode"));
            var until = Days.Shown(about["validity-period"]["to-date"]["date-string"]);
            rows.Add(
                new(
                    new Gauge(type, about["name"]).Showing(bucket, texts),
                    until == "" ? "" : $"{texts.getStringFromSplash("detailedBalance", "detailed_balance_date")} {until}"
                )
            );
            remaining.Add(bucket.Remaining);
        }
        return new(type, category["name"], SumOf(remaining, texts), rows);
    }

    // Megabytes cannot be added to gigabytes, nor -1 or a word to anything.
    static string SumOf(List<Quantity> remaining, SplashReader texts)
    {
        string[] parts =
        [
            .. remaining
                .Where(q => q.IsNumber)
                .GroupBy(q => q.IsUnlimited ? null : q.Unit)
                .Select(same => same.Key == null ? Gauge.NoLimit(texts) : $"{BalanceRecords.Written(same.Sum(q => q.Number))} {same.Key}"),
            .. remaining.Where(q => !q.IsNumber).Select(q => q.ToString()),
        ];
        return parts.Length == 0 ? "0" : string.Join(" + ", parts);
    }
}
