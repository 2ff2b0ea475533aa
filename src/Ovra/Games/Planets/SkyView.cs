using Avalonia;
using Avalonia.Automation;
using Avalonia.Controls;
using Avalonia.Media;
using Ovra.Design.Touch;

namespace Ovra.Games.Planets;

/// <summary>The sky of a flight, with an unseen button on each planet. It moves from the launch until the flight is over.</summary>
public sealed class SkyView : Panel
{
    const double Reach = 124;

    readonly Canvas buttons = new();
    readonly TranslateTransform view = new();
    readonly Motion motion;
    Flight? flight;

    public SkyView()
    {
        motion = new(this);
        ClipToBounds = true;
        buttons.RenderTransform = view;
    }

    protected override void OnDataContextChanged(EventArgs e)
    {
        base.OnDataContextChanged(e);
        if (DataContext is not GameController game || flight != null) return;
        flight = new(game);
        var painter = new SkyPainter(flight);
        Children.AddRange([painter, buttons]);
        buttons.Children.AddRange(flight.Bodies.Select(ButtonOn));
        game.PropertyChanged += (_, _) =>
        {
            if (!game.IsFlying || motion.IsRunning) return;
            motion.Run(seconds =>
            {
                var goesOn = flight.Step(seconds);
                (view.X, view.Y) = flight.Camera.ToScreen(default);
                painter.InvalidateVisual();
                return goesOn;
            });
        };
    }

    protected override void OnSizeChanged(SizeChangedEventArgs e)
    {
        base.OnSizeChanged(e);
        flight?.Camera.Screen = e.NewSize;
    }

    static Button ButtonOn(Flight.Body body)
    {
        var button = new Button
        {
            Classes = { "plain" }, Width = Reach, Height = Reach, CornerRadius = new(Reach / 2), Command = body.Planet.PickCommand, IsVisible = false,
            [Canvas.LeftProperty] = body.Place.X * GameCamera.Unit - Reach / 2, [Canvas.TopProperty] = -body.Place.Y * GameCamera.Unit - Reach / 2,
            [AutomationProperties.AutomationIdProperty] = body.Planet.Name, [AutomationProperties.NameProperty] = $"Planet {body.Planet.Position + 1}",
        };
        body.Planet.PropertyChanged += (_, _) => button.IsVisible = body.Planet.CanBePicked;
        return button;
    }
}
