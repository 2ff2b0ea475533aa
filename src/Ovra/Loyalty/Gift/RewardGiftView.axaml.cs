/*
 * Loads the welcome screen's markup; RewardGiftController, its DataContext, does the work.
 */
using Avalonia.Controls;

namespace Ovra.Loyalty.Gift;

public partial class RewardGiftView : UserControl
{
    public RewardGiftView() => InitializeComponent();
}
