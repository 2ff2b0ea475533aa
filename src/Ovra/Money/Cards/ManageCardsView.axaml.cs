using Avalonia.Controls;

namespace Ovra.Money.Cards;

public partial class ManageCardsView : UserControl
{
    public ManageCardsView() => InitializeComponent();
}
