using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;

namespace Ovra.Foundation.Panels;

/// <summary>A category's tab as its screen sees it: the name, and what a tap on it does.</summary>
public sealed partial class catTextToggleMngr : ObservableObject
{
    [ObservableProperty]
    public partial string label { get; private set; } = "";

    /// <summary>The chosen tab stands out.</summary>
    [ObservableProperty]
    public partial bool active { get; private set; }

    public Action? itemButtonAction { get; set; }

    [RelayCommand]
    void Press() => itemButtonAction?.Invoke();

    public void setCatName(string name) => label = name;

    public void toggleChanged(bool active) => this.active = active;

    public override string ToString() => label;
}
