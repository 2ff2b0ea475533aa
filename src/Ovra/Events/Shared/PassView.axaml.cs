/*
 * Loads its markup when constructed and fetches no pass itself.
 */
using Avalonia.Controls;

namespace Ovra.Events.Shared;

public partial class PassView : UserControl
{
    public PassView() => InitializeComponent();
}
