/*
 * Loads the search view's markup; the searching itself happens in RewardController.
 */
using Avalonia.Controls;

namespace Ovra.Loyalty.Shop;

public partial class SearchView : UserControl
{
    public SearchView() => InitializeComponent();
}
