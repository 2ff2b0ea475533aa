/*
 * Loads this control's markup and holds no logic itself.
 */
using Avalonia.Controls;

namespace Ovra.Offers.Portfolio;

public partial class UnlimitedPage : UserControl
{
    public UnlimitedPage() => InitializeComponent();
}
