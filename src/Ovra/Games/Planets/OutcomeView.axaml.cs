/*
 * Only loads its markup; what it shows is defined there.
 */
using Avalonia.Controls;

namespace Ovra.Games.Planets;

public partial class OutcomeView : UserControl
{
    public OutcomeView() => InitializeComponent();
}
