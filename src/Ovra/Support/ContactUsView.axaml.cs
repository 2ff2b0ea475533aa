using Avalonia.Controls;
using Avalonia.Threading;

namespace Ovra.Support;

public partial class ContactUsView : UserControl
{
    public ContactUsView()
    {
        InitializeComponent();
        // The search field of the first view is only its way in: who taps it wants to type.
        OpenSearch.Click += (_, _) => Dispatcher.UIThread.Post(() => searchInputField.Focus());
    }
}
