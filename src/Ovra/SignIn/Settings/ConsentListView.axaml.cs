/*
 * Builds the list control from its markup, without logic of its own.
 */
using Avalonia.Controls;

namespace Ovra.SignIn;

public partial class ConsentListView : UserControl
{
    public ConsentListView() => InitializeComponent();
}
