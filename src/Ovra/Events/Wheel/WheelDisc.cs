/*
 * Draws the wheel and follows three properties set from outside. New Items rebuild the slice
 * controls, a new Angle only turns the disc as a whole, and a new Highlighted puts the slices back
 * to normal size and lets one of them grow. Slice and Place share one convention: a slice is drawn
 * at the top of a 320 by 320 square, then rotated against the clock by its index plus a half,
 * which is the angle SpinWheelManager uses to end a spin.
 */
using Avalonia;
using Avalonia.Controls;
using Avalonia.Layout;
using Avalonia.Media;
using Ovra.Design.Controls;
using Ovra.Design.Touch;
using Path = Avalonia.Controls.Shapes.Path;

namespace Ovra.Events.Wheel;

/// <summary>The slices of the wheel with their names and pictures. Built once: turning only changes a transform.</summary>
public sealed class WheelDisc : Panel
{
    public static readonly StyledProperty<IReadOnlyList<SpinItem>?> ItemsProperty = AvaloniaProperty.Register<
        WheelDisc,
        IReadOnlyList<SpinItem>?
    >(nameof(Items));

    /// <summary>In degrees, against the clock.</summary>
    public static readonly StyledProperty<double> AngleProperty = AvaloniaProperty.Register<WheelDisc, double>(nameof(Angle));
    /// <summary>
    /// Starts at -1 because 0 is a real slice: going to 0 then counts as a change and starts the
    /// growth.
    /// </summary>
    public static readonly StyledProperty<int> HighlightedProperty = AvaloniaProperty.Register<WheelDisc, int>(nameof(Highlighted), -1);

    const double Radius = 160,
        Enlarged = 1.14;
    /// <summary>
    /// Dealt out by index in turns of six. With 7 slices the last one, index 6, would get the first
    /// colour again right beside slice 0, so Slice gives it entry 2 instead.
    /// </summary>
    static readonly string[] Colours = ["Lilac300", "Lime", "White", "Mango", "Lilac100", "Cream"];

    readonly RotateTransform turn = new();
    readonly Motion growing;

    public WheelDisc()
    {
        Width = 2 * Radius;
        Height = 2 * Radius;
        RenderTransform = turn;
        growing = new(this);
    }

    public IReadOnlyList<SpinItem>? Items
    {
        get => GetValue(ItemsProperty);
        set => SetValue(ItemsProperty, value);
    }
    public double Angle
    {
        get => GetValue(AngleProperty);
        set => SetValue(AngleProperty, value);
    }
    public int Highlighted
    {
        get => GetValue(HighlightedProperty);
        set => SetValue(HighlightedProperty, value);
    }

    protected override void OnPropertyChanged(AvaloniaPropertyChangedEventArgs change)
    {
        base.OnPropertyChanged(change);
        // A RotateTransform turns clockwise for positive degrees, while Angle counts against the
        // clock.
        if (change.Property == AngleProperty)
            turn.Angle = -Angle;
        else if (change.Property == ItemsProperty)
        {
            Children.Clear();
            Children.AddRange(Items?.Select(Slice) ?? []);
        }
        else if (change.Property == HighlightedProperty)
        {
            // Stopped first because the callback below reads Highlighted anew at each step: a
            // growth still running would put the old slice in the new one's place. With -1 nothing
            // grows, and the loop has already reset the sizes.
            growing.Stop();
            for (var i = 0; i < Children.Count; i++)
                Place(Children[i], i, 1);
            if (Children.ElementAtOrDefault(Highlighted) is { } won)
                growing.Go(1, Enlarged, 0.3, scale => Place(won, Highlighted, scale));
        }
    }

    double Degrees => 360.0 / Items!.Count;

    void Place(Control slice, int index, double scale)
    {
        // With 4 slices of 90 degrees, slice 0 turns by -45 and slice 3 by -315, about the centre
        // of the disc.
        var angle = double.DegreesToRadians(-Degrees * (index + 0.5));
        // A grown slice overlaps its neighbours, so it has to lie above them.
        slice.ZIndex = scale > 1 ? 1 : 0;
        slice.RenderTransform = new MatrixTransform(Matrix.CreateScale(scale, scale) * Matrix.CreateRotation(angle));
    }

    /// <summary>Drawn upright under the pointer, then turned to its place.</summary>
    Control Slice(SpinItem item, int index)
    {
        static IBrush? Brush(string key) => (IBrush?)Application.Current!.FindResource(key);
        var (sin, cos) = Math.SinCos(double.DegreesToRadians(Degrees / 2));
        // From the centre to the left rim point, along the arc to the right one, and back. Four
        // slices give a sine and cosine of 0.707, so the arc runs from about (46.9, 46.9) to
        // (273.1, 46.9). Invariant formatting keeps out the decimal comma of some languages, which
        // the path would read as a separator.
        var wedge = Geometry.Parse(
            FormattableString.Invariant(
                $"M{Radius},{Radius} L{Radius * (1 - sin)},{Radius * (1 - cos)} A{Radius},{Radius} 0 0 1 {Radius * (1 + sin)},{Radius * (1 - cos)} Z"
            )
        );
        // The last slice lies beside the first one.
        var colour = Colours[index == Items!.Count - 1 && index % Colours.Length == 0 ? 2 : index % Colours.Length];
        var fill = item.color is { } own ? new SolidColorBrush(own) : Brush(colour);
        // Narrow slices get smaller pictures: with six, 150 * 0.5 is 75 and the limit of 68 holds;
        // with twelve it is about 39.
        var picture = Math.Min(68, 150 * sin);
        var slice = new Panel
        {
            Children =
            {
                new Path
                {
                    Name = "slice",
                    Data = wedge,
                    Fill = fill,
                    Stroke = Brush("Ink900"),
                    StrokeThickness = 4,
                    StrokeJoin = PenLineJoin.Round,
                },
                new Viewbox
                {
                    MaxWidth = 240 * sin,
                    StretchDirection = StretchDirection.DownOnly,
                    VerticalAlignment = VerticalAlignment.Top,
                    Margin = new(0, 16, 0, 0),
                    Child = new TextBlock { Classes = { "h2" }, Text = item.text },
                },
                new RemotePicture
                {
                    Source = item.icon,
                    Width = picture,
                    Height = picture,
                    CornerRadius = default,
                    VerticalAlignment = VerticalAlignment.Top,
                    Margin = new(0, 42, 0, 0),
                    Child = new Panel(),
                },
            },
        };
        Place(slice, index, 1);
        return slice;
    }
}
