using Avalonia;
using Avalonia.Controls;
using Ovra.Foundation;

namespace Ovra.Offers;

public partial class CategoryTabs : UserControl
{
    public static readonly StyledProperty<IEnumerable<catTextToggleMngr>?> TabsProperty = AvaloniaProperty.Register<CategoryTabs, IEnumerable<catTextToggleMngr>?>(nameof(Tabs));

    public CategoryTabs() => InitializeComponent();

    public IEnumerable<catTextToggleMngr>? Tabs { get => GetValue(TabsProperty); set => SetValue(TabsProperty, value); }
}
