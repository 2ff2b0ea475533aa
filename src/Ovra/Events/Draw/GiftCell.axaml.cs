/*
 * Loads the cell's markup and adds no logic of its own.
 */
using Avalonia.Controls;

namespace Ovra.Events.Draw;

public partial class GiftCell : UserControl
{
    public GiftCell() => InitializeComponent();
}
