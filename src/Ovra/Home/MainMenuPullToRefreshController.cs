using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;

namespace Ovra.Home;

/// <summary>Pulling the home screen down refreshes what its controller has registered, once at a time.</summary>
public sealed partial class MainMenuPullToRefreshController(Scene scene) : Controller(scene)
{
    bool animateStart = true;

    /// <summary>Refreshes, and ends with that. It is handed what to call when the screen may be pulled again.</summary>
    public Func<Action, Task>? pullToRefreshAction { get; set; }

    [RelayCommand]
    Task Pull() => Run(async () =>
    {
        if (!animateStart || pullToRefreshAction == null) return;
        animateStart = false;
        await pullToRefreshAction(makeAvailableAgainWhenFinishes);
    });

    void makeAvailableAgainWhenFinishes() => After(2.3, () => animateStart = true);
}
