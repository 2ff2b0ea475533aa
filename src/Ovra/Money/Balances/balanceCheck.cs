using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Records;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Platform;

namespace Ovra.Money.Balances;

/// <summary>The first balance screen: the credit and three gauges, each of which opens its details.</summary>
public sealed partial class balanceCheck(
    Scene scene,
    Requests requests,
    SplashReader reader,
    PreferenceStore store,
    SceneTransitioner navigation,
    Analytics analytics
) : Screen(scene, requests)
{
    public PageTexts Texts { get; } = reader.Page("balance");
    public detailsController Details { get; } = new(scene, requests, reader);

    public bool activateBTN { get; } = !store.Line.HasBill;

    [ObservableProperty]
    public partial Quantity balance { get; private set; } = Quantity.None;

    [ObservableProperty]
    public partial Gauge Data { get; private set; } = Gauge.Empty(BundleItemType.DATA, reader);

    [ObservableProperty]
    public partial Gauge Sms { get; private set; } = Gauge.Empty(BundleItemType.SMS, reader);

    [ObservableProperty]
    public partial Gauge Minutes { get; private set; } = Gauge.Empty(BundleItemType.VOICE, reader);

    /// <summary>The operator asks for a bundle or a top-up: there are no details to open.</summary>
    [ObservableProperty]
    public partial bool goToKUVOCircleBtnObject { get; private set; }

    [ObservableProperty]
    public partial bool detailsOpened { get; set; }

    protected override void OnOpen() => _ = Run(getBalance);

    async Task getBalance()
    {
        if (await Read(Http.prepareGetBalanceCheck(), Handling.Renewing) is not { } entries)
            return;
        balance = BalanceRecords.Credit(entries)?.Grouped() ?? balance;
        Data = Filled(Data, BalanceRecords.Bucket(entries, "data"));
        Sms = Filled(Sms, BalanceRecords.Bucket(entries, "sms"));
        Minutes = Filled(Minutes, BalanceRecords.Bucket(entries, "voice"));
        goToKUVOCircleBtnObject = BalanceRecords
            .Entries(entries)
            .Any(entry => entry["type"]["$"].Text is "ActivateBundle" or "ActivateRecharge");
    }

    // Here the total decides what is unlimited.
    Gauge Filled(Gauge gauge, Bucket? bucket) =>
        bucket switch
        {
            null => gauge,
            { Total.IsUnlimited: false } => gauge.Showing(bucket, reader),
            _ => gauge with
            {
                Amount = Gauge.NoLimit(reader),
                Unit = (gauge.IsMinutes ? bucket.Remaining : bucket.Total).Unit,
                Fill = bucket.Fill ?? 0,
            },
        };

    [RelayCommand]
    public void openDetailsToDataSection()
    {
        OpenDetails(0);
        analytics.Track("EventsScene", "EventType", "Detailed_Balance");
    }

    [RelayCommand]
    public void openDetailsToSmsSection() => OpenDetails(1);

    [RelayCommand]
    public void openDetailsToMinSection() => OpenDetails(2);

    void OpenDetails(int page)
    {
        // First of all: what failed at once would lie below the page otherwise, and the back key would close the page instead.
        detailsOpened = true;
        Details.Show([Data, Sms, Minutes], page);
    }

    [RelayCommand]
    void Activate() => navigation.openHeroBundle();

    [RelayCommand]
    void BuildBundle() => navigation.openScene(SceneNames.makeKuvo, new OwnBundleOpening());
}
