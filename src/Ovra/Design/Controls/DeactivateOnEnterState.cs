using Avalonia.Controls;
using Avalonia.Threading;
using Ovra.Design.Touch;

namespace Ovra.Design.Controls;

/// <summary>Takes something off the screen once its way out has been shown.</summary>
public static class DeactivateOnEnterState
{
    /// <param name="unless">It has been opened again by then.</param>
    public static void Hide(Control control, TimeSpan after, Func<bool> unless)
    {
        if (!Motion.IsOn)
            control.IsVisible = unless();
        else
            DispatcherTimer.RunOnce(() => control.IsVisible = unless(), after);
    }
}
