using Avalonia.Controls;

namespace Ovra.Bundles.Buying;

/// <summary>What the credit lacks for the price. It stands over the button that buys, since a long receipt scrolls.</summary>
public partial class MissingCredit : UserControl
{
    public MissingCredit() => InitializeComponent();
}
