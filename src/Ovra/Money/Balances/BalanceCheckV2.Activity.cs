/*
 * Shows past activity by topic and, within a topic, by period. ShowActivity reads the topics the
 * first time and chooses one; Choose reads that topic's events unless it already has them, and
 * then puts its periods on the screen. What was read stays in ActivityTopic.Periods, where null
 * means not read and an empty list means that nothing happened. Events are sorted into periods by
 * PeriodOf and turned into rows by SetUpItem.
 */
using System.Globalization;
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using FluentIcons.Common;
using Ovra.Engine;
using Ovra.Foundation.Records;
using Ovra.Foundation.Requesting;
using Ovra.Values;

namespace Ovra.Money.Balances;

// What has happened on the line, by topic. Nothing of it is read before its tab is chosen.
partial class BalanceCheckV2
{
    /// <summary>
    /// The index of the chosen topic in topics, not of a period. It outlives a switch to the
    /// bundles.
    /// </summary>
    int selectedPeriodTypeIndex;

    [ObservableProperty]
    public partial bool ShowsActivity { get; private set; }

    [ObservableProperty]
    public partial IReadOnlyList<ActivityTopic> topics { get; private set; } = [];

    [ObservableProperty]
    public partial IReadOnlyList<ActivityPeriodContainerManager> Periods { get; private set; } = [];

    [ObservableProperty]
    public partial bool HasNoActivity { get; private set; }

    [RelayCommand]
    void ShowBundles() => ShowsActivity = false;

    [RelayCommand]
    Task ShowActivity() =>
        Run(async () =>
        {
            ShowsActivity = true;
            // Topics that could not be read, or of which there were none, are asked for again at
            // the next visit.
            if (topics.Count == 0)
                await getActivityListOfToics();
        });

    async Task getActivityListOfToics()
    {
        // Held until the method ends, so the loading sign also covers the first topic's events.
        using var waiting = Requests.Loading.Show(canBeLeft: true);
        if (await Ask(Http.prepareGetBalanceActivityListOfTopics(), Handling.StayRenewing) is not { } list)
            return;
        AddTopics(list);
        if (topics.Count > 0)
            await Choose(selectedPeriodTypeIndex);
        else
            HasNoActivity = true;
    }

    void AddTopics(Json topicsArray) =>
        topics = [
            .. BalanceRecords
                .Entries(topicsArray)
                .Select((topic, i) => new ActivityTopic(topic["id"], topic["name"], new RelayCommand(() => Run(() => Choose(i))))),
        ];

    async Task Choose(int index)
    {
        selectedPeriodTypeIndex = index;
        foreach (var topic in topics)
            topic.IsChosen = topic == topics[index];
        // A failed read leaves null, so choosing the topic again asks again.
        if (topics[index].Periods == null)
            await getActivities(topics[index].Id, topics[index]);
        // Goes by the field, not by index: if another topic was chosen during the wait, its
        // periods are shown and not those that have just arrived.
        var periods = topics[selectedPeriodTypeIndex].Periods;
        Periods = periods ?? [];
        // Null does not match the empty pattern, so a failed read is not presented as a lack of
        // activity.
        HasNoActivity = periods is [];
    }

    async Task getActivities(string topicId, ActivityTopic topicIdContainer)
    {
        if (await Ask(Http.prepareGetBalanceActivity(topicId), Handling.StayRenewing) is { } events)
            AddTopicActivities(events, topicIdContainer);
    }

    void AddTopicActivities(Json events, ActivityTopic container)
    {
        // Taken once, so that events are not measured against different moments when midnight
        // passes in between.
        var now = Scene.Time.GetLocalNow();
        container.Periods =
        [
            .. BalanceRecords
                .Entries(events)
                .GroupBy(e => PeriodOf(TimeOf(e), now))
                .OrderBy(period => period.Key)
                .Select(GenerateActivityItemForPeriod),
        ];
    }

    ActivityPeriodContainerManager GenerateActivityItemForPeriod(IGrouping<ActivityPeriod, Json> period) =>
        new(
            Texts["balance_activity_" + period.Key.ToString().ToLowerInvariant()],
            [.. period.Select(activity => BalanceActivityDetailItemManager.SetUpItem(activity, TimeOf(activity)))]
        );

    DateTimeOffset? TimeOf(Json activity) => Days.Moment(activity["timeOcurred"], Scene.Time);

    /// <summary>
    /// The first match wins, so the order counts. Today and yesterday go by calendar day, the rest
    /// by elapsed time. With now on the 10th at 09:00, the whole of the 9th is yesterday, the 3rd
    /// at 10:00 falls in the week and the 3rd at 08:00 in the month. A null time fails every
    /// comparison and ends up in Older.
    /// </summary>
    internal static ActivityPeriod PeriodOf(DateTimeOffset? time, DateTimeOffset now) =>
        time?.Date == now.Date ? ActivityPeriod.Today
        : time?.Date == now.Date.AddDays(-1) ? ActivityPeriod.Yesterday
        : time > now.AddDays(-7) ? ActivityPeriod.Week
        : time > now.AddMonths(-1) ? ActivityPeriod.Month
        : ActivityPeriod.Older;
}

/// <summary>
/// The order of the values is the order on the screen, and each name in lower case ends a text key,
/// as in balance_activity_today. Renaming or moving one changes both.
/// </summary>
public enum ActivityPeriod
{
    Today,
    Yesterday,
    Week,
    Month,
    Older,
}

public sealed partial class ActivityTopic(string id, string name, IRelayCommand choose) : ObservableObject
{
    public string Id => id;
    public string Name => name;
    public IRelayCommand Choose => choose;

    [ObservableProperty]
    public partial bool IsChosen { get; set; }

    /// <summary>Null until they have been read.</summary>
    public IReadOnlyList<ActivityPeriodContainerManager>? Periods { get; set; }
}

public sealed record ActivityPeriodContainerManager(string title, IReadOnlyList<BalanceActivityDetailItemManager> activityItemsContainer);

public sealed record BalanceActivityDetailItemManager(Symbol mainIcon, string title, string date, string totalAmount)
{
    public static BalanceActivityDetailItemManager SetUpItem(Json activity, DateTimeOffset? time)
    {
        // The last entry of a name wins, and a missing one gives "". Trim below then removes the
        // spare space: amount 5 without a unit becomes "5".
        string Figure(string name) => activity["analyticCharacteristic"].LastOrDefault(c => c["name"] == name)?["value"] ?? "";
        var icon = activity["domain"].Text switch
        {
            "topup" => Symbol.Payment,
            "soscredit" => Symbol.Flash,
            "smsCredit" => Symbol.Chat,
            "voice" => Symbol.Call,
            "wifi" => Symbol.Globe,
            "parking" => Symbol.VehicleCar,
            _ => Symbol.Receipt,
        };
        // A time that cannot be read is shown as it came. The invariant culture keeps the slashes
        // and colon, which a local culture could replace with its own separators.
        return new(
            icon,
            activity["description"],
            time?.ToString("dd/MM/yyyy HH:mm", CultureInfo.InvariantCulture) ?? activity["timeOcurred"],
            $"{Figure("amount")} {Figure("unit")}".Trim()
        );
    }
}
