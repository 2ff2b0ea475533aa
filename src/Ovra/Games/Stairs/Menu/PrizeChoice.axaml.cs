using Avalonia.Controls;

namespace Ovra.Games.Stairs;

public partial class PrizeChoice : UserControl
{
    public PrizeChoice() => InitializeComponent();
}
