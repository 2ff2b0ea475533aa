using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Sound;
using Ovra.Foundation.Texts;
using Ovra.Platform;
using Ovra.Values;

namespace Ovra.Games.Planets;

/// <summary>
/// The daily planet game: three picks of a planet, each for megabytes or a monster. The backend decides everything; this
/// file has the day's cycle around a flight.
/// </summary>
public sealed partial class TarvoSpace : SessionScreen
{
    const string FreePlay = "start_daily_game",
        CoinPlay = "start_daily_game_kcoins";

    static readonly Handling Beside = InSession with { Blocks = false };

    readonly PreferenceStore store;
    readonly SceneTransitioner navigation;
    readonly Sounds sounds;
    readonly DebugLog log;
    string GUID = "";
    int totalMbWon;

    /// <summary>Null until the flight is won.</summary>
    FlightPrize? prize;

    public TarvoSpace(
        Scene scene,
        Requests requests,
        SplashReader reader,
        PreferenceStore store,
        SceneTransitioner navigation,
        Sounds sounds,
        DebugLog log
    )
        : base(scene, requests)
    {
        this.store = store;
        this.navigation = navigation;
        this.sounds = sounds;
        this.log = log;
        Texts = reader.Page("TarvoSpace");
        Game = new(scene, Texts, sounds, Pick);
        Tutorial = new(reader);
        ToPlayAgain = new(scene.Time);
    }

    public PageTexts Texts { get; }
    public GameController Game { get; }
    public TarvoSpaceMoreInfoPanelManager Tutorial { get; }
    public Countdown ToPlayAgain { get; }

    /// <summary>The backend has said when the next flight comes.</summary>
    [ObservableProperty]
    public partial bool HasTimer { get; private set; }

    [ObservableProperty, NotifyPropertyChangedFor(nameof(Title))]
    public partial bool EligibilityPanel { get; private set; } = true;

    /// <summary>In flight its room goes to the score.</summary>
    public string Title => EligibilityPanel ? Texts["tarvospace_title"] : "";

    /// <summary>What the customer may do now, in lower case; null until the backend has said it.</summary>
    [ObservableProperty, NotifyPropertyChangedFor(nameof(MustWait), nameof(MayPlay), nameof(MayPlayForCoins), nameof(IsClosed))]
    public partial string? PlayOption { get; private set; }
    public bool MustWait => PlayOption == "timer";
    public bool MayPlay => PlayOption == "play";
    public bool MayPlayForCoins => PlayOption == "play_with_kcoin";
    public bool IsClosed => PlayOption != null && !MustWait && !MayPlay && !MayPlayForCoins;

    [ObservableProperty]
    public partial string CoinPlayLabel { get; private set; } = "";
    public Prompt NotEnoughCoinsPopup { get; } = new();

    [ObservableProperty]
    public partial string TotalScore { get; private set; } = "0 MB";

    /// <summary>Megabytes have just been added to the score.</summary>
    [ObservableProperty]
    public partial bool IsScoring { get; private set; }

    [ObservableProperty]
    public partial Outcome? Outcome { get; private set; }

    [ObservableProperty]
    public partial bool WinPanel { get; private set; }

    [ObservableProperty]
    public partial bool LoosePanel { get; private set; }

    string CurrentSysdate => Days.Stamp(Scene.Time);

    protected override void OnOpen()
    {
        Run(openGame);
        Run(getUserEligibility);
        if (store.Text(Cons.showTutorial) == "show")
            return;
        Tutorial.initiateMoreInfoPanel();
        if (Tutorial.moreInfoPanel)
            store.Set(Cons.showTutorial, "show");
    }

    protected override void OnClose() => prize?.Leave();

    Task openGame() => Tell(Http.prepareTSOpenGame(CurrentSysdate), Beside with { ExplainsRefusal = false });

