using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Foundation.Texts;

namespace Ovra.Home.Tiles;

/// <summary>The pop-up that a tile opens when it has something to tell.</summary>
public sealed partial class dashboardTilesInfoPopupPanelMngr(SplashReader reader) : ObservableObject
{
    Action? panelAction;

    [ObservableProperty]
    public partial bool IsShown { get; set; }

    [ObservableProperty]
    public partial string titleText { get; private set; } = "";

    [ObservableProperty]
    public partial string descText { get; private set; } = "";

    /// <summary>Shown when there is somewhere to go.</summary>
    [ObservableProperty]
    public partial bool actionButton { get; private set; }

    [ObservableProperty]
    public partial string actionButtonText { get; private set; } = "";

    /// <summary>Fills and shows it. Nothing of an earlier tile stays.</summary>
    public void InitPanel(string title, string description, Action? action, string? actionBtnText)
    {
        titleText = title;
        descText = description;
        panelAction = action;
        actionButton = action != null;
        actionButtonText = string.IsNullOrEmpty(actionBtnText)
            ? reader.getStringFromSplash("dashboard", "dashboard_tiles_info_panel_activate")
            : actionBtnText;
        IsShown = true;
    }

    [RelayCommand]
    public void InvokePanelAction()
    {
        IsShown = false;
        panelAction?.Invoke();
    }
}
