/*
 * Shows how near the prize is and orders it, plain or doubled, once enough megabytes are
 * collected. The bar and the play buttons both end in LookForDoubledPrize, which asks the backend
 * for a doubled offer and opens a choice if there is one. Without one the plain prize is taken,
 * after a confirmation where none was given yet. Either way Activate places the order and picks
 * the panel for its outcome.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Backend;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Sound;
using Ovra.Values;

namespace Ovra.Games.Stairs.Menu;

/// <summary>The bar that shows how far the prize is.</summary>
public sealed record MBbarSliderController(int Minimum, int Maximum, int Collected, bool IsReached)
{
    /// <summary>
    /// Held between Minimum and Maximum, so the bar never runs out of its ends. With 0, 500 and 125
    /// collected, Share is 0.25; with 700 it is 1. An empty range gives 0 and avoids dividing by
    /// zero.
    /// </summary>
    public int mbValue => Math.Max(Minimum, Math.Min(Collected, Maximum));
    public bool ShowsRange => !IsReached;
    public double Share => Maximum > Minimum ? (double)(mbValue - Minimum) / (Maximum - Minimum) : 0;
}

// The prize: megabytes for the line once enough are collected, or twice as many for some credit.
public sealed partial class UIManager
{
    /// <summary>
    /// PrizeIsActive is compared with the refusal's ErrorCode as text, unlike TooPoor, which is a
    /// numeric status.
    /// </summary>
    const string DoubleAmount = "double_amount_zelvo",
        PrizeIsActive = "432";

    public Prompt notEnoughMbPanel { get; } = new();
    public Prompt playRestartReachedTargetOf500MBPanel { get; } = new();
    public Prompt confirmActivateBundlePanel { get; } = new();
    public Prompt alreadyActiveBundlePanel { get; } = new();
    public Prompt bundleActivatedSucessfullyPanel { get; } = new();

    /// <summary>Null until the profile has come.</summary>
    [ObservableProperty]
    public partial MBbarSliderController? MBBar { get; private set; }

    /// <summary>
    /// Holds the last offer found, or null if the backend answered with none. The doubled order
    /// needs it.
    /// </summary>
    [ObservableProperty]
    public partial GameOffer? zelvoDoubleAmmountJSONObject { get; private set; }

    /// <summary>The choice between the plain and the doubled prize, as the bar opens it.</summary>
    [ObservableProperty]
    public partial bool doubleMBAmountPanel { get; set; }

    /// <summary>The same choice, as the play buttons open it.</summary>
    [ObservableProperty]
    public partial bool playRestartDoubleTapPanel { get; set; }

    /// <summary>
    /// Tested afresh on each use, by the bar and before a paid run.
    /// </summary>
    bool IsTargetReached => User.actualMbytes >= game.Target;

    [RelayCommand]
    void MBBarPresser()
    {
        if (IsTargetReached)
            _ = getZelvoGamePurchasableElementsForDoubleAmount();
        else
            notEnoughMbPanel.Tell(Texts["500MB_noteligible_title"], Texts["500MB_noteligible_popup"], Texts["game_ok"]);
    }

    /// <summary>
    /// Asks first and looks for the doubled prize only after a yes.
    /// </summary>
    void OfferPrizeFirst() =>
        AskAboutPrize(playRestartReachedTargetOf500MBPanel, "max_reached_information", playRestartInitiateDoubleAmountRequest);

    void AskAboutPrize(Prompt panel, string key, Action yes) =>
        panel.Ask(Texts["500MB_title"], Texts[key], Texts["500MB_button_yes"], yes, Texts["500MB_button_no"]);

    void playRestartInitiateDoubleAmountRequest() => _ = playRestartGetZelvoGamePurchasableElementsForDoubleAmount();

    /// <summary>
    /// Pressing the bar has confirmed nothing yet, so without a doubled offer the player is asked
    /// before the plain prize is ordered.
    /// </summary>
    Task getZelvoGamePurchasableElementsForDoubleAmount() =>
        LookForDoubledPrize(
            () => doubleMBAmountPanel = true,
            () => AskAboutPrize(confirmActivateBundlePanel, "500MB_confirmation_popup", TakePlainPrize)
        );

    /// <summary>
    /// The player has already said yes in OfferPrizeFirst, so without a doubled offer the plain
    /// prize is ordered straight away.
    /// </summary>
    Task playRestartGetZelvoGamePurchasableElementsForDoubleAmount() =>
        LookForDoubledPrize(() => playRestartDoubleTapPanel = true, TakePlainPrize);

    Task LookForDoubledPrize(Action found, Action none) =>
        Run(async () =>
        {
            // Null means that the backend did not tell, which is not the same as an empty list:
            // only the latter leads on to the plain prize. A run may also have begun during the
            // wait, and no panel should open over it.
            if (await AskForOffers(DoubleAmount) is not { } offers || game.IsUnderWay)
                return;
            zelvoDoubleAmmountJSONObject = offers.LastOrDefault();
            (zelvoDoubleAmmountJSONObject == null ? none : found)();
        });

    /// <summary>
    /// Both panels show the same choice and share the commands, so both are closed whichever was
    /// open.
    /// </summary>
    void CloseChoice()
    {
        doubleMBAmountPanel = false;
        playRestartDoubleTapPanel = false;
    }

    [RelayCommand]
    void requestActivateGameBundle()
    {
        CloseChoice();
        TakePlainPrize();
    }

    /// <summary>
    /// Opened only after an offer was found, which is why the offer is taken as not null. The name
    /// of the bundle depends on whether the line is postpaid.
    /// </summary>
    [RelayCommand]
    void requestActivateGameDoubleAmountBundle()
    {
        CloseChoice();
        var isPostpaid = services.Store.Line == Line.Postpaid;
        _ = activateDoubleAmountGameBundle(
            services.Config[isPostpaid ? "game_double_bonus_name_post" : "game_double_bonus_name"],
            zelvoDoubleAmmountJSONObject!
        );
    }

    void TakePlainPrize() => _ = activateGameBundle(services.Config["game_bonus_name"]);

    Task activateGameBundle(string boundleId) =>
        Activate(Http.prepareActivateGameBoundle(boundleId), "500MB_activation_succesful", reloadAfter: 4);

    /// <summary>
    /// The doubled prize is paid from credit: the offer's Credit entry goes into the request along
    /// with its record.
    /// </summary>
    Task activateDoubleAmountGameBundle(string boundleName, GameOffer doubled) =>
        Activate(
            Http.prepareActivateDoubleAmountGameBoundle(boundleName, doubled.Record.Record, doubled.Credit.Entry),
            "double_amount_success_message",
            reloadAfter: 5
        );

    // Both prizes are one order: a player who has ordered the one must not get the other too.
    Task Activate(WebRequest request, string success, int reloadAfter) =>
        Run(async () =>
        {
            var order = new Order("stairs prize") { SeenAt = Whereabouts.Balance, IsRefusalUsual = true };
            var result = await TryPlace(request, order);
            if (result.IsDone)
                Celebrate(success, reloadAfter);
            else if (result.Refusal is { ErrorCode: PrizeIsActive })
                alreadyActiveBundlePanel.Tell(Texts["overwrite_title"], Texts["overwrite_text"], Texts["game_ok"]);
            else if (result.Refusal is { } refusal)
                Refused(request, refusal, order);
        });

    /// <summary>Put away early, the panel reads the screen again at once: what lies under it is out of date.</summary>
    void Celebrate(string key, int reloadAfter)
    {
        services.Sounds.Play(Effect.Win);
        // The reload hangs on both the panel and the delay, so the figures are renewed even if the
        // player leaves the panel open.
        bundleActivatedSucessfullyPanel.Tell(Texts["game_success_title"], Texts[key], Texts["game_ok"], reports.Reload);
        RunTaskAfterDelay(reloadAfter, reports.Reload);
    }
}
