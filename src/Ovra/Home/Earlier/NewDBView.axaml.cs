/*
 * Loads the second home screen's markup and adds no behaviour here.
 */
using Avalonia.Controls;

namespace Ovra.Home.Earlier;

public partial class NewDBView : UserControl
{
    public NewDBView() => InitializeComponent();
}
