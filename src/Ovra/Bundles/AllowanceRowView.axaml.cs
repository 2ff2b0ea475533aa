/*
 * Loads the markup for one row of a bundle's contents.
 */
using Avalonia.Controls;

namespace Ovra.Bundles;

public partial class AllowanceRowView : UserControl
{
    public AllowanceRowView() => InitializeComponent();
}
