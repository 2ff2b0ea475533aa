using System.Windows.Input;
using Avalonia;
using Avalonia.Controls;

namespace Ovra.Bundles.Own;

/// <summary>Its dot tells that the customer has saved a combination, whichever that is.</summary>
public partial class SaveButton : UserControl
{
    public static readonly StyledProperty<ICommand?> CommandProperty = Button.CommandProperty.AddOwner<SaveButton>();

    public SaveButton() => InitializeComponent();

    public ICommand? Command
    {
        get => GetValue(CommandProperty);
        set => SetValue(CommandProperty, value);
    }
}
