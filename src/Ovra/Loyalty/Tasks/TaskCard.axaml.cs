/*
 * Loads the card's XAML markup when the control is constructed.
 */
using Avalonia.Controls;

namespace Ovra.Loyalty.Tasks;

public partial class TaskCard : UserControl
{
    public TaskCard() => InitializeComponent();
}
