using Avalonia;
using Avalonia.Controls;
using Avalonia.Interactivity;
using Avalonia.VisualTree;

namespace Ovra.Design.Controls;

/// <summary>Marks the field that gets the keyboard when its screen or sheet opens.</summary>
public static class Keyboard
{
    public static readonly AttachedProperty<bool> FirstProperty = AvaloniaProperty.RegisterAttached<Control, bool>(
        "First",
        typeof(Keyboard)
    );

    // At its first showing a sheet has the keyboard before there is a field in it.
    static Keyboard() =>
        FirstProperty.Changed.AddClassHandler<Control>(
            (field, change) =>
            {
                if (change.GetNewValue<bool>())
                    field.Loaded += Take;
                else
                    field.Loaded -= Take;
            }
        );

    public static bool GetFirst(Control field) => field.GetValue(FirstProperty);

    public static void SetFirst(Control field, bool value) => field.SetValue(FirstProperty, value);

    static void Take(object? sender, RoutedEventArgs e)
    {
        var field = (Control)sender!;
        if (field.FindAncestorOfType<LayerHost>()?.IsCovered(field) != true)
            field.Focus();
    }
}
