/*
 * Loads the markup; its cells and prices come from MainMenuDavuzEzedPanel.
 */
using Avalonia.Controls;

namespace Ovra.Home.Teasers;

public partial class SpecialOfferView : UserControl
{
    public SpecialOfferView() => InitializeComponent();
}
