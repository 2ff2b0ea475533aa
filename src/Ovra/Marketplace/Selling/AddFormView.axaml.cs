using Avalonia.Controls;

namespace Ovra.Marketplace.Selling;

public partial class AddFormView : UserControl
{
    public AddFormView() => InitializeComponent();
}
