/*
 * Loads the task page's XAML markup when the control is constructed.
 */
using Avalonia.Controls;

namespace Ovra.Loyalty.Tasks;

public partial class TasksView : UserControl
{
    public TasksView() => InitializeComponent();
}
