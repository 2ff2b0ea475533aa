using Avalonia.Controls;
using Ovra.Home.Stories;

namespace Ovra.Home;

public partial class HomeView : UserControl
{
    public HomeView() => InitializeComponent();
}

/// <summary>The areas of the home screen.</summary>
public sealed record HomeScene(DashboardV3Controller Dashboard, BalanceController Balance, StoryLoaderControllerV3 Stories);
