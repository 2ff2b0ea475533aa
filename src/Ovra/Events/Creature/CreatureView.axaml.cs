/*
 * Turns the viewfinder mask with the scene: at each Stepped the controller's mask angle, rounded
 * to a tenth of a degree, goes into a RotateTransform.
 */
using Avalonia.Controls;
using Avalonia.Media;

namespace Ovra.Events.Creature;

public partial class CreatureView : UserControl
{
    public CreatureView()
    {
        InitializeComponent();
        var turn = new RotateTransform();
        maskContainer.RenderTransform = turn;
        DataContextChanged += (_, _) =>
        {
            if (DataContext is ARController scene)
                scene.Stepped += () => turn.Angle = Math.Round(scene.Mask.maskContainer, 1);
        };
    }
}
