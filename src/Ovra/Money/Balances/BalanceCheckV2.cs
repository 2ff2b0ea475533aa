/*
 * Reads one balance report on opening and spreads it over the screen. The report's totals go into
 * the credit figure and three gauges, matched by their usageType; its products become the list of
 * bundles, each with a row per allowance of a known kind. The line's own properties decide which
 * buttons and figures apply. Activity is handled in the other half of the class and read
 * separately.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Records;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Platform;
using Ovra.Values;

namespace Ovra.Money.Balances;

/// <summary>The balance screen: credit, what is left in all, and each active bundle.</summary>
public sealed partial class BalanceCheckV2(
    Scene scene,
    Requests requests,
    SplashReader reader,
    PreferenceStore store,
    SceneTransitioner navigation
) : Screen(scene, requests)
{
    readonly Line line = store.Line;

    public PageTexts Texts { get; } = reader.Page("balance");

    /// <summary>
    /// Exactly one of the two buttons applies: lines with a bill get the bills, the others get
    /// activation.
    /// </summary>
    public bool activateBtn => !ebillBtn;
    public bool ebillBtn => line.HasBill;
    public bool HasCreditLine => !line.ChoosesHowToPay;
    public bool CanTopUp => line.HasCredit;

    [ObservableProperty]
    public partial Quantity balance { get; private set; } = Quantity.None;

    /// <summary>The totals stand side by side: their figures have one size, that of the longest. A word does not count.</summary>
    public double FigureSize =>
        ((Gauge[])[Data, Minutes, Sms]).Max(total => total.Amount.Any(char.IsAsciiDigit) ? total.Amount.Length : 0) switch
        {
            <= 5 => 29,
            <= 6 => 25,
            _ => 19,
        };

    /// <summary>
    /// FigureSize is worked out from all three gauges, so each must announce it too. With figures
    /// of 4, 6 and 3 characters the longest decides, and all three are shown at 25.
    /// </summary>
    [ObservableProperty, NotifyPropertyChangedFor(nameof(FigureSize))]
    public partial Gauge Data { get; private set; } = Gauge.Empty(BundleItemType.DATA, reader);

    [ObservableProperty, NotifyPropertyChangedFor(nameof(FigureSize))]
    public partial Gauge Minutes { get; private set; } = Gauge.Empty(BundleItemType.VOICE, reader);

    [ObservableProperty, NotifyPropertyChangedFor(nameof(FigureSize))]
    public partial Gauge Sms { get; private set; } = Gauge.Empty(BundleItemType.SMS, reader);

    [ObservableProperty]
    public partial IReadOnlyList<BundleContainerManager> bundlesContainer { get; private set; } = [];

    /// <summary>
    /// Set only after a report has been read, so the screen does not claim a lack of bundles while
    /// it is still waiting.
    /// </summary>
    [ObservableProperty]
    public partial bool HasNoBundles { get; private set; }

    protected override void OnOpen() => _ = Run(getBalanceV2);

    async Task getBalanceV2()
    {
        // Without a report everything keeps its last value: the empty gauges at first, or the
        // figures of an earlier read.
        if (await Read(Http.prepareGetBalanceCheckV2(), Handling.Renewing) is not { } report)
            return;
        foreach (var total in report["usageConsumptionReport"].SelectMany(r => r["bucket"]))
        {
            var bucket = BalanceRecords.ReportBucket(total);
            // Totals of other types are passed over. A type that the report leaves out keeps its
            // earlier figure, and of two with the same type the later one stands.
            switch (total["usageType"].Text)
            {
                case "balance":
                    // As home writes it: in 950.000 people would read thousands.
                    balance = bucket.Remaining.Grouped();
                    break;
                case "total_internet":
                    // The new gauge is made from the present one and has to be assigned back,
                    // which is also what announces the change.
                    Data = Data.Showing(bucket, reader);
                    break;
                case "total_min":
                    Minutes = Minutes.Showing(bucket, reader);
                    break;
                case "totali_sms":
                    Sms = Sms.Showing(bucket, reader);
                    break;
            }
        }
        // The bundles lie inside the first product. Allowances of an unknown kind come back as
        // null and are dropped by OfType, so a bundle can be listed without any rows.
        bundlesContainer =
        [
            .. report["product"]
                [0]["product"]
                .Select(bundle => new BundleContainerManager(
                    bundle["name"],
                    ExpiryOf(bundle),
                    [
                        .. bundle["bucket"]
                            .Select(bucket => BundleDetailItemManager.SetUpItem(bucket, reader))
                            .OfType<BundleDetailItemManager>(),
                    ]
                )),
        ];
        // Counts bundles, not rows: one whose allowances were all dropped still counts.
        HasNoBundles = bundlesContainer.Count == 0;
    }

    /// <summary>
    /// Without a readable end date the whole text is "", so the word for "until" does not stand
    /// alone.
    /// </summary>
    string ExpiryOf(Json bundle) =>
        Days.Moment(bundle["terminationDate"], Scene.Time) is { } end ? $"{Texts["balance_until"]} {Days.Shown(end.DateTime)}" : "";

    [RelayCommand]
    void Activate() => navigation.openHeroBundle();

    [RelayCommand]
    void OpenBills() => navigation.openBilling();

    [RelayCommand]
    void TopUp() => navigation.openTopUp();

    public void GoBack() => navigation.GoSceneBackOrDashboard();

    /// <summary>
    /// The system's way back takes the same path as the button on the page.
    /// </summary>
    protected override bool OnBack()
    {
        GoBack();
        return true;
    }
}

/// <summary>An active bundle with its allowances.</summary>
/// <param name="BundleExpireDate">"" where none can be read.</param>
public sealed record BundleContainerManager(
    string BundleName,
    string BundleExpireDate,
    IReadOnlyList<BundleDetailItemManager> BundleItemsContainer
);

/// <summary>The row of one allowance of a bundle.</summary>
/// <param name="refillAction">Fills the allowance up again, where that can be done.</param>
public sealed record BundleDetailItemManager(Gauge Gauge, Action? refillAction = null)
{
    /// <summary>
    /// Does nothing where no action was given, as with the rows made by SetUpItem.
    /// </summary>
    public void InvokeRefillAction() => refillAction?.Invoke();

    /// <summary>Null for a kind that is not shown.</summary>
    public static BundleDetailItemManager? SetUpItem(Json bucket, SplashReader texts) =>
        bucket["usageType"].Text switch
        {
            "internet" or "knpass" => SetUpItem(bucket, BundleItemType.DATA, texts),
            "minkomb" or "minnderkomb" => SetUpItem(bucket, BundleItemType.VOICE, texts),
            "smskomb" or "smskombnder" => SetUpItem(bucket, BundleItemType.SMS, texts),
            _ => null,
        };

    /// <summary>
    /// Several usageType words share one kind of gauge, so the kind is passed in and only the name
    /// and figures come from the bucket.
    /// </summary>
    static BundleDetailItemManager SetUpItem(Json bucket, BundleItemType type, SplashReader texts)
    {
        var figures = BalanceRecords.ReportBucket(bucket);
        // The row's name says SMS already.
        if (type == BundleItemType.SMS)
            figures = new(figures.Remaining with { Unit = "" }, figures.Total with { Unit = "" });
        // The name comes from the bucket itself, so two rows of the same kind can still be told
        // apart.
        return new(new Gauge(type, bucket["name"]).Showing(figures, texts));
    }
}
