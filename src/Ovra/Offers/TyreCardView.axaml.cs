/*
 * Shows one allowance with its slider and passes the end of a drag on to the TyreCard in its
 * DataContext. Art is Sticker's own property with a second owner, so a style or binding treats
 * both controls alike.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Interactivity;
using Avalonia.Media;
using Ovra.Design.Controls;

namespace Ovra.Offers;

public partial class TyreCardView : UserControl
{
    public static readonly StyledProperty<DrawingGroup?> ArtProperty = Sticker.ArtProperty.AddOwner<TyreCardView>();

    public TyreCardView()
    {
        InitializeComponent();
        // A release that the slider's parts have already marked as handled must still arrive here,
        // or a card let go half way would stay there.
        Slider.AddHandler(
            PointerReleasedEvent,
            (_, _) => (DataContext as TyreCard)?.Release(),
            RoutingStrategies.Bubble,
            handledEventsToo: true
        );
    }

    public DrawingGroup? Art
    {
        get => GetValue(ArtProperty);
        set => SetValue(ArtProperty, value);
    }
}
