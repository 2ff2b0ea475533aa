/*
 * Loads the markup of the activity list, with no logic here.
 */
using Avalonia.Controls;

namespace Ovra.Money.Balances;

public partial class ActivityList : UserControl
{
    public ActivityList() => InitializeComponent();
}
