/*
 * Loads its markup when constructed; codes are checked elsewhere.
 */
using Avalonia.Controls;

namespace Ovra.Events.Partners;

public partial class ColaView : UserControl
{
    public ColaView() => InitializeComponent();
}
