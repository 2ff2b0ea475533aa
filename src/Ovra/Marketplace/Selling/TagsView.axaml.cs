/*
 * Loads the markup of the tags view and does nothing more.
 */
using Avalonia.Controls;

namespace Ovra.Marketplace.Selling;

public partial class TagsView : UserControl
{
    public TagsView() => InitializeComponent();
}
