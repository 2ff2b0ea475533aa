using CommunityToolkit.Mvvm.ComponentModel;
using CommunityToolkit.Mvvm.Input;
using Ovra.Engine;

namespace Ovra.Home;

/// <summary>The bar of pictures at the foot of a screen: each opens another screen. The home screen's own bar is a different one.</summary>
public sealed partial class bottomMenuHandler(Scene scene, HomeServices home) : Controller(scene)
{
    /// <summary>The bar is shown.</summary>
    [ObservableProperty] public partial bool BottomMenuPanel { get; private set; } = true;
    [ObservableProperty] public partial IReadOnlyList<BottomMenuElement> BottomMenuElements { get; private set; } = [];

    protected override void OnOpen() => LoadLocallyAndDisplayBottomMenuData();

    void LoadLocallyAndDisplayBottomMenuData() => BottomMenuElements =
        [.. home.MenuOf("bottom").Select(i => new BottomMenuElement(i.value, home.Images.PathOf(i.key), () => home.Navigation.openScene(i.text)))];

    /// <summary>A screen hides the bar while something of its own needs the room.</summary>
    public void showBottomMenu(bool status) => BottomMenuPanel = status;
}

/// <param name="name">Said by a screen reader; nobody sees it.</param>
/// <param name="picture">The file that it lies in.</param>
public sealed class BottomMenuElement(string name, string picture, Action tap)
{
    public string Name => name;
    public string Picture => picture;
    public IRelayCommand TapCommand { get; } = new RelayCommand(tap);
}
