/*
 * Loads the markup; KN20PromoController is its data context.
 */
using Avalonia.Controls;

namespace Ovra.Events.Draw;

public partial class EarlierDrawView : UserControl
{
    public EarlierDrawView() => InitializeComponent();
}
