/*
 * Decides whether a paid run may start, and leads the player on when it may not. Paid buttons pass
 * through MayPlayForMegabytes, while the free ones skip it. Without plays, a countdown runs to the
 * daily reset and then reloads the reports, and an offer for more plays can be bought with credit
 * or KCoins. The offer must have been fetched before either buying command runs, and the answer to
 * the order decides which panel follows.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Records;
using Ovra.Foundation.Requesting;
using Ovra.Games.Stairs.Rules;
using Ovra.Values;

namespace Ovra.Games.Stairs.Menu;

// The play buttons, the wait for the next day's plays, and buying more.
public sealed partial class UIManager
{
    /// <summary>
    /// Used both to ask the backend for this category and to filter its answer.
    /// </summary>
    const string AddLives = "add_lives_zelvo";
    const float RestartDelay = 0.15f;

    /// <summary>The status with which the backend says that credit or KCoins do not suffice.</summary>
    const int TooPoor = 444;

    readonly Countdown refill = new(scene.Time);

    public Prompt notEnoughBalanceToBuyLivesPanel { get; } = new();

    [ObservableProperty]
    public partial int Plays { get; private set; }

    /// <summary>The time until the plays are refilled; "" while there are some.</summary>
    [ObservableProperty, NotifyPropertyChangedFor(nameof(PaidLabel))]
    public partial string RefillClock { get; private set; } = "";

    [ObservableProperty]
    public partial bool refillLifesPanel { get; set; }

    [ObservableProperty]
    public partial bool buyLivesPanel { get; set; }

    /// <summary>
    /// The last offer of the category that is for sale. A lookup that fails or finds none keeps the
    /// earlier offer, and CountToRefill clears it once there are plays.
    /// </summary>
    [ObservableProperty, NotifyPropertyChangedFor(nameof(OwnedCoins))]
    public partial GameOffer? addLivesJSONObject { get; private set; }

    /// <summary>
    /// While the clock runs, the paid button shows the time left in place of its text.
    /// </summary>
    public string PaidLabel => RefillClock == "" ? Texts["MB_button_text"] : RefillClock;
    public string OwnedCoins => User.actualCoins is { } coins ? Texts.Fill("game_owned_kcoins", coins) : "";

    [RelayCommand]
    void PlayBtn()
    {
        if (MayPlayForMegabytes())
            _ = reports.trevikStartGame();
    }

    [RelayCommand]
    void PlayForFree() => _ = reports.trevikStartGameFree();

    [RelayCommand]
    void RestartBtn()
    {
        if (MayPlayForMegabytes())
            Restart(GameType.ForMByte);
    }

    [RelayCommand]
    void RestartFreeBtn() => Restart(GameType.FreePlay);

    /// <summary>If not, it shows why. The prize comes first.</summary>
    bool MayPlayForMegabytes()
    {
        // The order matters: a player who has reached the target is offered the prize even with no
        // plays left, and the refill popup shows only below the target.
        if (IsTargetReached)
            OfferPrizeFirst();
        else if (User.lives <= 0)
            showRefillLifesPopup();
        else
            return true;
        return false;
    }

    /// <summary>
    /// A restart loads the same scene again. The kind of run is stored in the services first, so
    /// that it is in place before the load is asked for.
    /// </summary>
    void Restart(GameType kind)
    {
        services.RestartType = kind;
        LoadScene(Scene.Name, RestartDelay, new RestartOpening());
    }

    void showRefillLifesPopup() => refillLifesPanel = true;

    [RelayCommand]
    void CloseRefill() => refillLifesPanel = false;

    // ---- the refill

    Task CountToRefill() =>
        Run(async () =>
        {
            // Ends a countdown from an earlier call, so that calling this again after a reload
            // starts afresh.
            refill.Stop();
            if (User.lives > 0)
            {
                RefillClock = "";
                addLivesJSONObject = null;
                return;
            }
            // Without a readable reset time there is no countdown. Only one that runs to its end
            // reloads the reports, which bring the new number of plays.
            if (Days.TimeOfDay(services.Config["reset_lives_time"]) is { } time && await refill.RunUntilNext(time, Closed))
                reports.Reload();
        });

    void updateRefillLifesTimer() => RefillClock = refill.Text;

    // ---- buying plays

    Task getZelvoGamePurchasableElementsForAddLives() =>
        Run(async () => addLivesJSONObject = (await AskForOffers(AddLives))?.LastOrDefault(offer => offer.IsForSale) ?? addLivesJSONObject);

    /// <summary>Null when the backend did not tell.</summary>
    async Task<IEnumerable<GameOffer>?> AskForOffers(string category) =>
        await Try(Http.prepareGetZelvoGameElementsRequest(0, 10, category), Asking with { Blocks = false })
            is { IsSuccess: true, Body.Exists: true } reply
            ? OfferRecord.ForSale(reply.Body).Where(offer => offer.Category == category).Select(offer => new GameOffer(offer))
            : null;

    /// <summary>
    /// One panel gives way to the other, so the two are not open together.
    /// </summary>
    [RelayCommand]
    void OfferPlays()
    {
        refillLifesPanel = false;
        buyLivesPanel = true;
    }

    /// <summary>
    /// Needs an offer in addLivesJSONObject and throws without one. The KCoins command differs only
    /// in the price it passes on.
    /// </summary>
    [RelayCommand]
    void tryToBuyLivesWithBalance() => _ = activateZelvoAddLivesProductElement(addLivesJSONObject!.Record, addLivesJSONObject.Credit);

    [RelayCommand]
    void tryToBuyLivesWithKCoins() => _ = activateZelvoAddLivesProductElement(addLivesJSONObject!.Record, addLivesJSONObject.KCoins);

    /// <summary>
    /// Closes the panel before ordering, so the same button cannot be pressed again meanwhile.
    /// Success celebrates and reloads, status 444 shows the backend's message with a way to
    /// recharge, and other refusals go to Refused. A result that is neither done nor refused shows
    /// nothing here.
    /// </summary>
    Task activateZelvoAddLivesProductElement(OfferRecord offer, GamePrice price) =>
        Run(async () =>
        {
            buyLivesPanel = false;
            var request = Http.prepareActivateZelvoGameProductElement(offer.Record, price.Entry);
            var order = new Order("stairs plays") { IsRefusalUsual = true };
            var result = await TryPlace(request, order);
            if (result.IsDone)
                Celebrate("add_lives_success", reloadAfter: 5);
            else if (result.Refusal is { Status: TooPoor } unpaid)
                notEnoughBalanceToBuyLivesPanel.Ask(
                    Texts["game_too_poor_title"],
                    unpaid.Message,
                    Texts["game_see_offers"],
                    goToOnlinerecharge,
                    Texts["500MB_button_no"]
                );
            else if (result.Refusal is { } refusal)
                Refused(request, refusal, order);
        });
}
