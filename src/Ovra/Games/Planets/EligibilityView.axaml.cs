/*
 * Builds its content from the markup and adds no behaviour.
 */
using Avalonia.Controls;

namespace Ovra.Games.Planets;

public partial class EligibilityView : UserControl
{
    public EligibilityView() => InitializeComponent();
}
