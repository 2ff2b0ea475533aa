/*
 * Defines the control's bindable values: the pass, two texts and a command. This class only stores
 * them and loads the markup, and does not run the command itself.
 */
using System.Windows.Input;
using Avalonia;
using Avalonia.Controls;
using Ovra.Design.Controls;

namespace Ovra.Events.Shared;

/// <summary>A lime ticket with a small QR code on its stub; a tap shows the code large.</summary>
public partial class PassTicket : UserControl
{
    public static readonly StyledProperty<Pass?> PassProperty = AvaloniaProperty.Register<PassTicket, Pass?>(nameof(Pass));
    /// <summary>
    /// AddOwner reuses the property that TopBar registered instead of making a second one of that
    /// name.
    /// </summary>
    public static readonly StyledProperty<string?> TitleProperty = TopBar.TitleProperty.AddOwner<PassTicket>();
    public static readonly StyledProperty<string?> TextProperty = Notice.TextProperty.AddOwner<PassTicket>();
    public static readonly StyledProperty<ICommand?> CommandProperty = Button.CommandProperty.AddOwner<PassTicket>();

    public PassTicket() => InitializeComponent();

    /// <summary>
    /// Only forwards to the property system. Bindings and styles set the value there without
    /// calling this setter, so logic added here would be skipped.
    /// </summary>
    public Pass? Pass
    {
        get => GetValue(PassProperty);
        set => SetValue(PassProperty, value);
    }
    public string? Title
    {
        get => GetValue(TitleProperty);
        set => SetValue(TitleProperty, value);
    }
    public string? Text
    {
        get => GetValue(TextProperty);
        set => SetValue(TextProperty, value);
    }
    public ICommand? Command
    {
        get => GetValue(CommandProperty);
        set => SetValue(CommandProperty, value);
    }
}
