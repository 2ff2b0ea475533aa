using CommunityToolkit.Mvvm.ComponentModel;
using Ovra.Backend;
using Ovra.Engine;
using Ovra.Foundation.Navigation;
using Ovra.Foundation.Texts;

namespace Ovra.Foundation.Menu;

/// <summary>The bar of picture buttons at the foot of a screen. Its pictures are files, so that it is there without a network.</summary>
public sealed partial class bottomMenuHandler(Scene scene, SplashReader texts, DebugLog log, Func<IReadOnlyList<MenuItem>> buttons)
    : Controller(scene)
{
    [ObservableProperty]
    public partial IReadOnlyList<MenuItem> BottomMenuElements { get; private set; } = [];

    [ObservableProperty]
    public partial bool BottomMenuPanel { get; private set; } = true;

    protected override void OnOpen()
    {
        LoadLocallyAndDisplayBottomMenuData();
        texts.Changed += LoadLocallyAndDisplayBottomMenuData;
    }

    protected override void OnClose() => texts.Changed -= LoadLocallyAndDisplayBottomMenuData;

    void LoadLocallyAndDisplayBottomMenuData()
    {
        BottomMenuElements = buttons();
        ResetFill();
        HandleScene();
    }

    // What engineers see of the bar in the log.
    void ResetFill() => Log("Case Reset Method");

    void HandleScene()
    {
        Log("Case HandleScene Method");
        Log(
            Scene.Name switch
            {
                SceneNames.Referal => "Case Referral",
                SceneNames.BalanceCheck => "Case Balance",
                _ => "Case Default",
            }
        );
    }

    void Log(string text) => log.Write(nameof(bottomMenuHandler), text);

    /// <summary>A screen may put the bar away for a while.</summary>
    public void showBottomMenu(bool status) => BottomMenuPanel = status;
}
