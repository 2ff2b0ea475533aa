using Avalonia.Controls;

namespace Ovra.Home;

public partial class HomeView : UserControl
{
    public HomeView() => InitializeComponent();
}

/// <summary>The areas of the home screen.</summary>
public sealed record HomeScene(DashboardV3Controller Dashboard, BalanceController Balance);
