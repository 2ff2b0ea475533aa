using Avalonia.Controls;
using Avalonia.Interactivity;
using Avalonia.VisualTree;
using Ovra.Design.Controls;

namespace Ovra.Loyalty.Shop;

public partial class SearchView : UserControl
{
    public SearchView() => InitializeComponent();

    protected override void OnLoaded(RoutedEventArgs e)
    {
        base.OnLoaded(e);
        // The layer was open before this page was built, and focuses the field by itself from now on.
        this.FindAncestorOfType<Layer>()!.FocusFirst = searchInputField;
        searchInputField.Focus();
    }
}
