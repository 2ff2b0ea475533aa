/*
 * Only loads its markup; the class has no logic.
 */
using Avalonia.Controls;

namespace Ovra.Events.Listing;

public partial class TagsView : UserControl
{
    public TagsView() => InitializeComponent();
}
