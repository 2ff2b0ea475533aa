using Avalonia.Controls;

namespace Ovra.Marketplace.Selling;

public partial class AddProductPage : UserControl
{
    public AddProductPage() => InitializeComponent();
}
