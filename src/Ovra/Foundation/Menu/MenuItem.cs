using CommunityToolkit.Mvvm.Input;

namespace Ovra.Foundation.Menu;

/// <summary>A picture with a word that leads somewhere.</summary>
/// <param name="tap">Null for one that leads nowhere: it can't be pressed.</param>
public sealed class MenuItem(string label, string picture, Action? tap)
{
    public string Label => label;
    public string Picture => picture;
    public IRelayCommand TapCommand { get; } = new RelayCommand(() => tap?.Invoke(), () => tap != null);
}
