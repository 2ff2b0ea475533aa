using Avalonia;
using Avalonia.Controls;
using Avalonia.Input;
using Avalonia.Interactivity;

namespace Ovra.Design.Controls;

/// <summary>Lets a text box take digits only, typed or pasted.</summary>
public static class Digits
{
    public static readonly AttachedProperty<bool> OnlyProperty = AvaloniaProperty.RegisterAttached<TextBox, bool>("Only", typeof(Digits));

    static Digits() => OnlyProperty.Changed.AddClassHandler<TextBox>((box, change) =>
    {
        if (!change.GetNewValue<bool>()) return;
        box.AddHandler(InputElement.TextInputEvent, (_, e) =>
        {
            if (e.Text?.All(char.IsAsciiDigit) == false) e.Handled = true;
        }, RoutingStrategies.Tunnel);
        // A pasted number brings its blanks and signs along.
        box.TextChanging += (_, _) =>
        {
            if (box.Text?.All(char.IsAsciiDigit) == false) box.Text = string.Concat(box.Text.Where(char.IsAsciiDigit));
        };
    });

    public static bool GetOnly(TextBox box) => box.GetValue(OnlyProperty);
    public static void SetOnly(TextBox box, bool value) => box.SetValue(OnlyProperty, value);
}
