/*
 * Loads the markup of the Tidal panel; no logic is added here.
 */
using Avalonia.Controls;

namespace Ovra.Foundation.Bubbles;

public partial class TidalView : UserControl
{
    public TidalView() => InitializeComponent();
}
