using Avalonia;
using Avalonia.Automation;
using Avalonia.Automation.Peers;
using Avalonia.Controls;
using Avalonia.Controls.Presenters;
using Avalonia.Layout;
using Avalonia.Media;
using Avalonia.VisualTree;
using Ovra.Design.Controls;
using Ovra.Design.Touch;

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
            if (IsSqueezed(text))
                yield return $"has no room for all its lines: {words}";
            if (CutBy(text) is { } around)
                yield return $"cut by {around.GetType().Name} {around.Name}: {words}";
        }
        foreach (var button in shown.OfType<Button>().Where(button => button is not RepeatButton && button.Bounds.Width > 0))
        {
            // What is read aloud: without a name it is only "button", or the name of a class.
            var name = ControlAutomationPeer.CreatePeerForElement(button).GetName();
            if (string.IsNullOrWhiteSpace(name) || name.StartsWith("Ovra.") || name.StartsWith("Avalonia."))
                yield return $"a button without a name: {button.Name} {AutomationProperties.GetAutomationId(button)} {name}";
        }
    }

    /// <summary>It has fewer lines than it needs and may have: there was no room for them.</summary>
    static bool IsSqueezed(TextBlock text)
    {
        var lines = text.TextLayout.TextLines;
        var mayGoOn = text.TextWrapping != TextWrapping.NoWrap && (text.MaxLines == 0 || lines.Count < text.MaxLines);
        return lines.Sum(line => line.Length) < Words(text).Length && (mayGoOn || !lines.Any(line => line.HasCollapsed));
    }

    /// <summary>What lies around a text and hides a part of it for good; whatever scrolls can bring it into view.</summary>
    static Visual? CutBy(TextBlock text)
    {
        // The room between lines may go.
        const double hair = 2;
        var lines = text.TextLayout.TextLines;
        var left = lines.Min(line => line.Start);
        var right = lines.Max(line => line.Start + line.Width);
        // A figure's place is as high as its digits, and lower than the line that they stand on.
        var height = text is Figure ? text.Bounds.Height : text.TextLayout.Height;
        var words = new Rect(text.Padding.Left + left, text.Padding.Top, right - left, height);
        var (scrollsAcross, scrollsDown) = (false, false);
        foreach (var around in text.GetVisualAncestors())
        {
            if (around is ScrollContentPresenter scroller)
            {
                scrollsAcross |= scroller.CanHorizontallyScroll;
                scrollsDown |= scroller.CanVerticallyScroll;
            }
            if (around is Pager pager)
            {
                scrollsAcross |= pager.Orientation == Orientation.Horizontal;
                scrollsDown |= pager.Orientation == Orientation.Vertical;
            }
            if (!around.ClipToBounds && around is not TopLevel || text.TransformToVisual(around) is not { } matrix)
                continue;
            var seen = words.TransformToAABB(matrix);
            var isCutAcross = !scrollsAcross && (seen.Left < -hair || seen.Right > around.Bounds.Width + hair);
            var isCutDown = !scrollsDown && (seen.Top < -hair || seen.Bottom > around.Bounds.Height + hair);
            if (isCutAcross || isCutDown)
                return around;
        }
        return null;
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
