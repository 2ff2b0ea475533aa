using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Events.Shared;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Sound;

namespace Ovra.Events.Wheel;

/// <summary>The screen of the prize wheel. The backend has chosen the prize before the spin; it is ordered once the wheel has stopped on it.</summary>
public sealed partial class SpinTheWheelMain(Scene scene, EventServices services, Sounds sounds, SpinWheelManager wheel)
    : EventScreen(scene, services, "spin_the_wheel_items")
{
    /// <summary>For a look at the slice that has won, before a popup covers it.</summary>
    const double Pause = 0.8;

    static readonly Whereabouts InRewards = new("order_see_rewards", SceneNames.Reward);

    List<string> categoryIdList = [];
    IDisposable? turning;

    public SpinWheelManager swManager => wheel;

    [ObservableProperty]
    public partial string mainDescriptiveTxt { get; private set; } = "";

    [ObservableProperty, NotifyPropertyChangedFor(nameof(SpinsCaption))]
    public partial string spinsLeft { get; private set; } = "";
    public string SpinsCaption => spinsLeft == "" ? "" : Texts[spinsLeft == "1" ? "stw_spin_left" : "stw_spins_left"];

    [ObservableProperty]
    public partial bool IsLocked { get; private set; }

    /// <summary>The prize is being drawn or ordered.</summary>
    [ObservableProperty]
    public partial bool IsWaiting { get; private set; }

    /// <summary>Null until the backend has drawn it.</summary>
    [ObservableProperty, NotifyPropertyChangedFor(nameof(WinTitle)), NotifyCanExecuteChangedFor(nameof(SpinCommand))]
    public partial WheelPrize? Prize { get; private set; }

    [ObservableProperty, NotifyCanExecuteChangedFor(nameof(SpinCommand))]
    public partial bool HasSpun { get; private set; }

    [ObservableProperty]
    public partial bool IsInfoShown { get; set; }

    [ObservableProperty]
    public partial bool IsWinShown { get; set; }
    public string WinTitle => Texts[Prize?.IsQuote == true ? "stw_quote" : "stw_won"];
    public Prompt overridePanel { get; } = new();

    protected override void OnOpen()
    {
        mainDescriptiveTxt = Texts["stw_spin_txt_1"];
        wheel.Finished += spinFinished;
        Run(async () =>
        {
            await GetWheelCategoriesAndEligibility();
            if (Prize == null && !IsLocked)
            {
                HasFailed = true;
                mainDescriptiveTxt = Texts["stw_failed"];
            }
        });
    }

    protected override void OnClose() => turning?.Dispose();

    // ---- before the spin

    async Task GetWheelCategoriesAndEligibility()
    {
        var request = Http.prepareGetWheelCategoriesAndEligibility();
        var reading = Handling.RenewingUnreported with { ExplainsRefusal = false, NoAnswer = Texts["stw_no_connection"] };
        if (await Succeed(request, reading) is not { } reply)
            return;

        var entries = reply.Body;
        var last = entries[entries.Count - 1];
        var mayBeSpun = last["@type"].Text.Equals("active", StringComparison.OrdinalIgnoreCase);
        categoryIdList = [.. entries.Select(e => e["category"][0]["id"].Text)];
        // No slice has a chance but the prize's, once that is known.
        var isWhole = wheel.AutoGenerateSpin([
            .. entries.Select(e => new SpinItem(e["category"][0]["name"], e["category"][0]["href"]) { chance = 0 }),
        ]);
        // Who may not spin needs no whole wheel to be told so.
        if (!last["@type"].Exists || mayBeSpun && !isWhole)
        {
            Requests.Unreadable(Scene, request, reply, Handling.RenewingUnreported);
            return;
        }
        spinsLeft = last["recommendationItem"][0]["product"]["productCharacteristic"][0]["valueType"];
        if (mayBeSpun)
            await GetSpinWheelResult();
        else
            notEligilbleInterface();
    }

    void notEligilbleInterface()
    {
        IsLocked = true;
        mainDescriptiveTxt = Texts["stw_spin_txt_2"];
    }

    /// <summary>A backend may count the draw as the spin, so it is an order, and after a lost answer only the customer asks for another.</summary>
    async Task GetSpinWheelResult()
    {
        IsWaiting = true;
        var order = new Order("wheel")
        {
            Blocks = false,
            Resends = true,
            IsByItself = true,
            Brings = static reply => reply[0].Exists,
        };
        var result = await TryPlace(Http.prepareGetSpinWheelResult(), order);
        IsWaiting = false;
        if (!result.IsDone)
            return;
        var prize = new WheelPrize(result.Body[0]);
        if (categoryIdList.IndexOf(prize.categoryId) is not (>= 0 and var slice) || !prize.CanBeGiven)
            return;
        wheel.items[slice].chance = 1;
        Prize = prize;
    }

    // ---- the spin

    bool CanSpin => Prize != null && !HasSpun;

    [RelayCommand(CanExecute = nameof(CanSpin))]
    void Spin()
    {
        if (!wheel.OnSpinButtonClick())
            return;
        HasSpun = true;
        // By the clock: the spin takes as long on a slow screen as on a fast one.
        var last = Scene.Time.GetTimestamp();
        turning = Scene.Frames.Each(_ =>
        {
            var now = Scene.Time.GetTimestamp();
            wheel.Step(Scene.Time.GetElapsedTime(last, now).TotalSeconds);
            last = now;
        });
    }

    void spinFinished()
    {
        turning?.Dispose();
        sounds.Play(Effect.Win);
        if (Prize!.productType == "quote")
            RunTaskAfterDelay(Pause, confirmWinPopup);
        else if (Prize.Overrides)
            RunTaskAfterDelay(Pause, showOverridePopup);
        else
            Run(() => SendSpinWheelResult(Prize.transactionId, Prize.productId, Wait(Pause)));
    }

    // ---- after it

    void showOverridePopup() =>
        overridePanel.Ask(
            Texts["stw_again_title"],
            Texts["stw_again"].Replace("{0}", Prize!.Megabytes),
            Texts["stw_again_yes"],
            () => Run(() => SendSpinWheelResult(Prize.transactionId, Prize.productId, Task.CompletedTask)),
            Texts["stw_again_no"],
            reloadScene
        );

    /// <param name="look">Passes before the popup shows. The order does not wait for it: leaving then must not cost the prize.</param>
    async Task SendSpinWheelResult(string transactionId, string productId, Task look)
    {
        IsWaiting = true;
        var order = new Order("wheel " + transactionId)
        {
            Blocks = false,
            Resends = true,
            IsRefusalUsual = true,
            SeenAt = Prize!.IsReward || Prize.IsCoins ? InRewards : Whereabouts.Balance,
        };
        var isWon = await Place(Http.prepareSendSpinWheelResult(transactionId, productId), order) != null;
        IsWaiting = false;
        if (isWon)
        {
            await look;
            confirmWinPopup();
        }
        else
        {
            HasFailed = true;
            mainDescriptiveTxt = Texts["stw_not_confirmed"];
        }
    }

    void confirmWinPopup()
    {
        IsInfoShown = false;
        IsWinShown = true;
    }

    [RelayCommand]
    void OpenRewards() => Services.Navigation.openReward();

    [RelayCommand]
    void ShowInfo() => IsInfoShown = true;
}
