using Avalonia;
using Avalonia.Controls;

namespace Ovra.Foundation.Photos;

public partial class ViewfinderView : UserControl
{
    public ViewfinderView() => InitializeComponent();
}

/// <summary>As wide as its place allows, and as high as its shape then needs.</summary>
public sealed class Shaped : Decorator
{
    /// <summary>Width by height.</summary>
    public static readonly StyledProperty<double> ShapeProperty = AvaloniaProperty.Register<Shaped, double>(nameof(Shape), 1);

    static Shaped() => AffectsMeasure<Shaped>(ShapeProperty);

    public double Shape
    {
        get => GetValue(ShapeProperty);
        set => SetValue(ShapeProperty, value);
    }

    protected override Size MeasureOverride(Size available)
    {
        var width = Math.Min(available.Width, available.Height * Shape);
        var size = new Size(width, width / Shape);
        base.MeasureOverride(size);
        return size;
    }
}
