/*
 * Loads its markup when constructed and sets no text itself.
 */
using Avalonia.Controls;

namespace Ovra.Events;

public partial class FailedNotice : UserControl
{
    public FailedNotice() => InitializeComponent();
}
