using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;

namespace Ovra.Home;

/// <summary>The home screen's bottom bar: a word, a picture, a word. What they say and open comes with the remote menu.</summary>
public sealed partial class DashboardBottomMenuPanelMngr : ObservableObject
{
    Action? LeftButtonAction,
        CenterButtonAction,
        RightButtonAction;

    /// <summary>Hidden until there is something to show.</summary>
    [ObservableProperty]
    public partial bool IsShown { get; private set; }

    [ObservableProperty]
    public partial string LeftText { get; private set; } = "";

    [ObservableProperty]
    public partial string RightText { get; private set; } = "";

    /// <summary>It is only read aloud.</summary>
    [ObservableProperty]
    public partial string CenterText { get; set; } = "";

    [ObservableProperty]
    public partial string CenterPicture { get; set; } = "";

    public void Initialise(Action left, Action center, Action right, string leftText, string rightText)
    {
        LeftButtonAction = left;
        CenterButtonAction = center;
        RightButtonAction = right;
        LeftText = leftText;
        RightText = rightText;
        IsShown = true;
    }

    [RelayCommand]
    public void LeftButtonClick() => LeftButtonAction?.Invoke();

    [RelayCommand]
    public void CenterButtonClick() => CenterButtonAction?.Invoke();

    [RelayCommand]
    public void RightButtonClick() => RightButtonAction?.Invoke();
}
