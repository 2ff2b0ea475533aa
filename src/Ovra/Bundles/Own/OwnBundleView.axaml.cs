/*
 * Loads the bundle builder's markup through InitializeComponent and adds nothing.
 */
using Avalonia.Controls;

namespace Ovra.Bundles.Own;

public partial class OwnBundleView : UserControl
{
    public OwnBundleView() => InitializeComponent();
}
