using System.Windows.Input;
using Avalonia;
using Avalonia.Controls;

namespace Ovra.Marketplace;

/// <summary>Stands where something of the marketplace could not be read.</summary>
public partial class ListFailed : UserControl
{
    public static readonly StyledProperty<ICommand?> AgainProperty = AvaloniaProperty.Register<ListFailed, ICommand?>(nameof(Again));

    public ListFailed() => InitializeComponent();

    public ICommand? Again { get => GetValue(AgainProperty); set => SetValue(AgainProperty, value); }
}
