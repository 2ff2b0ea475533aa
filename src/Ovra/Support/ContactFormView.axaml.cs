using Avalonia.Controls;

namespace Ovra.Support;

public partial class ContactFormView : UserControl
{
    public ContactFormView() => InitializeComponent();
}
