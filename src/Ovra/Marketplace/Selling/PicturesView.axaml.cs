/*
 * Loads the markup of the pictures view and adds nothing else.
 */
using Avalonia.Controls;

namespace Ovra.Marketplace.Selling;

public partial class PicturesView : UserControl
{
    public PicturesView() => InitializeComponent();
}
