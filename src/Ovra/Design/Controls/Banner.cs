using Avalonia.Controls;
using Avalonia.Media;

namespace Ovra.Design.Controls;

/// <summary>The top of a panel that promotes something: what it is on the left, its sticker before a ring on the right.</summary>
public class Banner : ContentControl
{
    public static readonly Avalonia.StyledProperty<DrawingGroup?> ArtProperty = Sticker.ArtProperty.AddOwner<Banner>();
    public DrawingGroup? Art
    {
        get => GetValue(ArtProperty);
        set => SetValue(ArtProperty, value);
    }
}
