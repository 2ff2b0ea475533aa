/*
 * Builds the EditShopProfileView control from its XAML and adds no behaviour.
 */
using Avalonia.Controls;

namespace Ovra.Marketplace.Profiles;

public partial class EditShopProfileView : UserControl
{
    public EditShopProfileView() => InitializeComponent();
}
