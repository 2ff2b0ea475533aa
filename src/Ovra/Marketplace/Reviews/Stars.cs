using Avalonia;
using Avalonia.Controls;
using Avalonia.Data;
using Avalonia.Input;
using Avalonia.Media;

namespace Ovra.Marketplace.Reviews;

/// <summary>Five stars, filled from the left.</summary>
public class Stars : Control
{
    protected const int nrOfStars = 5;

    /// <summary>0 to 1.</summary>
    public static readonly StyledProperty<double> ValueProperty = AvaloniaProperty.Register<Stars, double>(nameof(Value));

    /// <summary>Of one star.</summary>
    public static readonly StyledProperty<double> SizeProperty = AvaloniaProperty.Register<Stars, double>(nameof(Size), 18);

    // In a box of 100.
    static readonly Geometry Star = Geometry.Parse(
        "M46,10 Q50,3 54,10 L64,31 L87,34 Q95,35 89,41 L72,57 L76,81 Q77,89 70,85 L50,74 L30,85 Q23,89 24,81 L28,57 L11,41 Q5,35 13,34 L36,31 Z"
    );

    static Stars()
    {
        AffectsRender<Stars>(ValueProperty);
        AffectsMeasure<Stars>(SizeProperty);
    }

    public double Value
    {
        get => GetValue(ValueProperty);
        set => SetValue(ValueProperty, value);
    }
    public double Size
    {
        get => GetValue(SizeProperty);
        set => SetValue(SizeProperty, value);
    }

    protected override Size MeasureOverride(Size availableSize) => new(Size * nrOfStars, Size);

    public override void Render(DrawingContext context)
    {
        // The gaps between the stars take taps too.
        context.FillRectangle(Brushes.Transparent, new Rect(Bounds.Size));
        Draw(context, "Line");
        using (context.PushClip(new Rect(0, 0, Size * nrOfStars * Math.Clamp(Value, 0, 1), Size)))
            Draw(context, "Mango");
    }

    void Draw(DrawingContext context, string colour)
    {
        var brush = this.FindResource(ActualThemeVariant, colour) as IBrush;
        for (var i = 0; i < nrOfStars; i++)
            using (context.PushTransform(Matrix.CreateScale(Size / 100, Size / 100) * Matrix.CreateTranslation(i * Size, Size * 0.04)))
                context.DrawGeometry(brush, null, Star);
    }
}

/// <summary>Stars to choose, by a tap, a drag along them or the arrow keys.</summary>
public sealed class FullStarPanelMngr : Stars
{
    public static readonly StyledProperty<int> selectedStarsProperty = AvaloniaProperty.Register<FullStarPanelMngr, int>(
        nameof(selectedStars),
        defaultBindingMode: BindingMode.TwoWay
    );

    static FullStarPanelMngr() =>
        selectedStarsProperty.Changed.AddClassHandler<FullStarPanelMngr>(
            (picker, _) => picker.Value = (double)picker.selectedStars / nrOfStars
        );

    public FullStarPanelMngr()
    {
        Focusable = true;
        Cursor = new Cursor(StandardCursorType.Hand);
    }

    public int selectedStars
    {
        get => GetValue(selectedStarsProperty);
        set => SetValue(selectedStarsProperty, value);
    }

    /// <param name="value">0 to 1: any part of a star chooses all of it.</param>
    public void sliderValueChanged(double value) => fillStars((int)Math.Ceiling(nrOfStars * value));

    void fillStars(int nrStarsToFill) => SetCurrentValue(selectedStarsProperty, Math.Clamp(nrStarsToFill, 0, nrOfStars));

    protected override void OnPointerPressed(PointerPressedEventArgs e) => Follow(e);

    protected override void OnPointerMoved(PointerEventArgs e)
    {
        if (e.Properties.IsLeftButtonPressed && e.Pointer.Captured == this)
            Follow(e);
    }

    void Follow(PointerEventArgs e) => sliderValueChanged(e.GetPosition(this).X / Bounds.Width);

    protected override void OnKeyDown(KeyEventArgs e)
    {
        if (e.Key is not (Key.Left or Key.Right))
            return;
        fillStars(selectedStars + (e.Key == Key.Right ? 1 : -1));
        e.Handled = true;
    }
}
