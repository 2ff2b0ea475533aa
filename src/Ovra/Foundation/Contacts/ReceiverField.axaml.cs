using Avalonia;
using Ovra.Design.Controls;

namespace Ovra.Foundation.Contacts;

/// <summary>The field of a <see cref="Receiver"/>, with its error and the way to the contacts.</summary>
public partial class ReceiverField : Field
{
    public static readonly StyledProperty<string?> PlaceholderProperty = AvaloniaProperty.Register<ReceiverField, string?>(
        nameof(Placeholder)
    );
    public static readonly StyledProperty<string?> ContactsLabelProperty = AvaloniaProperty.Register<ReceiverField, string?>(
        nameof(ContactsLabel)
    );

    public ReceiverField() => InitializeComponent();

    protected override Type StyleKeyOverride => typeof(Field);

    public string? Placeholder
    {
        get => GetValue(PlaceholderProperty);
        set => SetValue(PlaceholderProperty, value);
    }

    /// <summary>What a screen reader calls the button that opens the contacts. Without it there is no such button.</summary>
    public string? ContactsLabel
    {
        get => GetValue(ContactsLabelProperty);
        set => SetValue(ContactsLabelProperty, value);
    }
}
