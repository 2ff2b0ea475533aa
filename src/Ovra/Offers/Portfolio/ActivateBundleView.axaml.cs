/*
 * Loads the screen's markup; its commands come from ActivateBundle.
 */
using Avalonia.Controls;

namespace Ovra.Offers.Portfolio;

public partial class ActivateBundleView : UserControl
{
    public ActivateBundleView() => InitializeComponent();
}
