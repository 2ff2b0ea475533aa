/*
 * Loads the markup; DervoMeKorvanet2023Controller is its data context.
 */
using Avalonia.Controls;

namespace Ovra.Events.Draw;

public partial class DrawView : UserControl
{
    public DrawView() => InitializeComponent();
}
