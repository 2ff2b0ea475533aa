using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;
using Ovra.Design.Controls;

namespace Ovra.Events.Boxes;

/// <summary>The screen that all heart boxes share: hearts on top, the box, the way to the ladder, and the panels.</summary>
public partial class BoxFrame : UserControl
{
    /// <summary>What is collected: hearts, or flowers.</summary>
    public static readonly StyledProperty<DrawingGroup?> ArtProperty = Sticker.ArtProperty.AddOwner<BoxFrame>();

    /// <summary>What a generation adds between the box and the ladder.</summary>
    public static readonly StyledProperty<Control?> MoreProperty = AvaloniaProperty.Register<BoxFrame, Control?>(nameof(More));

    public BoxFrame() => InitializeComponent();

    public DrawingGroup? Art
    {
        get => GetValue(ArtProperty);
        set => SetValue(ArtProperty, value);
    }
    public Control? More
    {
        get => GetValue(MoreProperty);
        set => SetValue(MoreProperty, value);
    }
}
