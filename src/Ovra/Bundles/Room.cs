using Avalonia;
using Avalonia.Controls;

namespace Ovra.Bundles;

/// <summary>
/// Gives a view the classes "under680", "under640" and so on, by the height that there is. Styles that ask for them do what a
/// container query does; but the toolkit subscribes everything below a query to its container, and takes it out piece by piece
/// when the screen goes: a long list freezes the app. Each view has classes of its own, since a pager may make its first page
/// before the view hangs in the screen, and that page would never hear of a class farther up.
/// </summary>
public static class Room
{
    static readonly int[] Steps = [680, 640, 520, 460];

    public static readonly AttachedProperty<double> HeightProperty = AvaloniaProperty.RegisterAttached<UserControl, double>(
        "Height",
        typeof(Room),
        double.PositiveInfinity
    );

    static Room() =>
        HeightProperty.Changed.AddClassHandler<UserControl>(
            (view, change) =>
            {
                foreach (var step in Steps)
                    view.Classes.Set($"under{step}", change.GetNewValue<double>() < step);
            }
        );

    public static double GetHeight(UserControl view) => view.GetValue(HeightProperty);

    public static void SetHeight(UserControl view, double height) => view.SetValue(HeightProperty, height);
}
