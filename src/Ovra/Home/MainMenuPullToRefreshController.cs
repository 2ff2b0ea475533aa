using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;

namespace Ovra.Home;

/// <summary>Pulling the home screen down refreshes what its controller has registered, once at a time.</summary>
public sealed partial class MainMenuPullToRefreshController(Scene scene) : Controller(scene)
{
    Func<Action, Task>? pullToRefreshAction;

    /// <summary>A pull starts a refresh; otherwise its indicator stands still.</summary>
    [ObservableProperty, NotifyCanExecuteChangedFor(nameof(PullCommand))]
    public partial bool animateStart { get; private set; } = true;

    /// <param name="action">Refreshes, and ends with that. It is handed what to call when the screen may be pulled again.</param>
    public void registerPullToRefreshAction(Func<Action, Task> action) => pullToRefreshAction = action;

    [RelayCommand(CanExecute = nameof(animateStart))]
    Task Pull() =>
        Run(async () =>
        {
            if (!animateStart || pullToRefreshAction == null)
                return;
            animateStart = false;
            await pullToRefreshAction(makeAvailableAgainWhenFinishes);
        });

    void makeAvailableAgainWhenFinishes() => RunTaskAfterDelay(2.3, () => animateStart = true);
}
