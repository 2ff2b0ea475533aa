using Avalonia;
using Avalonia.Controls;

namespace Ovra.Design.Controls;

/// <summary>The time that controls go by. It is set once at the root of the window.</summary>
public static class Clock
{
    public static readonly AttachedProperty<TimeProvider> ProviderProperty = AvaloniaProperty.RegisterAttached<Control, TimeProvider>(
        "Provider",
        typeof(Clock),
        TimeProvider.System,
        inherits: true
    );

    public static TimeProvider GetProvider(Control control) => control.GetValue(ProviderProperty);

    public static void SetProvider(Control control, TimeProvider provider) => control.SetValue(ProviderProperty, provider);

    public static DateTime Now(Control control) => GetProvider(control).GetLocalNow().DateTime;
}
