/*
 * Loads the markup of BonusView when an instance is created.
 */
using Avalonia.Controls;

namespace Ovra.Events.Draw;

public partial class BonusView : UserControl
{
    public BonusView() => InitializeComponent();
}
