/*
 * Shows a flight's painted sky under a layer of planet buttons. The first GameController to arrive
 * as data context builds the flight, painter and buttons, and later ones are ignored. From then on
 * a property change of the game or of a planet calls Move, which steps the flight until Step
 * returns false. Layout fits the sky to the control, and Show keeps the buttons aligned with the
 * flight's camera.
 */
using Avalonia;
using Avalonia.Automation;
using Avalonia.Controls;
using Avalonia.Media;
using Ovra.Design.Controls;
using Ovra.Design.Touch;

namespace Ovra.Games.Planets;

/// <summary>The sky of a flight, with an unseen button on each planet. It moves for a while after each thing that happens.</summary>
public sealed class SkyView : Decorator
{
    /// <summary>
    /// Side of a planet's button in sky units, before the sky is scaled; the corner radius of half
    /// that, 62, makes it round.
    /// </summary>
    const double Reach = 124;

    /// <summary>What the sky is laid out for. A screen of another size shows it smaller or larger, so that every planet can be reached.</summary>
    static readonly Size Least = new(390, 844);

    readonly Panel sky = new() { RenderTransformOrigin = RelativePoint.TopLeft };
    readonly TranslateTransform view = new();
    readonly Motion motion;
    Flight? flight;
    SkyPainter? painter;

    public SkyView()
    {
        motion = new(this);
        ClipToBounds = true;
        Child = sky;
    }

    protected override void OnDataContextChanged(EventArgs e)
    {
        base.OnDataContextChanged(e);
        if (DataContext is not GameController game || flight != null)
            return;
        flight = new(game);
        painter = new(flight);
        var buttons = new Canvas { RenderTransform = view };
        buttons.Children.AddRange(flight.Bodies.Select(ButtonOn));
        sky.Children.AddRange([painter, buttons]);
        game.PropertyChanged += (_, _) => Move();
        foreach (var body in flight.Bodies)
            body.Planet.PropertyChanged += (_, _) => Move();
    }

    /// <summary>
    /// Wakes the flight even while a motion runs, so that the running one carries on with the new
    /// event instead of a second one starting beside it.
    /// </summary>
    void Move()
    {
        flight!.Wake();
        if (!flight.Game.IsFlying || motion.IsRunning)
            return;
        motion.Run(seconds =>
        {
            var goesOn = flight.Step(seconds);
            Show();
            return goesOn;
        });
    }

    /// <summary>
    /// The buttons lie at fixed distances from the world's origin, so moving their whole canvas to
    /// the origin's place on screen is enough.
    /// </summary>
    void Show()
    {
        (view.X, view.Y) = flight!.Camera.ToScreen(default);
        painter!.InvalidateVisual();
    }

    protected override Size ArrangeOverride(Size finalSize)
    {
        // The smaller ratio wins, so the camera's screen is at least 390 by 844: a control of 195
        // by 844 gives 0.5 and a screen of 390 by 1688.
        var scale = Math.Min(finalSize.Width / Least.Width, finalSize.Height / Least.Height);
        // A scale of zero must not reach the division below.
        if (flight == null || scale <= 0)
            return finalSize;
        flight.Camera.Screen = finalSize / scale;
        sky.RenderTransform = new ScaleTransform(scale, scale);
        sky.Arrange(new(flight.Camera.Screen));
        Show();
        return finalSize;
    }

    /// <summary>
    /// Centres the button on the planet by taking off half of Reach, and negates Y because a canvas
    /// counts downwards. It starts hidden and follows CanBePicked from the planet's first property
    /// change on.
    /// </summary>
    static Button ButtonOn(Flight.Body body)
    {
        var button = new OrderButton
        {
            Classes = { "plain" },
            Width = Reach,
            Height = Reach,
            CornerRadius = new(Reach / 2),
            Command = body.Planet.PickCommand,
            IsVisible = false,
            [Canvas.LeftProperty] = body.Place.X * GameCamera.Unit - Reach / 2,
            [Canvas.TopProperty] = -body.Place.Y * GameCamera.Unit - Reach / 2,
            [AutomationProperties.AutomationIdProperty] = body.Planet.Name,
            [AutomationProperties.NameProperty] = $"Planet {body.Planet.Position + 1}",
        };
        body.Planet.PropertyChanged += (_, _) => button.IsVisible = body.Planet.CanBePicked;
        return button;
    }
}
