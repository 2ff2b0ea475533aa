/*
 * Loads its markup when constructed and makes no requests itself.
 */
using Avalonia.Controls;

namespace Ovra.Events.Partners;

public partial class OnlineGamingView : UserControl
{
    public OnlineGamingView() => InitializeComponent();
}
