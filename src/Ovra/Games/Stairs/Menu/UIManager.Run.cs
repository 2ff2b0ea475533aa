/*
 * Feeds the display during a run with score, megabytes, hearts and the magnet's clock, and handles
 * the offer to revive at its end. ShowFigures copies the game's state and advances the magnet by
 * the seconds it is given. OfferRevival starts a countdown on the scene's frames, which ends in
 * ReviveBtn, SkipBtn or the closing of the screen. Whenever reviveUI turns false, that countdown
 * stops.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Design.Space;
using Ovra.Games.Stairs.Rules;

namespace Ovra.Games.Stairs.Menu;

// What is shown during a run, and the second chance at its end.
public sealed partial class UIManager
{
    float magnetTime,
        magnetGone;
    IDisposable? reviveFrames;

    [ObservableProperty]
    public partial bool gameplayUI { get; private set; }

    [ObservableProperty]
    public partial int scoreTxt { get; private set; }

    /// <summary>Megabytes.</summary>
    [ObservableProperty]
    public partial int coinsTxt { get; private set; }

    [ObservableProperty, NotifyPropertyChangedFor(nameof(bestScoreTxt))]
    public partial int Best { get; private set; }

    /// <summary>The megabytes that the run has brought.</summary>
    [ObservableProperty]
    public partial int Collected { get; private set; }

    [ObservableProperty]
    public partial bool heart_0 { get; private set; } = true;

    [ObservableProperty]
    public partial bool heart_1 { get; private set; } = true;

    [ObservableProperty]
    public partial bool heart_2 { get; private set; } = true;

    /// <summary>Over the first stairs, until the player has steered.</summary>
    [ObservableProperty]
    public partial bool ShowsSteering { get; private set; }

    [ObservableProperty]
    public partial bool ShowsMagnet { get; private set; }

    /// <summary>What is left of the magnet's time, in degrees of a circle.</summary>
    [ObservableProperty]
    public partial double magnetTimeImg { get; private set; }

    [ObservableProperty]
    public partial bool reviveUI { get; set; }

    /// <summary>What is left of the time to decide, from 1 to 0.</summary>
    [ObservableProperty]
    public partial double reviveCoverImg { get; private set; }

    public string bestScoreTxt => $"{bestScoreTxtString}: {Best}";
    public string ResultLabel => Texts["game_result"];

    /// <summary>
    /// Read from the texts once and then kept, as the label is built anew with every new best
    /// score.
    /// </summary>
    string bestScoreTxtString => field ??= Texts["game_best"];

    void ShowFigures(float seconds)
    {
        scoreTxt = game.Score;
        // Only ever rises here, so a record shows as soon as the run passes it.
        Best = Math.Max(Best, game.Score);
        // Outside a run the figure is left as it was.
        if (game.IsUnderWay)
            coinsTxt = User.actualMbytes;
        ShowsSteering = game.Score < 6 && game.Player.Position.X == 0;
        if (!ShowsMagnet)
            return;
        // With a time of 10 and 2.5 gone, three quarters are left: 60 * 0.75 = 45 steps, or 270
        // degrees.
        magnetGone += seconds;
        // In steps of six degrees: finer would not be seen.
        magnetTimeImg = 6 * Math.Round(60 * (1 - Curves.Share(magnetGone, magnetTime)));
        ShowsMagnet = magnetGone < magnetTime && game.Player.PlayerState != PlayerState.Die;
    }

    /// <summary>
    /// With 2 lives the first two hearts show; more than 3 lives look the same as 3.
    /// </summary>
    void UpdateLifesUI(int lifeCount)
    {
        heart_0 = lifeCount > 0;
        heart_1 = lifeCount > 1;
        heart_2 = lifeCount > 2;
    }

    /// <summary>
    /// A second magnet starts the clock afresh and does not add to what was left.
    /// </summary>
    void HandleMagnetTime(float time)
    {
        magnetTime = time;
        magnetGone = 0;
        magnetTimeImg = 360;
        ShowsMagnet = true;
    }

    /// <summary>
    /// The time left is measured from one timestamp and not summed over frames, so slow frames do
    /// not lengthen the offer. When it reaches 0, the offer is declined as if by SkipBtn.
    /// </summary>
    void OfferRevival()
    {
        var offered = Scene.Time.GetTimestamp();
        reviveCoverImg = 1;
        reviveUI = true;
        reviveFrames = Scene.Frames.Each(_ =>
        {
            reviveCoverImg = 1 - Curves.Share((float)Scene.Time.GetElapsedTime(offered).TotalSeconds, game.ReviveWaitTime);
            if (reviveCoverImg == 0)
                SkipBtn();
        });
    }

    /// <summary>
    /// Runs on every change of reviveUI, so each way of closing the panel also ends the frames.
    /// </summary>
    partial void OnreviveUIChanged(bool value)
    {
        if (!value)
            reviveFrames?.Dispose();
    }

    /// <summary>
    /// The screen may close while the offer is still open, and its frame callback must not outlive
    /// it.
    /// </summary>
    protected override void OnClose() => reviveFrames?.Dispose();

    [RelayCommand]
    Task ReviveBtn() =>
        Run(async () =>
        {
            // Closing the panel first stops the countdown, which could otherwise end the game
            // during the video.
            reviveUI = false;
            // The state is tested again after the video, since it may have changed meanwhile. If
            // the screen closes during the wait, WaitAsync throws and neither branch runs.
            if (await game.Video.Show().WaitAsync(Closed) && game.GameState == GameState.Revive)
                game.SetContinueGame();
            else
                game.GameOver();
        });

    [RelayCommand]
    void SkipBtn()
    {
        reviveUI = false;
        game.GameOver();
    }
}
