/*
 * Shows a web bubble's panel, built from the markup that belongs to it.
 */
using Avalonia.Controls;

namespace Ovra.Home.Bubbles;

public partial class WebPanel : UserControl
{
    public WebPanel() => InitializeComponent();
}
