/*
 * Loads the gift box's markup; it adds no behaviour of its own.
 */
using Avalonia.Controls;

namespace Ovra.Loyalty.Gift;

public partial class GiftBox : UserControl
{
    public GiftBox() => InitializeComponent();
}