    async Task getUserEligibility()
    {
        if (await base.Read(Http.prepareTSgetUserEligibility(), InSession) is not { } accounts)
            return;
        string Read(string name, string member) => GeneralFunctions.getStringFromCharacteristicsValueV2(0, accounts, name, member);
        var price = Read("play_option", "description");
        CoinPlayLabel = Texts["tarvospace_play_again"] + Texts.Fill("tarvospace_with_kcoins", price);
        PlayOption = Read("play_option", "value").ToLowerInvariant();
        // Nobody flies for a price that they cannot read: the next free flight will come.
        if (MayPlayForCoins && Figures.Read(price) == null)
            PlayOption = "timer";
        if (!MustWait)
            return;
        _ = Run(getTarvoSpaceGamePurchasableElementsForBuyLives);
        if (Days.TimeOfDay(Read("reset_lives", "value")) is { } timeToPlayAgain)
            await StartTimer(timeToPlayAgain);
    }

    async Task StartTimer(TimeSpan timeToPlayAgain)
    {
        HasTimer = true;
        if (await ToPlayAgain.RunUntilNext(timeToPlayAgain, Closed))
            ReadAgain();
    }

    [RelayCommand]
    Task Play() => Run(() => startGame(MayPlayForCoins ? CoinPlay : FreePlay));

    async Task startGame(string gameType)
    {
        // A flight that was granted, but whose planets did not come, is not asked for again.
        if (GUID == "")
            await AskForFlight(gameType);
        if (GUID != "")
            await getLevelOptionIds("", GUID);
    }

    async Task AskForFlight(string gameType)
    {
        await Settle(FlightPrize.Kind);
        var request = Http.prepareTSStartGame(CurrentSysdate, gameType);
        var result = await TryPlace(request, GameStart.Of("planets start"));
        if (result.IsDone)
            GUID = GameStart.IdOf(result.Body);
        if (result.Refusal is not { } refusal)
            return;
        if (refusal.Status == 400 && gameType == CoinPlay)
            NotEnoughCoinsPopup.Tell(Texts["tarvospace_no_coins_title"], refusal.Message, Texts["tarvospace_ok"]);
        Requests.Report(Scene, request, refusal);
    }

    // ---- the end of a flight

    [RelayCommand]
    public void activateRewardInitiator() =>
        Run(async () =>
        {
            if (prize is { IsDue: true } && await ActivateReward())
                await handleUserWin();
        });

    async Task<bool> ActivateReward()
    {
        doubleAmmountPanel = false;
        if (await prize!.Claim(activateRewardInitiator).WaitAsync(Closed))
            return true;
        if (!prize.IsDue)
            return false;
        // The claim may have arrived all the same, so only that is offered again.
        doubleAmmountPanel2ndTittle = "";
        doubleAmmountPanel3rdTittle = "";
        doubleAmmountPanelLekBtn = null;
        doubleAmmountPanel = true;
        return false;
    }

    async Task handleUserWin()
    {
        Game.FlyOff();
        await Wait(3);
        ShowOutcome("win", TotalScore, Effect.Win);
        WinPanel = true;
        reloadSceneForSeconds(6);
    }

    async Task handleUserLoose()
    {
        Game.Lose();
        await Wait(5);
        ShowOutcome("lost", totalMbWon > 0 ? TotalScore : "", Effect.End);
        LoosePanel = true;
    }

    void ShowOutcome(string kind, string score, Effect sound)
    {
        Outcome = new(
            Texts[$"tarvospace_{kind}_title"],
            score != "" ? Texts[$"tarvospace_{kind}_desc"] : "",
            score,
            Texts[$"tarvospace_{kind}_desc_2"],
            IsWon: kind == "win"
        );
        sounds.Play(sound);
    }
}

/// <summary>How a flight has ended: a line above its score and one below. Without a score only the latter.</summary>
public sealed record Outcome(string Title, string Above, string Score, string Below, bool IsWon);
