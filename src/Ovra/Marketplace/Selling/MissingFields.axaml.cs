/*
 * Loads the view's markup and holds no logic of its own.
 */
using Avalonia.Controls;

namespace Ovra.Marketplace.Selling;

public partial class MissingFields : UserControl
{
    public MissingFields() => InitializeComponent();
}
