using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;
using Ovra.Design.Controls;

namespace Ovra.Foundation.Bubbles;

public partial class BubbleButton : UserControl
{
    /// <summary>Stands on a bubble that has no remote picture.</summary>
    public static readonly StyledProperty<DrawingGroup?> ArtProperty = Sticker.ArtProperty.AddOwner<BubbleButton>();

    public BubbleButton() => InitializeComponent();

    public DrawingGroup? Art
    {
        get => GetValue(ArtProperty);
        set => SetValue(ArtProperty, value);
    }
}
