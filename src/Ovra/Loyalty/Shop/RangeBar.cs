/*
 * Draws a two-handled slider and turns pointer and key input into calls on the RangeSliderMng in
 * Range. That object owns and clamps the positions; the bar remembers only which handle is held. A
 * move therefore comes back as PropertyChanged, which redraws the bar. Places are fractions of the
 * track, 0 at its left end and 1 at its right.
 */
using System.ComponentModel;
using Avalonia;
using Avalonia.Controls;
using Avalonia.Input;
using Avalonia.Media;

namespace Ovra.Loyalty.Shop;

/// <summary>The track and the two handles of a range. A press takes the nearer handle; the arrow keys move it, the space bar takes the other.</summary>
public sealed class RangeBar : Control
{
    public static readonly StyledProperty<RangeSliderMng?> RangeProperty = AvaloniaProperty.Register<RangeBar, RangeSliderMng?>(
        nameof(Range)
    );

    const double Knob = 16;
    bool holdsUpper;

    public RangeBar()
    {
        Height = 44;
        Focusable = true;
        Cursor = new Cursor(StandardCursorType.Hand);
    }

    public RangeSliderMng? Range
    {
        get => GetValue(RangeProperty);
        set => SetValue(RangeProperty, value);
    }

    double Lower => Range!.getMinBinarySliderValue();
    double Upper => Range!.getMaxBinarySliderValue();
    /// <summary>
    /// One Knob stays free at each end so that a handle at 0 or 1 is not cut off. With a width of
    /// 232 the track is 200, and a press at x = 116 gives (116 - 16) / 200 = 0.5.
    /// </summary>
    double Track => Bounds.Width - 2 * Knob;

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        if (change.Property != RangeProperty)
            return;
        // Without this a replaced range would go on redrawing the bar and keep it in memory.
        if (change.OldValue is RangeSliderMng old)
            old.PropertyChanged -= Moved;
        if (change.NewValue is RangeSliderMng now)
            now.PropertyChanged += Moved;
    }

    void Moved(object? sender, PropertyChangedEventArgs e) => InvalidateVisual();

    double PlaceOf(PointerEventArgs e) => (e.GetPosition(this).X - Knob) / Track;

    void MoveTo(double place)
    {
        // The upper handle is measured from the right end: place 0.8 is passed on as 0.2.
        if (holdsUpper)
            Range!.MaxSliderValueChanged(1 - place);
        else
            Range!.MinSliderValueChanged(place);
    }

    protected override void OnPointerPressed(PointerPressedEventArgs e)
    {
        // The midpoint decides: with handles at 0.2 and 0.8, a press at 0.6 takes the upper one.
        holdsUpper = PlaceOf(e) > (Lower + Upper) / 2;
        e.Pointer.Capture(this);
        MoveTo(PlaceOf(e));
    }

    protected override void OnPointerMoved(PointerEventArgs e)
    {
        // Only a captured pointer drags; mere hovering moves nothing.
        if (e.Pointer.Captured == this)
            MoveTo(PlaceOf(e));
    }

    protected override void OnKeyDown(KeyEventArgs e)
    {
        if (e.Key == Key.Space)
            holdsUpper = !holdsUpper;
        else if (e.Key is Key.Left or Key.Right)
            MoveTo((holdsUpper ? Upper : Lower) + (e.Key == Key.Left ? -0.05 : 0.05));
        else
            return;
        // Other keys have returned above unhandled, so Tab still moves the focus.
        e.Handled = true;
    }

    public override void Render(DrawingContext context)
    {
        if (Range == null)
            return;
        IBrush? Role(string name) => (IBrush?)this.FindResource(ActualThemeVariant, name);
        Point At(double place) => new(Knob + place * Track, Bounds.Height / 2);

        // The transparent fill lets presses beside the drawn line hit the control too.
        context.FillRectangle(Brushes.Transparent, new Rect(Bounds.Size));
        context.DrawLine(new Pen(Role("Line"), 12, lineCap: PenLineCap.Round), At(0), At(1));
        context.DrawLine(new Pen(Role("Primary"), 12), At(Lower), At(Upper));
        // Radius 11.5 plus half the pen of 9 makes 16, exactly Knob.
        foreach (var handle in (double[])[Lower, Upper])
            context.DrawEllipse(Role("Ground"), new Pen(Role("Primary"), 9), At(handle), Knob - 4.5, Knob - 4.5);
    }
}
