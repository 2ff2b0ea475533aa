/*
 * Loads the markup of its control and adds no behaviour.
 */
using Avalonia.Controls;

namespace Ovra.Offers;

public partial class SpareTyreView : UserControl
{
    public SpareTyreView() => InitializeComponent();
}
