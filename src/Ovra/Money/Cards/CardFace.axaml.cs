using Avalonia.Controls;

namespace Ovra.Money.Cards;

public partial class CardFace : UserControl
{
    public CardFace() => InitializeComponent();
}
