using Avalonia.Controls;

namespace Ovra.Money.Cards;

public partial class AmountCarousel : UserControl
{
    public AmountCarousel() => InitializeComponent();
}
