/*
 * Loads the explanation panel's markup through InitializeComponent, without further logic.
 */
using Avalonia.Controls;

namespace Ovra.Bundles.Own;

public partial class MoreInfoView : UserControl
{
    public MoreInfoView() => InitializeComponent();
}
