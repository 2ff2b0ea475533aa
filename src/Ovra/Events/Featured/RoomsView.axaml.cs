/*
 * Only loads its markup; the class holds no state or logic.
 */
using Avalonia.Controls;

namespace Ovra.Events.Featured;

public partial class RoomsView : UserControl
{
    public RoomsView() => InitializeComponent();
}
