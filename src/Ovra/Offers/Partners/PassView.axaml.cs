/*
 * Loads the pass screen's markup; its behaviour comes from youthPassController.
 */
using Avalonia.Controls;

namespace Ovra.Offers.Partners;

public partial class PassView : UserControl
{
    public PassView() => InitializeComponent();
}
