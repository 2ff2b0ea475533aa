using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;
using Ovra.Loyalty.Shop;
using Ovra.Platform;
using Ovra.Values;

namespace Ovra.Loyalty.Tasks;

/// <summary>The tasks that earn coins, and the table of what the years with the operator are worth.</summary>
public sealed partial class RewardChallengesController : Screen
{
    const int OnePage = int.MaxValue;

    readonly PreferenceStore store;
    int claims;

    public RewardChallengesController(Scene scene, Requests requests, SplashReader reader, PreferenceStore store, RewardController shop)
        : base(scene, requests)
    {
        this.store = store;
        Shop = shop;
        Texts = reader.Page("more");
        Challenges = new(Texts, "more_tasks_empty", OnePage, Run, _ => getChallenges());
        // Not earlier: on a first visit the day of joining comes only with the account.
        HowTo = new(_ => addHowToGetCoinsSplash());
    }

    public PageTexts Texts { get; }
    public RewardController Shop { get; }
    public Shelf Challenges { get; }
    public AchievementMenuManager HowTo { get; }
    public Prompt startChallengePopUpPanel { get; } = new();
    public Prompt challengeActivatedSuccessfullyPopup { get; } = new();

    /// <summary>What a postpaid line pays brings it no coins, also when it holds some from elsewhere.</summary>
    public bool IsTableForOthers => !store.Line.HasCredit;

    [ObservableProperty]
    public partial TenureRow HowToTitles { get; private set; } = new("");

    [ObservableProperty]
    public partial IReadOnlyList<TenureRow> HowToRows { get; private set; } = [];

    static Handling Unreported => new() { Reports = false, AfterRefusal = Handling.OnlyClose };

    /// <summary>The tasks are read again below what the customer is being told, which no error may cover.</summary>
    bool HasNews => startChallengePopUpPanel.IsOpen || challengeActivatedSuccessfullyPopup.IsOpen;

    /// <summary>At each showing: what was done on the other tabs counts for the tasks.</summary>
    public void showChallenges() => _ = Challenges.Refresh();

    async Task<IEnumerable<object>?> getChallenges() =>
        (await Ask(Http.prepareRewardGetChallenges(), Unreported with { Blocks = false, Explains = !HasNews }))?.Select(
            task => new rewardChallengesElementManager(task, Texts, Tapped)
        );

    Task Tapped(rewardChallengesElementManager task) => Run(() => task.CanStart ? startChallenge(task) : redeemChallenge(task));

    async Task startChallenge(rewardChallengesElementManager task)
    {
        if (!await Tell(Http.prepareRewardStartChallenge(task.Id), Unreported with { Resends = true }))
            return;
        task.Status = "presented";
        startChallengePopUpPanel.Tell(Texts["more_task_start_tittle"], Texts["more_task_start_description"], Texts["more_ok"]);
        await Challenges.Refresh();
    }

    async Task redeemChallenge(rewardChallengesElementManager task)
    {
        var order = new Order("task " + task.Id) { AfterRefusal = Handling.OnlyClose, IsRefusalUsual = true };
        if (await Place(Http.prepareRewardRedeemChallenge(task.Id), order) == null)
            return;
        task.Status = "closed";
        challengeActivatedSuccessfullyPopup.Tell(
            Texts["more_challange_completed_title"],
            Texts["more_challange_completed_info"],
            Texts["more_ok"]
        );
        closePanelForTime(challengeActivatedSuccessfullyPopup, 3);
        Shop.TellCoinsMoved();
        await Challenges.Refresh();
    }

    void closePanelForTime(Prompt panelToClose, double time)
    {
        var mine = ++claims;
        RunTaskAfterDelay(
            time,
            () =>
            {
                if (mine == claims)
                    panelToClose.IsOpen = false;
            }
        );
    }

    void addHowToGetCoinsSplash()
    {
        var own = TenureRow.For(store.Text(Cons.rewardProfileFirstRegisteredDate), Scene.Time.GetLocalNow().DateTime);
        HowToTitles = new(Texts["reward_loyalty_prepay_schema_header"]);
        HowToRows =
        [
            .. Enumerable
                .Range(0, 3)
                .Select(row => new TenureRow(Texts[$"reward_loyalty_prepay_schema_info_row{row + 1}"], IsOwn: row == own)),
        ];
    }
}

/// <param name="Cells">Joined by '|'.</param>
public sealed record TenureRow(string Cells, bool IsOwn = false)
{
    public string this[int column] => Cells.Split('|').ElementAtOrDefault(column) ?? "";

    /// <summary>The row of a member: under three years, under seven, or longer. Null when the day of joining is not known.</summary>
    public static int? For(string registered, DateTime now)
    {
        if (Days.Day(registered) is not { } day)
            return null;
        return (now - day.ToDateTime(default)).Days switch
        {
            < 3 * 365 => 0,
            < 7 * 365 => 1,
            _ => 2,
        };
    }
}

/// <summary>The card of one task, as the backend sees it.</summary>
public sealed partial class rewardChallengesElementManager(
    Json challengeAsJsonObject,
    PageTexts texts,
    Func<rewardChallengesElementManager, Task> tapped
) : ObservableObject
{
    /// <summary>What the customer has just done with it counts at once, whenever the tasks can be read again.</summary>
    [
        ObservableProperty,
        NotifyPropertyChangedFor(nameof(CanStart), nameof(IsOnGoing), nameof(CanClaim), nameof(IsClosed)),
        NotifyCanExecuteChangedFor(nameof(TapCommand))
    ]
    public partial string Status { get; set; } = challengeAsJsonObject["status"];

    Json Characteristic(string name) => GeneralFunctions.Characteristic(challengeAsJsonObject, name);

    public PageTexts Texts => texts;
    public string Id => challengeAsJsonObject["id"][0]["value"];
    public string title => challengeAsJsonObject["name"];
    public string coins => TextHelperTools.getPriceInCommaSeparated(Characteristic("coins"));

    /// <summary>From 0 to 1.</summary>
    public double Progress => Figures.Share(Characteristic("progress"), Characteristic("coins"));

    public bool CanStart => Status == "start";
    public bool IsOnGoing => Status is "On going" or "presented";
    public bool CanClaim => Status == "done";
    public bool IsClosed => Status == "closed";
    bool HasAction => CanStart || CanClaim;

    [RelayCommand(CanExecute = nameof(HasAction))]
    Task Tap() => tapped(this);
}
