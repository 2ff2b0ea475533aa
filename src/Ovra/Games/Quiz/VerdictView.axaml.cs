/*
 * Takes over the Art property that Sticker registers, so that XAML can set or bind the drawing of
 * a verdict.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;
using Ovra.Design.Controls;

namespace Ovra.Games.Quiz;

public partial class VerdictView : UserControl
{
    public static readonly StyledProperty<DrawingGroup?> ArtProperty = Sticker.ArtProperty.AddOwner<VerdictView>();

    public VerdictView() => InitializeComponent();

    public DrawingGroup? Art
    {
        get => GetValue(ArtProperty);
        set => SetValue(ArtProperty, value);
    }
}
