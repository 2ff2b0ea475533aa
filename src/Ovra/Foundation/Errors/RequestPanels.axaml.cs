using Avalonia;
using Avalonia.Controls;
using Avalonia.Input;
using Avalonia.Interactivity;
using Avalonia.VisualTree;
using CommunityToolkit.Mvvm.Input;
using Ovra.Design.Controls;
using Ovra.Foundation.Requesting;

namespace Ovra.Foundation.Errors;

/// <summary>What every screen shows while it asks a backend, and when that fails.</summary>
public partial class RequestPanels : UserControl
{
    public RequestPanels()
    {
        InitializeComponent();
        loadingBlockingPanel.AddHandler(PointerPressedEvent, PressThrough, RoutingStrategies.Tunnel);
        loadingBlockingPanel.Dismissed = new RelayCommand(StopWaiting);
    }

    LayerHost? Layers => this.FindAncestorOfType<LayerHost>();

    /// <summary>Besides the panel's own button only the arrow of the screen below can be reached: it leads away from a read that does not end.</summary>
    void PressThrough(object? sender, PointerPressedEventArgs e)
    {
        if ((e.Source as Visual)?.FindAncestorOfType<Button>(includeSelf: true) != null)
            return;
        e.Handled = true;
        var isOnArrow = Layers
            ?.GetVisualDescendants()
            .OfType<Button>()
            .Any(button =>
                button is { Name: TopBar.Arrow, IsEffectivelyVisible: true } && new Rect(button.Bounds.Size).Contains(e.GetPosition(button))
            );
        if (isOnArrow == true)
            loadingBlockingPanel.Back();
    }

    void StopWaiting()
    {
        if (!((Requests)DataContext!).Loading.Leave())
            Layers?.Back();
    }
}
