/*
 * Shows a row of category tabs, handed in through the bindable Tabs property, and scrolls the
 * strip to the tab that becomes chosen.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Interactivity;
using Ovra.Foundation.Panels;

namespace Ovra.Offers;

public partial class CategoryTabs : UserControl
{
    public static readonly StyledProperty<IEnumerable<catTextToggleMngr>?> TabsProperty = AvaloniaProperty.Register<
        CategoryTabs,
        IEnumerable<catTextToggleMngr>?
    >(nameof(Tabs));

    public CategoryTabs() => InitializeComponent();

    public IEnumerable<catTextToggleMngr>? Tabs
    {
        get => GetValue(TabsProperty);
        set => SetValue(TabsProperty, value);
    }

    /// <summary>On a narrow screen the chosen tab moves towards the middle, so that it shows whole.</summary>
    void Reveal(object? sender, RoutedEventArgs e)
    {
        // The point is measured from the strip's visible edge, so the offset is added back. With
        // offset 50, middle 300 and width 320 the target is 190.
        if (sender is RadioButton { IsChecked: true } tab && tab.TranslatePoint(new(tab.Bounds.Width / 2, 0), Strip) is { } middle)
            Strip.ScrollTo(Strip.Offset.X + middle.X - Strip.Bounds.Width / 2);
    }
}
