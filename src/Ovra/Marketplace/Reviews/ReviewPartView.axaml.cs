using Avalonia.Controls;

namespace Ovra.Marketplace.Reviews;

public partial class ReviewPartView : UserControl
{
    public ReviewPartView() => InitializeComponent();
}
