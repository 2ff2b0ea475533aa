/*
 * Loads the own-bundle panels' markup through InitializeComponent and adds nothing.
 */
using Avalonia.Controls;

namespace Ovra.Bundles.Own;

public partial class OwnBundlePanels : UserControl
{
    public OwnBundlePanels() => InitializeComponent();
}
