using Avalonia;
using Avalonia.Automation;
using Avalonia.Automation.Peers;
using Avalonia.Controls;
using Avalonia.VisualTree;
using Ovra.Design.Controls;

namespace Ovra.Tests;

partial class TestApp
{
    /// <summary>The smallest size of the look, and a hair for rounding.</summary>
    const double Smallest = 11.9;

    /// <summary>What must never be on a screen, each with its place.</summary>
    public IEnumerable<string> Faults()
    {
        foreach (var panel in (string[])["errorMessagePanel", "noConnectionPanel", "orderPanel"])
            if (Shows(panel))
                yield return $"{panel} says {TextOf(panel)}";
        var shown = window.GetVisualDescendants().OfType<Control>().Where(c => c.IsEffectivelyVisible).ToList();
        foreach (var text in shown.OfType<TextBlock>().Where(text => Words(text).Trim() != ""))
        {
            var words = Words(text);
            if (words.Contains("<b>") || words.Contains("</b>"))
                yield return $"marks: {words}";
            if (text.FontSize * Scale(text) < Smallest)
                yield return $"{text.FontSize * Scale(text):0.0} px: {words}";
            if (text is Figure or SelectableTextBlock && text.TextLayout.TextLines.Any(line => line.HasCollapsed))
                yield return $"a figure is cut: {words}";
            if (text.TextLayout.Width > text.Bounds.Width + 1 && text.Bounds.Width > 0)
                yield return $"runs over its place by {text.TextLayout.Width - text.Bounds.Width:0}: {words}";
        }
        foreach (var button in shown.OfType<Button>().Where(button => button is not RepeatButton && button.Bounds.Width > 0))
        {
            // What is read aloud: without a name it is only "button", or the name of a class.
            var name = ControlAutomationPeer.CreatePeerForElement(button).GetName();
            if (string.IsNullOrWhiteSpace(name) || name.StartsWith("Ovra.") || name.StartsWith("Avalonia."))
                yield return $"a button without a name: {button.Name} {AutomationProperties.GetAutomationId(button)} {name}";
        }
    }

    /// <summary>The other sides of this screen.</summary>
    public IReadOnlyList<string> Tabs() =>
        [
            .. window
                .GetVisualDescendants()
                .OfType<RadioButton>()
                .Where(tab => tab is { IsEffectivelyVisible: true, IsChecked: false })
                .Select(tab => AutomationProperties.GetAutomationId(tab) ?? tab.Name ?? "")
                .Where(id => id != ""),
        ];

    /// <summary>By how much whatever lies around a control shrinks it.</summary>
    double Scale(Visual control) => control.TransformToVisual(window) is { } matrix ? Math.Sqrt(Math.Abs(matrix.GetDeterminant())) : 1;
}
