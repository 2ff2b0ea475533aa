/*
 * Gives small gifts of megabytes: one drawn when the daily reward is due, and a fixed one for
 * watching a video. Both end in StartReward, which books the amount and then announces it. The
 * daily button is enabled by CanRewardNow, and CountToReward tells it when that has changed.
 */
using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation;
using Ovra.Foundation.Panels;
using Ovra.Foundation.Sound;

namespace Ovra.Games.Stairs.Menu;

// The small gifts that are offered after a run.
public sealed partial class UIManager
{
    const int CoinsForVideo = 5;

    readonly Countdown nextReward = new(scene.Time);

    public Prompt rewardedCoinsControl { get; } = new();

    [ObservableProperty]
    public partial bool freeCoinsBtn { get; private set; }

    bool CanRewardNow => services.DailyReward.CanRewardNow;

    /// <summary>
    /// The parts are not padded: 5 hours, 3 minutes and 9 seconds read "5:3:9".
    /// </summary>
    public string dailyRewardText =>
        CanRewardNow ? Texts["game_daily_reward"] : $"{nextReward.Left.Hours}:{nextReward.Left.Minutes}:{nextReward.Left.Seconds}";

    Task CountToReward() =>
        Run(async () =>
        {
            // The command does not notice by itself that CanRewardNow has changed. It is told once
            // now, to lock after a draw, and once when the wait is over.
            DailyRewardBtnCommand.NotifyCanExecuteChanged();
            await nextReward.RunUntil(services.DailyReward.Next, Closed);
            DailyRewardBtnCommand.NotifyCanExecuteChanged();
        });

    [RelayCommand(CanExecute = nameof(CanRewardNow))]
    void DailyRewardBtn()
    {
        // The draw comes before the count, so that the count reads the time of the next reward
        // after it.
        StartReward(0.5f, services.DailyReward.Draw());
        _ = CountToReward();
    }

    [RelayCommand]
    Task FreeCoinsBtn() =>
        Run(async () =>
        {
            // Hidden before the video starts, so that one offer cannot be used twice. A video that
            // returns false brings nothing.
            freeCoinsBtn = false;
            if (await game.Video.Show().WaitAsync(Closed))
                StartReward(0, CoinsForVideo);
        });

    void StartReward(float delay, int coins)
    {
        // The new total is booked at once; only the sound and the panel wait for the delay.
        updateGameMBytes(services.Counter.Coins + coins);
        RunTaskAfterDelay(
            delay,
            () =>
            {
                services.Sounds.Play(Effect.Coin);
                rewardedCoinsControl.Tell($"+{coins} MB", Texts["game_reward_text"], Texts["game_ok"]);
            }
        );
    }
}
