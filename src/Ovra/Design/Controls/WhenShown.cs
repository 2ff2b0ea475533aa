using Avalonia;
using Avalonia.Controls;
using Avalonia.Markup.Xaml.Templates;
using Avalonia.Metadata;

namespace Ovra.Design.Controls;

/// <summary>Builds its content when it is first laid out: nothing as long as it, or what it lies in, is hidden.</summary>
public class WhenShown : Decorator
{
    [Content]
    public Template? Content { get; set; }

    protected override Size MeasureOverride(Size availableSize)
    {
        Child ??= Content?.Build();
        return base.MeasureOverride(availableSize);
    }
}
