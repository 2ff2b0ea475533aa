/*
 * Loads the category page's XAML markup when the control is constructed.
 */
using Avalonia.Controls;

namespace Ovra.Marketplace.Browsing;

public partial class CategoriesView : UserControl
{
    public CategoriesView() => InitializeComponent();
}
