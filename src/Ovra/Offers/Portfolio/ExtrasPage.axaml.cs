/*
 * Loads the markup of the extras page, without further logic.
 */
using Avalonia.Controls;

namespace Ovra.Offers.Portfolio;

public partial class ExtrasPage : UserControl
{
    public ExtrasPage() => InitializeComponent();
}
