using Avalonia.Controls;

namespace Ovra.Marketplace.Selling;

public partial class EditProductPage : UserControl
{
    public EditProductPage() => InitializeComponent();
}
