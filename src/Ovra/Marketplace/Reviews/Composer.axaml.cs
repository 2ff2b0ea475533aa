/*
 * Builds the Composer control from its XAML and adds no behaviour.
 */
using Avalonia.Controls;

namespace Ovra.Marketplace.Reviews;

public partial class Composer : UserControl
{
    public Composer() => InitializeComponent();
}
