/*
 * Shows the character shop, built from the markup that belongs to it.
 */
using Avalonia.Controls;

namespace Ovra.Games.Stairs.Shop;

public partial class CharacterView : UserControl
{
    public CharacterView() => InitializeComponent();
}
