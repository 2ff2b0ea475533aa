using Avalonia;

namespace Ovra.Games.Planets;

/// <summary>Follows the rocket up the sky. The sky is measured in units, of which ten fit on the screen.</summary>
sealed class GameCamera
{
    public const double Unit = 84.4;

    public double Y { get; private set; }
    public Size Screen { get; set; }

    public void Follow(double targetToFollow) => Y = Math.Clamp(targetToFollow, 0, 14.4);

    /// <summary>On the ground the rocket stands above the panel; in flight it leaves the room to the planets.</summary>
    public Point ToScreen(Point place) =>
        new(Screen.Width / 2 + place.X * Unit, Screen.Height * (0.42 + 0.21 * Math.Min(1, Y / 2)) - (place.Y - Y) * Unit);
}
