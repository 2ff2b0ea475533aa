using Avalonia.Controls;

namespace Ovra.Money.Cards;

public partial class AddCardView : UserControl
{
    public AddCardView() => InitializeComponent();
}
