/*
 * Loads the deals screen's markup; its behaviour comes from ZonkiCtrl.
 */
using Avalonia.Controls;

namespace Ovra.Offers.Partners;

public partial class ZonkiView : UserControl
{
    public ZonkiView() => InitializeComponent();
}
