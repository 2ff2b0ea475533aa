using System.Collections.ObjectModel;

namespace Ovra.Foundation.Panels;

/// <summary>What lies over any screen and is only built when it is needed: web pages, the contact picker, the share sheet.</summary>
public sealed class Overlays
{
    /// <summary>The latest on top. The app's view knows how each kind looks.</summary>
    public ObservableCollection<object> Shown { get; } = [];

    public void Show(object overlay)
    {
        Shown.Remove(overlay);
        Shown.Add(overlay);
    }

    public void Remove(object overlay) => Shown.Remove(overlay);
}
