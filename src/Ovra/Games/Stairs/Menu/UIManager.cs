/*
 * Drives the screen over the stairs game by turning changes of the run and replies from the
 * backend into properties that the view shows. OnOpen hooks up the handlers and then runs Arrive,
 * which loads the profile and, on a restart, goes on into a run. GameManager_GameStateChanged
 * swaps the menu and the figures when a run begins or ends, and the end of a run loads the profile
 * again. TakeProfile writes the reply into the GameUserData that the GameManager itself reads, so
 * menu and rules work on the same megabytes.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Sound;
using Ovra.Foundation.Texts;
using Ovra.Games.Stairs.Rules;
using Ovra.Values;

namespace Ovra.Games.Stairs.Menu;

/// <summary>A row of the panel that explains the game.</summary>
public sealed record Hint(int Number, string Title, string Text);

/// <summary>All that lies over the game's world: the menu before and after a run, the figures during it, plays and prizes.</summary>
public sealed partial class UIManager(Scene scene, StairsServices services, GameLoop loop, RunReports reports)
    : Screen(scene, services.Requests)
{
    /// <summary>The seconds between the end of a run and the menu.</summary>
    public const float MenuDelay = 0.5f;

    readonly GameManager game = loop.Game;
    /// <summary>
    /// Numbers the calls of getUserProfile, so that a late reply can be told from the newest one.
    /// </summary>
    int profileLoads;

    /// <summary>Ends when the menu comes back after a run. Until then nothing may cover how the ball falls or bursts.</summary>
    Task aftermath = Task.CompletedTask;

    Handling Asking => reports.Asking;
    GameUserData User => game.currentGameUserData;

    public PageTexts Texts => services.GameTexts;
    public Prompt videdEvizorPanel { get; } = new();

    /// <summary>
    /// Built on the first read and then kept. Rows without a positive order drop out and the rest
    /// are counted afresh: orders 0, 2 and 5 give two hints, numbered 1 and 2.
    /// </summary>
    public IReadOnlyList<Hint> Hints =>
        field ??= [
            .. services
                .Texts.Items("game_page")
                .Where(item => item["key"] == "game_more_info" && item["order"].Whole > 0)
                .OrderBy(item => item["order"].Whole)
                .Select((item, index) => new Hint(index + 1, item["text"], item["value"])),
        ];

    /// <summary>The menu, in both its faces.</summary>
    [ObservableProperty]
    public partial bool gameOverUI { get; private set; } = true;

    /// <summary>The menu's face after a run.</summary>
    [ObservableProperty]
    public partial bool gameOverPanel { get; private set; }

    [ObservableProperty]
    public partial bool infoTutorialPanel { get; set; }

    [ObservableProperty]
    public partial bool ShowsSettings { get; private set; }

    /// <summary>False while it is not known how many plays are left.</summary>
    [ObservableProperty]
    public partial bool IsProfileKnown { get; private set; }

    /// <summary>
    /// Computed from the sound service, so nothing raises its change by itself; ToggleSound does
    /// that by hand.
    /// </summary>
    public bool IsSoundOn => !services.Sounds.IsMuted;
    public bool IsMusicOn => services.Sounds.IsMusicOn;

    protected override void OnOpen()
    {
        game.GameStateChanged += GameManager_GameStateChanged;
        game.Player.LifesChanged += UpdateLifesUI;
        game.Player.MagnetBegan += HandleMagnetTime;
        loop.Stepped += ShowFigures;
        reports.ProfileIsStale += () => _ = getUserProfile();
        refill.PropertyChanged += (_, _) => updateRefillLifesTimer();
        // The text follows from nextReward and has no change event of its own, so each change
        // there is passed on under its name.
        nextReward.PropertyChanged += (_, _) => OnPropertyChanged(nameof(dailyRewardText));
        Run(Arrive);
    }

    /// <summary>A run counts on from the profile's megabytes, and those are right only once the last run has been reported.</summary>
    async Task Arrive()
    {
        using var waiting = Requests.Loading.Show(canBeLeft: true);
        await reports.CatchUp();
        await getUserProfile();
        // Going on needs a known profile, because the run would otherwise count from megabytes
        // that are not right.
        if (!reports.isRestart || !IsProfileKnown || Requests.IsExplaining)
            return;
        // The GameManager still holds the kind of play last set, so a restart repeats that kind.
        if (game.GameType == GameType.FreePlay)
            PlayForFree();
        else
            PlayBtn();
    }

    public Task getUserProfile() =>
        Run(async () =>
        {
            // Taken before the first await. If a second call starts while the first waits,
            // profileLoads is 2, the first still holds 1, and its reply is dropped below.
            var mine = ++profileLoads;
            var asking = Ask(Http.prepareGetGameUserProfile(), Asking with { Blocks = false });
            // Waits for the reply or the end of the aftermath, whichever is first, so that the
            // loading sign cannot cover the ball's end. Outside an aftermath the task is already
            // complete and the sign may show at once.
            await Task.WhenAny(asking, aftermath);
            using var waiting = asking.IsCompleted ? null : Requests.Loading.Show(canBeLeft: true);
            var profile = await asking;
            if (mine != profileLoads)
                return;
            if (profile == null)
                handleUIStartLogicWithoughtInternet();
            else
                TakeProfile(profile[0]["details"]);
        });

    void TakeProfile(Json account)
    {
        // The last entry of a type counts. A type that is not there gives the absent value, but an
        // amount that ReadWhole cannot turn into a number gives null, and for megabytes or plays
        // that makes the whole profile unknown.
        int? Balance(string type, int absent = 0)
        {
            var amount = account["balance"].LastOrDefault(entry => entry["type"] == type)?["amount"]["value"] ?? Json.Missing;
            return amount.Exists ? Figures.ReadWhole(amount) : absent;
        }

        if (Balance("MB") is not { } megabytes || Balance("lives") is not { } plays)
        {
            handleUIStartLogicWithoughtInternet();
            return;
        }
        // Both get the same value, which sets Collected back to 0: from here on it counts only
        // what is added to this balance.
        User.initialMbytes = User.actualMbytes = megabytes;
        User.actualCoins = Figures.ReadWhole(account["loyaltyAccountBalance"]["value"]);
        User.maxPoints = Figures.ReadWhole(account["loyaltyAccountAmount"]["value"]) ?? 0;
        User.lives = new TrevikGameConstants(services.Store).lifesToPlay = plays;
        if (User.lives < 1)
            _ = getZelvoGamePurchasableElementsForAddLives();
        updateGameMBytes(User.actualMbytes);
        // The upper end is 200 when the profile has no max_value; the game's Target steps in only
        // when the entry is there but gives no number.
        MBBar = new(Balance("min_value") ?? 0, Balance("max_value", 200) ?? game.Target, User.actualMbytes, IsTargetReached);
        handleStartLogic(User);
    }

    void updateGameMBytes(int mbytes) => coinsTxt = services.Counter.Coins = mbytes;

    void handleStartLogic(GameUserData data)
    {
        Plays = data.lives;
        // The higher one wins, so a run of 150 shows as best even while the profile still says
        // 120.
        Best = Math.Max(data.maxPoints, game.Score);
        IsProfileKnown = true;
        _ = CountToRefill();
    }

    void handleUIStartLogicWithoughtInternet() => IsProfileKnown = false;

    /// <summary>
    /// Called from within the setter of GameState, and only when the state really changes. Playing
    /// also comes after a revival, so its branch must clear the offer as well as the menu.
    /// </summary>
    void GameManager_GameStateChanged(GameState state)
    {
        if (state == GameState.Playing)
        {
            gameplayUI = true;
            gameOverUI = false;
            reviveUI = false;
            ShowsMagnet = false;
            ShowFigures(0);
            return;
        }
        UpdateLifesUI(0);
        if (state == GameState.Revive)
            RunTaskAfterDelay(MenuDelay, OfferRevival);
        if (state != GameState.GameOver)
            return;

        // Must be set before getUserProfile is called below, which reads it to decide how long to
        // hold back the loading sign.
        aftermath = Wait(MenuDelay);
        IsProfileKnown = false;
        // Read before the profile is loaded again, since TakeProfile sets Collected back to 0.
        Collected = User.Collected;
        updateGameMBytes(User.actualMbytes);
        _ = getUserProfile();
        RunTaskAfterDelay(
            MenuDelay,
            () =>
            {
                gameplayUI = false;
                gameOverUI = true;
                gameOverPanel = true;
                freeCoinsBtn = game.Video.IsReady;
                _ = CountToReward();
            }
        );
    }

    [RelayCommand]
    void ShowInfo() => infoTutorialPanel = true;

    [RelayCommand]
    void SettingBtn() => ShowsSettings = true;

    [RelayCommand]
    void BackBtn() => ShowsSettings = false;

    [RelayCommand]
    void ToggleSound()
    {
        // IsSoundOn is the opposite of IsMuted, so assigning it flips the setting.
        services.Sounds.IsMuted = IsSoundOn;
        OnPropertyChanged(nameof(IsSoundOn));
    }

    [RelayCommand]
    void ToggleMusic()
    {
        services.Sounds.IsMusicOn = !IsMusicOn;
        OnPropertyChanged(nameof(IsMusicOn));
    }

    public void PlayButtonSound() => services.Sounds.Play(Effect.Button);

    // ---- the ways out

    [RelayCommand]
    void CharacterBtn() => LoadScene(SceneNames.Character, 0.5f);

    [RelayCommand]
    void InviteToDataMarket() =>
        videdEvizorPanel.Ask(
            Texts["redirect_to_videdevizor_title"],
            Texts["redirect_to_videdevizor_text"],
            Texts["redirect_to_videdevizor_ok"],
            GoToVidedEvizor,
            Texts["redirect_to_videdevizor_cancel"]
        );

    [RelayCommand]
    void BackToAppBtn() => services.Navigation.openMainMenu();

    /// <summary>Back to the start menu.</summary>
    [RelayCommand]
    void RifilloLojen() => services.Navigation.openZelvo();

    void GoToVidedEvizor() => services.Navigation.openVidedEvizor();

    void goToOnlinerecharge() => services.Navigation.openPortofolio(false);

    /// <summary>
    /// The state is checked after the delay, not before: if a run has begun meanwhile, the change
    /// of scene is dropped.
    /// </summary>
    void LoadScene(string sceneName, float delay, object? opening = null) =>
        RunTaskAfterDelay(
            delay,
            () =>
            {
                if (!game.IsUnderWay)
                    Scene.Stage.Load(sceneName, opening);
            }
        );
}
