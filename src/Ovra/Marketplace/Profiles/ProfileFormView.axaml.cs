/*
 * Builds the ProfileFormView control from its XAML and adds no behaviour.
 */
using Avalonia.Controls;

namespace Ovra.Marketplace.Profiles;

public partial class ProfileFormView : UserControl
{
    public ProfileFormView() => InitializeComponent();
}
