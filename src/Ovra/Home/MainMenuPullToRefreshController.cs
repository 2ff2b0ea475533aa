using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;

namespace Ovra.Home;

/// <summary>Pulling the home screen down refreshes what its controller has registered, once at a time.</summary>
public sealed partial class MainMenuPullToRefreshController(Scene scene) : Controller(scene)
{
    bool animateStart = true;

    /// <summary>Starts a refresh; it is handed what to call when that has finished.</summary>
    public Action<Action>? pullToRefreshAction { get; set; }

    [RelayCommand]
    Task Pull() => Run(async () =>
    {
        if (!animateStart || pullToRefreshAction == null) return;
        animateStart = false;
        var finished = new TaskCompletionSource();
        pullToRefreshAction(() =>
        {
            finished.TrySetResult();
            makeAvailableAgainWhenFinishes();
        });
        await finished.Task.WaitAsync(Closed);
    });

    void makeAvailableAgainWhenFinishes() => After(2.3, () => animateStart = true);
}
