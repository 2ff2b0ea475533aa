using Avalonia;
using Avalonia.Controls;
using Avalonia.Media;

namespace Ovra.Design.Controls;

/// <summary>
/// Draws a line of text smaller when it is wider than its place, and keeps its height. Only below <see cref="Least"/> is the text
/// left to trim itself.
/// </summary>
public class Shrink : Decorator
{
    double scale = 1;

    /// <summary>The smallest size, as a share of the full one.</summary>
    public double Least { get; set; } = 0.7;

    protected override Size MeasureOverride(Size room)
    {
        if (Child is not { } line)
            return default;
        line.Measure(room.WithWidth(double.PositiveInfinity));
        scale = line.DesiredSize.Width > room.Width ? room.Width / line.DesiredSize.Width : 1;
        if (scale < Least)
            line.Measure(room.WithWidth(room.Width / (scale = Least)));
        return line.DesiredSize.WithWidth(line.DesiredSize.Width * scale);
    }

    protected override Size ArrangeOverride(Size size)
    {
        if (Child is not { } line)
            return size;
        line.RenderTransformOrigin = new RelativePoint(0, 0.5, RelativeUnit.Relative);
        line.RenderTransform = scale < 1 ? new ScaleTransform(scale, scale) : null;
        line.Arrange(new Rect(size.WithWidth(Math.Max(size.Width / scale, line.DesiredSize.Width))));
        return size;
    }
}
