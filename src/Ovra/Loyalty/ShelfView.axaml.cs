/*
 * Lets whoever places this list set its row template, its picture for the empty state and the
 * spacing. The values live in Avalonia's property system, so markup, styles and bindings can set
 * them. Bindings and styles bypass the plain setters, so a reaction to a change belongs in
 * OnPropertyChanged, not there.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Controls.Templates;
using Avalonia.Media;

namespace Ovra.Loyalty;

public partial class ShelfView : UserControl
{
    public static readonly StyledProperty<IDataTemplate?> RowProperty = AvaloniaProperty.Register<ShelfView, IDataTemplate?>(nameof(Row));
    public static readonly StyledProperty<DrawingGroup?> EmptyArtProperty = AvaloniaProperty.Register<ShelfView, DrawingGroup?>(
        nameof(EmptyArt)
    );
    public static readonly StyledProperty<double> SpacingProperty = AvaloniaProperty.Register<ShelfView, double>(nameof(Spacing), 14);

    public ShelfView() => InitializeComponent();

    public IDataTemplate? Row
    {
        get => GetValue(RowProperty);
        set => SetValue(RowProperty, value);
    }
    public DrawingGroup? EmptyArt
    {
        get => GetValue(EmptyArtProperty);
        set => SetValue(EmptyArtProperty, value);
    }
    public double Spacing
    {
        get => GetValue(SpacingProperty);
        set => SetValue(SpacingProperty, value);
    }
}
