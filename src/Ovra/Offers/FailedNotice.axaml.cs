/*
 * Loads the markup of the notice and adds no behaviour.
 */
using Avalonia.Controls;

namespace Ovra.Offers;

public partial class FailedNotice : UserControl
{
    public FailedNotice() => InitializeComponent();
}
