using CommunityToolkit.Mvvm.ComponentModel;
using Ovra.Engine;

namespace Ovra.Home;

/// <summary>The bar of picture buttons at the foot of a screen. Its pictures are files, so that it is there without a network.</summary>
public sealed partial class bottomMenuHandler(Scene scene, HomeServices home) : Controller(scene)
{
    [ObservableProperty] public partial IReadOnlyList<MenuItem> BottomMenuElements { get; private set; } = [];
    [ObservableProperty] public partial bool BottomMenuPanel { get; private set; } = true;

    protected override void OnOpen()
    {
        LoadLocallyAndDisplayBottomMenuData();
        home.Texts.Changed += LoadLocallyAndDisplayBottomMenuData;
    }

    protected override void OnClose() => home.Texts.Changed -= LoadLocallyAndDisplayBottomMenuData;

    void LoadLocallyAndDisplayBottomMenuData()
    {
        BottomMenuElements = [.. home.MenuOf("bottom").Where(r => home.Scenes.Has(r.text)).Select(r => new MenuItem(r.value, home.Images.Of(r), () => home.Navigation.openScene(r.text)))];
        ResetFill();
        HandleScene();
    }

    // What engineers see of the bar in the log.
    void ResetFill() => Log("Case Reset Method");

    void HandleScene()
    {
        Log("Case HandleScene Method");
        Log(Scene.Name switch
        {
            "Referal" => "Case Referral",
            "BalanceCheck" => "Case Balance",
            _ => "Case Default",
        });
    }

    void Log(string text) => home.Log.Write(nameof(bottomMenuHandler), text);

    /// <summary>A screen may put the bar away for a while.</summary>
    public void showBottomMenu(bool status) => BottomMenuPanel = status;
}
