using Avalonia.Controls;

namespace Ovra.Money.Cards;

public partial class TopUpView : UserControl
{
    public TopUpView() => InitializeComponent();
}
