/*
 * Builds the TraderHeader control from its XAML and adds no behaviour.
 */
using Avalonia.Controls;

namespace Ovra.Marketplace.Profiles;

public partial class TraderHeader : UserControl
{
    public TraderHeader() => InitializeComponent();
}
