using Avalonia.Controls;

namespace Ovra.Marketplace.Reviews;

public partial class ReviewList : UserControl
{
    public ReviewList() => InitializeComponent();
}
