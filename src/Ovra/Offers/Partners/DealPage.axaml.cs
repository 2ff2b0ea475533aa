/*
 * Loads the markup of the deal page, without further logic.
 */
using Avalonia.Controls;

namespace Ovra.Offers.Partners;

public partial class DealPage : UserControl
{
    public DealPage() => InitializeComponent();
}
