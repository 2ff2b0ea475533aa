using Avalonia.Controls;

namespace Ovra.Design.Controls;

/// <summary>A screen with whole pages over it, each in a <see cref="Layer"/>. What an open page covers is neither drawn nor read out.</summary>
public class PageStack : Panel
{
    internal void ShowTopmost()
    {
        var isCovered = false;
        foreach (var child in Children.Reverse())
        {
            var shown = child is Layer layer ? layer.Content as Control : child;
            shown?.IsVisible = !isCovered;
            isCovered |= child is Layer { IsOpen: true } && child.Classes.Contains("page");
        }
    }

    // A page may be open before it stands here.
    protected override void OnLoaded(Avalonia.Interactivity.RoutedEventArgs e)
    {
        base.OnLoaded(e);
        ShowTopmost();
    }
}
