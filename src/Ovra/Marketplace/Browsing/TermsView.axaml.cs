/*
 * Loads the terms page's XAML markup when the control is constructed.
 */
using Avalonia.Controls;

namespace Ovra.Marketplace.Browsing;

public partial class TermsView : UserControl
{
    public TermsView() => InitializeComponent();
}
