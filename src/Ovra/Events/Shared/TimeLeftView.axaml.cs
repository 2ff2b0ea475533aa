/*
 * Loads its markup when constructed and does no counting itself.
 */
using Avalonia.Controls;

namespace Ovra.Events.Shared;

public partial class TimeLeftView : UserControl
{
    public TimeLeftView() => InitializeComponent();
}
