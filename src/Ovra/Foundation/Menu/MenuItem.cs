using CommunityToolkit.Mvvm.Input;

namespace Ovra.Foundation.Menu;

/// <summary>A picture with a word that leads somewhere.</summary>
/// <param name="tap">Null for one that leads nowhere: it can't be pressed.</param>
public sealed class MenuItem(string label, string picture, Action? tap)
{
    public string Label => label;
    public string Picture => picture;

    /// <summary>A tap orders something, and does not only lead somewhere.</summary>
    public bool Orders { get; init; }

    /// <summary>It leads to the screen on which it stands.</summary>
    public bool IsCurrent { get; init; }
    public IRelayCommand TapCommand { get; } = new RelayCommand(() => tap?.Invoke(), () => tap != null);
}
