/*
 * Loads the introduction's markup; its behaviour comes from the DataContext, a
 * knMoreMainController.
 */
using Avalonia.Controls;

namespace Ovra.Loyalty.Gift;

public partial class OnBoardingView : UserControl
{
    public OnBoardingView() => InitializeComponent();
}
