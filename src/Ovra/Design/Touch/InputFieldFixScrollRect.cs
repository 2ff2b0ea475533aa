using Avalonia;
using Avalonia.Controls;

namespace Ovra.Design.Touch;

/// <summary>Lets a drag that begins on a field move a scroll area elsewhere. The one around the field moves anyway.</summary>
public static class InputFieldFixScrollRect
{
    public static readonly AttachedProperty<Scroll?> MainScrollProperty = AvaloniaProperty.RegisterAttached<TextBox, Scroll?>(
        "MainScroll",
        typeof(InputFieldFixScrollRect)
    );

    static InputFieldFixScrollRect() =>
        MainScrollProperty.Changed.AddClassHandler<TextBox>(
            (field, change) =>
            {
                if (change.NewValue is Scroll scroll)
                    field.GestureRecognizers.Add(scroll.NewDrag());
            }
        );

    public static Scroll? GetMainScroll(TextBox field) => field.GetValue(MainScrollProperty);

    public static void SetMainScroll(TextBox field, Scroll? value) => field.SetValue(MainScrollProperty, value);
}
