/*
 * Loads the markup of CalendarView when an instance is created.
 */
using Avalonia.Controls;

namespace Ovra.Events.Draw;

public partial class CalendarView : UserControl
{
    public CalendarView() => InitializeComponent();
}
