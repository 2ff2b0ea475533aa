/*
 * Loads the markup of ScannerView when an instance is created.
 */
using Avalonia.Controls;

namespace Ovra.Events.Boxes;

public partial class ScannerView : UserControl
{
    public ScannerView() => InitializeComponent();
}
