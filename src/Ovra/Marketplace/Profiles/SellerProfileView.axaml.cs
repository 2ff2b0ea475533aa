/*
 * Builds the SellerProfileView control from its XAML and adds no behaviour.
 */
using Avalonia.Controls;

namespace Ovra.Marketplace.Profiles;

public partial class SellerProfileView : UserControl
{
    public SellerProfileView() => InitializeComponent();
}
