/*
 * Plays the menu's button sound when a click bubbles up from a button inside; without a
 * GameplayScene as DataContext it stays silent.
 */
using Avalonia.Controls;

namespace Ovra.Games.Stairs;

public partial class GameplayView : UserControl
{
    public GameplayView()
    {
        InitializeComponent();
        AddHandler(Button.ClickEvent, (_, _) => (DataContext as GameplayScene)?.Menu.PlayButtonSound());
    }
}
