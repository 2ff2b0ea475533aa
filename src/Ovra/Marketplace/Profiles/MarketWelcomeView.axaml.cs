/*
 * Builds the MarketWelcomeView control from its XAML and adds no behaviour.
 */
using Avalonia.Controls;

namespace Ovra.Marketplace.Profiles;

public partial class MarketWelcomeView : UserControl
{
    public MarketWelcomeView() => InitializeComponent();
}
