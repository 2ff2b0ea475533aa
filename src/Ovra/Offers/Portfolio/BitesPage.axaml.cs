/*
 * Loads the markup of the bites page, without further logic.
 */
using Avalonia.Controls;

namespace Ovra.Offers.Portfolio;

public partial class BitesPage : UserControl
{
    public BitesPage() => InitializeComponent();
}
