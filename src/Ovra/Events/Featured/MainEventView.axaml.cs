/*
 * Loads its markup on construction and adds no behaviour of its own.
 */
using Avalonia.Controls;

namespace Ovra.Events.Featured;

public partial class MainEventView : UserControl
{
    public MainEventView() => InitializeComponent();
}
