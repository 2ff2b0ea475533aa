/*
 * Builds the OwnCardView control from its XAML and adds no behaviour.
 */
using Avalonia.Controls;

namespace Ovra.Marketplace.Profiles;

public partial class OwnCardView : UserControl
{
    public OwnCardView() => InitializeComponent();
}
